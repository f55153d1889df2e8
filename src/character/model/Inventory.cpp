#include "character/model/Inventory.h"

#include "character/model/Character.h"
#include "companions/model/FamiliarStable.h"
#include "core/util/Saturating.h"
#include "items/model/equipment/Equipment.h"
#include "items/model/goods/ConsumableRef.h"
#include "net/ServerConstants.h"

using namespace stelmaran::ServerConstants;

namespace stelmaran {

StackShelf::StackShelf(std::initializer_list<ItemData> first) {
  for (const auto& stack : first) push_back(stack);
}

const ItemData& StackShelf::push_back(const ItemData& stack) {
  if (stack.itemRef()) places[stack.itemRef()->id].push_back(stacks.size());
  return stacks.emplace_back(stack);
}

std::span<const size_t> StackShelf::PlacesOf(int id) const {
  auto found = places.find(id);
  return found == places.end() ? std::span<const size_t>() : found->second;
}

// ---- Inventory

Inventory Inventory::fromServerObject(const ServerObject& params) {
  Inventory inventory;
  for (const auto& stack : params.GetObjects(CHARACTER_INVENTORY))
    if (auto item = ItemData::fromServerObject(stack)) inventory.items.push_back(*item);
  return inventory;
}

Inventory::Stacks Inventory::Select(auto condition) const {
  Stacks found;
  for (const auto& stack : items)
    if (stack.itemRef() && condition(stack)) found.push_back(&stack);
  return found;
}

const ItemData* Inventory::getItem(int id, int type, int minQty) const {
  for (size_t place : items.PlacesOf(id))
    if (const ItemData& stack = items[place]; stack.itemRef()->itemType() == type && stack.qty() >= minQty)
      return &stack;
  return nullptr;
}

const ItemData* Inventory::getItem(const ItemRef* item, int minQty) const {
  return item ? getItem(item->id, item->itemType(), minQty) : nullptr;
}

const ItemData* Inventory::getFirstItemByType(int type) const {
  for (const auto& stack : items)
    if (stack.qty() > 0 && stack.itemRef() && stack.type() == type) return &stack;
  return nullptr;
}

const ItemData* Inventory::getItemAdgorPurchase(int id) const {
  auto found = Select([&](auto& stack) { return stack.itemRef()->id == id && stack.qty() < 1; });
  return found.empty() ? nullptr : found.front();
}

Inventory::Stacks Inventory::GetItemsByType(int type, int subtype) const {
  auto stacks = GetKnownItemsByType(type, subtype);
  std::erase_if(stacks, [](auto* stack) { return stack->qty() < 1; });
  return stacks;
}

Inventory::Stacks Inventory::GetKnownItemsByType(int type, int subtype) const {
  return Select(
      [&](auto& stack) { return stack.type() == type && stack.itemRef()->MatchesSubtype(subtype); });
}

int Inventory::getItemTypeQty(int type, int subtype) const {
  int qty = 0;
  for (auto* stack : GetKnownItemsByType(type, subtype)) qty = Util::Sum(qty, stack->qty());
  return qty;
}

Inventory::Stacks Inventory::getConsumablesByCurrencyID(int currencyID) const {
  return Select([&](auto& stack) {
    auto* consumable = dynamic_cast<const ConsumableRef*>(stack.itemRef());
    return consumable && consumable->currencyID == currencyID && stack.qty() > 0;
  });
}

Inventory::Stacks Inventory::getReforgableItems() const {
  return Select(
      [](auto& stack) { return stack.qty() > 0 && !stack.itemRef()->getReforgeableItems().empty(); });
}

const ItemData* Inventory::insertItem(const ItemRef* item, int qty) {
  return getItem(item) ? nullptr : &items.emplace_back(item, qty);
}

void Inventory::setQty(const ItemRef* item, int qty) {
  if (auto* owned = getItem(item))
    const_cast<ItemData*>(owned)->setQty(qty);
  else
    items.emplace_back(item, qty);
}

void Inventory::addQty(const ItemRef* item, int qty) {
  auto* owned = getItem(item);
  setQty(item, owned ? Util::Sum(owned->qty(), qty) : qty);
}

void Inventory::takeQty(const ItemRef* item, int qty) {
  if (auto* owned = getItem(item, 1))
    const_cast<ItemData*>(owned)->setQty(Util::Difference(owned->qty(), qty));
}

std::vector<Json> Inventory::statItems(const Character* hero, int type) const {
  std::vector<Json> list;
  for (const auto& stack : items) {
    if (!stack.itemRef() || (type != -1 && stack.type() != type)) continue;
    bool familiar = stack.type() == ItemRef::ITEM_TYPE_FAMILIAR && hero && hero->familiarStable;
    list.push_back(familiar ? hero->familiarStable->familiarToStat(stack) : itemToStat(stack, hero));
  }
  return list;
}

Json Inventory::itemToStat(const ItemData& stack, const Character* hero) {
  auto* item = stack.itemRef();
  auto* worn = dynamic_cast<const EquipmentRef*>(item);
  return {{"item_id", item->id},
          {"item_name", item->statName()},
          {"quantity", stack.qty()},
          {"upgrade_level", item->rank},
          {"rarity", item->rarity()},
          {"type", item->itemType()},
          {"tier", item->tier()},
          {"is_equipped", worn && hero && hero->equipment && hero->equipment->getItemSetEquipped(worn)}};
}

}  // namespace stelmaran
