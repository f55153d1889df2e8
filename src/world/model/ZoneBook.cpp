/*
 * Builds the campaign from the parsed documents and answers lookups by id, position, link or flag.
 * Init stores the difficulty modes and then the zones; each zone builds its nodes, whose
 * difficulties look up modes and dungeons as they are built, so DungeonBook has to be filled
 * earlier. Lookups return pointers into the two containers, so Clear, which Init also calls first,
 * invalidates them.
 */
#include "world/model/ZoneBook.h"

#include "core/D.h"
#include "core/Util.h"
#include "dungeon/model/DungeonBook.h"

namespace stelmaran {

namespace {

Catalogue<ZoneRef> campaignZones;
// A deque keeps its elements in place when more are added at the end, so pointers to modes stay
// valid while this is filled.
std::deque<ZoneDifficultyRef> difficultyModes;

constexpr std::string_view completeNotification = "complete";

}  // namespace

ZoneNotification::ZoneNotification(const BaseBookItem& raw)
    : type(raw.type == completeNotification ? TYPE_COMPLETE : 0),
      name(raw.name.value_or("")),
      desc(raw.desc.value_or("")) {}

int ZoneNotification::getType(std::string_view name) {
  return Util::ToLower(name) == completeNotification ? TYPE_COMPLETE : 0;
}

// ---- a zone

ZoneRef::ZoneRef(int id, const ZoneXMLData::Zone& raw)
    : BaseRef(id),
      asset(raw.asset.value_or("")),
      starter(Util::GetBoolFromStringProperty(raw.starter)),
      requiredZones(Util::GetIntListFromStringProperty(raw.requiredZones)) {
  nodes.reserve(raw.lstNode.size());
  for (const auto& node : raw.lstNode) nodes.emplace_back(id, node);
  if (raw.notification) notifications.emplace_back(*raw.notification);
  for (const auto& payment : raw.lstPayment) paymentsZoneID.emplace_back(payment.id.value_or(""));
  LoadDetails(raw);
}

const ZoneNodeRef* ZoneRef::getNodeRef(int nodeID) const {
  auto found = std::ranges::find(nodes, nodeID, &ZoneNodeRef::nodeID);
  return found == nodes.end() ? nullptr : &*found;
}

const ZoneNodeRef* ZoneRef::getCompleteNode() const {
  // The first node with the flag wins. A zone without one gives null, and Zones then never counts
  // it as completed.
  auto found = std::ranges::find_if(nodes, &ZoneNodeRef::completeZone);
  return found == nodes.end() ? nullptr : &*found;
}

std::vector<const ZoneNodeRef*> ZoneRef::getUnlockNodes(const ZoneNodeRef& node) const {
  std::vector<const ZoneNodeRef*> found;
  // The count is how often the node's id stands in the other's unlockNodes, and the insert adds
  // that many pointers: none for 0, two if the id is listed twice.
  for (const auto& other : nodes)
    found.insert(found.end(), std::ranges::count(other.unlockNodes, node.nodeID), &other);
  return found;
}

std::vector<const ZoneNotification*> ZoneRef::getNotificationsByType(int type) const {
  std::vector<const ZoneNotification*> found;
  for (const auto& notification : notifications)
    if (notification.type == type) found.push_back(&notification);
  return found;
}

const ZoneNotification* ZoneRef::getNotificationByType(int type) const {
  auto found = getNotificationsByType(type);
  return found.empty() ? nullptr : found.front();
}

int ZoneRef::getDifficultyCount() const {
  int count = 0;
  for (const auto& node : nodes) count += node.getDifficultyCount();
  return count;
}

int ZoneRef::getStarCount() const {
  int count = 0;
  // Only repeatable nodes give stars: one with three difficulties adds 3, while a node that is
  // played once adds 0.
  for (const auto& node : nodes) count += node.getStarCount();
  return count;
}

// ---- the book

void ZoneBook::Clear() {
  campaignZones.clear();
  difficultyModes.clear();
}

engine::Routine ZoneBook::Init(XMLBook::Progress onUpdatedProgress) {
  const auto& books = XMLBook::instance();
  Clear();
  // The modes come first: a difficulty built before them would find no mode for its link and keep
  // a null difficultyRef.
  if (books.zoneBook)
    for (const auto& raw : books.zoneBook->difficulties) difficultyModes.emplace_back(raw.id, raw);
  // An entry without a document or without a zone in it is skipped. The zone takes its id from the
  // key in dictZones.
  for (const auto& [id, document] : books.dictZones)
    if (document && document->zone && !campaignZones.Add(id, id, *document->zone))
      D::LogError(D::DATA, fmt::format("There are two zones {}", id));
  co_await XMLBook::Converted(std::move(onUpdatedProgress));
}

const Catalogue<ZoneRef>& ZoneBook::zones() { return campaignZones; }

const ZoneNodeRef* ZoneBook::LookupNode(int zoneID, int nodeID) {
  auto* zone = Lookup(zoneID);
  return zone ? zone->getNodeRef(nodeID) : nullptr;
}

const ZoneRef* ZoneBook::GetStarterZone() {
  auto found = std::ranges::find_if(campaignZones, &ZoneRef::starter);
  if (found != campaignZones.end()) return &*found;
  D::LogWarning("WARNING: Not default zone has been found, ZoneBook::GetStarterZone");
  return nullptr;
}

const ZoneNodeDifficultyRef* ZoneBook::GetDungeonZoneNodeDifficultyRef(const DungeonRef& dungeon) {
  // Walks zones, nodes and difficulties in order on each call and compares dungeons by link, not
  // by address.
  for (const auto& zone : campaignZones)
    for (const auto& node : zone.nodes)
      for (const auto& difficulty : node.difficulties)
        if (difficulty.dungeonRef && difficulty.dungeonRef->link == dungeon.link) return &difficulty;
  return nullptr;
}

const ZoneDifficultyRef* ZoneBook::LookupDifficulty(int position) {
  // The position counts from 0 in the order of the document and is not compared with the mode's
  // id.
  return position >= 0 && position < std::ssize(difficultyModes) ? &difficultyModes[position] : nullptr;
}

const ZoneDifficultyRef* ZoneBook::LookupDifficultyLink(RawText link) {
  if (!link) return nullptr;
  // Only the link asked for is lowered, so a mode is found only if its own link is in lower case.
  auto found = std::ranges::find(difficultyModes, Util::ToLower(*link), &ZoneDifficultyRef::link);
  if (found != difficultyModes.end()) return &*found;
  D::LogWarning(
      fmt::format("WARNING: Not found difficulty for link: {} ZoneBook::LookupDifficultyLink", *link));
  return nullptr;
}

std::vector<int> ZoneBook::GetDifficultyList(RawText links) {
  std::vector<int> ids;
  // Links without a mode are left out, so if only normal and hard exist, normal,epic,hard gives
  // two ids.
  for (const auto& link : Util::GetStringArrayFromStringProperty(links))
    if (auto* mode = LookupDifficultyLink(link.c_str())) ids.push_back(mode->id);
  return ids;
}

}  // namespace stelmaran
