/*
 * Holds the music records by link. Init empties the catalogue and fills it again from the XML
 * book, so Lookup finds pieces only after it.
 */
#include "startup/audio/MusicBook.h"

#include "data/Catalogue.h"

namespace stelmaran {

static Catalogue<MusicRef, std::string> music;

engine::Routine MusicBook::Init(XMLBook::Progress onUpdatedProgress) {
  music.clear();
  for (const auto& raw : XMLBook::instance().musicBook->lstMusic)
    music.Add(std::string(raw.link.value_or("")), raw);
  co_await XMLBook::Converted(std::move(onUpdatedProgress));
}

const MusicRef* MusicBook::Lookup(std::string_view link) { return music.Find(link); }

}  // namespace stelmaran
