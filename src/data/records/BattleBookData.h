/*
 * Two independent lists describe what a battle draws: effects as ranges for particles, and
 * projectiles as mostly textual settings. Entries of both carry a link as their name.
 */
#pragma once
#include "data/records/BaseBookItem.h"

namespace stelmaran {

// "BattleBook.xml": the particles and projectiles of abilities.
struct BattleBookData : BaseBook {
  struct Effect {
    // Each min and max pair bounds one property. Nothing here orders a pair, so code that picks a
    // value between them must cope with a min above its max.
    int minParticles = 0, maxParticles = 0, minSize = 0, maxSize = 0, minDuration = 0, maxDuration = 0,
        minVelocityX = 0, maxVelocityX = 0, minVelocityY = 0, maxVelocityY = 0, gravityX = 0, gravityY = 0;
    float minAlpha = 0, maxAlpha = 0, spread = 0, dampening = 0;
    RawText link, asset, startColor, endColor;  // hexadecimal
    MEMBERS(Effect, minParticles, maxParticles, minSize, maxSize, minDuration, maxDuration, minVelocityX,
            maxVelocityX, minVelocityY, maxVelocityY, gravityX, gravityY, minAlpha, maxAlpha, spread,
            dampening, link, asset, startColor, endColor)
  };

  struct Projectile {
    // Speed, spin, spread and the like are texts here, while an Effect holds its spread as a
    // float; they need converting before any arithmetic.
    RawText link, asset, definition, rotate, weapon, speed, trailEffect, trailDelay, rotation, spin, spread,
        center, offset, scale;
    MEMBERS(Projectile, link, asset, definition, rotate, weapon, speed, trailEffect, trailDelay, rotation,
            spin, spread, center, offset, scale)
  };

  RawList<Effect> effects;
  RawList<Projectile> projectiles;
  MEMBERS(BattleBookData, (effects, "effects/effect"), (projectiles, "projectiles/projectile"))
};

}  // namespace stelmaran
