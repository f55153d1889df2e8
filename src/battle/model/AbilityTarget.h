#pragma once
#include <string_view>

namespace stelmaran {

// Whom an ability is used on.
struct AbilityTarget {
  enum : int {
    TYPE_NONE,
    TYPE_ALL,
    TYPE_SELF,
    TYPE_SELF_FRONT,
    TYPE_SELF_BACK,
    TYPE_SELF_TEAM,
    TYPE_SELF_TEAM_OTHERS,
    TYPE_ENEMY_FRONT,
    TYPE_ENEMY_BACK,
    TYPE_ENEMY_TEAM,
    TYPE_ENEMY_TEAM_OTHERS,
    TYPE_SELECT,
    TYPE_SELECT_TEAM,
    TYPE_SELECT_TEAM_OTHERS,
  };
  static int getType(std::string_view name);  // in any letter case; nobody for no such name
};

}  // namespace stelmaran
