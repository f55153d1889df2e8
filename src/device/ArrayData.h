#pragma once
#include <map>
#include <string>
#include <vector>

#include "engine/core/Members.h"
#include "items/model/AdvancedFilterSettings.h"
#include "net/ItemStack.h"

namespace stelmaran {

// The lists that the device keeps for one hero.
struct ArrayData {
  std::vector<std::string> dialogsSeen, boosterBadge;
  Switches animationTypes, familiarRarities, merchantRarities, equipOnResultsTypes;
  std::map<int, int> analytics;
  Switches exchangeFilterRarities, exchangeFilterEquipment, exchangeFilterTypes;
  Switches inventoryFilterRarities, inventoryFilterEquipment, inventoryFilterTypes;
  Switches tradeFilterRarities, tradeFilterTypes;
  Switches augmentsFilterRarities, augmentsFilterAugment;
  Switches upgradeFilterRarities, upgradeFilterEquipment;
  Switches reforgeFilterRarities, reforgeFilterEquipment;
  Switches persuadeFamiliarsGoldRarities, persuadeFamiliarsGemsRarities;
  Switches seenSchematics, seenRecipes, seenFamiliars;
  std::vector<ItemStack> dungeonLoot;
  std::vector<std::string> familiarAssets;  // only in the record that all heroes share

  // As JSON. What can't be read is logged and gives an empty record.
  std::string Text() const;
  static ArrayData Parse(const std::string& text);

  // Their order and names are those of the stored text.
  MEMBERS(ArrayData, dialogsSeen, boosterBadge, (animationTypes, "_animationTypes"),
          (familiarRarities, "_familiarRarities"), (merchantRarities, "_merchantRarities"),
          (equipOnResultsTypes, "_equipOnResultsTypes"), (analytics, "_analytics"),
          (exchangeFilterRarities, "_exchangeFilterRarities"),
          (exchangeFilterEquipment, "_exchangeFilterEquipment"),
          (exchangeFilterTypes, "_exchangeFilterTypes"),
          (inventoryFilterRarities, "_inventoryFilterRarities"),
          (inventoryFilterEquipment, "_inventoryFilterEquipment"),
          (inventoryFilterTypes, "_inventoryFilterTypes"), (tradeFilterRarities, "_tradeFilterRarities"),
          (tradeFilterTypes, "_tradeFilterTypes"), (augmentsFilterRarities, "_augmentsFilterRarities"),
          (augmentsFilterAugment, "_augmentsFilterAugment"),
          (upgradeFilterRarities, "_upgradeFilterRarities"),
          (upgradeFilterEquipment, "_upgradeFilterEquipment"),
          (reforgeFilterRarities, "_reforgeFilterRarities"),
          (reforgeFilterEquipment, "_reforgeFilterEquipment"),
          (persuadeFamiliarsGoldRarities, "_persuadeFamiliarsGoldRarities"),
          (persuadeFamiliarsGemsRarities, "_persuadeFamiliarsGemsRarities"),
          (seenSchematics, "_seenSchematics"), (seenRecipes, "_seenRecipes"),
          (seenFamiliars, "_seenFamiliars"), (dungeonLoot, "_dungeonLoot"), familiarAssets)
};

}  // namespace stelmaran
