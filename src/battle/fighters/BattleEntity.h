#pragma once
#include "battle/fighters/BattleEntityOverlay.h"
#include "battle/fighters/BattleFigure.h"
#include "battle/model/AbilityBook.h"
#include "data/GameModifier.h"
#include "engine/draw/Canvas.h"
#include "engine/input/PointerHandler.h"
#include "net/ServerObject.h"

namespace stelmaran {

class AbilityTile;
class BattleStage;
class BattleUI;
class CharacterData;
class FamiliarRef;
class NPCRef;
class WindowsMain;

// How often a fighter has used an ability.
struct BattleAbilityData {
  static std::vector<BattleAbilityData> listFromServerObject(const ServerObject& params);

  const AbilityRef* abilityRef;  // none for an unknown one
  int uses;
};

// One fighter: the values that the replay changes, and the figure and bars that show them. It decides
// nothing. Its place is local to the arena, and may differ from its slot in the formation.
class BattleEntity : public engine::Component, public engine::PointerHandler {
 public:
  enum : int { TYPE_NONE, TYPE_PLAYER, TYPE_NPC, TYPE_FAMILIAR };
  static constexpr int BEHAVIOUR_NO_PET = 100;

  void LoadDetails(BattleStage& stage, const ServerObject& record);

  // ---- Who it is
  bool attacker = false;
  int id = 0, entityType = TYPE_NONE, index = 0;
  int controller = 0;  // the hero of the player who commands it; 0: the server
  int power = 0, stamina = 0, agility = 0;
  int64_t cooldown = 0;                          // battle milliseconds from turn to turn
  std::shared_ptr<CharacterData> characterData;  // of a hero
  AbilityBook::Abilities abilities;
  const FamiliarRef* captureFamiliarRef = nullptr;
  engine::Ref<BattleStage> battle;

  std::string Name() const;
  bool isMine() const;  // the player commands it
  bool isMe() const { return isMine() && entityType == TYPE_PLAYER && id == controller; }
  const NPCRef* npcRef() const;
  const FamiliarRef* familiarRef() const;  // that it is, or that an NPC can become
  GameModifiers GetModifiers() const;
  int GetTotalPower() const;  // as its owner sees it; NPCs don't tell

  // ---- How it fares
  int healthTotal = 0, shieldTotal = 0, meterTotal = 0;
  int damageGained = 0, consumables = 0;
  bool blockSkills = false;  // it can pay for no ability
  std::vector<BattleAbilityData> abilityData;
  const AbilityRef* currentAbility = nullptr;  // until its turn ends

  int healthCurrent() const { return health; }
  int shieldCurrent() const { return shield; }
  int meter() const { return meterCurrent; }
  int meterGain() const { return pendingMeter; }  // flows into the meter while time passes
  float healthPerc() const;
  bool isDead() const { return health < 1; }
  bool isAlive() const { return health > 0; }
  bool GetAbilityDisabled(const AbilityRef& ability) const;  // it is used up

  void SetHealthCurrent(int value);
  void SetShieldCurrent(int value);
  void SetMeter(int value);
  void AddMeter(int more);
  void AddMeterGain(int more);
  void PourMeterGain(int most);
  void SetTimeElapsed(float milliseconds);
  void AddTimeElapsed(float milliseconds);

  // ---- Where it stands
  bool focused = false;      // on the viewer's side, which is the left one
  engine::Vector2 position;  // its slot
  engine::Vector2 point() const { return object()->localPosition(); }
  engine::Vector2 chest() const;
  engine::Vector2 Mirrored(engine::Vector2 offset) const;  // one that is written for the left side
  engine::Vector2 GetProjectilePoint(const AbilityActionRef& action) const;
  void SetPosition(engine::Vector2 slot);  // and puts it there
  void UpdateGraphicalPosition(engine::Vector2 place) { object()->SetLocalPosition(place); }
  engine::Routine MoveTo(engine::Vector2 place, float seconds);
  engine::Routine WalkTo(engine::Vector2 place, float seconds, float delay = 0);
  void Remove() { object()->SetActive(false); }

  // ---- What shows it
  engine::Ref<BattleFigure> figure;
  engine::Ref<BattleEntityOverlay> overlay;
  engine::Ref<WindowsMain> classParent;  // the window above which it is drawn
  bool highlighted = false;              // under the pointer

  void UpdateAsset();
  bool PlayAnimation(std::string_view name);  // at the battle's speed
  void SetTurn(bool turn);
  void ToggleBarsVisibility(bool visible);
  void SetDrawOrder(int order, bool barsAboveAll);
  const std::vector<engine::Ref<AbilityTile>>& GetAbilityTiles(
      BattleUI& hud);  // the cheapest first; made once

  // ---- The pointer (BattleEntityInput.cpp)
  engine::Event<BattleEntity*> SELECT;
  void SetClickable(bool clickable, bool draggable = false);
  int Takes() const override { return Hover | Click | (draggable ? Drag : 0); }
  void OnPointerEnter(const engine::PointerEvent&) override { highlighted = true; }
  void OnPointerExit(const engine::PointerEvent&) override { highlighted = false; }
  void OnPointerClick(const engine::PointerEvent&) override;
  void OnBeginDrag(const engine::PointerEvent& event) override;
  void OnDrag(const engine::PointerEvent& event) override;
  void OnEndDrag(const engine::PointerEvent& event) override;
  void OnCancelDrag(const engine::PointerEvent&) override { EndDrag(); }

  // ---- The game's own interface names these too, but nobody in the game calls them.
  int GetTotalStamina() const;
  int GetTotalAgility() const;
  float timeElapsed() const { return elapsed; }

 protected:
  void OnDestroyed() override;

 private:
  void WearLoadout(int64_t armoryID);
  int TotalOf(int stat, int (FamiliarRef::*ofFamiliar)(int, int) const) const;
  engine::Object* MakeAsset() const;
  void CheckDrop(engine::Vector2 pointer);
  void EndDrag();

  int health = 0, shield = 0, meterCurrent = 0, pendingMeter = 0;
  float elapsed = 0;
  std::vector<engine::Ref<AbilityTile>> abilityTiles;
  bool clickable = false, draggable = false;
  std::optional<engine::Vector2> grip;   // while it is dragged: from the pointer to its feet
  engine::Ref<BattleEntity> dragEntity;  // which would take its slot

  std::vector<engine::Ref<engine::Object>> turnIndicator;
  engine::Ref<engine::SortingGroup> assetGroup, overlayGroup;
  COMPONENT(BattleEntity, Component, figure, overlay, turnIndicator, assetGroup, overlayGroup)
};

}  // namespace stelmaran
