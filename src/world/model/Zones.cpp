/*
 * Keeps the hero's win counts per zone and difficulty mode and derives from them what is
 * completed, open and earned. Server data or RecordCompletion fills the counts, and the completion
 * checks read them through WasWon. Open states and stars are worked out afresh on each call, so
 * nothing else needs updating after a win. Entries hold pointers into ZoneBook, so they must be
 * made after the book is filled and not used once it is cleared. Static initialisation also
 * connects the playing hero's progress to HeroFacts.
 */
#include "world/model/Zones.h"

#include "character/model/Character.h"
#include "data/HeroFacts.h"
#include "dungeon/model/DungeonBook.h"
#include "net/ServerConstants.h"
#include "world/model/ZoneBook.h"

namespace stelmaran {

const ZoneNodeRef* ZoneNodeID::getNodeRef() const { return ZoneBook::LookupNode(zoneID, nodeID); }

// ---- the counts

std::optional<ZoneData> ZoneData::fromServerObject(const ServerObject& params) {
  auto* zone = ZoneBook::Lookup(params.GetInt(ServerConstants::ZONE_ID));
  auto* mode = ZoneBook::LookupDifficulty(params.GetInt(ServerConstants::ZONE_DIFFICULTY));
  // An unknown zone or mode drops the entry, because getZoneData and others read both pointers
  // without a check.
  if (!zone || !mode) return {};
  return ZoneData{zone, mode, params.GetInts(ServerConstants::ZONE_NODE_COMPLETES)};
}

int ZoneData::getNodeCompleteCount(int nodeID) const {
  // Nodes beyond the end of the list read as 0, so an empty list means that nothing was won.
  return nodeID >= 0 && nodeID < std::ssize(nodeCompletes) ? nodeCompletes[nodeID] : 0;
}

void ZoneData::setNodeCompleteCount(int nodeID, int count) {
  if (nodeID < 0) return;
  // The resize fills the gap with zeros: setting node 5 in an empty list makes six entries, 0 to
  // 5.
  if (nodeID >= std::ssize(nodeCompletes)) nodeCompletes.resize(nodeID + 1);
  nodeCompletes[nodeID] = count;
}

Zones Zones::fromServerObject(const ServerObject& params) {
  Zones progress;
  for (const auto& entry : params.GetObjects(ServerConstants::CHARACTER_ZONES))
    if (auto data = ZoneData::fromServerObject(entry)) progress.zones.push_back(std::move(*data));
  return progress;
}

const ZoneData* Zones::getZoneData(int zoneID, int difficultyID) const {
  for (const auto& entry : zones)
    if (entry.zoneRef->id == zoneID && entry.zoneDifficultyRef->id == difficultyID) return &entry;
  return nullptr;
}

ZoneData* Zones::addZoneData(ZoneData entry) {
  if (getZoneData(entry.zoneRef->id, entry.zoneDifficultyRef->id)) return nullptr;
  return &zones.emplace_back(std::move(entry));
}

void Zones::RecordCompletion(const ZoneNodeDifficultyRef& played) {
  if (!played.getZoneRef() || !played.difficultyRef) return;
  // The cast only removes the const that getZoneData adds; this method may change its own entries.
  auto* entry = const_cast<ZoneData*>(getZoneData(played.zoneID, played.difficultyRef->id));
  // No entry exists here, so addZoneData cannot return null. Its empty list grows when the count
  // is set below.
  if (!entry) entry = addZoneData({played.getZoneRef(), played.difficultyRef, {}});
  entry->setNodeCompleteCount(played.nodeID, entry->getNodeCompleteCount(played.nodeID) + 1);
}

// ---- completed and open

bool Zones::WasWon(int zoneID, int nodeID, int difficultyID) const {
  auto* entry = getZoneData(zoneID, difficultyID);
  return entry && entry->getNodeCompleteCount(nodeID) > 0;
}

bool Zones::zoneIsCompleted(const ZoneRef* zone) const {
  return zone && nodeIsCompleted(zone->getCompleteNode());
}

bool Zones::nodeIsCompleted(const ZoneNodeRef* node) const {
  auto* first = ZoneBook::GetFirstDifficultyRef();
  return node && first && WasWon(node->zoneID, node->nodeID, first->id);
}

bool Zones::nodeDifficultyIsCompleted(const ZoneNodeDifficultyRef& difficulty) const {
  return difficulty.difficultyRef &&
         WasWon(difficulty.zoneID, difficulty.nodeID, difficulty.difficultyRef->id);
}

bool Zones::zoneIsUnlocked(const ZoneRef* zone) const {
  // A required zone that is not in the book counts as not completed and keeps this one locked. An
  // empty list leaves it open.
  auto completed = [this](int id) { return zoneIsCompleted(ZoneBook::Lookup(id)); };
  return zone && std::ranges::all_of(zone->requiredZones, completed);
}

bool Zones::nodeIsUnlocked(const ZoneNodeRef* node) const {
  if (!node || (!node->repeatable && nodeIsCompleted(node))) return false;
  auto neighbour = [node](int id) { return ZoneBook::LookupNode(node->zoneID, id); };
  // Unknown ids are skipped here, whereas in unlockNodes an unknown id counts as not completed.
  // With 2 and 3 in requiredNodes and 5 and 6 in unlockNodes, the hero needs both 2 and 3, and
  // either 5 or 6.
  for (int id : node->requiredNodes)
    if (neighbour(id) && !nodeIsCompleted(neighbour(id))) return false;
  if (node->requiredStars > 0 && getZoneStars(node->getZoneRef()) < node->requiredStars) return false;
  return node->unlockNodes.empty() ||
         std::ranges::any_of(node->unlockNodes, [&](int id) { return nodeIsCompleted(neighbour(id)); });
}

bool Zones::nodeDifficultyIsUnlocked(const ZoneNodeDifficultyRef& difficulty) const {
  auto won = [&](int mode) { return WasWon(difficulty.zoneID, difficulty.nodeID, mode); };
  // Once a node that is played once has been completed, nodeIsUnlocked turns false and its
  // difficulties close with it.
  return zoneIsUnlocked(difficulty.getZoneRef()) && nodeIsUnlocked(difficulty.getNodeRef()) &&
         std::ranges::all_of(difficulty.requiredDifficulties, won);
}

// ---- stars

int Zones::getNodeStars(const ZoneNodeRef* node) const {
  return node && node->repeatable ? getNodeDifficultyCompletes(node) : 0;
}

int Zones::getZoneStars(const ZoneRef* zone) const {
  int stars = 0;
  if (zone)
    for (const auto& node : zone->nodes) stars += getNodeStars(&node);
  return stars;
}

int Zones::getTotalStars() const {
  int stars = 0;
  for (const auto& zone : ZoneBook::zones()) stars += getZoneStars(&zone);
  return stars;
}

int Zones::getNodeDifficultyCompletes(const ZoneNodeRef* node) const {
  auto won = [this](const auto& difficulty) { return nodeDifficultyIsCompleted(difficulty); };
  // With three difficulties of which two are won this gives 2, whether or not the node is
  // repeatable; getNodeStars adds that condition.
  return node ? int(std::ranges::count_if(node->difficulties, won)) : 0;
}

int Zones::getZoneDifficultyCompletes(const ZoneRef* zone) const {
  int count = 0;
  if (zone)
    for (const auto& node : zone->nodes) count += getNodeDifficultyCompletes(&node);
  return count;
}

// ---- how far the hero has come

int Zones::getZoneCompleteCount() const {
  return int(
      std::ranges::count_if(zones, [this](const auto& entry) { return zoneIsCompleted(entry.zoneRef); }));
}

int Zones::getHighestCompletedZoneID() const {
  auto* highest = getHighestCompletedZoneRef();
  return highest ? highest->id : 0;
}

const ZoneRef* Zones::getHighestCompletedZoneRef() const {
  const ZoneRef* highest = nullptr;
  // The id is compared first, so completion is worked out only for zones above the highest found
  // so far.
  for (const auto& entry : zones)
    if ((!highest || entry.zoneRef->id > highest->id) && zoneIsCompleted(entry.zoneRef))
      highest = entry.zoneRef;
  return highest;
}

const ZoneRef* Zones::getZoneRefByID(int id) const {
  for (const auto& entry : zones)
    if (entry.zoneRef->id == id) return entry.zoneRef;
  return nullptr;
}

bool Zones::getFirstNodeCompleted() const {
  return std::ranges::any_of(zones, [](const auto& entry) {
    return std::ranges::any_of(entry.nodeCompletes, [](int count) { return count > 0; });
  });
}

int Zones::getHighestMultFlagUnlocked() const {
  int highest = 1;
  // A zone with entries for two modes is walked twice, which does not change a maximum.
  for (const auto& entry : zones)
    for (const auto& node : entry.zoneRef->nodes) {
      auto* first = node.getFirstDifficultyRef();
      // What counts is a completed node that is played only once and whose first difficulty leads
      // into a dungeon.
      if (node.repeatable || !nodeIsCompleted(&node) || !first || !first->dungeonRef) continue;
      highest = std::max(highest, int(first->dungeonRef->statMult));
    }
  return highest;
}

// ---- what the game's rules ask

namespace {

// The value only serves to run its initialiser, which installs both functions. They fetch the
// playing hero on each call, so a change of hero needs no new installation.
const bool placesAnswered = [] {
  using Place = std::optional<HeroFacts::Place>;
  HeroFacts::Get().zone = [](int zoneID) -> Place {
    auto* hero = Character::Playing();
    auto* zone = ZoneBook::Lookup(zoneID);
    // An empty answer means no hero or no such zone, which differs from a zone that is locked and
    // not completed.
    if (!hero || !zone) return {};
    return {{zone->name(), hero->zones.zoneIsUnlocked(zone), hero->zones.zoneIsCompleted(zone)}};
  };
  HeroFacts::Get().node = [](int zoneID, int nodeID) -> Place {
    auto* hero = Character::Playing();
    auto* node = ZoneBook::LookupNode(zoneID, nodeID);
    if (!hero || !node) return {};
    return {{node->name(), hero->zones.nodeIsUnlocked(node), hero->zones.nodeIsCompleted(node)}};
  };
  return true;
}();

}  // namespace

}  // namespace stelmaran
