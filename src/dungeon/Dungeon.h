#pragma once
#include "core/util/Saturating.h"
#include "dungeon/DungeonAnalytics.h"
#include "dungeon/DungeonInput.h"
#include "dungeon/model/DungeonBook.h"

namespace stelmaran {

class DialogRef;
class DungeonUI;
class EncounterRef;
class ZoneNodeDifficultyRef;

// One run through a dungeon: what happens when the party enters a room or reaches an object.
class Dungeon : public DungeonInput {
 public:
  using enum DungeonRef::Type;
  // What an object is paid with. Most cost nothing, and one that is passed over says so.
  struct Payment {
    int currencyID, currencyCost;
  };
  static constexpr Payment FREE{-1, -1}, DECLINED{0, 0};

  // ---- Its life (Dungeon.cpp)
  static const DungeonRef* DungeonRefFromServerObject(const ServerObject& push);  // none for an unknown one
  static Dungeon* FromServerObject(const ServerObject& push);                     // of a known one
  void AddedToStage(const std::string& scene);
  void CheckTutorial();         // play begins
  void ShowDungeon(bool show);  // not during a battle
  void AvoidDestruction();      // while its scene is cleaned
  void DoDestroy() { object()->Destroy(); }

  bool DoBack();     // asks whether to leave; both tell whether they used the key
  bool DoForward();  // switches the auto-pilot

  void AddGoldGained(int amount) { analytics.goldGained = Util::Sum(analytics.goldGained, amount); }

  // ---- Its objects (DungeonObjects.cpp)
  // Tells the server of it, with the rooms that led there.
  void ActivateObject(DungeonObject& object, bool wait, Payment payment = FREE);
  void OnObjectRefused();                         // it stays, and the run goes on
  void OnEncounterRefused();                      // no battle follows
  void OnResultsRefused();                        // of its battle
  void EndEncounter(std::function<void()> then);  // after its battle, with a last word
  void GoOnAfterRefusal();                        // if the auto-pilot leads

  engine::Event<> COMPLETE;  // the server has let the player out
  int dungeonType = TYPE_NONE;
  const ZoneNodeDifficultyRef* data = nullptr;  // in the campaign
  int musicPosition = 0;                        // milliseconds; where an encounter stopped it
  engine::Ref<DungeonUI> dungeonUI;
  DungeonAnalytics analytics{*this};

  // ---- The game's own interface names these too, but nobody in the game calls them.
  void AddCreditsGained(int amount) { analytics.creditsGained = Util::Sum(analytics.creditsGained, amount); }

 protected:
  void OnFrame() override;
  void OnDestroyed() override;
  void ExecuteObject(DungeonObject& object, bool wait) override;
  void CheckPlayerTile() override;

 private:
  void CheckObjects();
  bool TakesKeys() const;
  bool ShowFirstMove();
  void CancelDrag();

  void OnFocusMovementChange();
  void CheckPlayerNode();
  void StartEncounter(DungeonObject& enemy);
  void LeaveUsed();
  engine::Routine MoveToParty(engine::Ref<DungeonObject> mover, float delay);
  void ExecuteEncounter(const EncounterRef* encounter, DungeonObject& object, bool wait);
  void Tell(const DialogRef* story, std::function<void()> then);
  void ExecuteShrine(DungeonObject& shrine);
  bool Declines(const DungeonObject& object) const;
  engine::Routine FlyToParty(engine::Ref<DungeonObject> loot);
  void TriggerObject(DungeonObject& loot);

  engine::Ref<DungeonObject> used;  // of which the server was told last
  const EncounterRef* opponents = nullptr;
  bool encounterDue = false;  // its room was entered while the server had the word
  engine::RoutineHandle timerMoveToObject;

  COMPONENT(Dungeon, DungeonInput)
};

}  // namespace stelmaran
