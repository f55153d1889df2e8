/*
 * Counts, adds and removes what the hero owns: currencies go to their purses, other items to the
 * inventory, and guild items to neither. When a quantity is lowered or set, TakeOffWhatIsGone
 * follows, so that the hero doesn't wear what it no longer has. The methods for whole lists
 * broadcast once at their end. Dungeon loot is a separate record, held in memory and on the device
 * under the dungeon's type and id, and doesn't affect what is owned.
 */
#include "character/model/CharacterItems.h"

#include "character/model/Purse.h"
#include "character/model/slots/Augments.h"
#include "core/util/Saturating.h"
#include "data/HeroFacts.h"
#include "device/PersistentPlayerData.h"
#include "items/model/ItemBook.h"
#include "items/model/armory/Armory.h"
#include "items/model/goods/CurrencyBook.h"

namespace stelmaran {

namespace {

CharacterItems::Stacks SavedLoot(int dungeonType, int dungeonID) {
  CharacterItems::Stacks loot;
  // The device keeps only id, type and quantity, so the item itself is looked up in the book
  // again.
  for (auto [id, type, qty] : PersistentPlayerData::instance().GetDungeonLoot(dungeonType, dungeonID))
    loot.emplace_back(ItemBook::Lookup(id, type), qty);
  return loot;
}

void SaveLoot(const CharacterItems::Stacks& loot, int dungeonType, int dungeonID) {
  std::vector<ItemStack> saved;
  // A stack without an item has no id to save and is left out.
  for (const auto& stack : loot)
    if (stack.itemRef()) saved.push_back({stack.itemRef()->id, stack.type(), stack.qty()});
  PersistentPlayerData::instance().SetDungeonLoot(saved, dungeonType, dungeonID);
}

}  // namespace

// ---- quantities

namespace {

const Purse* PurseOf(const ItemRef& currency) { return Purse::Find(&Purse::currency, currency.id); }

// The server tells how many are left; here they only ever grow.
bool AreTokens(const ItemRef& currency) { return currency.id == CurrencyRef::CURRENCY_TOKENS; }

}  // namespace

int CharacterItems::getItemQty(const ItemRef* item) const {
  if (!item) return 0;
  if (item->itemType() == ItemRef::ITEM_TYPE_CURRENCY) {
    // Tokens count as 0, and so does a currency that has no purse.
    auto* purse = AreTokens(*item) ? nullptr : PurseOf(*item);
    return purse ? purse->CountOf(*this) : 0;
  }
  auto* stack = inventory.getItem(item, 1);
  return stack ? stack->qty() : 0;
}

void CharacterItems::addItem(const ItemData& stack, Adding how) {
  auto* item = stack.itemRef();
  if (!item) return;
  if (stack.type() == ItemRef::ITEM_TYPE_CURRENCY) {
    if (auto* purse = PurseOf(*item)) purse->amount(*this) = Util::Sum(purse->CountOf(*this), stack.qty());
    if (item->id == CurrencyRef::CURRENCY_EXP) exp += stack.qty();
  } else if (stack.type() != ItemRef::ITEM_TYPE_GUILD) {
    inventory.addQty(item, stack.qty());
  }
  // Stands outside the branches above, so currencies and guild items are noted as loot too.
  if (auto dungeon = HeroFacts::Get().dungeon(); dungeon && how.isDungeonLoot)
    addDungeonLoot(stack, dungeon->type, dungeon->id);
  if (how.dispatch) Broadcast(CharacterEvent::INVENTORY_CHANGE);
}

void CharacterItems::addItems(const Stacks& stacks, bool isDungeonLoot) {
  if (stacks.empty()) return;
  // Single broadcasts are turned off, so thirty stacks raise one INVENTORY_CHANGE and not thirty.
  for (const auto& stack : stacks) addItem(stack, {.dispatch = false, .isDungeonLoot = isDungeonLoot});
  Broadcast(CharacterEvent::INVENTORY_CHANGE);
}

void CharacterItems::removeItem(const ItemData& stack, bool dispatch) {
  auto* item = stack.itemRef();
  if (!item) return;
  if (stack.type() == ItemRef::ITEM_TYPE_CURRENCY) {
    if (auto* purse = AreTokens(*item) ? nullptr : PurseOf(*item))
      purse->amount(*this) = Util::Difference(purse->CountOf(*this), stack.qty());
    if (item->id == CurrencyRef::CURRENCY_EXP) exp -= stack.qty();
  } else if (stack.type() != ItemRef::ITEM_TYPE_GUILD) {
    inventory.takeQty(item, stack.qty());
    // Must come after takeQty, as it goes by the quantity that is left.
    TakeOffWhatIsGone(*item);
  }
  if (dispatch) Broadcast(CharacterEvent::INVENTORY_CHANGE);
}

void CharacterItems::removeItems(const Stacks& stacks) {
  if (stacks.empty()) return;
  for (const auto& stack : stacks) removeItem(stack, false);
  Broadcast(CharacterEvent::INVENTORY_CHANGE);
}

void CharacterItems::updateInventoryItems(const Stacks& stacks) {
  if (stacks.empty()) return;
  for (const auto& stack : stacks) {
    if (!stack.itemRef()) continue;
    // The quantity is replaced, not added to: a stack of 3 makes it 3, whatever it was before.
    inventory.setQty(stack.itemRef(), stack.qty());
    TakeOffWhatIsGone(*stack.itemRef());
  }
  Broadcast(CharacterEvent::INVENTORY_CHANGE);
}

// The server refuses to save it as worn.
void CharacterItems::TakeOffWhatIsGone(const ItemRef& item) {
  // One copy left is enough to keep it on: going from 2 to 1 changes nothing, going from 1 to 0
  // takes it off.
  if (item.type != ItemRef::ITEM_TYPE_EQUIPMENT || getItemQty(&item) > 0) return;
  // Goes on after a match, so the item leaves every equipment slot that holds it.
  for (int slot = 0; equipment && slot < Equipment::SLOTS; ++slot)
    if (item.Equals(equipment->getEquipmentSlot(slot))) equipment->setEquipmentSlot(nullptr, slot);
  if (armory) armory->TakeOut(item);
}

// ---- the loot of a dungeon

const CharacterItems::Stacks& CharacterItems::dungeonLootItems() {
  // Within a dungeon the list is read from the device at each call; elsewhere the last one is
  // returned. The caller gets a reference to the member, so later calls change what it sees.
  if (auto dungeon = HeroFacts::Get().dungeon()) loot = SavedLoot(dungeon->type, dungeon->id);
  return loot;
}

// Less than nothing takes it back.
void CharacterItems::addDungeonLoot(const ItemData& stack, int dungeonType, int dungeonID) {
  // An empty list may just not have been read yet. Without loading it first, the save below would
  // overwrite the loot stored for this dungeon.
  if (loot.empty()) loot = SavedLoot(dungeonType, dungeonID);
  auto same = std::ranges::find_if(
      loot, [&](auto& found) { return ItemRef::Same(found.itemRef(), stack.itemRef()); });
  same == loot.end() ? loot.push_back(stack) : same->setQty(Util::Sum(same->qty(), stack.qty()));
  // Adding -5 to a stack of 5 leaves 0, which is dropped here. A negative stack that matches
  // nothing is appended above and dropped at once.
  std::erase_if(loot, [](auto& found) { return found.qty() < 1; });
  SaveLoot(loot, dungeonType, dungeonID);
}

void CharacterItems::clearDungeonLootItems() {
  loot.clear();
  SaveLoot(loot, -1, -1);
}

// ---- what it has, or had

bool CharacterItems::getItemLocked(const ItemRef* item) const {
  // No item is never locked, and empty entries in the locked list are skipped.
  return item &&
         std::ranges::any_of(lockedItems(), [&](auto* locked) { return locked && locked->Equals(item); });
}

bool CharacterItems::hasRuneOrHad() const {
  // Takes a missing set too, since the hero or an armory set may have no runes. The projection
  // below hands it the runes of an armory set, so one test serves worn and saved runes.
  auto any = [](const std::shared_ptr<Runes>& set) {
    return set && (set->hasAnySlotMemory() || set->hasAnySlotEquipped());
  };
  return !inventory.GetKnownItemsByType(ItemRef::ITEM_TYPE_RUNE).empty() || any(runes) ||
         (armory &&
          std::ranges::any_of(armory->armoryEquipmentSlots, any, [](auto& set) { return set->runes; }));
}

bool CharacterItems::hasEnchantOrHad() const {
  auto any = [](const std::shared_ptr<Enchants>& set) {
    return set && (set->hasAnyEnchant() || set->hasAnyEnchantEquipped());
  };
  // Stops at the first hit: inventory, then the worn enchants, then the armory sets.
  return !inventory.GetKnownItemsByType(ItemRef::ITEM_TYPE_ENCHANT).empty() || any(enchants) ||
         (armory &&
          std::ranges::any_of(armory->armoryEquipmentSlots, any, [](auto& set) { return set->enchants; }));
}

bool CharacterItems::hasAugmentOrHad() const {
  // The pointer is tested before its list is read, as the augments may be missing.
  return !inventory.GetKnownItemsByType(ItemRef::ITEM_TYPE_AUGMENT).empty() ||
         (augments() && !augments->augments.empty());
}

bool CharacterItems::hasAccessoryOrHad() const {
  // Accessories are equipment, so they are told apart by the subtype passed as the second
  // argument.
  return !inventory.GetKnownItemsByType(ItemRef::ITEM_TYPE_EQUIPMENT, EquipmentRef::EQUIPMENT_TYPE_ACCESSORY)
              .empty();
}

}  // namespace stelmaran
