#pragma once
#include "character/equipment/CharacterEquipmentPanel.h"
#include "items/lists/ItemListWindow.h"

namespace stelmaran {

// For lists with equipment in them: the hero stands beside it, to try things on.
class ItemListWindowEquipment : public ItemListWindow {
 public:
  void LoadDetails(const ItemData::List& items, const ItemListing& how) override;
  void UpdateSortingLayers(int order) override;

 private:
  void UpdateStats();

  Ref<CharacterEquipmentPanel> equipmentPanel;
  COMPONENT(ItemListWindowEquipment, ItemListWindow, equipmentPanel)
};

}  // namespace stelmaran
