#pragma once
#include "character/equipment/GearPanel.h"

namespace stelmaran {

// What a hero wears. Slots that the player hasn't anything for yet are hidden, on other heroes too.
//   <object name="equipmentPanel" use="ui/character/CharacterEquipmentPanel"/>
class CharacterEquipmentPanel : public GearPanel {
 public:
  void LoadDetails(std::shared_ptr<CharacterData> hero, bool editable);
  void SetCharacterData(std::shared_ptr<CharacterData> hero);
  // The hero who plays as it is now; what its totals have gained or lost floats above them.
  void ShowChanges();
  void SetNewStats(int stat, int previous);
  void CheckAllButtons();

  static bool IsSlotAvailable(int slot);
  static std::vector<std::pair<int, bool>> SlotsAvailable();

  Ref<Object> characterWindow;  // hidden while a slot's window is open

 private:
  void OnEmptySlot(int slot) override;
  void ShowCosmeticSlot(int slot) override;

  COMPONENT(CharacterEquipmentPanel, GearPanel)
};

}  // namespace stelmaran
