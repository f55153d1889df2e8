/*
 * Carries out the server's actions that move the battle along: time and meters, turns, deaths,
 * used items and the line-up. Those returning a Routine hold up the next action until they end,
 * and the others are done at once. Meter gains are first added to a fighter, then poured in shares
 * by PassTime while DoActionDelay runs, which pours the remainder at its end. Fighters are looked
 * up anew for each action, and one that isn't found makes the action do nothing.
 */
#include "assets/SWFAsset.h"
#include "audio/PlaySoundLink.h"
#include "battle/fighters/BattleEntity.h"
#include "battle/fighters/BattleFigure.h"
#include "battle/hud/BattleControls.h"
#include "battle/hud/BattleUI.h"
#include "battle/model/AbilityPositionRef.h"
#include "battle/model/AbilityRef.h"
#include "battle/model/BattleRecord.h"
#include "battle/replay/BattleActions.h"
#include "battle/text/BattleText.h"
#include "core/util/Saturating.h"
#include "data/VariableBook.h"
#include "data/language/Language.h"
#include "data/language/LanguageLink.h"
#include "engine/motion/Clock.h"
#include "engine/scene/Layout.h"
#include "net/ServerConstants.h"
#include "session/Project.h"
#include "startup/Current.h"
#include "startup/GameData.h"
#include "startup/Main.h"
#include "ui/framework/GameDispatcher.h"

