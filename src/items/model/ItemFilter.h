#pragma once
#include <vector>

#include "items/model/AdvancedFilterSettings.h"

namespace stelmaran {

class ItemRef;
struct FilterEntry;

// How the hero who plays has narrowed one of the item lists, as the device keeps it. A list makes one
// whenever it is filled:
//   ItemFilter filter(ItemFilter::INVENTORY);
//   std::erase_if(stacks, [&](auto& stack) { return filter.Hides(*stack.itemRef()); });
class ItemFilter {
 public:
  enum List { INVENTORY, EXCHANGE, TRADE, AUGMENT, UPGRADE, REFORGE };
  static constexpr int ALL = 0, ADVANCED = -1;

  // What the windows of a list offer.
  struct Offer {
    std::vector<int> types;    // of items, 0 for all
    int typeForSubtypes = -1;  // equipment or augments
    std::vector<int> subtypes;
    std::vector<int> rarities, equipmentTypes, augmentTypes;  // of the advanced one
  };

  explicit ItemFilter(List list);
  void Save() const;
  bool Hides(const ItemRef& item) const;
  const Offer& offer() const;
  static FilterEntry EntryOf(const ItemRef& item);

  List list;
  int filter;  // an item type, a type of equipment, or a type of augments plus 1
  AdvancedFilterSettings advanced;
};

}  // namespace stelmaran
