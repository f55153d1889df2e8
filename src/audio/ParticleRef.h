#pragma once
#include "data/records/BattleBookData.h"
#include "engine/scene/Object.h"

namespace stelmaran {

// A burst of particles of the game data.
struct ParticleRef {
  static constexpr std::string_view PARTICLE_EFFECT_URL = "Prefabs/Particle/ParticleEffect";

  explicit ParticleRef(const BattleBookData::Effect& raw);

  // Throws them out at that place of the world; none when the record has no particles. The effect stays until
  // its container goes.
  engine::Object* createEffects(float speed, engine::Vector2 point, engine::Object* container) const;

  mutable engine::Ref<engine::Object> effectGO;  // the last one made

  // ---- The game's own interface names these too, but nobody in the game calls them.
  void loadAssets() const {}                      // all effects share one small layout
  int CompareTo(const ParticleRef* other) const;  // by where their last effects stand: y, then x; -1 for none

 private:
  BattleBookData::Effect effectData;  // without its texts, which end with their document
  std::string startColor, endColor;
};

// An effect that comes again and again.
struct ParticleEmitterRef {
  const ParticleRef* const particleRef;
  const float delayMin, delayMax;
};

}  // namespace stelmaran
