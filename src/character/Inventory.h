#pragma once
#include <deque>
#include <limits>

#include "core/util/Json.h"
#include "items/ItemData.h"

namespace stelmaran {

class Character;

// The hero's stacks of items, one for each kind. What is used up stays as an empty stack: it tells that the
// hero once had it.
class Inventory {
 public:
  static constexpr int ANY_QTY = std::numeric_limits<int>::min();
  using Stacks = std::vector<ItemData*>;

  Inventory() = default;
  explicit Inventory(const std::vector<ItemData>& stacks) : items(stacks.begin(), stacks.end()) {}
  static Inventory fromServerObject(const ServerObject& params);

  ItemData* getItem(int id, int type, int minQty);
  ItemData* getItem(const ItemRef* item, int minQty = ANY_QTY);
  ItemData* getFirstItemByType(int type);
  ItemData* getItemAdgorPurchase(int id);                                   // of any type, and used up
  Stacks GetItemsByType(int type, int subtype = -1, bool checkQty = true);  // -1 stands for all subtypes
  int getItemTypeQty(int type, int subtype = -1);
  Stacks getConsumablesByCurrencyID(int currencyID);  // those that bring it
  Stacks getReforgableItems();
  bool hasOwnedItem(const ItemRef* item) { return getItem(item); }

  ItemData* insertItem(const ItemRef* item, int qty);  // none when there is a stack already
  void addQty(const ItemRef* item, int qty);           // into a new stack if need be

  // For the publisher's events: every stack, or those of one type.
  std::vector<Json> statItems(const Character* hero, int type = -1) const;
  static Json itemToStat(const ItemData& stack, const Character* hero);

  std::deque<ItemData> items;  // which stay where they are

 private:
  Stacks Select(auto condition);
};

}  // namespace stelmaran
