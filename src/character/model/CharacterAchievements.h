#pragma once
#include "net/ServerObject.h"

namespace stelmaran {

class CharacterAchievementRef;

struct CharacterAchievementData {
  const CharacterAchievementRef* achievementRef() const;  // none when the book lacks it

  int id, progress;
  bool completed, looted;
};

// How far the hero has come with each achievement.
struct CharacterAchievements {
  static CharacterAchievements fromServerObject(const ServerObject& params);
  std::vector<CharacterAchievementData> activeAchievements() const { return WhereLooted(false); }
  std::vector<CharacterAchievementData> lootedAchievements() const { return WhereLooted(true); }
  std::vector<CharacterAchievementData> achievements;

 private:
  std::vector<CharacterAchievementData> WhereLooted(bool looted) const;
};

}  // namespace stelmaran
