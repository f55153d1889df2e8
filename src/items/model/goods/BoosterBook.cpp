/*
 * Keeps the booster packs by id and joins them with what the server says about them. Init fills
 * the catalogue from the book's records; replies are then matched to these records by id, and
 * their dates are written into them. The lists handed out point to the catalogue's records, so
 * whoever holds the same booster sees the same dates.
 */
#include "items/model/goods/BoosterBook.h"

#include "data/Catalogue.h"
#include "items/model/ItemBook.h"
#include "net/ServerConstants.h"

using namespace stelmaran::ServerConstants;

namespace stelmaran {

namespace {

Catalogue<BoosterRef> boosters;

// Items are looked up here and unknown ones dropped, so ItemBook must be filled before the
// boosters are built.
ItemData::List BoosterStacks(const RawList<RawCountedItem>& records) {
  ItemData::List stacks;
  for (const auto& raw : records)
    if (auto* item = ItemBook::Lookup(raw.id, raw.type)) stacks.emplace_back(item, raw.qty);
  return stacks;
}

// Entries without an id or with an unknown one are skipped, so the list can be shorter than the
// reply's.
BoosterRef::List ReadBoosters(const ServerObject& reply, std::string_view key) {
  BoosterRef::List list;
  for (const auto& entry : reply.GetObjects(key))
    if (auto* booster = BoosterRef::fromServerObject(entry)) list.push_back(booster);
  return list;
}

}  // namespace

BoosterRef::BoosterRef(const BoosterBookData::Booster& raw)
    : id(raw.id), items(BoosterStacks(raw.lstItem)), cosmetics(BoosterStacks(raw.lstCosmetic)) {}

const BoosterRef* BoosterRef::fromServerObject(const ServerObject& params) {
  auto* booster = params.Has(BOOSTER_ID) ? BoosterBook::Lookup(params.GetInt(BOOSTER_ID)) : nullptr;
  if (!booster) return nullptr;
  // The record is const, but its dates are mutable. The end date is written only when the entry
  // has one, the start date each time.
  if (params.Has(BOOSTER_END_DATE))
    booster->endDate = Util::GetDateFromString(params.GetText(BOOSTER_END_DATE));
  booster->startDate = Util::GetDateFromString(params.GetText(BOOSTER_START_DATE));
  return booster;
}

BoosterRef::List BoosterRef::listFromServerObjectActives(const ServerObject& reply) {
  return ReadBoosters(reply, ACTIVE_BOOSTERS);
}
BoosterRef::List BoosterRef::listFromServerObjectPassives(const ServerObject& reply) {
  return ReadBoosters(reply, PASSIVE_BOOSTERS);
}

void BoosterBook::Clear() { boosters.clear(); }

engine::Routine BoosterBook::Init(XMLBook::Progress onUpdatedProgress) {
  // Emptied first, so that a second Init doesn't add to the records of the first.
  Clear();
  for (const auto& raw : XMLBook::instance().boosterBook->lstBooster) boosters.Add(raw.id, raw);
  co_await XMLBook::Converted(std::move(onUpdatedProgress));
}

const BoosterRef* BoosterBook::Lookup(int id) { return boosters.Find(id); }

}  // namespace stelmaran
