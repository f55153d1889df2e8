#pragma once
#include "character/equipment/CharacterEquipmentPanel.h"
#include "character/window/CharacterInventoryPanel.h"
#include "ui/framework/widgets/hover/GlowNoOver.h"

namespace stelmaran {

// The hero who plays: what it wears beside what it owns, and the ways to all else about it. A dungeon waits
// while it is open.
class CharacterWindow : public WindowsMain {
 public:
  static CharacterWindow* New(WindowGenerator& windows, WindowPlace place = {});
  void LoadDetails();
  void UpdateSortingLayers(int order) override;
  void CheckAllButtons();

 private:
  // ---- following the hero
  void FitExtras();
  void ListenToEnchants();
  void OnGearChange() { gearChanged = true; }
  void OnLateFrame() override;
  void OnStatChange();
  void OnPointsChange();
  void OnPointsBtnEnter();
  void OnHerotagChange();

  void OnInfoBtn();
  void OnAbilitiesBtn();
  void OnPointsBtn();
  void OnResetBtn();
  void OnResetNameBtn();
  void OnRunesBtn();
  void OnEnchantsBtn();
  void OnAchievementsBtn();
  void OnHeroSelectBtn();
  void OnHeroTagBtn();
  void OnHistoryNamesBtn();

  // ---- the armory
  void OnArmoryBtn();
  void OnSaveToArmoryBtn();
  void OnArmoryDropdownSelected(int index);
  void SaveIntoSet(int index);

  // ---- the tutorial (CharacterWindowTutorial.cpp)
  void OnScrollInComplete(WindowsMain*) { CheckTutorial(); }
  void CheckTutorial();
  ItemIcon* GetUpgradableItem() const;

  Ref<Text> topperTxt, pointsTxt;
  Ref<Object> extras;  // the buttons between the hero and the bag
  Ref<Object> resetBtn, runesBtn, enchantsBtn, achievementsBtn, armoryBtn, saveToArmoryBtn, heroTagBtn,
      historyNamesBtn, heroSelectBtn, nameChangeBtn;
  Ref<GlowNoOver> pointsBtn;
  Ref<CharacterInventoryPanel> inventoryPanel;
  Ref<CharacterEquipmentPanel> equipmentPanel;
  bool gearChanged = false;  // putting a set on changes much at once, which is shown as one change

  COMPONENT(CharacterWindow, WindowsMain, topperTxt, pointsTxt, pointsBtn, extras, resetBtn, runesBtn,
            enchantsBtn, achievementsBtn, armoryBtn, saveToArmoryBtn, heroTagBtn, historyNamesBtn,
            heroSelectBtn, nameChangeBtn, inventoryPanel, equipmentPanel, OnInfoBtn, OnAbilitiesBtn,
            OnPointsBtn, OnResetBtn, OnResetNameBtn, OnRunesBtn, OnEnchantsBtn, OnAchievementsBtn,
            OnHeroSelectBtn, OnHeroTagBtn, OnHistoryNamesBtn, OnArmoryBtn, OnSaveToArmoryBtn)
};

}  // namespace stelmaran
