#pragma once
#include "data/Catalogue.h"
#include "data/XMLBook.h"
#include "data/records/RaidBookData.h"
#include "events/model/SummonedRef.h"
#include "world/model/ZoneNodeRef.h"

namespace stelmaran {

class RaidRef;

// A raid at one difficulty: the dungeon behind it, what it costs and who may come.
struct RaidDifficultyRef {
  int raidID = 0;
  const ZoneDifficultyRef* difficultyRef = nullptr;  // none when the document names no known mode
  const DungeonRef* dungeonRef = nullptr;
  int shards = 0;
  TeamRules teamRules;
  GameModifiers modifiers;

  // ---- The game's own interface names these too, but nobody in the game calls them.
  const RaidRef* getRaidRef() const;
};

// A dungeon that is summoned from the town, once a zone of the campaign is completed.
class RaidRef : public SummonedRef {
 public:
  explicit RaidRef(const RaidBookData::Raid& raw);

  bool getUnlocked() const;  // for the hero who plays; always, where there is no such zone
  const RaidDifficultyRef* getDifficultyRef(int index) const;

  std::vector<RaidDifficultyRef> difficulties;
  int requiredZone;

  // ---- The game's own interface names these too, but nobody in the game calls them.
  const RaidDifficultyRef* getLastDifficultyRef() const {
    return difficulties.empty() ? nullptr : &difficulties.back();
  }
};

class RaidBook {
 public:
  static engine::Routine Init(XMLBook::Progress onUpdatedProgress);
  static void Clear();
  static const Catalogue<RaidRef>& GetAllRaids();
  static const RaidRef* LookUp(int id) { return GetAllRaids().Find(id); }
  static int size() { return GetAllRaids().size(); }
};

}  // namespace stelmaran
