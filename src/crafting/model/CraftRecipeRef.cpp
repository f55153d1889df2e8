/*
 * Turns raw recipe records into objects with their items, rarities and requirements looked up, and
 * tells whether a trade is open or revealed to the hero. The constructors resolve these references
 * once, so the item, rarity and variable books must be ready before the recipes are made. Access
 * is not stored: isOpen and isRevealed look at the requirement and the inventory each time.
 */
#include "crafting/model/CraftRecipeRef.h"

#include "character/model/Character.h"
#include "core/Util.h"
#include "crafting/model/CraftBook.h"
#include "data/GameRequirement.h"
#include "data/RarityBook.h"
#include "data/VariableBook.h"
#include "items/model/ItemBook.h"
#include "items/model/ItemRef.h"

namespace stelmaran {

namespace {

std::vector<const ItemRef*> ItemsNamedBy(const RawList<RawItem>& records) {
  std::vector<const ItemRef*> items;
  // An item that the lookup does not find is kept as null instead of being skipped; isRevealed
  // relies on this to keep such a trade hidden.
  for (const auto& raw : records) items.push_back(ItemBook::Lookup(raw.id, raw.type));
  return items;
}

}  // namespace

CraftRecipeRef::CraftRecipeRef(int id, const CraftBookData::Recipe& raw)
    : BaseRef(id), requiredItems(ItemData::FromRecords(raw.requirements)) {
  LoadDetails(raw);
}

CraftUpgradeRef::CraftUpgradeRef(int id, const CraftBookData::Recipe& raw)
    : CraftRecipeRef(id, raw), UpgradeRequiredItems(ItemsNamedBy(raw.requirements)) {}

std::vector<ItemUpgradeRef> CraftUpgradeRef::GetItemsReforgeRef(int itemType) {
  std::vector<ItemUpgradeRef> entries;
  // Reads the finished book, so the list is empty before CraftBook::Init has run. The item type
  // given is copied into each entry and filters nothing.
  for (const auto& recipe : CraftBook::upgrades())
    entries.push_back({recipe.id, recipe.id, itemType, recipe.link});
  return entries;
}

// A recipe without a rank gets -1, which CraftBook takes as fitting items of any rank.
CraftReforgeRef::CraftReforgeRef(int id, const CraftBookData::Reforge& raw)
    : CraftRecipeRef(id, raw),
      rarityRef(RarityBook::Lookup(raw.rarity)),
      rank(Util::GetIntFromStringProperty(raw.rank, -1)) {}

std::vector<ItemReforgeRef> CraftReforgeRef::GetItemsReforgeRef(int itemType) {
  std::vector<ItemReforgeRef> entries;
  for (const auto& recipe : CraftBook::reforges()) entries.push_back({recipe.id, itemType, recipe.link});
  return entries;
}

// A recipe without an item type gets ITEM_TYPE_NONE, yet CraftBook can still choose it by its
// rarity when nothing fits better.
CraftRerollRef::CraftRerollRef(int id, const CraftBookData::Reroll& raw)
    : CraftRecipeRef(id, raw),
      rarityRef(RarityBook::Lookup(raw.rarity)),
      itemType(raw.itemType ? ItemRef::getItemType(raw.itemType) : ItemRef::ITEM_TYPE_NONE),
      itemSubtype(Util::GetIntFromStringProperty(raw.itemSubtype)) {}

// ---- trades

CraftTradeRef::CraftTradeRef(int id, const CraftBookData::Trade& raw)
    : BaseRef(id),
      tradeRef(raw.requirements, raw.result),
      craftingRequiredItems(ItemsNamedBy(raw.lstReveal)),
      crafter(raw.crafter.value_or(CRAFTER_NONE)),
      type(GetTradeType(raw.type)),
      isOld(raw.version == VERSION_OLD) {
  // Left null when the data names no requirement, and isOpen then asks only for a result.
  if (raw.requirement)
    gameRequirement = VariableBook::GetGameRequirement(GameRequirement::GetType(*raw.requirement));
  LoadDetails(raw);
}

int CraftTradeRef::GetTradeType(RawText name) {
  // "Mount" and "MOUNT" both give TRADE_TYPE_MOUNT; a missing or different name gives
  // TRADE_TYPE_NONE.
  return Util::ToLower(name.value_or("")) == "mount" ? TRADE_TYPE_MOUNT : TRADE_TYPE_NONE;
}

std::string CraftTradeRef::resultItemName() const {
  auto* result = tradeRef.resultItem.itemRef();
  return result ? result->name() : "";
}

bool CraftTradeRef::isOpen() const {
  return tradeRef.resultItem.itemRef() && (!gameRequirement || gameRequirement->RequirementsMet());
}

bool CraftTradeRef::isRevealed() const {
  auto* hero = Character::Playing();
  // The hero is tested inside the condition, so a trade that no item reveals counts as revealed
  // even when nobody is playing. Otherwise one null or never owned item is enough to hide it.
  return std::ranges::all_of(craftingRequiredItems, [hero](const ItemRef* item) {
    return hero && item && hero->inventory.hasOwnedItem(item);
  });
}

}  // namespace stelmaran
