#pragma once
#include "engine/scene/Component.h"

namespace stelmaran {

class BattleEntity;
struct BattleProjectileRef;

// An arrow, a spell or a thrown weapon on its way through the arena. It leaves its trail beside itself, and
// is gone when it arrives.
class BattleProjectile : public engine::Component {
 public:
  // The origin owns the attack, and it leaves from the source.
  void LoadDetails(const BattleProjectileRef& projectileRef, const BattleEntity& origin,
                   const BattleEntity& source);
  engine::Routine Fly(engine::Vector2 start, engine::Vector2 end, float speed);  // of the battle

 private:
  void LeaveTrail(engine::Vector2 point, float speed);

  const BattleProjectileRef* definition = nullptr;
  engine::Ref<engine::Object> asset;
  float spin = 0;
  COMPONENT(BattleProjectile, Component)
};

}  // namespace stelmaran
