#pragma once
#include "character/equipment/GearPanel.h"

namespace stelmaran {

class ArmoryEquipment;

// A hero in one of its saved sets of gear. The totals count the enchants that it wears now.
class CharacterArmoryEquipmentPanel : public GearPanel {
 public:
  void LoadDetails(std::shared_ptr<ArmoryEquipment> set, const CharacterData& hero, bool editable);

  Ref<Object> characterArmoryWindow;  // hidden while a slot's window is open

 private:
  void OnEmptySlot(int slot) override;
  void ShowCosmeticSlot(int slot) override;

  std::shared_ptr<ArmoryEquipment> _armoryEquipment;

  COMPONENT(CharacterArmoryEquipmentPanel, GearPanel)
};

}  // namespace stelmaran
