#pragma once
#include "character/model/CharacterRecord.h"
#include "character/model/Inventory.h"

namespace stelmaran {

struct Adding {
  bool dispatch = true;
  bool isDungeonLoot = false;  // also shown at the end of the run
};

// What the hero owns. Currencies are items too, but counted in its record.
class CharacterItems : public virtual CharacterRecord {
 public:
  using Stacks = std::vector<ItemData>;

  int getItemQty(const ItemRef* item) const;
  // Lists are announced once, as INVENTORY_CHANGE; nothing happens for an empty one.
  void addItem(const ItemData& stack, Adding how = {});
  void addItems(const Stacks& stacks, bool isDungeonLoot = false);
  void removeItem(const ItemData& stack, bool dispatch = true);
  void removeItems(const Stacks& stacks);
  void updateInventoryItems(const Stacks& stacks);  // to these very quantities

  // What the current dungeon has brought. The device keeps it, too, for the way back after a lost connection.
  const Stacks& dungeonLootItems();
  void addDungeonLoot(const ItemData& stack, int dungeonType, int dungeonID);
  void clearDungeonLootItems();

  bool getItemLocked(const ItemRef* item) const;

  // Whether the hero has ever had any, so that the game shows what it is for.
  bool hasRuneOrHad() const;
  bool hasEnchantOrHad() const;
  bool hasAugmentOrHad() const;
  bool hasAccessoryOrHad() const;

  Inventory inventory;

 private:
  void TakeOffWhatIsGone(const ItemRef& item);

  Stacks loot;
};

}  // namespace stelmaran
