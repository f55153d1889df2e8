#pragma once
#include "data/Catalogue.h"
#include "data/XMLBook.h"
#include "dungeon/model/DungeonObjectRef.h"
#include "dungeon/model/DungeonRef.h"

namespace stelmaran {

// The dungeons and what stands in their rooms. The server names each by its place in its list, whatever id
// the document gives it.
class DungeonBook {
 public:
  static engine::Routine Init(XMLBook::Progress onUpdatedProgress);  // after the encounters
  static void Clear();

  static const DungeonRef* Lookup(int id) { return dungeons.Find(id); }
  static const DungeonRef* LookupLink(std::string_view link);  // an unknown one is logged
  static const DungeonTreasureRef* LookupTreasure(int id) { return treasures.Find(id); }
  static const DungeonShrineRef* LookupShrine(int id) { return shrines.Find(id); }
  static const DungeonLootableRef* LookupLootable(int id) { return lootables.Find(id); }
  static const DungeonMerchantRef* LookupMerchant(int id) { return merchants.Find(id); }
  static const DungeonAdRef* LookupAd(int id) { return ads.Find(id); }

  static inline Catalogue<DungeonRef> dungeons;

 private:
  static inline std::map<std::string, int, std::less<>> dungeonIndex;
  static inline Catalogue<DungeonTreasureRef> treasures;
  static inline Catalogue<DungeonShrineRef> shrines;
  static inline Catalogue<DungeonObjectRef> lootables, merchants, ads;
};

}  // namespace stelmaran
