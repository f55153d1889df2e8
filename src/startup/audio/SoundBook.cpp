/*
 * Holds sounds by link and pools by id. InitPacked fills both from the packed file when no sounds
 * are there yet, and Init replaces them with those of the loaded XML book.
 */
#include "startup/audio/SoundBook.h"

#include "data/Catalogue.h"
#include "data/RecordReader.h"
#include "data/XMLDLCConfig.h"

namespace stelmaran {

namespace {

Catalogue<SoundRef, std::string> sounds;
Catalogue<SoundPoolRef> pools;

void Convert(const SoundBookData& book) {
  sounds.clear();
  pools.clear();
  // Sounds must come first, because each pool looks up its members through SoundBook::Lookup while
  // it is built.
  for (const auto& raw : book.lstSound) sounds.Add(std::string(raw.link.value_or("")), raw);
  for (const auto& raw : book.pool) pools.Add(raw.id, raw);
}

}  // namespace

void SoundBook::InitPacked() {
  if (sounds.size() > 0) return;
  if (auto text = XMLDLCConfig::Load("SoundBook.xml", false))
    Convert(*RecordReader::Read<SoundBookData>(std::move(*text)));
}

engine::Routine SoundBook::Init(XMLBook::Progress onUpdatedProgress) {
  Convert(*XMLBook::instance().soundBook);
  co_await XMLBook::Converted(std::move(onUpdatedProgress));
}

const SoundRef* SoundBook::Lookup(std::string_view link) { return sounds.Find(link); }

const SoundPoolRef* SoundBook::LookupPool(int id) {
  return id >= 0 && id < pools.size() ? pools.Find(id) : nullptr;
}

const SoundPoolRef* SoundBook::LookupPoolLink(std::string_view link) {
  // Pools are catalogued by id, so a link takes a search through them, and the first match wins.
  auto found = std::ranges::find(pools, link, &SoundPoolRef::link);
  return found == pools.end() ? nullptr : &*found;
}

}  // namespace stelmaran
