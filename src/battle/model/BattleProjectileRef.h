#pragma once
#include "data/records/BattleBookData.h"
#include "engine/core/Math.h"

namespace engine {
class Object;
}

namespace stelmaran {

struct ParticleRef;

// What an ability shoots or throws. Its picture points upwards, unless `rotation` says otherwise.
struct BattleProjectileRef {
  static constexpr float DEFAULT_SPEED = 200, DEFAULT_DISTANCE = 50;

  explicit BattleProjectileRef(const BattleBookData::Projectile& raw);
  engine::Object* getAsset(float scale, engine::Object* parent) const;  // none when nobody has drawn it
  void loadAssets() const;

  std::string link, asset, definition;
  bool weapon;  // it is the thrower's own
  float speed;  // units a second
  const ParticleRef* trailEffectRef;
  int trailDelay;        // milliseconds between two puffs of the trail
  bool rotate;           // it points along its flight
  float rotation, spin;  // degrees: once, and in each frame
  float spread;          // around its target
  engine::Vector2 offset;
  bool center;  // it leaves from the hand, not from the feet
  float scale;

  // ---- The game's own interface names these too, but nobody in the game calls them.
  bool Equals(const BattleProjectileRef* other) const { return other && other->link == link; }
  int CompareTo(const BattleProjectileRef* other) const { return other ? link.compare(other->link) : -1; }
};

}  // namespace stelmaran
