#pragma once
#include "net/ServerBook.h"
#include "session/ProjectContext.h"

namespace stelmaran {

class InstanceExtension;
class InstanceRef;

// Takes the hero from place to place. The server decides each change of scene; a transition screen covers it.
// He is in one place, over which a fight may lie. Where the server sends him meanwhile waits until it is
// over.
class ProjectScenes : public virtual ProjectContext {
 public:
  void onEnterBattle(const ServerObject& push);
  void onEnterDungeon(const ServerObject& push);
  void OnEnterInstance(const ServerObject& push);
  void OnReconnectDungeon(const ServerObject& push);

  void DoEnterInstance(const InstanceRef* instanceRef, bool transition = true, Call refused = {});
  void DoEnterArmoryInstance(const InstanceRef* instanceRef, bool transition,
                             std::shared_ptr<CharacterData> characterData);
  bool isIn(int instanceType) const;                     // or on the way there
  bool IsArmoryLoaded(const CharacterData& hero) const;  // he is there
  void CheckInitialLogin();                              // the first scene of a login brings the menu

  struct Leaving {
    bool exit = false;   // its room, too
    bool clear = false;  // for good
  };
  void ClearInstance(Leaving how);  // hides it
  void addInstance();               // shows it again
  void clearBattle();
  void clearDungeon();
  void UpdateTransitionScreenProgress(float percent);

  // Whatever opens over a dungeon pauses its auto-pilot, for as long as somebody holds one of these.
  using Pause = std::shared_ptr<const void>;
  [[nodiscard]] Pause PauseDungeon();  // none outside a dungeon
  bool gameIsPaused() const { return !pause.expired(); }

  bool askReconnect();  // about an unfinished dungeon elsewhere, if there is one
  void DoReconnectDungeonConfirm(const ServerInstanceRef& server);

  // Covers the screen, and once it is covered runs `toggle`. With the old scene gone, `complete`.
  void ChangeScene(const std::string& sceneName, const std::string& oldScene, Call toggle, Call complete);

  std::shared_ptr<CharacterData> playerData;  // of the hero whose armory is shown

 private:
  // A change of place that the server has decided. Of several that come at once, the last counts.
  struct Journey {
    int instanceType = -1;  // of the town or the like that it leads to
    Call setOut;      // in view
    Call arrive;      // behind the closed gates
    Call begin = {};  // as they open
    bool waits = false;
  };
  void Travel(Journey to);
  bool Arrive();  // whether there is a place to see
  void LeaveInstance();
  bool isNowhere() const;

  void AwaitEntry(Request request, Call refused = {});
  void ResumeDungeon(bool autoPilot);
  void onEnterBattleTransitionToggle();
  void onEnterDungeonTransitionToggle(const ServerObject& push);
  void onEnterDungeonTransitionComplete();
  void OnEnterInstanceTransitionToggle(const ServerObject& push, std::shared_ptr<InstanceExtension> room);
  void ShowUnknownPlace(const std::string& what);

  engine::Ref<TransitionScreen> currentTransitionScreen;
  std::optional<Journey> journey;
  Call begin;  // of the place in which he has arrived
  std::optional<ServerInstanceRef> reconnectRef;
  std::weak_ptr<const void> pause;
};

}  // namespace stelmaran
