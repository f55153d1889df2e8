#pragma once
#include <optional>
#include <string_view>

namespace stelmaran {

struct BattleProjectileRef;
struct ParticleRef;

// What flies and sparks in battles.
class BattleBook {
 public:
  static const BattleProjectileRef* LookupProjectile(std::optional<std::string_view>) { return nullptr; }
  static const ParticleRef* LookupEffect(std::optional<std::string_view>) { return nullptr; }
};

}  // namespace stelmaran
