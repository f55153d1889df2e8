#pragma once
#include "data/records/BaseBookItem.h"

namespace stelmaran {

// "AchievementBook.xml": what the platform's own achievements count.
struct AchievementBookData : BaseBook {
  struct Achievement : BaseBookItem {
    RawText value, androidID, iosID, steamID, revealIDs;
    MEMBERS_OF(Achievement, BaseBookItem, value, androidID, iosID, steamID, revealIDs)
  };

  RawList<Achievement> lstAchievement;
  MEMBERS(AchievementBookData, lstAchievement)
};

// "CharacterAchievementBook.xml": the hero's achievements in the game, with their rewards.
struct CharacterAchievementBookData : BaseBook {
  struct Achievement : BaseBookItem {
    RawText parent, category, value, reward, amount;
    MEMBERS_OF(Achievement, BaseBookItem, parent, category, value, reward, amount)
  };

  RawList<Achievement> lstAchievement;
  MEMBERS(CharacterAchievementBookData, (lstAchievement, "achievements/achievement"))
};

}  // namespace stelmaran
