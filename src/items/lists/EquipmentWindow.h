#pragma once
#include "items/lists/EquipmentSlotWindow.h"

namespace stelmaran {

// What the hero wears in one slot, what it could wear there, and the ways to the forge.
class EquipmentWindow : public EquipmentSlotWindow {
 public:
  static EquipmentWindow* New(WindowGenerator& windows, int slot, WindowPlace place = {});
  void LoadDetails(int firstSlot);

 private:
  const EquipmentRef* wornItem() const override;
  void OpenCosmetics(const EquipmentRef& worn) override;
  bool IsSlotAvailable(int slot) const override;
  void CreateTiles(bool keepPosition) override;
  void setEquipedItem();
  void OnEquipmentChange();
  void FollowEquipment();
  void OnUpgradeBtn();
  void OnReforgeBtn();
  void OnSlidIn();
  void CheckTutorial();
  bool PointAtUpgrade(int step);

  Ref<ItemIcon> equipmentTile;
  Ref<Text> wornTxt;
  Ref<Button> upgradeBtn, reforgeBtn;
  COMPONENT(EquipmentWindow, EquipmentSlotWindow, equipmentTile, wornTxt, upgradeBtn, reforgeBtn,
            OnUpgradeBtn, OnReforgeBtn, FollowEquipment)
};

}  // namespace stelmaran
