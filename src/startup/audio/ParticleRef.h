#pragma once
#include "data/BattleBookData.h"
#include "engine/core/Math.h"

namespace engine {
class Object;
}

namespace stelmaran {

// A burst of particles of the game data, which counts in milliseconds and in thirtieths of a second.
struct ParticleRef {
  explicit ParticleRef(const BattleBookData::Effect& raw);

  // Throws them out at that place of the world; none when the record has no particles.
  engine::Object* createEffects(engine::Vector2 point, engine::Object* container) const;

 private:
  BattleBookData::Effect effectData;   // without its texts
  engine::Color startColor, endColor;  // each particle has one between them
};

}  // namespace stelmaran
