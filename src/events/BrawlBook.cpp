/*
 * Builds the catalogue of brawls from the loaded XML data and finds them by id. Init empties it
 * first, so it can run again.
 */
#include "events/BrawlBook.h"

#include "core/util/Parse.h"
#include "core/util/Random.h"
#include "data/Catalogue.h"
#include "startup/audio/MusicBook.h"

namespace stelmaran {

static Catalogue<BrawlRef> brawls;

BrawlRef::BrawlRef(const BrawlBookData::Brawl& raw)
    : BaseRef(raw.id),
      battleMusic(MusicBook::Lookup(raw.battleMusic.value_or(MusicRef::LINK_BOSS))),
      slots(raw.slots),
      battleBGs(Util::GetStringListFromStringProperty(raw.battleBGs, ',')) {
  LoadDetails(raw);
}

std::string BrawlRef::battleBGURL() const {
  // An empty list is caught first, as its last index would be -1.
  return battleBGs.empty() ? "" : battleBGs[Util::randomInt(0, int(battleBGs.size()) - 1)];
}

engine::Routine BrawlBook::Init(XMLBook::Progress onUpdatedProgress) {
  brawls.clear();
  // Each brawl looks up its music while it is built, so it depends on what MusicBook holds by
  // then.
  for (const auto& raw : XMLBook::instance().brawlBook->lstBrawl) brawls.Add(raw.id, raw);
  co_await XMLBook::Converted(std::move(onUpdatedProgress));
}

const BrawlRef* BrawlBook::Lookup(int id) { return brawls.Find(id); }

}  // namespace stelmaran
