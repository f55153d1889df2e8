#pragma once
#include "data/BaseRef.h"
#include "data/Catalogue.h"
#include "data/XMLBook.h"
#include "data/records/DailyBonusBookData.h"
#include "items/model/ItemData.h"
#include "net/ServerObject.h"

namespace stelmaran {

class RarityRef;

class DailyQuestRef : public BaseRef {
 public:
  using BaseRef::BaseRef;
  DailyQuestRef(int id, const DailyQuestBookData::Quest& raw);
  std::string coloredName() const;  // in the colour of its rarity

  const RarityRef* rarityRef = nullptr;
  ItemData::List items;  // its reward
  int amount = 0;
};

class DailyQuestBook {
 public:
  static engine::Routine Init(XMLBook::Progress onUpdatedProgress);
  static void Clear();
  static const DailyQuestRef* Lookup(int id) { return quests.Find(id); }
  static inline Catalogue<DailyQuestRef> quests;
};

struct DailyQuestData {
  float percentage() const;  // above 1 while the server hasn't yet called it completed

  int id, progress;
  bool completed, looted;
  const DailyQuestRef* questRef;  // none for a quest that the game data doesn't have
};

// The goals that the server has set the player for the day.
struct DailyQuests {
  static DailyQuests fromServerObject(const ServerObject& params);
  const DailyQuestData* getQuestDataFromID(int id) const;
  bool hasQuestDataLootable() const;  // a quest is done, and its reward waits
  std::vector<DailyQuestData> Sorted()
      const;  // those that the game data has: the furthest first, then the rarest

  std::vector<DailyQuestData> quests;
  bool updated = false;  // there is something new to look at
};

}  // namespace stelmaran