namespace stelmaran {

using namespace ServerConstants;

namespace {

// The cloud outlasts the fighter.
void ShowFall(const BattleEntity& fighter, engine::Object* effects) {
  // Opened under the effects container and not under the fighter, so that removing the fighter
  // doesn't take the cloud along. It ends itself after 1.5 seconds.
  engine::Object* cloud = engine::Layout::Open("ui/battle/FallCloud", effects);
  cloud->SetLocalPosition(fighter.chest());
  cloud->DestroyAfter(1.5f);
}

}  // namespace

// ---- the battle's clock

engine::Routine BattleActions::DoActionDelay(ServerObject action) {
  // Counted in milliseconds of battle time. A negative delay becomes 0, which still takes one
  // frame, as the loop tests at its end.
  float left = std::max(float(action.GetInt(BATTLE_DELAY)), 0.f);
  do {
    co_await engine::NextFrame();
    float passed =
        engine::Clock::RealDelta() * 1000 * stage->GetSpeed() * VariableBook::Get().battleSpeedMultiplier;
    // The last frame is cut to what is left, so the fighters get the delay and no more: with 100
    // to go and frames worth 60, they are given 60 and then 40.
    passed = std::min(passed, left);
    left -= passed;
    PassTime(passed);
  } while (left > 0);
  // The shares poured on the way are rounded down and may not add up to the whole gain, so the
  // remainder goes in here.
  for (auto& fighter : stage->entities()) fighter->PourMeterGain(fighter->meterGain());
}

// Adds battle time to the living fighters and pours part of their meter gain. Without a known
// frame rate or a positive cooldown, only the time is added, which also avoids dividing by zero;
// the gain then waits for the end of the delay.
void BattleActions::PassTime(float milliseconds) {
  auto& main = GameData::instance().main;
  float frameRate = main && main->DISPATCHER ? float(main->DISPATCHER->currentFPS()) : 0;
  for (auto& fighter : stage->entities()) {
    if (fighter->isDead()) continue;
    fighter->AddTimeElapsed(milliseconds);
    if (frameRate <= 0 || fighter->cooldown <= 0) continue;
    float haste = float(VariableBook::Get().battleMilliseconds) / float(fighter->cooldown);
    // The share grows with the time passed and with a shorter cooldown, up to the whole gain. For
    // 30 milliseconds at 60 frames per second and a haste of 0.5 it is 30 / 60 * 0.5 = 0.25, so a
    // gain of 40 pours 10.
    float share = std::min(milliseconds / frameRate * haste, 1.f);
    fighter->PourMeterGain(Util::Saturated(int64_t(share * float(fighter->meterGain()))));
  }
}

void BattleActions::DoActionMeterChange(Action action) {
  if (auto* fighter = stage->FighterOf(action)) fighter->SetMeter(action.GetInt(BATTLE_ENTITY_METER));
}

// Reads the same field as DoActionMeterChange, but as an amount to be poured over the coming delay
// and not as the meter's new level.
void BattleActions::DoActionMeterGain(Action action) {
  if (auto* fighter = stage->FighterOf(action)) fighter->AddMeterGain(action.GetInt(BATTLE_ENTITY_METER));
}

// ---- turns

void BattleActions::DoActionTurnStart(Action action) {
  auto* fighter = stage->FighterOf(action);
  if (!fighter) return;
  // Set before the tiles are added, so that this fighter is already the current one by then.
  stage->currentEntity = fighter;
  controls->AddAbilityTiles();
}

// Waits at most ten frames. On the tenth the idle animation is forced, and after one more frame
// the wait is given up, so an animation that never ends can't hold up the turn.
engine::Routine BattleActions::DoWaitTillIdle(Fighter fighter) {
  constexpr int MOST_FRAMES = 10;
  for (int frame = 1; !fighter->figure->IsIdle(); ++frame) {
    if (frame == MOST_FRAMES) fighter->PlayAnimation(SWFAsset::ANIMATION_IDLE);
    if (frame > MOST_FRAMES) break;
    co_await engine::NextFrame();
  }
}

engine::Routine BattleActions::DoActionTurnEnd(ServerObject action) {
  constexpr float SHORTEST_WALK = 0.1f;
  Fighter fighter = stage->FighterOf(action);
  if (!fighter) co_return;
  co_await DoWaitTillIdle(fighter);
  if (action.GetBool(BATTLE_TURN_COMPLETED)) {
    controls->ClearAbilityTiles();
    fighter->SetTimeElapsed(0);
  }

  // Taken and cleared even if no walk follows, so that the next turn's end doesn't find an ability
  // that is over.
  const AbilityRef* ability = std::exchange(fighter->currentAbility, nullptr);
  const AbilityPositionRef* way = ability && battleAnimations ? ability->position : nullptr;
  if (!way || fighter->point() == fighter->position) co_return;
  // endSpeed has two meanings: with endSpeedScale it is a speed, and the time depends on the
  // distance; without it, it is a time in seconds. Then 0.4 at battle speed 2 takes 0.2 seconds.
  float seconds = way->endSpeedScale
                      ? stage->GetMovementDuration(fighter->point(), fighter->position, way->endSpeed)
                      : way->endSpeed / stage->GetSpeed();
  float delay = way->endDelay / stage->GetSpeed();
  if (seconds == 0) co_return;
  // If both the walk and its delay are shorter than a tenth of a second, no animation is started
  // and the fighter is simply set down in its place below.
  if (seconds >= SHORTEST_WALK || delay >= SHORTEST_WALK) {
    fighter->PlayAnimation(way->endAnimation);
    if (delay > 0) co_await engine::RealSeconds(delay);
    co_await fighter->MoveTo(fighter->position, seconds);
  }
  fighter->SetPosition(fighter->position);
  fighter->PlayAnimation(SWFAsset::ANIMATION_IDLE);
}

// ---- what becomes of a fighter

// Heroes and familiars leave their remains, which a potion may raise. An enemy fades and is gone.
engine::Routine BattleActions::DoActionDeathChange(ServerObject action) {
  Fighter fighter = stage->FighterOf(action);
  if (!fighter) co_return;
  bool dead = action.GetBool(BATTLE_ENTITY_DEATH);
  auto& autoPilot = Character::Playing()->autoPilot;
  // autoPilot is a reference into the hero, so this switches off the player's real setting and not
  // a copy.
  if (dead && autoPilotDeathDisable && autoPilot && fighter->isMine()) autoPilot = false;
  if (dead && battleEffects) ShowFall(*fighter, stage->effectsContainer.get());
  // Runs for a death and for a revival alike, as the remains and the raised fighter are both a
  // matter of the asset.
  if (fighter->entityType != BattleEntity::TYPE_NPC) co_return fighter->UpdateAsset();
  if (!dead) co_return;

  fighter->figure->Freeze();
  float seconds = 0.15f / stage->GetSpeed();
  // The opacity falls with the time left: of 0.15 seconds, frames of 0.05 show about 1, 2/3 and
  // 1/3. The fighter leaves the stage only after the fade, since its figure is needed until then.
  for (float left = seconds; left > 0; left -= engine::Clock::RealDelta()) {
    fighter->figure->SetOpacity(left / seconds);
    co_await engine::NextFrame();
  }
  stage->RemoveEntity(*fighter);
}

void BattleActions::DoActionItemUsed(Action action) {
  auto* fighter = stage->FighterOf(action);
  if (!fighter) return;
  fighter->consumables = action.GetInt(BATTLE_ENTITY_CONSUMABLES);
  // The count above is kept for any fighter, even in a replay. The player's inventory is touched
  // only for his own fighter in a live battle, or watching a replay would use up his items.
  if (!fighter->isMine() || record->replay) return;
  if (auto used = ItemData::fromServerObject(action)) Character::Playing()->removeItem(*used);
  Current::project().ValidateTutorialState(Tutorial::BATTLE_CONSUMABLES);
}

void BattleActions::DoActionEntityValues(Action action) {
  auto* fighter = stage->FighterOf(action);
  if (!fighter) return;
  int gain = action.GetInt(BATTLE_ENTITY_DAMAGE_GAINED);
  // The exchange stores the new value in any case and yields the old one. The caption comes when
  // the value drops, say from 50 to 20, not when it rises.
  if (std::exchange(fighter->damageGained, gain) > gain && battleText) {
    stage->ShowText(*fighter, {Language::GetString(LanguageLink::BATTLE_ENRAGE), BattleText::COLOR_ORANGE,
                               CaptionHeight(*fighter) + BattleStage::TEXT_OFFSET});
    PlaySoundLink("critical");
  }
  fighter->SetShieldCurrent(action.GetInt(BATTLE_ENTITY_SHIELD_CURRENT));
  fighter->SetHealthCurrent(action.GetInt(BATTLE_ENTITY_HEALTH_CURRENT));
  fighter->SetMeter(action.GetInt(BATTLE_ENTITY_METER));
  // Replaces the time that PassTime has added up frame by frame with the server's own.
  fighter->SetTimeElapsed(float(action.GetLong(BATTLE_ENTITY_TIME_ELAPSED)));
}

void BattleActions::DoActionAbilityData(Action action) {
  if (auto* fighter = stage->FighterOf(action))
    fighter->abilityData = BattleAbilityData::listFromServerObject(action);
}

// ---- the line-up

void BattleActions::DoActionOrder(Action action) { stage->Reorder(action.GetInts(BATTLE_ENTITIES)); }

void BattleActions::DoActionEntitiesRemove(Action action) {
  for (int index : action.GetInts(BATTLE_ENTITIES))
    if (auto* fighter = stage->GetEntity(index)) stage->RemoveEntity(*fighter);
}

engine::Routine BattleActions::DoActionEntitiesAdd(ServerObject action) {
  // If nobody was added there is nothing to move, and the next action follows without a wait.
  BattleStage::Fighters comers = stage->AddEntities(action);
  if (!comers.empty()) co_await stage->TweenEntityPositions(std::move(comers));
}

engine::Routine BattleActions::DoActionTeamDataChange(ServerObject action) {
  auto data = BattleTeamData::fromServerObject(action);
  if (!data) co_return;
  // The old data is kept aside for the comparison, while the count bar below is updated with the
  // new data in place.
  auto before = std::exchange(record->GetTeamData(data->attacker), data);
  if (controls->battleUI) controls->battleUI->UpdateCountBar();
  // The first data of a team has nothing before it and doesn't count as growth. In an endless
  // battle, a larger pool on the opposing side moves the screen on.
  bool grew = before && data->poolCurrent > before->poolCurrent;
  if (record->kind().endless && data->attacker != stage->GetAttackerFocus() && grew)
    co_await stage->DoScreenMove();
}

}  // namespace stelmaran
