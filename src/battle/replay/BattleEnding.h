#pragma once
#include "battle/replay/BattleReplay.h"
#include "battle/replay/BattleReport.h"
#include "battle/stage/BattleStage.h"

namespace stelmaran {

struct BattleRecord;
class WindowsMain;

// What a battle brings: the creatures that may be won over, and its results. Those of others pass unseen.
class BattleEnding : public engine::Component {
 public:
  void LoadDetails(BattleRecord& record);
  void EndWithError(int errorCode);  // no results will come

  void OnDialogClose();  // the player has seen it all

  // ---- Captures (capture/BattleCapture.cpp)
  BattleEntity* captive() const;  // the next to be offered
  WindowsMain* OfferCapture(BattleEntity& creature);
  void ForgetCaptive();  // the server won't hear about it any more

  engine::Event<> complete;
  std::optional<BattleReport> report;

 private:
  using Action = const ServerObject&;
  void DoActionCaptureSet(Action action);
  engine::Routine DoActionCaptureComplete(ServerObject action);

  void DoActionComplete(Action);
  void DoActionVictory(Action action);
  void DoActionDefeat(Action action);
  void DoActionResults(Action action);
  bool TakeResult(Action action);  // whether it is one to show
  void DoReplayComplete();
  void EndWith(WindowsMain* window);

  BattleRecord* record = nullptr;
  BattleStage::Fighters captureEntities;
  bool closed = false;

  engine::Ref<BattleStage> stage;
  engine::Ref<BattleReplay> replay;
  COMPONENT(BattleEnding, Component, stage, replay)
};

}  // namespace stelmaran
