/*
 * Picks the book for an item type and asks it for the id; a type given by name is turned into its
 * number first.
 */
#include "items/ItemBook.h"

#include "core/D.h"
#include "data/ServiceBook.h"
#include "items/ItemRef.h"
#include "items/ServiceRef.h"

namespace stelmaran {

const ItemRef* ItemBook::Lookup(int id, int type) {
  switch (type) {
    case ItemRef::ITEM_TYPE_SERVICE:
      return ServiceBook::Lookup(id);
  }
  // A type without a case above ends here with null, so callers have to check the result.
  D::LogWarning(D::ITEMS,
                fmt::format("ItemBook Lookup, Failed to find element for id: {} with type: {}", id, type));
  return nullptr;
}

const ItemRef* ItemBook::Lookup(int id, std::optional<std::string_view> type) {
  return Lookup(id, ItemRef::getItemType(type));
}

}  // namespace stelmaran
