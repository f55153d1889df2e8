#pragma once
#include "character/armory/CharacterArmoryEquipmentPanel.h"

namespace stelmaran {

// A window that shows one saved set of gear at a time, with the ways to its abilities, figures, runes and
// enchants. The layouts are based on "ui/character/armory/ArmorySetViews".
class ArmorySetWindow : public WindowsMain {
 public:
  void UpdateSortingLayers(int order) override;
  const std::shared_ptr<ArmoryEquipment>& shownSet() const { return set; }

 protected:
  void OnCreated() override;
  void ShowSet(std::shared_ptr<ArmoryEquipment> shown, const std::string& title, const CharacterData& hero,
               bool editable);
  void ShowRunes();
  void ShowEnchants();

  virtual void OnArmoryDrop() = 0;
  virtual void OnAbilitiesBtn() = 0;
  virtual void OnEquipBtn() = 0;

  std::shared_ptr<ArmoryEquipment> set;
  std::shared_ptr<CharacterData> owner;  // none where the set can be changed
  Ref<Button> infoBtn, equipBtn;

 private:
  void OnInfoBtn();
  void OnRunesBtn();
  void OnEnchantsBtn();

  Ref<CharacterArmoryEquipmentPanel> equipmentPanel;
  Ref<Text> armoryTxt;
  Ref<Button> armoryDrop, abilitiesBtn, runesBtn, enchantsBtn;

  COMPONENT(ArmorySetWindow, WindowsMain, equipmentPanel, armoryTxt, armoryDrop, abilitiesBtn, infoBtn,
            runesBtn, enchantsBtn, equipBtn)
};

}  // namespace stelmaran
