/*
 * Replays the use of an ability: DoActionAbility moves the fighter and starts its animation, and
 * DoActionBegin lets a projectile fly to the target. They are tied together by currentAbility,
 * which the first sets and the second reads to repeat the movement. Both are routines that the
 * replay waits for, so each wait in them delays what follows. Durations are divided by the speed
 * of the stage.
 */
#include "assets/SWFAsset.h"
#include "audio/AudioManager.h"
#include "battle/fighters/BattleEntity.h"
#include "battle/fighters/BattleFigure.h"
#include "battle/model/AbilityPositionRef.h"
#include "battle/model/AbilityRef.h"
#include "battle/model/BattleActionCodes.h"
#include "battle/model/BattleProjectileRef.h"
#include "battle/replay/BattleActions.h"
#include "battle/replay/BattleProjectile.h"
#include "core/Tween.h"
#include "core/util/Random.h"
#include "net/ServerConstants.h"
#include "startup/GameData.h"

namespace stelmaran {

using namespace ServerConstants;

// The fighter goes where the ability is used and begins its movement. The replay goes on as the blow falls.
engine::Routine BattleActions::DoActionAbility(ServerObject action) {
  constexpr float SHORTEST_WALK = 0.1f;
  Fighter fighter = stage->FighterOf(action);
  if (!fighter) co_return;
  // Meter and ability change only once the fighter has finished what it was doing before.
  co_await DoWaitTillIdle(fighter);
  fighter->SetMeter(action.GetInt(BATTLE_ENTITY_METER));
  const AbilityRef* ability = AbilityBook::Lookup(action.GetInt(BATTLE_ABILITY_ID));
  if (!ability) co_return;
  // An ability that was set off by another doesn't replace the chosen one, so later projectiles
  // still use the chosen one's animation.
  if (!action.GetBool(BATTLE_ABILITY_PROC)) fighter->currentAbility = ability;
  // Comes after the meter and the current ability are set, so these stay right with animations
  // turned off.
  if (!battleAnimations) co_return;

  const AbilityPositionRef* way = ability->position;
  Vector2 place = GetPosition(*fighter, way);
  std::function<void()> lunge;
  // Without a position GetPosition returns the fighter's own point, so this test also keeps way
  // from being null inside.
  if (place != fighter->point()) {
    // With startSpeedScale the time depends on the distance; otherwise startSpeed is itself a
    // time: 0.6 at stage speed 2 takes 0.3 seconds.
    float seconds = way->startSpeedScale
                        ? stage->GetMovementDuration(fighter->position, place, way->startSpeed)
                        : way->startSpeed / stage->GetSpeed();
    float delay = way->startDelay / stage->GetSpeed();
    if (way->startAnimation.empty()) {  // it strikes on its way
      // Only prepared here and started after the ability's animation has begun, so that both run
      // together. It captures by value, and nothing moves if that animation can't be played.
      lunge = [=] { Tween::StartLocalMovement(fighter->object(), {place, seconds, {}, delay}); };
    } else if (seconds >= SHORTEST_WALK) {
      fighter->PlayAnimation(way->startAnimation);
      if (delay > 0) co_await engine::RealSeconds(delay);
      co_await fighter->MoveTo(place, seconds);
    }
  }

  // Without the animation there is no blow to wait for, so the fighter goes idle and the replay
  // goes on at once, without the sound.
  if (!fighter->PlayAnimation(ability->animation)) {
    fighter->PlayAnimation(SWFAsset::ANIMATION_IDLE);
    co_return;
  }
  if (lunge) lunge();
  if (auto& audio = GameData::instance().audioManager) audio->PlaySound(ability->sound);
  co_await fighter->figure->UntilBlow();
}

engine::Vector2 BattleActions::GetPosition(const BattleEntity& fighter,
                                           const AbilityPositionRef* position) const {
  if (!position) return fighter.point();
  Vector2 offset = fighter.Mirrored(position->offset);
  switch (position->type) {
    case AbilityPositionRef::POSITION_NONE:
      return fighter.point() + offset;
    case AbilityPositionRef::POSITION_CENTER:
      // The middle of the stage from left to right, at the height of the fighter's own side.
      return Vector2(0, BattleStage::SideOf(fighter.focused).y) + offset;
    case AbilityPositionRef::POSITION_TARGET:
    case AbilityPositionRef::POSITION_TARGET_FRONT: {
      const BattleEntity* target = GetNextEffectedEntity();
      // If no later change of health names a target, the fighter's own point stands in for it.
      return (target ? target : &fighter)->point() + offset;
    }
    case AbilityPositionRef::POSITION_ENEMY_TEAM_CENTER:
      return BattleStage::SideOf(!fighter.focused) + offset;
    case AbilityPositionRef::POSITION_SELF_TEAM_CENTER:
      return BattleStage::SideOf(fighter.focused) + offset;
    // The other types leave the fighter in place and, unlike POSITION_NONE, drop the offset too.
    default:
      return fighter.point();
  }
}

// An ability doesn't name its target, but the next change of health does.
BattleEntity* BattleActions::GetNextEffectedEntity() const {
  auto* change = replay->FindNext(ACTION_HEALTH_CHANGE);
  return change ? stage->FighterOf(*change) : nullptr;
}

engine::Routine BattleActions::DoActionBegin(ServerObject action) {
  Fighter source = stage->FighterOf(action),
          origin = stage->GetEntity(action.GetInt(BATTLE_ENTITY_ORIGIN_INDEX)),
          target = stage->GetEntity(action.GetInt(BATTLE_ENTITY_TARGET_INDEX));
  const AbilityActionRef* effect = AbilityBook::LookupAction(action.GetInt(BATTLE_ACTION_ID));
  if (!source || !origin || !target || !effect || !effect->projectileRef || !battleAnimations) co_return;
  // The order matters: PlayAnimation starts the movement as a side effect, so it comes last, and
  // the blow is awaited only if it succeeded.
  if (effect->animate && source->currentAbility && source->PlayAnimation(source->currentAbility->animation))
    co_await source->figure->UntilBlow();

  const BattleProjectileRef& kind = *effect->projectileRef;
  Vector2 start = kind.center ? source->GetProjectilePoint(*effect) : source->point();
  // The data counts y the other way round, so (3, 5) becomes (3, -5) before it is mirrored for the
  // fighter's side.
  start += source->Mirrored({kind.offset.x, -kind.offset.y});
  auto* projectile =
      engine::Object::New("BattleProjectile", stage->effectsContainer.get())->Add<BattleProjectile>();
  projectile->LoadDetails(kind, *origin, *source);
  // The spread applies to the end of the flight alone, around the target's chest. The action lasts
  // until the flight is over, so what follows in the replay waits for it.
  co_await projectile->Fly(start, Util::spreadPoint(target->chest(), kind.spread, kind.spread),
                           stage->GetSpeed());
}

}  // namespace stelmaran
