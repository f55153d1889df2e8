#pragma once
#include "battle/abilities/AbilityTile.h"
#include "companions/model/Mounts.h"
#include "companions/mounts/MountDataTile.h"
#include "crafting/RerollCost.h"
#include "data/language/LanguageLink.h"
#include "items/tooltip/ItemTooltipStatTile.h"

namespace stelmaran {

// What is shown of one owned mount, and the buttons to ride it or not. A layout has
// base="ui/mount/MountViews".
class MountViewWindow : public WindowsMain {
 protected:
  void Present(std::shared_ptr<MountData> mount);
  virtual void UpdateInformation();
  virtual bool IsRidden() const = 0;
  virtual void DoEquip(bool riding) = 0;
  void OnEquipped();

  std::shared_ptr<MountData> mountData;
  Ref<MountDataTile> mountDataTile;
  Ref<Button> equipBtn;

 private:
  void ShowRidden();
  void ShowStats();
  void ShowModifiers();
  void ShowAbility();

  Ref<Text> topperTxt, descTxt, txtPower, txtStamina, txtAgility;
  Ref<Button> unequipBtn;
  Ref<AbilityTile> abilityTile;
  Ref<Object> modifierList;
  std::optional<std::array<int, 3>> shownStats;
  COMPONENT(MountViewWindow, WindowsMain, mountDataTile, equipBtn, topperTxt, descTxt, txtPower, txtStamina,
            txtAgility, unequipBtn, abilityTile, modifierList)
};

// For the hero himself, who may also reroll, upgrade and release it.
class MountWindow : public MountViewWindow {
 public:
  static MountWindow* New(WindowGenerator& windows, std::shared_ptr<MountData> mount, WindowPlace place = {});
  static void ShowHelp(Object* dialogParent);
  void LoadDetails(std::shared_ptr<MountData> mount);

 private:
  void UpdateInformation() override;
  bool IsRidden() const override;
  void DoEquip(bool riding) override;
  void DoReroll();
  void DoRelease();
  void Confirm(std::string_view question, void (MountWindow::*deed)());
  void OnRerollBtn() { Confirm(LanguageLink::UI_REROLL_CONFIRM, &MountWindow::DoReroll); }
  void OnDestroyBtn() { Confirm(LanguageLink::UI_RELEASE_CONFIRM, &MountWindow::DoRelease); }
  void OnUpgradeBtn();
  void OnHelpBtn() { ShowHelp(object()); }
  void CheckTutorial();

  Ref<Text> rerollDescTxt, rerollTxt, costTxt;
  Ref<Button> rerollBtn, destroyBtn, upgradeBtn;
  Ref<RerollCost> costList;
  COMPONENT(MountWindow, MountViewWindow, rerollDescTxt, rerollTxt, costTxt, rerollBtn, destroyBtn,
            upgradeBtn, costList, OnRerollBtn, OnDestroyBtn, OnUpgradeBtn, OnHelpBtn)
};

// For the current set of gear. The choice holds at once: the server is only told.
class ArmoryMountWindow : public MountViewWindow {
 public:
  static ArmoryMountWindow* New(WindowGenerator& windows, std::shared_ptr<MountData> mount,
                                WindowPlace place = {});
  void LoadDetails(std::shared_ptr<MountData> mount) { Present(std::move(mount)); }

 private:
  bool IsRidden() const override;
  void DoEquip(bool riding) override;
  COMPONENT(ArmoryMountWindow, MountViewWindow)
};

// Raises a mount by a rank, again and again until it has the highest.
class MountUpgradeWindow : public WindowsMain {
 public:
  static MountUpgradeWindow* New(WindowGenerator& windows, std::shared_ptr<MountData> mount,
                                 WindowPlace place = {});
  void LoadDetails(std::shared_ptr<MountData> mount);

 private:
  void UpdateInformation();
  void OnUpgradeBtn();
  void DoUpgrade();
  void OnUpgraded();

  Ref<Text> topperTxt, upgradeTxt, upgradeDescTxt, costTxt;
  Ref<Button> upgradeBtn;
  Ref<MountDataTile> mountDataTile;
  Ref<CostRow> costList;
  Ref<ItemTooltipStatTile> powerTile, staminaTile, agilityTile;
  std::shared_ptr<MountData> mountData;
  COMPONENT(MountUpgradeWindow, WindowsMain, topperTxt, upgradeTxt, upgradeDescTxt, costTxt, upgradeBtn,
            mountDataTile, costList, powerTile, staminaTile, agilityTile, OnUpgradeBtn)
};

}  // namespace stelmaran
