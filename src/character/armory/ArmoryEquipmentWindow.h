#pragma once
#include "items/lists/EquipmentSlotWindow.h"

namespace stelmaran {

// What the hero owns for one slot of its current set of gear. It lists the armory's copies, whose action goes
// to that set.
class ArmoryEquipmentWindow : public EquipmentSlotWindow {
 public:
  static ArmoryEquipmentWindow* New(WindowGenerator& windows, int slot, WindowPlace place = {});
  void LoadDetails(int firstSlot);

 private:
  const EquipmentRef* wornItem() const override;
  const ItemRef* Listed(const EquipmentRef& owned) const override;
  void OpenCosmetics(const EquipmentRef& worn) override;

  COMPONENT(ArmoryEquipmentWindow, EquipmentSlotWindow)
};

}  // namespace stelmaran
