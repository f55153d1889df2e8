#pragma once
#include "engine/scene/Component.h"

namespace stelmaran {

// Sets the particle system beside it to the ranges of an effect, and plays it. How many particles there are,
// where they begin and how long they last is the layout's own: the counts, `endColor`, `spread`, `dampening`
// and `speed` only come along.
class ParticleEffect : public engine::Component {
 public:
  void CreateParticles(float speed);

  std::string startColor = "#FFFFCC", endColor = "#FF0000";
  float minParticles = 10, maxParticles = 15, minSize = 3, maxSize = 7, minDuration = 1000,
        maxDuration = 2000, minAlpha = 0.6f, maxAlpha = 0.9f, minVelocityX = -5, maxVelocityX = 5,
        minVelocityY = -5, maxVelocityY = -20, gravityX = 0, gravityY = 1, spread = 10, dampening = 0,
        speed = 0;

  COMPONENT(ParticleEffect, engine::Component, startColor, endColor, minParticles, maxParticles, minSize,
            maxSize, minDuration, maxDuration, minAlpha, maxAlpha, minVelocityX, maxVelocityX, minVelocityY,
            maxVelocityY, gravityX, gravityY, spread, dampening)
};

}  // namespace stelmaran
