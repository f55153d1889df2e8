#pragma once
#include <string>

namespace stelmaran {

class CraftReforgeRef;
class CraftUpgradeRef;
class ItemRef;

// What an item becomes by a recipe of the forge.
struct ItemUpgradeRef {
  int id;  // its place among the item's upgrades
  int itemID, itemType;
  std::string upgradeLink;

  const ItemRef* getUpgradeItemRef() const;
  const CraftUpgradeRef* getUpgradeRef() const;

  // ---- The game's own interface names these too, but nobody in the game calls them.
  // Among the upgrades of one item. None equals nothing and comes last.
  bool Equals(const ItemUpgradeRef* other) const { return other && id == other->id; }
  int CompareTo(const ItemUpgradeRef* other) const { return !other || id < other->id ? -1 : id > other->id; }
};

// What an item can be made into instead.
struct ItemReforgeRef {
  int itemID, itemType;
  std::string reforgeLink;

  const ItemRef* itemRef() const;
  const CraftReforgeRef* reforgeRef() const;
};

}  // namespace stelmaran
