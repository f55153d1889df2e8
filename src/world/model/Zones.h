#pragma once
#include <deque>
#include <optional>
#include <vector>

namespace stelmaran {

class ServerObject;
class ZoneDifficultyRef;
class ZoneNodeDifficultyRef;
class ZoneNodeRef;
class ZoneRef;

// Names a node where its record would not last: a login makes the books anew.
struct ZoneNodeID {
  int zoneID = 0, nodeID = 0;
  const ZoneNodeRef* getNodeRef() const;
};

// How often each node of one zone was won at one difficulty mode.
struct ZoneData {
  static std::optional<ZoneData> fromServerObject(
      const ServerObject& params);  // none of an unknown zone or mode

  int getNodeCompleteCount(int nodeID) const;
  void setNodeCompleteCount(int nodeID, int count);

  const ZoneRef* zoneRef;
  const ZoneDifficultyRef* zoneDifficultyRef;
  std::vector<int> nodeCompletes;  // by node id, from an unused 0

  // ---- The game's own interface names these too, but nobody in the game calls them.
  void clearNodes() { nodeCompletes.clear(); }
};

// The hero's progress in the campaign, and what follows from it. Only the first difficulty mode completes a
// node; the others give stars and open each other. None, as a node or zone, is neither open nor completed.
class Zones {
 public:
  static Zones fromServerObject(const ServerObject& params);

  const ZoneData* getZoneData(int zoneID, int difficultyID) const;
  ZoneData* addZoneData(ZoneData entry);  // none when there is one of that zone and mode
  void RecordCompletion(const ZoneNodeDifficultyRef& played);

  bool zoneIsCompleted(const ZoneRef* zone) const;
  bool nodeIsCompleted(const ZoneNodeRef* node) const;
  bool nodeDifficultyIsCompleted(const ZoneNodeDifficultyRef& difficulty) const;
  bool zoneIsUnlocked(const ZoneRef* zone) const;
  // Whatever its zone is. A node that is played once closes behind the hero.
  bool nodeIsUnlocked(const ZoneNodeRef* node) const;
  bool nodeDifficultyIsUnlocked(const ZoneNodeDifficultyRef& difficulty) const;

  // A star is a difficulty of a repeatable node that has been won.
  int getNodeStars(const ZoneNodeRef* node) const;
  int getZoneStars(const ZoneRef* zone) const;
  int getTotalStars() const;
  int getNodeDifficultyCompletes(const ZoneNodeRef* node) const;

  int getZoneCompleteCount() const;  // a zone counts once for each mode that was played in it
  int getHighestCompletedZoneID() const;
  const ZoneRef* getHighestCompletedZoneRef() const;
  bool getFirstNodeCompleted() const;  // any at all
  int getHighestMultFlagUnlocked()
      const;  // how strong the hardest flag was that the hero has taken; at least 1

  std::deque<ZoneData> zones;

  // ---- The game's own interface names these too, but nobody in the game calls them.
  int getZoneDifficultyCompletes(const ZoneRef* zone) const;
  const ZoneRef* getZoneRefByID(int id) const;  // among those that were played
  bool isEmpty() const { return !getFirstNodeCompleted(); }

 private:
  bool WasWon(int zoneID, int nodeID, int difficultyID) const;
};

}  // namespace stelmaran
