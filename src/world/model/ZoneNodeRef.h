#pragma once
#include "character/model/teams/TeamRules.h"
#include "data/BaseRef.h"
#include "data/GameModifier.h"
#include "data/records/ZoneBookData.h"
#include "items/model/ItemData.h"

namespace stelmaran {

class ZoneNodeRef;
class ZoneRef;
struct DungeonRef;

// A difficulty mode of the whole campaign. Its id is also its place among them.
class ZoneDifficultyRef : public BaseRef {
 public:
  explicit ZoneDifficultyRef(int id) : BaseRef(id) {}
  ZoneDifficultyRef(int id, const BaseBookItem& raw);

  std::string difficultyName;  // a language link
};

// A node at one difficulty: the dungeon behind it, what it costs, who may come and what it gives.
class ZoneNodeDifficultyRef {
 public:
  ZoneNodeDifficultyRef(int zoneID, int nodeID, const ZoneDifficultyRef* mode)
      : zoneID(zoneID), nodeID(nodeID), difficultyRef(mode) {}
  ZoneNodeDifficultyRef(int zoneID, int nodeID, const ZoneXMLData::Difficulty& raw);

  const ZoneRef* getZoneRef() const;
  const ZoneNodeRef* getNodeRef() const;

  int zoneID, nodeID;
  const ZoneDifficultyRef* difficultyRef;  // none when the document names no known mode
  const DungeonRef* dungeonRef = nullptr;
  int energy = 0;
  std::vector<int> requiredDifficulties;  // the modes at which the node must have been won
  GameModifiers modifiers;
  ItemData::List rewards;
  TeamRules teamRules;
};

// The dots that lead to a node.
struct ZoneNodePathRef {
  enum class Notation { zone, event };  // "x,y:x,y" and "x:y,x:y"
  ZoneNodePathRef(int zoneID, int nodeID, RawText points, Notation notation = Notation::zone);

  int zoneID, nodeID;
  std::vector<engine::Vector2> points;
};

// A stop on the map of a zone. Its description is its objective.
class ZoneNodeRef : public BaseRef {
 public:
  ZoneNodeRef(int zoneID, const ZoneXMLData::Node& raw);

  const ZoneRef* getZoneRef() const;
  bool getActive() const { return true; }
  int getDifficultyCount() const { return int(difficulties.size()); }
  int getStarCount() const { return repeatable ? getDifficultyCount() : 0; }
  const ZoneNodeDifficultyRef* getDifficultyRef(int index) const;  // none outside the list
  const ZoneNodeDifficultyRef* getFirstDifficultyRef() const { return getDifficultyRef(0); }
  const ZoneNodeDifficultyRef* getLastDifficultyRef() const {
    return getDifficultyRef(getDifficultyCount() - 1);
  }

  int zoneID, nodeID;
  std::vector<int> requiredNodes;  // it opens when all of these are completed,
  std::vector<int> unlockNodes;    // and one of these
  int requiredStars, missionID;
  bool repeatable;  // and so it earns stars
  bool completeZone, hidden;
  engine::Vector2 position, assetOffset;
  std::string asset;  // its landmark
  std::vector<ZoneNodePathRef> paths;
  std::vector<ZoneNodeDifficultyRef> difficulties;

  // ---- The game's own interface names these too, but nobody in the game calls them.
  void clearPaths() { paths.clear(); }
};

}  // namespace stelmaran
