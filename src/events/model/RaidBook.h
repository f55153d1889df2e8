#pragma once
#include "data/Catalogue.h"
#include "data/XMLBook.h"
#include "data/records/RaidBookData.h"
#include "store/promo/PromoRef.h"
#include "world/zones/ZoneNodeRef.h"

namespace stelmaran {

class DialogRef;

// A raid at one difficulty: the dungeon behind it, what it costs and who may come.
struct RaidDifficultyRef {
  int raidID = 0;
  const ZoneDifficultyRef* difficultyRef = nullptr;  // none when the document names no known mode
  const DungeonRef* dungeonRef = nullptr;
  int shards = 0;
  TeamRules teamRules;
  GameModifiers modifiers;
};

// A dungeon that is summoned from the town, once a zone of the campaign is completed.
class RaidRef : public BaseRef {
 public:
  explicit RaidRef(const RaidBookData::Raid& raw);

  bool getUnlocked() const;  // for the hero who plays; always, where there is no such zone
  const RaidDifficultyRef* getDifficultyRef(int index) const;
  const DialogRef* getDialogEnter() const;
  std::string coloredName() const;

  std::vector<RaidDifficultyRef> difficulties;
  PromoRef promoRef;
  int requiredZone;

 private:
  std::string textColor, dialogEnter;
};

class RaidBook {
 public:
  static engine::Routine Init(XMLBook::Progress onUpdatedProgress);
  static const Catalogue<RaidRef>& GetAllRaids();
  static const RaidRef* LookUp(int id) { return GetAllRaids().Find(id); }
  static int size() { return GetAllRaids().size(); }
};

}  // namespace stelmaran
