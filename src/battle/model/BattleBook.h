#pragma once
#include <optional>
#include <string_view>

#include "data/XMLBook.h"

namespace stelmaran {

struct BattleProjectileRef;
struct ParticleRef;

// What flies and sparks in battles. Links are looked up exactly as they are written.
class BattleBook {
 public:
  static engine::Routine Init(XMLBook::Progress onUpdatedProgress);
  static void Clear();

  static const BattleProjectileRef* LookupProjectile(std::optional<std::string_view> link);
  static const ParticleRef* LookupEffect(std::optional<std::string_view> link);
};

}  // namespace stelmaran
