#include "battle/hud/BattleUI.h"

#include "battle/abilities/AbilityTile.h"
#include "battle/hud/BattleControls.h"
#include "battle/hud/BattleHudTiles.h"
#include "battle/model/BattleRecord.h"
#include "engine/scene/Layout.h"
#include "ui/framework/WindowGenerator.h"
#include "ui/framework/widgets/bars/CountBar.h"
#include "ui/framework/widgets/bars/TimeBarColor.h"

namespace stelmaran {

BattleUI* BattleUI::New(WindowGenerator& windows, BattleControls* battle, WindowPlace place) {
  return windows.Open<BattleUI>(WindowGenerator::BATTLE, place, battle);
}

void BattleUI::LoadDetails(BattleControls* battle) {
  this->battle = battle;
  battle->battleUI = this;
  battleSpeedTile->Create(*battle);
  battleConsumablesTile->Create(*battle);
  battleFormationTile->Create(*battle);
  damageGainTile->SELECT.Add(battle, &BattleControls::OnDamageGainSelect);
  timeBar->ForceStart(false);
  timeBar->COMPLETE.Add(battle, &BattleControls::OnTurnTimer);
  CreateWindow({.scroll = false, .back = false});
  Enable();
  Show(false);
}

// Nobody leaves the others alone in a brawl.
void BattleUI::LoadAditionalSettings() {
  closeBtn->object()->SetActive(battle->record->battleType != BattleRecord::TYPE_BRAWL);
  auto& enemies = battle->record->GetTeamData(!battle->stage->GetAttackerFocus());
  bool inWaves = enemies && (enemies->poolTotal > 1 || battle->record->kind().endless);
  countBar->object()->SetActive(inWaves && !battle->record->realtime);
  UpdateCountBar();
}

void BattleUI::Show(bool show) { controls->SetActive(show); }

void BattleUI::OnClose() { battle->DoExitConfirm(true); }

AbilityTile* BattleUI::AddAbilityTile() {
  return engine::Layout::Open("ui/ability/AbilityTile", placeholderAbilities.get())->Get<AbilityTile>();
}

void BattleUI::UpdateCountBar() {
  if (auto& enemies = battle->record->GetTeamData(!battle->stage->GetAttackerFocus()))
    countBar->LoadDetails(enemies->poolCurrent, enemies->poolTotal);
}

void BattleUI::RunTurnTime(std::optional<float> seconds) {
  if (!battle->record->realtime) return;
  turnClock->SetActive(true);
  if (seconds) {
    timeBar->SetMaxValueSeconds(*seconds);
    timeBar->SetCurrentValueSeconds(*seconds);
  }
  timeBar->StartTicking();
}

void BattleUI::StopTurnTime() {
  timeBar->StopTicking();
  turnClock->SetActive(false);
}

}  // namespace stelmaran
