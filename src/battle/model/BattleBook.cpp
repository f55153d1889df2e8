/*
 * Holds the effects and projectiles of battles under their links, and refills both from the battle
 * document on each Init. Projectiles keep pointers to effects, which is why they are filled last
 * and cleared first.
 */
#include "battle/model/BattleBook.h"

#include "audio/ParticleRef.h"
#include "battle/model/BattleProjectileRef.h"
#include "data/Catalogue.h"

namespace stelmaran {

namespace {

Catalogue<ParticleRef, std::string> battleEffects;
Catalogue<BattleProjectileRef, std::string> battleProjectiles;

}  // namespace

// Effects first: a projectile looks its trail up.
void BattleBook::Clear() {
  battleProjectiles.clear();
  battleEffects.clear();
}

engine::Routine BattleBook::Init(XMLBook::Progress onUpdatedProgress) {
  Clear();
  auto book = XMLBook::instance().battleBook;
  for (const auto& raw : book->effects) battleEffects.Add(std::string(raw.link.value_or("")), raw);
  for (const auto& raw : book->projectiles) battleProjectiles.Add(std::string(raw.link.value_or("")), raw);
  co_await XMLBook::Converted(std::move(onUpdatedProgress));
}

const BattleProjectileRef* BattleBook::LookupProjectile(std::optional<std::string_view> link) {
  // Records without a link are stored under an empty one, so an empty link is turned away here
  // rather than finding one of those.
  return link && !link->empty() ? battleProjectiles.Find(*link) : nullptr;
}

const ParticleRef* BattleBook::LookupEffect(std::optional<std::string_view> link) {
  return link && !link->empty() ? battleEffects.Find(*link) : nullptr;
}

}  // namespace stelmaran
