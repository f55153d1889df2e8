/*
 * Keeps the campaign's zones in a catalogue private to this unit and answers questions about them.
 * Init must have run before a lookup can find anything, and the zone pointers handed out lead into
 * that catalogue.
 */
#include "world/ZoneBook.h"

#include "core/D.h"
#include "core/Util.h"
#include "data/Catalogue.h"
#include "data/ZoneBookData.h"
#include "dungeon/DungeonBook.h"

namespace stelmaran {

namespace {

Catalogue<ZoneRef> campaignZones;

}  // namespace

ZoneRef::ZoneRef(int id, const ZoneXMLData& document)
    : BaseRef(id), starter(Util::GetBoolFromStringProperty(document.zone->starter)) {
  // A payment without an id still takes its place, as an empty string.
  for (const auto& payment : document.zone->lstPayment) paymentsZoneID.emplace_back(payment.id.value_or(""));
  LoadDetails(*document.zone);
}

engine::Routine ZoneBook::Init(XMLBook::Progress onUpdatedProgress) {
  // Emptied first, so that a repeated Init starts afresh. Pointers taken before it must not be
  // used after it.
  campaignZones.clear();
  // Zones whose document is missing or holds no zone are passed over.
  for (const auto& [id, document] : XMLBook::instance().dictZones)
    if (document && document->zone) campaignZones.Add(id, id, *document);
  co_await XMLBook::Converted(std::move(onUpdatedProgress));
}

const ZoneRef* ZoneBook::Lookup(int id) { return campaignZones.Find(id); }

const ZoneRef* ZoneBook::GetStarterZone() {
  auto found = std::ranges::find_if(campaignZones, &ZoneRef::starter);
  if (found != campaignZones.end()) return &*found;
  D::LogWarning("WARNING: Not default zone has been found, ZoneBook::GetStarterZone");
  return nullptr;
}

// Dungeons are matched by their link, not by address. Nodes without a dungeon are skipped, and the
// first match wins.
const ZoneNodeDifficultyRef* ZoneBook::GetDungeonZoneNodeDifficultyRef(const DungeonRef& dungeon) {
  for (const auto& node : nodeDifficulties)
    if (node.dungeonRef && node.dungeonRef->link == dungeon.link) return &node;
  return nullptr;
}

}  // namespace stelmaran
