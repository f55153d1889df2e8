#include "items/model/ItemBook.h"

#include "core/D.h"
#include "core/Lookups.h"
#include "items/model/ItemKind.h"
#include "items/model/ItemRef.h"

namespace stelmaran {

namespace {

using Items = ItemBook::Items;

const bool itemsKnown = (
    Lookups::Get().itemName =
        [](int id, int type) {
          auto* item = ItemBook::Lookup(id, type);
          return item ? std::optional(item->coloredName()) : std::nullopt;
        },
    true);

}  // namespace

const ItemRef* ItemBook::Lookup(int id, int type) {
  if (auto lookup = ItemKind::Of(type).lookup) return lookup(id);
  D::LogWarning(fmt::format("ItemBook Lookup, Failed to find element for id: {} with type: {}", id, type));
  return nullptr;
}

const ItemRef* ItemBook::Lookup(int id, std::optional<std::string_view> type) {
  return Lookup(id, ItemRef::getItemType(type));
}

Items ItemBook::GetItemsByType(int type, int minID, int maxID) {
  auto list = ItemKind::Of(type).list;
  return list ? list(minID, maxID) : Items();
}

Items ItemBook::GetAllItems() {
  Items all;
  for (int type = 1; type < ItemRef::ITEM_TYPE_COUNT; ++type) ItemRef::addItems(all, GetItemsByType(type));
  return all;
}

}  // namespace stelmaran
