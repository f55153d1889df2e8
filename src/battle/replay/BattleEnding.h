#pragma once
#include "battle/replay/BattleActions.h"

namespace stelmaran {

// The end of a battle: the creatures that may be won over, and what the hero has gained.
class BattleEnding : public BattleActions {
 public:
  engine::Event<> complete;  // the player has seen it all
  void OnDialogRerun();      // he has, and wants to run the dungeon again

 protected:
  // ---- Captures (capture/BattleCapture.cpp)
  void DoActionCaptureSet(Action action);
  engine::Routine DoActionCaptureComplete(ServerObject action);
  void OfferCapture(BattleEntity& creature, bool mayDeclineItself);

  // ---- Results (BattleEnding.cpp). Those of other players pass unseen.
  void DoActionComplete(Action);
  void DoActionVictory(Action action);
  void DoActionDefeat(Action action);
  void DoActionResults(Action action);
  void EndWithError(int errorCode);  // no results will come

  std::optional<double> timeout;  // the game time at which the action that shows is given up
  bool replayOver = false;        // nothing is shown any more

 private:
  bool TakeResult(Action action);  // whether it is one to show
  void DoReplayComplete();
  void EndWith(WindowsMain* window);
  void OnDialogClose();

  bool closed = false;
  COMPONENT(BattleEnding, BattleActions)
};

}  // namespace stelmaran
