#pragma once
#include "data/BaseRef.h"
#include "data/Catalogue.h"
#include "data/XMLBook.h"
#include "data/records/AchievementBookData.h"

namespace stelmaran {

class RarityRef;

// An achievement of the platform's own service. The client decides when the hero who plays has earned it.
class AchievementRef : public BaseRef {
 public:
  enum : int {
    ACHIEVEMENT_TYPE_LEVEL = 1,
    ACHIEVEMENT_TYPE_FAMILIAR,
    ACHIEVEMENT_TYPE_FAMILIAR_COUNT,
    ACHIEVEMENT_TYPE_ZONE_COMPLETE,
    ACHIEVEMENT_TYPE_ZONE_STARS,
    ACHIEVEMENT_TYPE_FUSION,
    ACHIEVEMENT_TYPE_FRIEND,
    ACHIEVEMENT_TYPE_GUILD,
  };
  explicit AchievementRef(const AchievementBookData::Achievement& raw);
  static int getAchievementType(std::string_view name);  // in any letter case; 0 for no such name

  int getSteps() const;  // of those that count something
  bool getCompleted() const;

  int type, value;
  std::string achievementID;   // on this platform; empty where it has none
  std::vector<int> revealIDs;  // places in the book

  // ---- The game's own interface names these too, but nobody in the game calls them.
  float getCompletePercentage() const;  // from 0 to 1
  std::vector<const AchievementRef*> getRevealRefs() const;
};

class AchievementBook {
 public:
  static engine::Routine Init(XMLBook::Progress onUpdatedProgress);
  static void Clear();
  static const AchievementRef* Lookup(int place);
  static const AchievementRef* LookupAchievementID(std::string_view platformID);
  static const std::vector<AchievementRef>& GetAchievements();
  static int size() { return int(GetAchievements().size()); }

  // Tells the platform of all that the hero has earned, also of what it knows already.
  static void updateMobileAchievements();  // of those that the platform lists for the player

  // ---- The game's own interface names these too, but nobody in the game calls them.
  static void UpdateiOSAchievements();     // of the whole book
};

// An achievement within the game, which the server counts and rewards.
class CharacterAchievementRef : public BaseRef {
 public:
  explicit CharacterAchievementRef(const CharacterAchievementBookData::Achievement& raw);

  const RarityRef* rarityRef;
  std::string reward, category;
  int amount;  // -1: it counts nothing
};

class CharacterAchievementBook {
 public:
  static engine::Routine Init(XMLBook::Progress onUpdatedProgress);
  static void Clear();
  static const CharacterAchievementRef* Lookup(int id);
};

}  // namespace stelmaran
