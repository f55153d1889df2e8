/*
 * Decides when the player may act in a battle, and turns presses, the auto pilot and the turn's
 * time limit into requests to the server. UpdateButtons is the common refresh: it goes by the lock
 * and by whose turn it is, and runs whenever the word is given or taken and after the row of
 * abilities has slid. While a request is awaited, OnWaitingChanged closes the pickers and takes
 * the word, which returns only through GiveWord. AddAbilityTiles and ClearAbilityTiles bring the
 * row in and send it off.
 */
#include "battle/hud/BattleControls.h"

#include "audio/PlaySoundLink.h"
#include "battle/abilities/AbilityTile.h"
#include "battle/fighters/BattleEntity.h"
#include "battle/hud/BattleEntitySelectWindow.h"
#include "battle/hud/BattleHudTiles.h"
#include "battle/hud/BattleUI.h"
#include "battle/model/AbilityRef.h"
#include "battle/model/AbilityTarget.h"
#include "battle/model/BattleRecord.h"
#include "character/model/Character.h"
#include "character/model/others/CharacterData.h"
#include "companions/familiars/FamiliarWindow.h"
#include "companions/model/FamiliarBook.h"
#include "data/VariableBook.h"
#include "data/language/Language.h"
#include "data/language/LanguageLink.h"
#include "device/PersistentPlayerData.h"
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

void BattleControls::LoadDetails(const BattleRecord& battle) {
  // Only the address is kept, so the record must live as long as these controls read it.
  record = &battle;
  autoEnrage = Current::device().autoEnrage;
  windows().NewBattleUI(this)->LoadAditionalSettings();
  UpdateButtons(true);
  BattleDALC::instance().waitingChanged.Add(this, &BattleControls::OnWaitingChanged);
  Character::Playing()->AddListener(CharacterEvent::AUTO_PILOT_CHANGE, this,
                                    &BattleControls::OnAutoPilotChange);
  stage->lookedAt.Add(this, &BattleControls::ShowFighter);
}

// ---- the word

void BattleControls::GiveWord() {
  hasWord = true;
  CheckAutoPilot();
  UpdateButtons(true);
}

void BattleControls::TakeWord() {
  hasWord = false;
  UpdateButtons(false);
}

void BattleControls::OnWaitingChanged(bool waiting) {
  // The end of the waiting merely hides the overlay; it does not give the word back.
  if (waiting) {
    ClearWindows();
    TakeWord();
  }
  if (battleUI) waiting ? battleUI->loadingOverlay->Show() : battleUI->loadingOverlay->Hide();
}

void BattleControls::OnAutoPilotChange() {
  // Switching the auto pilot off needs no action. Switching it on closes an open picker first, so
  // that the player's half-made choice doesn't compete with the automatic one.
  if (GetLocked() || !Character::Playing()->autoPilot) return;
  ClearWindows();
  CheckAutoPilot();
}

void BattleControls::ClearWindows() {
  // A window that is already scrolling out is left to finish.
  for (auto name : {"BattleEntitySelectWindow", "ItemSelectWindow"})
    if (auto* picker = windows().GetDialogByClass(name); picker && !picker->scrollingOut) picker->DoDestroy();
}

void BattleControls::CheckAutoPilot() {
  if (!GetLocked() && stage->GetMyTurn() && Character::Playing()->autoPilot)
    BattleDALC::instance().doAuto(autoEnrage).Forget();
}

void BattleControls::OnTurnTimer() {
  battleUI->StopTurnTime();
  turnTimerStarted = false;  // a refusal gives him as long again
  // Acts for a player whose time has run out, whether or not the auto pilot is on, and passes true
  // whatever autoEnrage says.
  if (!GetLocked() && stage->GetMyTurn()) BattleDALC::instance().doAuto(true).Forget();
}

// ---- what can be pressed

