#include "battle/hud/BattleControls.h"

#include "battle/abilities/AbilityTile.h"
#include "battle/fighters/BattleEntity.h"
#include "battle/hud/BattleEntitySelectWindow.h"
#include "battle/hud/BattleHudTiles.h"
#include "battle/hud/BattleUI.h"
#include "battle/model/AbilityRef.h"
#include "battle/model/AbilityTarget.h"
#include "character/model/Character.h"
#include "data/VariableBook.h"
#include "data/language/Language.h"
#include "net/areas/BattleDALC.h"
#include "startup/Current.h"
#include "ui/framework/LoadingOverlay.h"
#include "ui/framework/WindowGenerator.h"

namespace stelmaran {

namespace {

constexpr float ABILITY_TILE_TWEEN_OFFSET = 50, ABILITY_TILE_TWEEN_DURATION = 0.25f,
                ABILITY_TILE_TWEEN_DELAY = 0.05f;

}  // namespace

WindowGenerator& BattleControls::windows() { return Current::windows(); }

// ---- requests

void BattleControls::ListenToRequests() {
  BattleDALC::instance().waitingChanged.Add(this, &BattleControls::OnWaitingChanged);
  Character::Playing()->AddListener(CharacterEvent::AUTO_PILOT_CHANGE, this, [this] {
    if (GetLocked() || !Character::Playing()->autoPilot) return;
    ClearWindows();
    CheckAutoPilot();
  });
}

// The message that ends the wait decides what the controls do next.
void BattleControls::OnWaitingChanged(bool waiting) {
  if (!battleUI) return;
  if (!waiting) return battleUI->loadingOverlay->Hide();
  ClearWindows();
  UpdateButtons(true);
  battleUI->loadingOverlay->Show();
}

void BattleControls::ClearWindows() {
  for (auto name : {"BattleEntitySelectWindow", "ItemSelectWindow"})
    if (auto* picker = windows().GetDialogByClass(name); picker && !picker->scrollingOut) picker->DoDestroy();
}

void BattleControls::CheckAutoPilot() {
  if (!GetLocked() && GetMyTurn() && Character::Playing()->autoPilot)
    BattleDALC::instance().doAuto(autoEnrage);
}

void BattleControls::OnTurnTimer() {
  battleUI->StopTurnTime();
  if (!GetLocked() && GetMyTurn()) BattleDALC::instance().doAuto(true);
}

// ---- what can be pressed

void BattleControls::UpdateButtons(bool tutorial) {
  if (!battleUI) return;
  UpdateAbilityTiles();
  bool locked = GetLocked(), acts = !locked && GetMyTurn();
  for (auto& fighter : fighters) fighter->SetTurn(!locked && fighter == current);

  battleUI->closeBtn->SetInteractable(!locked);
  battleUI->battleConsumablesTile->SetUsable(acts);
  battleUI->battleFormationTile->SetUsable(acts);
  bool enraged = acts && current->damageGained > 0;
  battleUI->damageGainTile->object()->SetActive(enraged);
  if (enraged) battleUI->damageGainTile->SetDamageGain(current->damageGained);
  if (!acts) return battleUI->StopTurnTime();

  bool resumes = std::exchange(turnTimerStarted, true);
  battleUI->RunTurnTime(resumes ? std::nullopt
                                : std::optional(std::nearbyint(VariableBook::Get().pvpDuelTurnSeconds)));
  if (tutorial) CheckTutorial();
}

bool BattleControls::AllowAbility(const BattleEntity& fighter, const AbilityRef& ability) const {
  int cost = ability.meterCost();
  return fighter.meter() >= cost && !fighter.GetAbilityDisabled(ability) &&
         !(cost > 0 && fighter.blockSkills);
}

// ---- the row of abilities

void BattleControls::AddAbilityTiles() {
  turnTimerStarted = false;
  ClearAbilityTiles();
  if (!GetMyTurn() || completed || !battleUI) return;

  abilityTiles = current->GetAbilityTiles();
  float width = battleUI->abilitySlotWidth(), x = -width * float(std::ssize(abilityTiles) - 1) / 2;
  for (auto& tile : abilityTiles) {
    tile->object()->SetAnchoredPosition({x, 0});
    tile->object()->SetActive(true);
    tile->onClicked = [this](const AbilityRef& ability) { DoAbilitySelect(ability); };
    x += width;
  }
  UpdateAbilityTiles();
  TweenAbilityTiles(true);
}

void BattleControls::ClearAbilityTiles() {
  std::erase(abilityTiles, nullptr);
  TweenAbilityTiles(false);
  for (auto& tile : std::exchange(abilityTiles, {})) {
    tile->SetClickable(false);
    tile->onClicked = nullptr;
  }
}

void BattleControls::UpdateAbilityTiles() {
  if (!current) return;
  bool locked = GetLocked();
  for (auto& tile : abilityTiles) {
    tile->SetClickable(!locked && AllowAbility(*current, *tile->abilityRef()));
    tile->SetDisabled(current->GetAbilityDisabled(*tile->abilityRef()));
  }
}

void BattleControls::TweenAbilityTiles(bool inward) {
  if (abilityTiles.empty()) return;
  float speed = GetSpeed(), duration = ABILITY_TILE_TWEEN_DURATION / speed,
        step = ABILITY_TILE_TWEEN_DELAY / speed;
  float delay = -step;
  for (auto& tile : abilityTiles)
    tile->TweenAbility(inward, delay += step, duration, ABILITY_TILE_TWEEN_OFFSET * (inward ? 1 : -1));
  tilesSlide.Stop();
  tilesSlide = StartRoutine(WaitForTiles(delay + duration));
}

engine::Routine BattleControls::WaitForTiles(float seconds) {
  abilityTween = true;
  co_await engine::RealSeconds(seconds);
  abilityTween = false;
  UpdateButtons(true);
  CheckAutoPilot();
}

// ---- using one

void BattleControls::DoAbilitySelect(const AbilityRef& ability) {
  if (GetLocked() || !GetMyTurn()) return;
  if (ability.select == AbilityTarget::TYPE_NONE) return void(BattleDALC::instance().doAbility(ability.id));

  auto use = [id = ability.id](BattleEntity* target) { BattleDALC::instance().doAbility(id, target->index); };
  Fighters targets = GetTargets(ability.select, *current, ability.selectDead, ability.selectAlive);
  if (targets.empty()) {
    windows().NewConfirmMessageWindow(windows().GetErrorName(), Language::GetString("battle_no_targets"));
  } else if (targets.size() == 1) {
    use(targets.front().get());
  } else {
    auto* picker =
        windows().NewBattleEntitySelectWindow(targets, Language::GetString("battle_select_ability_target"),
                                              BattleEntitySelectWindow::Mode::PickTarget);
    picker->SELECT.Add(this, use);
  }
}

BattleControls::Fighters BattleControls::GetTargets(int type, const BattleEntity& user, bool dead,
                                                    bool alive) const {
  using Target = AbilityTarget;
  bool mates = type >= Target::TYPE_SELF && type <= Target::TYPE_SELF_TEAM_OTHERS;
  bool enemies = type >= Target::TYPE_ENEMY_FRONT && type <= Target::TYPE_ENEMY_TEAM_OTHERS;
  const BattleEntity* spared = type == Target::TYPE_SELF_TEAM_OTHERS    ? &user
                               : type == Target::TYPE_ENEMY_TEAM_OTHERS ? GetEnemy(user)
                                                                        : nullptr;
  Fighters found = Select([&](const BattleEntity& fighter) {
    if (fighter.isDead() != dead || fighter.isAlive() != alive || &fighter == spared) return false;
    if (type == Target::TYPE_SELF) return &fighter == &user;
    return type == Target::TYPE_ALL || (fighter.attacker == user.attacker ? mates : enemies);
  });

  if (found.empty()) return found;
  if (type == Target::TYPE_SELF_FRONT || type == Target::TYPE_ENEMY_FRONT) return {found.front()};
  if (type == Target::TYPE_SELF_BACK || type == Target::TYPE_ENEMY_BACK) return {found.back()};
  return found;
}

void BattleControls::OnDamageGainSelect() { DoUseDamageGain(); }

void BattleControls::DoUseDamageGain() {
  if (GetLocked() || !GetMyTurn() || current->damageGained <= 0) return;
  if (windows().GetDialogCountWithout({"BattleUI", "DungeonUI"}) == 0)
    BattleDALC::instance().doUseDamageGain();
}

}  // namespace stelmaran
