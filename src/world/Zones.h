#pragma once
#include <set>

namespace stelmaran {

class ServerObject;

// A stop on the map of a zone.
struct ZoneNodeRef {
  int zoneID = 0, nodeID = 0;
  auto operator<=>(const ZoneNodeRef&) const = default;
};

// The hero's progress in the campaign.
class Zones {
 public:
  static Zones fromServerObject(const ServerObject& params);

  int getHighestCompletedZoneID() const { return highestCompleted; }
  bool nodeIsCompleted(const ZoneNodeRef& node) const { return completedNodes.contains(node); }

  int highestCompleted = 0;
  std::set<ZoneNodeRef> completedNodes;
};

}  // namespace stelmaran
