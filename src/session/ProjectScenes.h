#pragma once
#include "net/ServerBook.h"
#include "session/ProjectContext.h"

namespace stelmaran {

class InstanceExtension;
class InstanceRef;

// Takes the hero from place to place. The server decides each change of scene; a transition screen covers it.
class ProjectScenes : public virtual ProjectContext {
 public:
  void onEnterBattle(const ServerObject& push);
  void onEnterDungeon(const ServerObject& push);
  void OnEnterInstance(const ServerObject& push);
  void OnReconnectDungeon(const ServerObject& push);

  void DoEnterInstance(const InstanceRef* instanceRef, bool transition = true);
  void DoEnterArmoryInstance(const InstanceRef* instanceRef, bool transition,
                             std::shared_ptr<CharacterData> characterData);
  bool IsArmoryLoaded(const CharacterData& hero) const {
    return lastArmory && lastArmory->charID == hero.charID;
  }
  void CleanLastArmoryCharacterLoaded() { lastArmory = nullptr; }
  void CheckInitialLogin();  // the first scene of a login brings the menu

  void ClearInstance(bool exit, bool clear);  // hides it; `exit` leaves its room, `clear` forgets it
  void addInstance();                         // shows it again
  void clearBattle();
  void clearDungeon();
  void UpdateTransitionScreenProgress(float percent);

  // Windows that open over a dungeon pause its auto-pilot.
  void PauseDungeon();
  void ResumeDungeon();
  bool gameIsPaused() const { return paused; }

  bool askReconnect();  // about an unfinished dungeon elsewhere, if there is one
  void DoReconnectDungeonConfirm(const ServerInstanceRef& server);

  // Covers the screen, and once it is covered runs `toggle`. With the old scene gone, `complete`.
  void ChangeScene(const std::string& sceneName, const std::string& oldScene, Call toggle, Call complete);

  std::shared_ptr<CharacterData> playerData;  // of the hero whose armory is shown

 private:
  std::string instanceScene() const;  // the name of the one that shows, or none
  void onEnterBattleTransitionToggle();
  void onEnterDungeonTransitionToggle(const ServerObject& push);
  void onEnterDungeonTransitionComplete();
  void OnEnterInstanceTransitionToggle(const ServerObject& push, std::shared_ptr<InstanceExtension> room);
  void ShowUnknownPlace(const std::string& what);

  engine::Ref<TransitionScreen> currentTransitionScreen;
  std::shared_ptr<CharacterData> lastArmory;  // whose armory was entered last
  std::optional<ServerInstanceRef> reconnectRef;
  bool autopilot = false, paused = false;  // whether the auto-pilot comes back after the pause
};

}  // namespace stelmaran
