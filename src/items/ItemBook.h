#pragma once
#include <optional>
#include <string_view>

namespace stelmaran {

class ItemRef;

// Finds the definition of an item in the book of its type.
class ItemBook {
 public:
  static const ItemRef* Lookup(int id, int type);
  static const ItemRef* Lookup(int id, std::optional<std::string_view> type);
};

}  // namespace stelmaran
