#pragma once
#include "session/ProjectContext.h"

namespace stelmaran {

class WindowsMain;

// Brings the hero back from battles and dungeons, and opens what he came from.
class ProjectReturns : public virtual ProjectContext {
 public:
  void onCompleteBattle();
  void OnCompleteDungeon();
  void OnCompleteDungeonTransitionToggleCheck();  // he has seen its rewards, or a battle takes them away
  void OnAdviceDialogWindowClosed(
      int battleType);  // opens the window from which that kind of battle is reached
  void ShowAfterZoneCompleted(int dungeonType, bool defeated);
  std::string randomAdviceLink() const;  // of the story dialogs that suit the hero after a defeat

  void SetBrawlRejoin(bool rejoin) { brawlRejoin = rejoin; }  // after the next brawl, back into its room

 private:
  void onCompleteBattleTransitionToggle(int type);
  void GoOnInDungeon();
  void OnCompleteDungeonTransitionToggle();
  void ShowAdvice(Call then);  // at once when there is none to give
  bool brawlRejoin = false;
};

}  // namespace stelmaran
