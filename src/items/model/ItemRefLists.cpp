// Items in the server's messages, and lists of them.
#include "core/Util.h"
#include "items/model/ItemBook.h"
#include "items/model/ItemData.h"
#include "items/model/ItemRef.h"
#include "net/ServerConstants.h"

namespace stelmaran {

const ItemRef* ItemRef::fromServerObject(const ServerObject& params) {
  if (!params.Has(ServerConstants::ITEM_ID)) return nullptr;
  return ItemBook::Lookup(params.GetInt(ServerConstants::ITEM_ID), params.GetInt(ServerConstants::ITEM_TYPE));
}

ItemRef::Items ItemRef::listFromServerObject(const ServerObject& params, std::string_view key) {
  Items items;
  for (const auto& item : params.GetObjects(key)) items.push_back(fromServerObject(item));
  return items;
}

ServerObject ItemRef::toServerObject() const {
  return {{ServerConstants::ITEM_ID, id}, {ServerConstants::ITEM_TYPE, type}};
}

ServerObject& ItemRef::listToServerObject(ServerObject& params, const Items& items, std::string_view key) {
  std::vector<ServerObject> objects;
  for (auto* item : items)
    if (item) objects.push_back(item->toServerObject());
  return params.Put(key, objects);
}

bool ItemRef::listHasItem(const Items& items, const ItemRef* item) {
  return item && std::ranges::any_of(items, [&](auto* other) { return item->Equals(other); });
}

std::vector<ItemData> ItemRef::listToItemDataList(const Items& items) {
  ItemData::List stacks;
  for (auto* item : items) stacks.emplace_back(item, 1);
  return stacks;
}

ItemRef::Items& ItemRef::addItems(Items& items, const Items& more) {
  items.insert(items.end(), more.begin(), more.end());
  return items;
}

ItemRef::Items ItemRef::sortList(Items items) {
  return Util::SortVector(std::move(items), Util::ARRAY_ASCENDING, &ItemRef::rarity, &ItemRef::itemType,
                          &ItemRef::id);
}

}  // namespace stelmaran
