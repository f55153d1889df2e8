#pragma once
#include "events/model/EventRef.h"
#include "net/ServerObject.h"

namespace stelmaran {

class GvEZoneNodeRef;

// How far the guild has come on the map of an expedition.
struct GvEEventZoneData {
  static GvEEventZoneData fromServerObject(const ServerObject& params);
  int getNodePoints(int nodeID) const;
  bool nodeIsCompleted(const GvEZoneNodeRef* node) const;
  bool nodeIsUnlocked(const GvEZoneNodeRef* node) const;  // whatever its own points

  const GvEEventRef* eventRef = nullptr;
  std::vector<int> nodePoints;  // by node id

  // ---- The game's own interface names these too, but nobody in the game calls them.
  void setNodePoints(int nodeID, int points);
  void clearNodes() { nodePoints.clear(); }
};

// Where the dots of a path lie: evenly, also around its corners, and none on its end.
std::vector<engine::Vector2> DotsAlong(const std::vector<engine::Vector2>& corners);

}  // namespace stelmaran
