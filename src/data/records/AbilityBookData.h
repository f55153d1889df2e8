#pragma once
#include "data/records/GameModifierData.h"

namespace stelmaran {

// "AbilityBook.xml": abilities with their actions, the lists in which items and enemies name them, and where
// who uses one stands meanwhile.
struct AbilityBookData : BaseBook {
  struct Position {
    int id = 0;
    float startSpeed = 0, endSpeed = 0, startDelay = 0, endDelay = 0;
    bool flip = false, startSpeedScale = false, endSpeedScale = false;
    RawText link, type, offset, startAnimation, endAnimation;
    MEMBERS(Position, id, startSpeed, endSpeed, startDelay, endDelay, flip, startSpeedScale, endSpeedScale,
            link, type, offset, startAnimation, endAnimation)
  };

  struct Abilities {
    RawText link, links;
    MEMBERS(Abilities, link, links)
  };

  struct Action {
    float value = 0;
    bool ricochet = false, split = false, targetDead = false, targetAlive = false, allowCrit = false;
    RawText type, target, spread, effectEnd, effectStart, pierce, projectile, projectileSource, random,
        bounces, animate, projectileOffset, duration;
    const GameModifiersData* modifiers = nullptr;
    RawList<GameModifierData> lstModifier;
    MEMBERS(Action, value, ricochet, split, targetDead, targetAlive, allowCrit, type, target, spread,
            effectEnd, effectStart, pierce, projectile, projectileSource, random, bounces, animate,
            projectileOffset, duration, modifiers, lstModifier)
  };

  struct Ability : BaseBookItem {
    int perc = 0, uses = 0;
    float meter = 0;  // part of the full meter that it costs
    RawText animation, position, select, sound, subanimate, selectDead, selectAlive;
    RawList<Action> lstAction;
    MEMBERS_OF(Ability, BaseBookItem, perc, uses, meter, animation, position, select, sound, subanimate,
               selectDead, selectAlive, lstAction)
  };

  RawList<Position> lstPosition;
  RawList<Abilities> lstAbilities;
  RawList<Ability> lstAbility;
  MEMBERS(AbilityBookData, lstPosition, lstAbilities, lstAbility)
};

}  // namespace stelmaran
