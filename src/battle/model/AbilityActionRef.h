#pragma once
#include "core/util/Descriptions.h"
#include "data/OrderedByID.h"
#include "data/records/AbilityBookData.h"
#include "engine/core/Math.h"

namespace stelmaran {

struct BattleProjectileRef;
struct ParticleRef;

// One effect of an ability. Its value is in percent of the power of whoever uses it.
class AbilityActionRef : public OrderedByID<AbilityActionRef> {
 public:
  enum : int {
    TYPE_NONE,
    TYPE_HEALTH_CHANGE,
    TYPE_SHIELD_CHANGE,
    TYPE_METER_CHANGE,
    TYPE_HEALTH_SET,
    TYPE_SHIELD_SET,
    TYPE_DAMAGE_GAIN_CHANGE,
    TYPE_HEALTH_PERC_CHANGE,
    TYPE_SHIELD_PERC_CHANGE,
    TYPE_HEALTH_TO_SHIELD_PERC_CHANGE,
    TYPE_SHIELD_TO_HEALTH_PERC_CHANGE,
    TYPE_FIRE_HEALTH_CHANGE,
    TYPE_WATER_HEALTH_CHANGE,
    TYPE_ELECTRIC_HEALTH_CHANGE,
    TYPE_EARTH_HEALTH_CHANGE,
    TYPE_AIR_HEALTH_CHANGE,
    TYPE_BUFF_DAMAGE,
    TYPE_SKIP_TURN,
  };
  enum : int {
    STACK_TYPE_COMBUSTION = 1,
    STACK_TYPE_SHOCK,
    STACK_TYPE_FREEZE,
    STACK_TYPE_BLEED,
    STACK_TYPE_ROOT,
    STACK_TYPE_CORRUPT,
    STACK_TYPE_BLINDED,
  };
  enum : int { STACK_STATUS_ADDED = 1, STACK_STATUS_CONSUMED, STACK_STATUS_UNAVAILABLE };
  static constexpr float VALUE_DIVIDER = 100, DEFAULT_DURATION = 0.05f;
  struct Range {
    float min, max;
  };

  AbilityActionRef(int id, const AbilityBookData::Action& raw);
  static int getType(std::string_view name);               // in any letter case; 0 for no such name
  static std::string getStackLabel(int type, int status);  // a language link; none for no such stack

  void loadAssets() const;  // before a battle, so that its first use comes without a wait

  // What it does at that power; negative values hurt.
  float getValueAdjusted(float of, int power, float mult) const { return of * mult * power; }
  Range getValueRange(int power, float mult = 1) const;
  float getValueRandom(int power, float mult = 1) const;
  // As texts tell it: when rounded, without its sign.
  Range getTotalValueRange(int power, bool rounded, float normalize = 1) const;
  Util::ActionValues getDescriptionValues(int power) const;

  int id;  // its place within the ability
  int type;
  std::string typeLink;
  float value, spread;
  int random, pierce, bounces;
  float duration;  // seconds
  bool animate;
  const BattleProjectileRef* projectileRef;
  int projectileSource;  // the equipment that it flies from
  engine::Vector2 projectileOffset;
  const ParticleRef *effectStart, *effectEnd;

  // ---- The game's own interface names these too, but nobody in the game calls them.
  int getValueTotal(int power, float mult = 1) const;  // whole, and never 0
};

}  // namespace stelmaran
