/*
 * Turns the achievement entries of a server reply into plain records and splits them by their
 * looted flag. Both public lists go through WhereLooted, which filters a copy, so the stored list
 * keeps the order of the reply.
 */
#include "character/model/CharacterAchievements.h"

#include "character/model/AchievementBook.h"
#include "net/ServerConstants.h"

using namespace stelmaran::ServerConstants;

namespace stelmaran {

CharacterAchievements CharacterAchievements::fromServerObject(const ServerObject& params) {
  CharacterAchievements all;
  for (const auto& one : params.GetObjects(CHAR_ACHIEVEMENT))
    all.achievements.push_back({one.GetInt(CHAR_ACHIEVEMENT_ID), one.GetInt(CHAR_ACHIEVEMENT_PROGRESS),
                                one.GetBool(CHAR_ACHIEVEMENT_COMPLETED),
                                one.GetBool(CHAR_ACHIEVEMENT_LOOTED)});
  return all;
}

// Completion plays no part: an entry that is completed but not looted still counts as active.
std::vector<CharacterAchievementData> CharacterAchievements::WhereLooted(bool looted) const {
  auto found = achievements;
  std::erase_if(found, [&](const auto& achievement) { return achievement.looted != looted; });
  return found;
}

const CharacterAchievementRef* CharacterAchievementData::achievementRef() const {
  return CharacterAchievementBook::Lookup(id);
}

}  // namespace stelmaran
