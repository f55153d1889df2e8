#pragma once
#include <deque>
#include <limits>
#include <span>
#include <unordered_map>

#include "core/util/Json.h"
#include "items/model/ItemData.h"

namespace stelmaran {

class Character;

// Stacks in the order of their coming, each of which stays where it is. They are found by the id of their
// item alone, since the armory changes the types.
class StackShelf {
 public:
  StackShelf(std::initializer_list<ItemData> first = {});

  const ItemData& emplace_back(const ItemRef* item, int qty) { return push_back(ItemData(item, qty)); }
  const ItemData& push_back(const ItemData& stack);
  void clear() { *this = StackShelf(); }
  std::span<const size_t> PlacesOf(int id) const;

  const ItemData& operator[](size_t place) const { return stacks[place]; }
  auto begin() const { return stacks.begin(); }
  auto end() const { return stacks.end(); }
  size_t size() const { return stacks.size(); }
  bool empty() const { return stacks.empty(); }

 private:
  std::deque<ItemData> stacks;
  std::unordered_map<int, std::vector<size_t>> places;
};

// The hero's stacks of items, one for each kind. What is used up stays as an empty stack: it tells that the
// hero once had it.
class Inventory {
 public:
  static constexpr int ANY_QTY = std::numeric_limits<int>::min();
  using Stacks = std::vector<const ItemData*>;

  static Inventory fromServerObject(const ServerObject& params);

  const ItemData* getItem(int id, int type, int minQty) const;
  const ItemData* getItem(const ItemRef* item, int minQty = ANY_QTY) const;
  const ItemData* getFirstItemByType(int type) const;
  // Without a subtype (-1) of all. What is used up is left out.
  Stacks GetItemsByType(int type, int subtype = -1) const;
  Stacks GetKnownItemsByType(int type, int subtype = -1) const;  // also those that it has no more
  int getItemTypeQty(int type, int subtype = -1) const;
  Stacks getConsumablesByCurrencyID(int currencyID) const;  // those that bring it
  Stacks getReforgableItems() const;
  bool hasOwnedItem(const ItemRef* item) const { return getItem(item); }

  void setQty(const ItemRef* item, int qty);  // these two make a stack if need be
  void addQty(const ItemRef* item, int qty);
  void takeQty(const ItemRef* item, int qty);  // only from a stack that has some, but even more than it has

  // For the publisher's events: every stack, or those of one type.
  std::vector<Json> statItems(const Character* hero, int type = -1) const;
  static Json itemToStat(const ItemData& stack, const Character* hero);

  StackShelf items;

  // ---- The game's own interface names these too, but nobody in the game calls them.
  const ItemData* getItemAdgorPurchase(int id) const;        // of any type, and used up
  const ItemData* insertItem(const ItemRef* item, int qty);  // none when there is a stack already

 private:
  Stacks Select(auto condition) const;
};

}  // namespace stelmaran
