#pragma once
#include "battle/hud/BattleHudTiles.h"
#include "ui/framework/LoadingOverlay.h"
#include "ui/framework/WindowsMain.h"
#include "ui/framework/widgets/bars/CountBar.h"
#include "ui/framework/widgets/bars/TimeBarColor.h"

namespace stelmaran {

class AbilityTile;
class BattleControls;

// The HUD of a battle, which holds no rules of its own. It goes with its battle, not with the other windows.
class BattleUI : public WindowsMain {
 public:
  static BattleUI* New(WindowGenerator& windows, BattleControls* battle, WindowPlace place = {});
  void LoadDetails(BattleControls* battle);
  void LoadAditionalSettings();  // once the fighters are known
  void Show(bool show);

  void OnClose() override;  // the player wants to quit
  void CloseWithoutConfirmation(bool) override {}
  bool CanQuit() const { return closeBtn->interactable() && closeBtn->object()->active(); }

  AbilityTile* AddAbilityTile();
  float abilitySlotWidth() const { return placeholderAbilities->size().x; }
  void UpdateCountBar();
  // With several players, a turn has so many seconds. The clock stands while it is hidden.
  void RunTurnTime(std::optional<float> seconds);  // none: those that were left
  void StopTurnTime();

  Ref<LoadingOverlay> loadingOverlay;
  Ref<BattleDamageGainTile> damageGainTile;
  Ref<MenuInterfaceBattleConsumablesTile> battleConsumablesTile;
  Ref<MenuInterfaceBattleFormationTile> battleFormationTile;

 private:
  Ref<BattleControls> battle;
  Ref<MenuInterfaceBattleSpeedTile> battleSpeedTile;
  Ref<Object> controls, placeholderAbilities, turnClock;
  Ref<TimeBarColor> timeBar;
  Ref<CountBar> countBar;
  COMPONENT(BattleUI, WindowsMain, loadingOverlay, damageGainTile, battleConsumablesTile, battleFormationTile,
            battleSpeedTile, controls, placeholderAbilities, turnClock, timeBar, countBar)
};

}  // namespace stelmaran
