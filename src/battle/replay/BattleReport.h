#pragma once
#include <string>

namespace stelmaran {

struct BattleRecord;
class BattleStage;

// What the publisher's analytics hear of a battle. One in a dungeon counts towards the run instead.
class BattleReport {
 public:
  static constexpr const char *COMPLETE_TYPE_WIN = "Win", *COMPLETE_TYPE_LOSE = "Lose",
                              *COMPLETE_TYPE_QUIT = "Quit";

  BattleReport(const BattleRecord& battle, const BattleStage& stage) : battle(battle), stage(stage) {}
  void StatLoudout(int eventID);  // once the fighters are known
  void TrackStart();
  void TrackEnd(const char* endType, int gold = 0);  // only the first end counts

 private:
  int GetEnemyCharID() const;
  int GetHighestStats(bool mates) const;  // among the other heroes

  const BattleRecord& battle;
  const BattleStage& stage;
  std::string uid;
  int eventID = 0, pveEnergyStart = 0, pvpEnergyStart = 0;
  bool trackedEnd = false;
};

}  // namespace stelmaran
