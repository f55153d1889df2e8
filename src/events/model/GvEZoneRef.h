#pragma once
#include "data/BaseRef.h"
#include "data/records/BaseEventBookData.h"
#include "items/model/ItemData.h"
#include "world/model/ZoneNodeRef.h"

namespace stelmaran {

class GvEZoneRef;

// A fight on the map of an expedition, which the guild wins with points.
class GvEZoneNodeRef : public BaseRef {
 public:
  GvEZoneNodeRef(int zoneID, const BaseEventBookData::Node& raw);
  const GvEZoneRef* GetZoneRef() const;

  int zoneID, nodeID;
  int points;  // that complete it
  std::string asset;
  engine::Vector2 assetOffset, position;  // y grows downwards
  bool hidden;
  std::vector<int> requiredNodes;  // all of these open it,
  std::vector<int> unlockNodes;    // together with one of these, if there are any
  std::vector<ZoneNodePathRef> paths;
  ItemData::List rewards;

  // ---- The game's own interface names these too, but nobody in the game calls them.
  void clearPaths() { paths.clear(); }
};

class GvEZoneRef : public BaseRef {
 public:
  explicit GvEZoneRef(const BaseEventBookData::Zone& raw);
  const GvEZoneNodeRef* getNodeRef(int nodeID) const;

  std::string asset;
  std::vector<GvEZoneNodeRef> nodes;

  // ---- The game's own interface names these too, but nobody in the game calls them.
  std::vector<const GvEZoneNodeRef*> getUnlockNodes(const GvEZoneNodeRef& node) const;  // that it can open
};

}  // namespace stelmaran
