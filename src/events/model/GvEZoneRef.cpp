/*
 * Turns the records of an expedition's zone into a zone that owns its fights, with their paths and
 * rewards. The zone builds its nodes in its constructor, and each node builds its own paths. A
 * node keeps its zone's id instead of a pointer, and asks GvEEventBook for the zone when it is
 * needed.
 */
#include "events/model/GvEZoneRef.h"

#include "core/Util.h"
#include "data/records/RecordValues.h"
#include "events/model/EventBooks.h"

namespace stelmaran {

GvEZoneNodeRef::GvEZoneNodeRef(int zoneID, const BaseEventBookData::Node& raw)
    : BaseRef(raw.id),
      zoneID(zoneID),
      nodeID(raw.id),
      points(raw.points),
      asset(raw.asset.value_or("")),
      assetOffset(RecordValues::WholeOffset(raw.assetOffset)),
      position(RecordValues::WholeOffset(raw.position)),
      hidden(Util::GetBoolFromStringProperty(raw.hidden)),
      requiredNodes(Util::GetIntListFromStringProperty(raw.requiredNodes)),
      unlockNodes(Util::GetIntListFromStringProperty(raw.unlockNodes)),
      rewards(ItemData::FromRecords(raw.lstReward)) {
  LoadDetails(raw);
  for (const auto& path : raw.lstPath)
    paths.emplace_back(zoneID, nodeID, path.points, ZoneNodePathRef::Notation::event);
}

const GvEZoneRef* GvEZoneNodeRef::GetZoneRef() const { return GvEEventBook::LookupZone(zoneID); }

GvEZoneRef::GvEZoneRef(const BaseEventBookData::Zone& raw) : BaseRef(raw.id), asset(raw.asset.value_or("")) {
  LoadDetails(raw);
  for (const auto& node : raw.lstNode) nodes.emplace_back(raw.id, node);
}

const GvEZoneNodeRef* GvEZoneRef::getNodeRef(int nodeID) const {
  auto found = std::ranges::find(nodes, nodeID, &GvEZoneNodeRef::nodeID);
  // The pointer leads into nodes, so it holds only while that vector stays unchanged. An unknown
  // id gives null.
  return found == nodes.end() ? nullptr : &*found;
}

std::vector<const GvEZoneNodeRef*> GvEZoneRef::getUnlockNodes(const GvEZoneNodeRef& node) const {
  std::vector<const GvEZoneNodeRef*> found;
  // The count says how many times the other node goes in: 0 leaves it out, and unlockNodes of 5
  // and 5 would add it twice for node 5.
  for (const auto& other : nodes)
    found.insert(found.end(), std::ranges::count(other.unlockNodes, node.nodeID), &other);
  return found;
}

}  // namespace stelmaran
