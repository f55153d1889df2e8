#pragma once
#include "data/BaseRef.h"
#include "data/Catalogue.h"
#include "net/ServerObject.h"

namespace stelmaran {

class RarityRef;

class DailyQuestRef : public BaseRef {
 public:
  using BaseRef::BaseRef;
  std::string coloredName() const;  // in the colour of its rarity

  const RarityRef* rarityRef = nullptr;
};

class DailyQuestBook {
 public:
  static const DailyQuestRef* Lookup(int id) { return quests.Find(id); }
  static inline Catalogue<DailyQuestRef> quests;
};

struct DailyQuestData {
  int id, progress;
  bool completed, looted;
  const DailyQuestRef* questRef;  // none for a quest that the game data doesn't have
};

// The goals that the server has set the player for the day.
struct DailyQuests {
  static DailyQuests fromServerObject(const ServerObject& params);
  const DailyQuestData* getQuestDataFromID(int id) const;

  std::vector<DailyQuestData> quests;
  bool updated = false;  // there is something new to look at
};

}  // namespace stelmaran
