#pragma once
#include "items/icon/ItemGrid.h"

namespace stelmaran {

struct BattleResultsItem {
  ItemData itemData;
  int battleType = 0;
};

// The loot on a screen of results. It can be equipped or used right there, where the player's settings allow
// that for this kind of battle.
class BattleResultsList : public ItemGrid<BattleResultsItem> {
 public:
  void SetLoot(const ItemData::List& sorted, int battleType);

 private:
  void Bind(ItemIcon& icon, const Row& row) override;
  virtual bool OffersActions(int battleType) const;
  COMPONENT(BattleResultsList, ItemGrid)
};

// The same, whatever the settings say.
class VictoryLootList : public BattleResultsList {
  bool OffersActions(int) const override { return true; }
  COMPONENT(VictoryLootList, BattleResultsList)
};

}  // namespace stelmaran
