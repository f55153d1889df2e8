/*
 * Loads what item definitions have in common and settles what an item takes from its source. The
 * getters for name, description, icon, stat name and rarity prefer the item's own value and
 * otherwise ask the source, which does the same, so a value may come from far down the chain.
 * LoadDetails has to leave missing values empty for that to work, and UpdateAssetsSource has to
 * run before the source counts. The rest translates between type numbers, names and texts.
 */
#include "items/ItemRef.h"

#include "character/RuneBook.h"
#include "core/D.h"
#include "core/Util.h"
#include "data/BaseBookItem.h"
#include "data/Language.h"
#include "data/ProbabilityBook.h"
#include "data/RarityBook.h"
#include "items/EquipmentRef.h"
#include "items/ItemBook.h"
#include "items/RarityRef.h"

namespace stelmaran {

namespace {

// By item type; the armory's further types have no name.
constexpr std::string_view typeNames[] = {
    "none", "equipment", "material", "currency", "consumable", "service", "familiar", "fusion", "mount",
    "rune", "guild",     "enchant",  "fish",     "bait",       "bobber",  "augment",  "armory"};

}  // namespace

void ItemRef::LoadDetails(const BaseBookItem& raw) {
  BaseRef::LoadDetails(raw);
  // Without a rarity in the record ownRarity stays null, which sends rarityRef to the source.
  if (raw.rarity) ownRarity = RarityBook::Lookup(raw.rarity);
  if (raw.probability) probabilityRef = ProbabilityBook::Lookup(raw.probability);
  costGoldRaw = raw.costGold;
  costCreditsRaw = raw.costCredits;
  sellGold = raw.sellGold;
  sellCredits = raw.sellCredits;
  ownTier = raw.tier;
  assetsSourceID = raw.assetsSourceID;
  setSourceID = raw.setSourceID;
  tutorialID = Util::GetIntFromStringProperty(raw.tutorial, -1);

  // One bit for each type that may be exchanged when the record doesn't say. A mount has type 8
  // and its bit is set, so it gives true; a material has type 2 and gives false. Text in the
  // record overrules this either way.
  constexpr int gear = 1 << ITEM_TYPE_EQUIPMENT | 1 << ITEM_TYPE_MOUNT | 1 << ITEM_TYPE_RUNE |
                       1 << ITEM_TYPE_ENCHANT | 1 << ITEM_TYPE_AUGMENT;
  ownExchangeable = raw.exchangeableText ? raw.exchangeable() : gear >> type & 1;
  unique = Util::GetBoolFromStringProperty(raw.unique, false);
  allowQty = Util::GetBoolFromStringProperty(raw.allowQty, true);
  lootDisplay = Util::GetBoolFromStringProperty(raw.lootDisplay, true);
  cosmetic = Util::GetBoolFromStringProperty(raw.cosmetic, true);
  gacha = Util::GetBoolFromStringProperty(raw.gacha, false);
  assetsOverride = Util::GetBoolFromStringProperty(raw.assetsOverride, false);
  attachSource = Util::GetBoolFromStringProperty(raw.attachSource, false);
  bindType = raw.itemOwner == "player" || raw.itemOwner == "1" ? BindType::player : BindType::hero;
}

// ---- what an item takes from its source when it has none of its own

const std::string& ItemRef::name() const {
  // The reference may belong to the source's text and not to this item.
  const std::string& own = BaseRef::name();
  return own.empty() && assetsSource ? assetsSource->name() : own;
}

const std::string& ItemRef::desc() const {
  const std::string& own = BaseRef::desc();
  return own.empty() && assetsSource ? assetsSource->desc() : own;
}

const std::string& ItemRef::icon() const {
  return rawIcon.empty() && assetsSource ? assetsSource->icon() : rawIcon;
}

const std::string& ItemRef::statName() const {
  return statLabel.empty() && assetsSource ? assetsSource->statName() : statLabel;
}

const RarityRef* ItemRef::rarityRef() const {
  return !ownRarity && assetsSource ? assetsSource->rarityRef() : ownRarity;
}

// Generic stands in when neither the item nor its chain of sources has a rarity.
int ItemRef::rarity() const { return rarityRef() ? rarityRef()->id : int(RarityRef::RARITY_TYPE_GENERIC); }
// Unlike the name or the rarity, the tier of a source wins even over one of the item's own: with 3
// here and 5 at the source, this gives 5.
int ItemRef::tier() const { return assetsSource ? assetsSource->tier() : ownTier; }

// The item and its rarity must both allow it; having no rarity forbids nothing.
bool ItemRef::exchangeable() const { return ownExchangeable && (!rarityRef() || rarityRef()->exchangeable); }

std::string ItemRef::coloredName() const {
  std::string text = Util::FirstCharToUpper(Language::GetString(name()));
  return rarityRef() ? rarityRef()->ConvertString(text) : text;
}

std::string ItemRef::bindTypeString() const {
  return Language::GetString(bindType == BindType::player ? "ui_player_bound" : "ui_hero_bound");
}

// ---- its source

void ItemRef::UpdateAssetsSource(const ItemRef* source) {
  // A source that is passed in goes before the id from the record. The id is looked up under this
  // item's own type, so it can't name an item of another type. With neither, the present source
  // stays.
  if (source)
    assetsSource = source;
  else if (assetsSourceID >= 1)
    assetsSource = ItemBook::Lookup(assetsSourceID, type);
}

// The last source of the chain, or null for an item without one. The chain must not lead back to
// itself, or this loop and the getters that follow it would not end.
const ItemRef* ItemRef::originSource() const {
  const ItemRef* source = assetsSource;
  while (source && source->assetsSource) source = source->assetsSource;
  return source;
}

void ItemRef::updateRanks(int newRank, int newRanks) {
  rank = newRank;
  // The rank belongs to this item alone, but the number of ranks is shared with every source along
  // the chain.
  for (const ItemRef* item = this; item; item = item->assetsSource) item->ranks = newRanks;
}

// Sorts by the shown type first and by id within it: type 1 with id 900 comes before type 2 with
// id 5. An item comes before null.
int ItemRef::CompareTo(const ItemRef* other) const {
  if (!other) return -1;
  auto order = std::pair(itemType(), id) <=> std::pair(other->itemType(), other->id);
  return order < 0 ? -1 : order > 0;
}

// ---- types

int ItemRef::getItemType(std::optional<std::string_view> name) {
  // Letter case counts here, and a missing name is treated like an unknown one: logged, then -1.
  auto found = name ? std::ranges::find(typeNames, *name) : std::end(typeNames);
  if (found != std::end(typeNames)) return found - typeNames;
  D::LogError(D::ITEMS, fmt::format("ItemRef::getItemType {}", name.value_or("")), true);
  return -1;
}

std::string_view ItemRef::getItemLink(int type) {
  return type >= 0 && type < int(std::size(typeNames)) ? typeNames[type] : "";
}

std::string ItemRef::GetItemName(int type, int subtype) {
  // A negative subtype means that there is none, and the name of the type itself is used.
  if (subtype >= 0) {
    if (type == ITEM_TYPE_EQUIPMENT || type == ITEM_TYPE_ARMORY)
      return EquipmentRef::getEquipmentTypeName(subtype);
    if (type == ITEM_TYPE_RUNE) return RuneRef::getRuneTypeName(subtype);
    // With a subtype, an armory enchant (18) borrows the text of enchants, item_type_11_name;
    // without one it keeps item_type_18_name.
    if (type == ITEM_TYPE_ARMORY_ENCHANT) type = ITEM_TYPE_ENCHANT;
  }
  return Language::GetString(fmt::format("item_type_{}_name", type));
}

std::string ItemRef::GetItemNamePlural(int type, int subtype) {
  if (subtype >= 0 && (type == ITEM_TYPE_EQUIPMENT || type == ITEM_TYPE_ARMORY))
    return EquipmentRef::GetEquipmentTypeNamePlural(subtype);
  return Language::GetString(fmt::format("item_type_{}_plural_name", type));
}

}  // namespace stelmaran
