/*
 * Turns the parsed dungeon document into catalogues keyed by position. Dungeons also get an index
 * from link to id, which LookupLink goes through. Init fills the lists of room objects in one go
 * but may spread the dungeons over several frames, so a lookup made meanwhile can miss one.
 */
#include "dungeon/model/DungeonBook.h"

#include "core/D.h"
#include "data/TimeSlice.h"

namespace stelmaran {

namespace {

template <class Record, class Raw>
void NumberInOrder(Catalogue<Record>& records, const RawList<Raw>& raws) {
  // Emptied first, so that size() counts from 0 again and the third entry gets id 2.
  records.clear();
  for (const auto& raw : raws) records.Add(records.size(), records.size(), raw);
}

}  // namespace

void DungeonBook::Clear() {
  dungeons.clear();
  dungeonIndex.clear();
}

engine::Routine DungeonBook::Init(XMLBook::Progress onUpdatedProgress) {
  auto book = XMLBook::instance().dungeonBook;
  NumberInOrder(treasures, book->lstTreasure);
  NumberInOrder(shrines, book->lstShrine);
  NumberInOrder(lootables, book->lstLootable);
  NumberInOrder(merchants, book->lstMerchant);
  NumberInOrder(ads, book->lstAd);
  Clear();
  TimeSlice slice;
  for (const auto& raw : book->lstDungeon) {
    const auto& dungeon = *dungeons.Add(dungeons.size(), dungeons.size(), raw);
    // A second dungeon with the same link stays in the catalogue under its own id, but the link
    // keeps leading to the first.
    if (!dungeonIndex.try_emplace(dungeon.link, dungeon.id).second)
      D::LogWarning(D::DATA, fmt::format("Two dungeons are called {}, using the first", dungeon.link));
    if (slice.IsUsedUp()) co_await engine::NextFrame();
  }
  co_await XMLBook::Converted(std::move(onUpdatedProgress));
}

const DungeonRef* DungeonBook::LookupLink(std::string_view link) {
  auto found = dungeonIndex.find(link);
  if (found != dungeonIndex.end()) return Lookup(found->second);
  D::LogError(fmt::format("Cannot find dungeonRef for Link: {}", link));
  return nullptr;
}

}  // namespace stelmaran
