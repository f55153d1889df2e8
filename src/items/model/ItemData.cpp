/*
 * Pairs item definitions with quantities and moves such stacks between records, server messages
 * and text. Ids and types are resolved through ItemBook; what can't be found is dropped from
 * records and strings, but kept as a stack without an item when it comes from the server. So id,
 * tier, rarity and the stats put up with a null item and answer 0. Stats count only through
 * equipment(), on which the totals and the sort orders build.
 */
#include "items/model/ItemData.h"

#include "core/D.h"
#include "core/Util.h"
#include "core/util/Saturating.h"
#include "items/model/ItemBook.h"
#include "items/model/ItemKind.h"
#include "items/model/equipment/EquipmentRef.h"
#include "net/ServerConstants.h"

using namespace stelmaran::ServerConstants;

namespace stelmaran {

namespace {

// The separator depends on the text so far and not on the position, so a skipped stack at the
// front leaves no stray comma.
std::string StacksText(const ItemData::List& stacks, char sign) {
  std::string text;
  for (const auto& stack : stacks)
    if (stack.itemRef())
      text +=
          fmt::format("{}{}{} {}", text.empty() ? "" : ", ", sign, stack.qty(), stack.itemRef()->statName());
  return text;
}

}  // namespace

ItemData::ItemData(const ItemRef* item, RawText quantity)
    : ItemData(item, Util::GetIntFromStringProperty(quantity)) {}

ItemData::List ItemData::FromRecords(const RawList<RawItem>& records) {
  List stacks;
  for (const auto& raw : records)
    if (auto* item = ItemBook::Lookup(raw.id, raw.type)) stacks.emplace_back(item, raw.qty);
  return stacks;
}

int ItemData::id() const { return item ? item->id : 0; }
int ItemData::tier() const { return item ? item->tier() : 0; }

// An item without a rarity is logged, yet still gets the generic one that ItemRef::rarity falls
// back to.
int ItemData::rarity() const {
  if (!item) return 0;
  if (!item->rarityRef())
    D::LogError(D::ITEMS, fmt::format("ItemData::rarity:: {} does not have a rarity", item->name()), true);
  return item->rarity();
}

// A null item passes through the cast as null, so a stack without an item has no stats, like a
// cosmetic one.
const EquipmentRef* ItemData::equipment() const {
  return isCosmetic ? nullptr : dynamic_cast<const EquipmentRef*>(item);
}
int ItemData::power() const {
  auto* gear = equipment();
  return gear ? gear->power : 0;
}
int ItemData::stamina() const {
  auto* gear = equipment();
  return gear ? gear->stamina : 0;
}
int ItemData::agility() const {
  auto* gear = equipment();
  return gear ? gear->agility : 0;
}

// ---- order

bool ItemData::Equals(const ItemData& other) const {
  return ItemRef::Same(item, other.item) && quantity == other.quantity;
}

// Type comes first here and rarity last, unlike in SortLoot, where rarity leads.
int ItemData::CompareTo(const ItemData& other) const {
  auto keys = [](const ItemData& stack) {
    return std::tuple(stack.typeInverse(), stack.total(), stack.rarity());
  };
  auto order = keys(*this) <=> keys(other);
  return order < 0 ? -1 : order > 0;
}

// Negated so that a descending sort puts low types first: type 1 gives -1, which is ahead of -4
// for type 4.
int ItemData::typeInverse() const { return -ItemKind::PlainType(type()); }

ItemData::List ItemData::SortLoot(List stacks) {
  return SortLoot(std::move(stacks), &ItemData::rarity, &ItemData::typeInverse, &ItemData::total,
                  &ItemData::id);
}

// ---- messages and texts

std::optional<ItemData> ItemData::fromServerObject(const ServerObject& params) {
  if (!params.Has(ITEM_ID)) return {};
  int id = params.GetInt(ITEM_ID), type = params.GetInt(ITEM_TYPE);
  auto* item = ItemBook::Lookup(id, type);
  if (!item) D::LogWarning(fmt::format("ItemData::fromServerObject::itemRef is null: {}-> {}", id, type));
  return ItemData(item, Util::Saturated(params.GetInt(ITEM_QTY)));
}

// An entry without an id becomes an empty stack of 0, so the result has as many stacks as the
// message, in the same places.
ItemData::List ItemData::listFromServerObject(const ServerObject& params) {
  List stacks;
  for (const auto& stack : params.GetObjects(ITEM_LIST))
    stacks.push_back(fromServerObject(stack).value_or(ItemData(nullptr, 0)));
  return stacks;
}

ServerObject ItemData::toServerObject() const {
  return {{ITEM_ID, id()}, {ITEM_TYPE, type()}, {ITEM_QTY, quantity}};
}

ServerObject& ItemData::listToServerObject(ServerObject& params, const List& stacks) {
  std::vector<ServerObject> objects;
  for (const auto& stack : stacks) objects.push_back(stack.toServerObject());
  return params.Put(ITEM_LIST, objects);
}

std::optional<ItemData> ItemData::fromString(std::string_view text) {
  if (text.empty()) return {};
  auto numbers = Util::GetIntListFromStringProperty(text, ':');
  // Pads what is missing with zeros and cuts off what is too much: "12:1" is read as 12, 1, 0, a
  // quantity of 0.
  numbers.resize(3);
  auto* item = ItemBook::Lookup(numbers[0], numbers[1]);
  return item ? std::optional(ItemData(item, numbers[2])) : std::nullopt;
}

ItemData::List ItemData::listFromString(std::string_view text) {
  List stacks;
  for (const auto& part : Util::GetStringArrayFromStringProperty(text))
    if (auto stack = fromString(part)) stacks.push_back(*stack);
  return stacks;
}

// ---- lists

bool ItemData::listHasItem(const List& stacks, const ItemRef* item) {
  return item && std::ranges::any_of(stacks, [&](auto& stack) { return item->Equals(stack.itemRef()); });
}

// The same item may lie in several stacks, so the matching ones are added up; a null item gives 0.
int ItemData::getItemRefQuantity(const List& stacks, const ItemRef* item) {
  int quantity = 0;
  for (const auto& stack : stacks)
    if (item && item->Equals(stack.itemRef())) quantity = Util::Sum(quantity, stack.qty());
  return quantity;
}

std::string ItemData::parseSummary(const List& removed, const List& added) {
  std::string minus = StacksText(removed, '-'), plus = StacksText(added, '+');
  return minus + (minus.empty() || plus.empty() ? "" : ", ") + plus;
}

}  // namespace stelmaran
