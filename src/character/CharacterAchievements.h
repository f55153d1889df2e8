#pragma once
#include "net/ServerObject.h"

namespace stelmaran {

struct CharacterAchievementData {
  int id, progress;
  bool completed, looted;
};

// How far the hero has come with each achievement.
struct CharacterAchievements {
  static CharacterAchievements fromServerObject(const ServerObject& params);
  std::vector<CharacterAchievementData> achievements;
};

}  // namespace stelmaran
