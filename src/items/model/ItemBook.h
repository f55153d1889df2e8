#pragma once
#include <limits>
#include <optional>
#include <string_view>
#include <vector>

namespace stelmaran {

class ItemRef;

// Finds the definition of an item in the book of its type.
class ItemBook {
 public:
  using Items = std::vector<const ItemRef*>;

  static const ItemRef* Lookup(int id, int type);
  static const ItemRef* Lookup(int id, std::optional<std::string_view> type);
  // The bounds count for runes, guild items, enchants, augments and all for fishing; others come whole.
  static Items GetItemsByType(int type, int minID = std::numeric_limits<int>::min(),
                              int maxID = std::numeric_limits<int>::max());
  static Items GetAllItems();
};

}  // namespace stelmaran
