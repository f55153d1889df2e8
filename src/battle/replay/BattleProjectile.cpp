/*
 * Flies a projectile from one point to another and leaves puffs on its way. LoadDetails picks the
 * look and the spin and has to run before Fly, which reads the definition; Fly moves the object
 * frame by frame and destroys it at the end, so each projectile flies once.
 */
#include "battle/replay/BattleProjectile.h"

#include "audio/ParticleRef.h"
#include "battle/fighters/BattleEntity.h"
#include "battle/model/BattleProjectileRef.h"
#include "character/model/others/CharacterData.h"
#include "core/util/Interface.h"
#include "data/AppInfo.h"
#include "device/PersistentPlayerData.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/motion/Clock.h"
#include "items/model/equipment/Equipment.h"
#include "startup/Current.h"

namespace stelmaran {

void BattleProjectile::LoadDetails(const BattleProjectileRef& projectileRef, const BattleEntity& origin,
                                   const BattleEntity& source) {
  constexpr float LOOK_SCALE = 2;
  definition = &projectileRef;
  spin = source.focused ? definition->spin : -definition->spin;
  asset = definition->getAsset(LOOK_SCALE, object());
  // Without artwork of its own, a projectile marked as a weapon shows what the attack's owner has
  // in the main hand. It may end up with no look at all and still flies.
  if (asset || !definition->weapon || !origin.characterData || !origin.characterData->equipment()) return;

  auto* weapon = origin.characterData->equipment()->getDisplaySlot(Equipment::SLOT_TYPE_MAINHAND);
  if (!weapon) return;
  asset = engine::Object::New("weapon", object());
  asset->SetLocalScale(LOOK_SCALE);
  asset->Add<engine::SpriteRenderer>()->sprite = weapon->GetSpriteIcon();
}

engine::Routine BattleProjectile::Fly(engine::Vector2 start, engine::Vector2 end, float speed) {
  constexpr float SHORTEST_FLIGHT = 0.1f, FRAMES_A_SECOND = 60, TESTING_SPEED = 3;
  float heading =
      definition->rotate ? std::nearbyint(Util::getRotation(start.x, start.y, end.x, end.y) - 180) : 0;
  if (asset) asset->SetLocalRotation({0, 0, heading - definition->rotation});

  float unitsASecond = definition->speed * speed * (AppInfo::TESTING ? TESTING_SPEED : 1);
  // No speed gives 0 seconds; below SHORTEST_FLIGHT the loop is skipped and the projectile is gone
  // at once.
  float seconds = unitsASecond > 0 ? engine::Vector2::Distance(start, end) / unitsASecond : 0;
  float puffEvery = float(std::max(definition->trailDelay, 10)) / 1000 / speed, nextPuff = puffEvery;
  bool trails = definition->trailEffectRef && !Current::device().reducedEffects;
  for (float flown = 0; seconds >= SHORTEST_FLIGHT && flown < seconds; flown += engine::Clock::RealDelta()) {
    object()->SetLocalPosition(engine::Lerp(start, end, flown / seconds));
    // Spin counts per sixtieth of a second: 5 makes 300 after one second, whatever the frame rate.
    object()->SetLocalRotation({0, 0, spin * flown * FRAMES_A_SECOND});
    // Makes up for slow frames: if several puffs fell due since the last one, each is set at its
    // own point of the path.
    for (; trails && nextPuff <= flown; nextPuff += puffEvery)
      LeaveTrail(engine::Lerp(start, end, nextPuff / seconds), speed);
    co_await engine::NextFrame();
  }
  object()->Destroy();
}

void BattleProjectile::LeaveTrail(engine::Vector2 point, float speed) {
  constexpr float PUFF_SCALE = 0.6f, PUFF_SECONDS = 0.8f;
  // The puff hangs on the arena, not on the projectile, so it neither moves along nor vanishes
  // with it.
  engine::Object* arena = object()->parent();
  engine::Object* puff = definition->trailEffectRef->createEffects(speed, arena->ToWorld(point), arena);
  if (!puff) return;
  puff->SetLocalScale(PUFF_SCALE);
  puff->SetFirst();
  puff->DestroyAfter(PUFF_SECONDS);
}

}  // namespace stelmaran
