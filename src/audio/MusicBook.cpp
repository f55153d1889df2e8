/*
 * Builds a catalogue of music refs by link from the loaded book, and answers lookups from it.
 */
#include "audio/MusicBook.h"

#include "data/Catalogue.h"
#include "data/TimeSlice.h"

namespace stelmaran {

static Catalogue<MusicRef, std::string> music;

void MusicBook::Clear() { music.clear(); }

engine::Routine MusicBook::Init(XMLBook::Progress onUpdatedProgress) {
  Clear();
  auto book = XMLBook::instance().musicBook;
  TimeSlice slice;
  for (const auto& raw : book->lstMusic) {
    music.Add(std::string(raw.link.value_or("")), raw);
    // Gives the frame back when its time is used up; until Init ends, Lookup may miss later
    // pieces.
    if (slice.IsUsedUp()) co_await engine::NextFrame();
  }
  co_await XMLBook::Converted(std::move(onUpdatedProgress));
}

const MusicRef* MusicBook::Lookup(std::string_view link) { return music.Find(link); }

}  // namespace stelmaran
