#pragma once
#include "data/OrderedByID.h"
#include "data/records/AbilityBookData.h"
#include "engine/core/Math.h"

namespace stelmaran {

// Where whoever uses an ability stands meanwhile, and how it gets there and back.
class AbilityPositionRef : public OrderedByID<AbilityPositionRef> {
 public:
  enum : int {
    POSITION_NONE,
    POSITION_CENTER,
    POSITION_TARGET,
    POSITION_TARGET_FRONT,
    POSITION_TARGET_BACK,
    POSITION_ENEMY_TEAM_CENTER,
    POSITION_ENEMY_TEAM_FRONT,
    POSITION_ENEMY_TEAM_BACK,
    POSITION_ENEMY_TEAM_TOP,
    POSITION_ENEMY_TEAM_BOTTOM,
    POSITION_SELF_TEAM_CENTER,
    POSITION_SELF_TEAM_FRONT,
    POSITION_SELF_TEAM_BACK,
    POSITION_SELF_TEAM_TOP,
    POSITION_SELF_TEAM_BOTTOM,
  };

  explicit AbilityPositionRef(const AbilityBookData::Position& raw);
  static int getType(std::string_view name);  // in any letter case; none for no such name

  int id, type;
  std::string link, typeLink;
  engine::Vector2 offset;
  bool flip;
  std::string startAnimation, endAnimation;
  float startSpeed, startDelay, endSpeed, endDelay;
  bool startSpeedScale, endSpeedScale;
};

}  // namespace stelmaran
