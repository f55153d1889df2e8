#pragma once
#include "battle/replay/BattleEnding.h"

namespace stelmaran {

class MusicRef;
struct DALCEvent;

// A fight, which the server decides and the client replays, one action at a time. It is built in layers:
// BattleRecord knows it, BattleStage places it, BattleControls lets the player choose, BattleActions and
// BattleEnding show each action, and this one runs their queue.
class Battle : public BattleEnding {
 public:
  static constexpr double ACTION_SECONDS = 10;  // then it is given up, and the next one follows

  static Battle* fromServerObject(const ServerObject& push);
  void DoStart();  // once the screen shows it
  void Clear();

  const MusicRef* music = nullptr;

 protected:
  void OnFrame() override;

 private:
  void LoadDetails(const ServerObject& push);
  void OnQueue(const DALCEvent& event);
  void OnRefusal(const DALCEvent& event);
  void RunQueue();
  engine::Routine Play(Fighters walkIn = {});
  void OnQueueEmpty();

  bool WaitsForServer() const;

  bool started = false;
  bool actionsOwed = false;  // none has come since the last request
  engine::RoutineHandle playing;
  COMPONENT(Battle, BattleEnding)
};

}  // namespace stelmaran