void BattleControls::UpdateButtons(bool tutorial) {
  if (!battleUI) return;
  UpdateAbilityTiles();
  bool locked = GetLocked(), acts = !locked && stage->GetMyTurn();
  // While the controls are locked, no fighter is marked as having the turn.
  for (auto& fighter : stage->entities()) fighter->SetTurn(!locked && fighter == stage->currentEntity);

  battleUI->closeBtn->SetInteractable(!locked);
  battleUI->battleConsumablesTile->SetUsable(acts);
  battleUI->battleFormationTile->SetUsable(acts);
  bool enraged = acts && current()->damageGained > 0;
  battleUI->damageGainTile->object()->SetActive(enraged);
  if (enraged) battleUI->damageGainTile->SetDamageGain(current()->damageGained);
  if (!acts) return battleUI->StopTurnTime();

  // The first refresh of a turn passes the seconds. Later ones, such as the one after the tiles
  // have slid, pass none, so that they don't start the time afresh. AddAbilityTiles and
  // OnTurnTimer reset the flag.
  bool resumes = std::exchange(turnTimerStarted, true);
  float seconds = std::nearbyint(VariableBook::Get().pvpDuelTurnSeconds);
  // The setting is rounded first: 29.6 gives 30 seconds, while 0.4 gives 0 and thus no time limit.
  if (seconds >= 1) battleUI->RunTurnTime(resumes ? std::nullopt : std::optional(seconds));
  if (tutorial) CheckTutorial();
}

bool BattleControls::AllowAbility(const BattleEntity& fighter, const AbilityRef& ability) const {
  int cost = ability.meterCost();
  // Blocked skills rule out only abilities that cost meter; one with a cost of 0 stays usable.
  return fighter.meter() >= cost && !fighter.GetAbilityDisabled(ability) &&
         !(cost > 0 && fighter.blockSkills);
}

// ---- the row of abilities

void BattleControls::AddAbilityTiles() {
  turnTimerStarted = false;
  // The old row goes before the checks below, so it also disappears when the turn is not the
  // player's.
  ClearAbilityTiles();
  if (!stage->GetMyTurn() || record->completed || !battleUI) return;

  abilityTiles = current()->GetAbilityTiles(*battleUI);
  // Centres the row on 0: four tiles with a slot width of 100 stand at -150, -50, 50 and 150.
  float width = battleUI->abilitySlotWidth(), x = -width * float(std::ssize(abilityTiles) - 1) / 2;
  for (auto& tile : abilityTiles) {
    tile->object()->SetAnchoredPosition({x, 0});
    tile->object()->SetActive(true);
    // Set for each turn, because the fighter keeps its tiles and ClearAbilityTiles takes the
    // handler away.
    tile->onClicked = [this](const AbilityRef& ability) { DoAbilitySelect(ability); };
    x += width;
  }
  UpdateAbilityTiles();
  TweenAbilityTiles(true);
}

void BattleControls::ClearAbilityTiles() {
  // Tiles may have been destroyed since, and the loops below and in TweenAbilityTiles use each one
  // unchecked.
  std::erase(abilityTiles, nullptr);
  // Has to run while the list is still filled, since it slides the tiles in abilityTiles.
  TweenAbilityTiles(false);
  for (auto& tile : std::exchange(abilityTiles, {})) {
    tile->SetClickable(false);
    tile->onClicked = nullptr;
  }
}

void BattleControls::UpdateAbilityTiles() {
  if (!current()) return;
  bool locked = GetLocked();
  for (auto& tile : abilityTiles) {
    tile->SetClickable(!locked && AllowAbility(*current(), *tile->abilityRef()));
    tile->SetDisabled(current()->GetAbilityDisabled(*tile->abilityRef()));
  }
}

void BattleControls::TweenAbilityTiles(bool inward) {
  if (abilityTiles.empty()) return;
  float speed = stage->GetSpeed(), duration = ABILITY_TILE_TWEEN_DURATION / speed,
        step = ABILITY_TILE_TWEEN_DELAY / speed;
  // Starts one step early so that the first tile has no delay. At speed 2, four tiles start after
  // 0, 0.025, 0.05 and 0.075 seconds, and the wait is 0.2 in all.
  float delay = -step;
  for (auto& tile : abilityTiles)
    tile->TweenAbility(inward, delay += step, duration, ABILITY_TILE_TWEEN_OFFSET * (inward ? 1 : -1));
  // An earlier wait would otherwise end in the middle of this slide and lower abilityTween too
  // soon.
  tilesSlide.Stop();
  tilesSlide = StartRoutine(WaitForTiles(delay + duration));
}

engine::Routine BattleControls::WaitForTiles(float seconds) {
  abilityTween = true;
  co_await engine::RealSeconds(seconds);
  abilityTween = false;
  // Catches up on what happened during the slide; a wait that is stopped by a newer slide never
  // gets here.
  UpdateButtons(true);
  CheckAutoPilot();
}

// ---- using one

