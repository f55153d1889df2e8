#pragma once
#include "character/armory/ArmorySetWindow.h"
#include "engine/text/InputField.h"
#include "engine/ui/Toggle.h"

namespace stelmaran {

// Where the player keeps the hero's sets of gear. The one that shows is the armory's current set, and every
// change to it goes to the server at once.
class CharacterArmoryWindow : public ArmorySetWindow {
 public:
  // For a set that can't be used, the first that can; none without any, which the player is told.
  static CharacterArmoryWindow* New(WindowGenerator& windows, int index = 0, WindowPlace place = {});
  void LoadDetails(int index);

 private:
  void Select(int index);
  void ReloadArmoryEquipmentPanel();
  void OnArmoryDrop() override;
  void OnArmoryBattleTypeDrop();
  void OnPrivateCheckboxChange();
  void OnNameBtn();
  void OnAbilitiesBtn() override;
  void OnEquipBtn() override;
  void OnClearGearBtn();
  void OnClearRunesBtn();
  void OnClearEnchantsBtn();

  Ref<engine::Toggle> privateCheck;
  Ref<Text> battleTypeTxt, privateTxt;
  int _selectedArmor = 0;

  COMPONENT(CharacterArmoryWindow, ArmorySetWindow, privateCheck, battleTypeTxt, privateTxt,
            OnArmoryBattleTypeDrop, OnPrivateCheckboxChange, OnNameBtn, OnClearGearBtn, OnClearRunesBtn,
            OnClearEnchantsBtn)
};

// Asks for the name of a set. Whoever listens keeps the name, and closes the window.
class CharacterArmoryNameChange : public WindowsMain {
 public:
  ObjectEvent<const std::string&> ARMORY_NAME_CHANGE;

  static CharacterArmoryNameChange* New(WindowGenerator& windows, const std::string& name,
                                        WindowPlace place = {});
  void LoadDetails(const std::string& name);
  void DoStartWindow() override { nameTxt->Activate(); }

 private:
  void OnChangeBtn();
  void SendChanges();

  Ref<engine::InputField> nameTxt;

  COMPONENT(CharacterArmoryNameChange, WindowsMain, nameTxt, OnChangeBtn, SendChanges)
};

}  // namespace stelmaran
