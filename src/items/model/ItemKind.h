#pragma once
#include <string_view>
#include <vector>

namespace stelmaran {

class ItemRef;

// All in which the types of items differ by value: a row each, in the source file. A new type has its number
// in ItemRef, its row here, and a book.
struct ItemKind {
  static const ItemKind& Of(int type);                  // the row of no type for one that doesn't exist
  static const ItemKind* Named(std::string_view name);  // as the documents spell it
  static int PlainType(int type);                       // which one of the armory's stands for; else itself

  int type;
  std::string_view name;  // some of the armory's have none
  const ItemRef* (*lookup)(int id) = nullptr;
  std::vector<const ItemRef*> (*list)(int minID, int maxID) = nullptr;  // as ItemBook has them
  int icon = -1, drawing = -1;                                          // types of AssetURL
  int traits = 0;
  int standsFor = 0;

  enum : int {
    IS_GEAR = 1,    // it can be melted down, unless its record says otherwise
    IS_OPAQUE = 2,  // no window tells more about it
  };
};

}  // namespace stelmaran