void BattleControls::DoAbilitySelect(const AbilityRef& ability) {
  if (GetLocked() || !stage->GetMyTurn()) return;
  if (ability.select == AbilityTarget::TYPE_NONE)
    return BattleDALC::instance().doAbility(ability.id).Forget();

  // Copies the id instead of holding the ability by reference, since a picker calls this after the
  // function has returned.
  auto use = [id = ability.id](BattleEntity* target) {
    BattleDALC::instance().doAbility(id, target->index).Forget();
  };
  Fighters targets = GetTargets(ability.select, *current(), ability.selectDead, ability.selectAlive);
  if (targets.empty()) {
    noTargets = windows().NewConfirmMessageWindow(windows().GetErrorName(),
                                                  Language::GetString(LanguageLink::BATTLE_NO_TARGETS));
  } else if (targets.size() == 1) {
    // A single candidate is taken without asking.
    use(targets.front().get());
  } else {
    auto* picker = windows().NewBattleEntitySelectWindow(
        targets, Language::GetString(LanguageLink::BATTLE_SELECT_ABILITY_TARGET),
        BattleEntitySelectWindow::Mode::PickTarget);
    picker->SELECT.Add(this, use);
  }
}

BattleControls::Fighters BattleControls::GetTargets(int type, const BattleEntity& user, bool dead,
                                                    bool alive) const {
  using Target = AbilityTarget;
  // These tests treat the types as ranges, so they depend on the order of the constants in
  // AbilityTarget. A new type placed between the ends would join that side.
  bool mates = type >= Target::TYPE_SELF && type <= Target::TYPE_SELF_TEAM_OTHERS;
  bool enemies = type >= Target::TYPE_ENEMY_FRONT && type <= Target::TYPE_ENEMY_TEAM_OTHERS;
  // The types for the others leave one fighter out: the user among the mates, or the one that
  // GetEnemy names among the enemies.
  const BattleEntity* spared = type == Target::TYPE_SELF_TEAM_OTHERS    ? &user
                               : type == Target::TYPE_ENEMY_TEAM_OTHERS ? stage->GetEnemy(user)
                                                                        : nullptr;
  Fighters found = stage->Select([&](const BattleEntity& fighter) {
    if (fighter.isDead() != dead || fighter.isAlive() != alive || &fighter == spared) return false;
    if (type == Target::TYPE_SELF) return &fighter == &user;
    return type == Target::TYPE_ALL || (fighter.attacker == user.attacker ? mates : enemies);
  });

  if (found.empty()) return found;
  // Front and back are taken from those that passed the filter, in the order of Select: if the
  // first mate was left out, the second counts as the front.
  if (type == Target::TYPE_SELF_FRONT || type == Target::TYPE_ENEMY_FRONT) return {found.front()};
  if (type == Target::TYPE_SELF_BACK || type == Target::TYPE_ENEMY_BACK) return {found.back()};
  return found;
}

// The profile of another hero, or the card of a familiar: at the strength of its owner, where that is a
// player on the other side.
void BattleControls::ShowFighter(BattleEntity* fighter) {
  if (GetLocked() || Character::Playing()->autoPilot) return;
  if (fighter->characterData) {
    if (fighter->isMe()) return;
    PlaySoundLink("buttonclick");
    return windows().ShowPlayer(fighter->characterData);
  }
  auto* familiar = fighter->familiarRef();
  if (!familiar) return;

  bool duel = record->battleType == BattleRecord::TYPE_PVP_DUEL;
  // In this event the defenders' familiars are shown with the first hero found on their team,
  // whoever commands them. In a duel the owner is the mate whose id is the familiar's controller.
  bool defends = record->battleType == BattleRecord::TYPE_PVP_EVENT && !fighter->attacker;
  std::shared_ptr<CharacterData> owner;
  if (fighter->entityType == BattleEntity::TYPE_FAMILIAR)
    for (auto& mate : stage->GetTeam(fighter->attacker))
      if (!owner && (defends || (duel && mate->id == fighter->controller))) owner = mate->characterData;
  // In other battles no owner is looked up, so a familiar on the attackers' side counts as the
  // player's own and one on the other side doesn't.
  bool mine = fighter->attacker && (!owner || owner->charID == Character::Playing()->id);
  PlaySoundLink("buttonclick");
  windows().NewFamiliarWindow(familiar, FamiliarOwner{.isMe = mine, .other = owner});
}

void BattleControls::OnDamageGainSelect() { DoUseDamageGain(); }

void BattleControls::DoUseDamageGain() {
  if (GetLocked() || !stage->GetMyTurn() || current()->damageGained <= 0) return;
  // With a further window open, the press is ignored.
  if (windows().GetDialogCountWithout({"BattleUI", "DungeonUI"}) == 0)
    BattleDALC::instance().doUseDamageGain().Forget();
}

}  // namespace stelmaran
