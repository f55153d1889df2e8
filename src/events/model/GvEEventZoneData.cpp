/*
 * Tracks the points of each node in a GvE zone, decides from them which nodes are completed or
 * open, and spaces dots along a path.
 */
#include "events/model/GvEEventZoneData.h"

#include "events/model/EventBooks.h"
#include "net/ServerConstants.h"

namespace stelmaran {

GvEEventZoneData GvEEventZoneData::fromServerObject(const ServerObject& params) {
  return {GvEEventBook::Lookup(params.GetInt(ServerConstants::GVE_EVENT_ID)),
          params.GetInts(ServerConstants::GVE_EVENT_NODE_POINTS)};
}

// A node beyond the list counts as having no points yet.
int GvEEventZoneData::getNodePoints(int nodeID) const {
  return nodeID >= 0 && nodeID < std::ssize(nodePoints) ? nodePoints[size_t(nodeID)] : 0;
}

// The list grows but never shrinks: with 2 entries, setting node 4 makes 5, and nodes 2 and 3 get
// 0.
void GvEEventZoneData::setNodePoints(int nodeID, int points) {
  if (nodeID < 0) return;
  nodePoints.resize(std::max(nodePoints.size(), size_t(nodeID) + 1));
  nodePoints[size_t(nodeID)] = points;
}

bool GvEEventZoneData::nodeIsCompleted(const GvEZoneNodeRef* node) const {
  return node && getNodePoints(node->nodeID) >= node->points;
}

// Every required node must be completed, but one of the unlocking nodes is enough. A required id
// that the map lacks doesn't block, while an unlocking id that it lacks never opens the node.
bool GvEEventZoneData::nodeIsUnlocked(const GvEZoneNodeRef* node) const {
  const GvEZoneRef* map = node ? node->GetZoneRef() : nullptr;
  if (!map) return false;
  auto won = [&](int id) { return nodeIsCompleted(map->getNodeRef(id)); };
  auto blocks = [&](int id) { return map->getNodeRef(id) && !won(id); };
  if (std::ranges::any_of(node->requiredNodes, blocks)) return false;
  return node->unlockNodes.empty() || std::ranges::any_of(node->unlockNodes, won);
}

// Tries a place every 2 units and keeps it once it lies 18 from the last dot, less a little for
// float rounding. A straight line of 40 gets dots at 0, 18 and 36. The distance carries over
// corners, and a stretch shorter than 2 is skipped, so length is never 0 in the division.
std::vector<engine::Vector2> DotsAlong(const std::vector<engine::Vector2>& corners) {
  constexpr float CHECK_OFFSET = 2, TILE_OFFSET = 18, ROUNDING = 0.001f;
  std::vector<engine::Vector2> dots;
  for (size_t next = 1; next < corners.size(); ++next) {
    engine::Vector2 from = corners[next - 1], to = corners[next];
    float length = engine::Vector2::Distance(from, to);
    for (int step = 0; step < int(length / CHECK_OFFSET); ++step) {
      engine::Vector2 place = from + (to - from) * (CHECK_OFFSET * float(step) / length);
      if (dots.empty() || engine::Vector2::Distance(dots.back(), place) >= TILE_OFFSET - ROUNDING)
        dots.push_back(place);
    }
  }
  return dots;
}

}  // namespace stelmaran
