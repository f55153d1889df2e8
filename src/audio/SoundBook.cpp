/*
 * Fills two catalogues, sounds by link and pools by id, and answers the lookups from them.
 * InitPacked fills them from the packed file, while Init empties them and loads the book of
 * XMLBook, spread over several frames.
 */
#include "audio/SoundBook.h"

#include "data/Catalogue.h"
#include "data/TimeSlice.h"
#include "data/XMLDLCConfig.h"
#include "data/records/RecordReader.h"

namespace stelmaran {

namespace {

Catalogue<SoundRef, std::string> sounds;
Catalogue<SoundPoolRef> pools;

void AddSound(const SoundBookData::Sound& raw) { sounds.Add(std::string(raw.link.value_or("")), raw); }

void AddPools(const SoundBookData& book) {
  for (const auto& raw : book.pool) pools.Add(raw.id, raw);
}

}  // namespace

void SoundBook::InitPacked() {
  // With sounds already loaded this does nothing, so it can't replace what Init has read.
  if (sounds.size() > 0) return;
  auto text = XMLDLCConfig::Load("SoundBook.xml", false);
  if (!text) return;
  auto book = RecordReader::Read<SoundBookData>(std::move(*text));
  pools.clear();
  for (const auto& raw : book->lstSound) AddSound(raw);
  AddPools(*book);
}

void SoundBook::Clear() {
  pools.clear();
  sounds.clear();
}

engine::Routine SoundBook::Init(XMLBook::Progress onUpdatedProgress) {
  auto book = XMLBook::instance().soundBook;
  Clear();
  TimeSlice slice;
  for (const auto& raw : book->lstSound) {
    AddSound(raw);
    // Other code runs between these frames, and its lookups may find only some of the sounds and
    // no pools yet.
    if (slice.IsUsedUp()) co_await engine::NextFrame();
  }
  AddPools(*book);
  co_await XMLBook::Converted(std::move(onUpdatedProgress));
}

const SoundRef* SoundBook::Lookup(std::string_view link) { return sounds.Find(link); }

const SoundPoolRef* SoundBook::LookupPool(int id) {
  // The bound relies on ids without gaps: with 3 pools, 0 to 2 are looked up and 3 gives null.
  return id >= 0 && id < pools.size() ? pools.Find(id) : nullptr;
}

const SoundPoolRef* SoundBook::LookupPoolLink(std::string_view link) {
  auto found = std::ranges::find(pools, link, &SoundPoolRef::link);
  return found == pools.end() ? nullptr : &*found;
}

}  // namespace stelmaran
