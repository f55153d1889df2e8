#pragma once
#include <deque>

#include "engine/scene/Component.h"
#include "net/ServerObject.h"

namespace stelmaran {

class BattleEntity;
class BattleUI;

struct BattleRules {
  bool allowSwitch = false;  // the player may change his formation
};

// How many fighters a side has left to send, where they come in waves.
struct BattleTeamData {
  static std::optional<BattleTeamData> fromServerObject(const ServerObject& params);  // none without a side

  bool attacker = false;
  int poolCurrent = 0, poolTotal = 0;
};

// What a battle is and how far it has come: the first of the layers of Battle, which shows nothing yet.
class BattleRecord : public engine::Component {
 public:
  enum Type {
    TYPE_NONE,
    TYPE_ZONE,
    TYPE_PVP_EVENT,
    TYPE_PVP_DUEL,
    TYPE_RAID,
    TYPE_RIFT_EVENT,
    TYPE_GAUNTLET_EVENT,
    TYPE_GVG_EVENT,
    TYPE_INVASION_EVENT,
    TYPE_BRAWL,
    TYPE_TEST,
    TYPE_GVE_EVENT,
  };
  static constexpr std::array<float, 3> BATTLE_SPEEDS{1, 3, 5};
  using Fighter = engine::Ref<BattleEntity>;
  using Fighters = std::vector<Fighter>;

  static std::string GetTypeIdentifier(int type);  // for the publisher's events
  bool MustSaveBattleStats() const;

  // ---- The fighters, front first. Requests and actions name them by their index.
  const Fighters& entities() const { return fighters; }
  BattleEntity* GetEntity(int index) const;
  BattleEntity* getEntityByID(int id) const;
  BattleEntity* GetEnemy(const BattleEntity& fighter) const;
  BattleEntity* GetPlayerEntity() const;  // the hero who plays
  Fighters GetTeam(bool attacker) const;
  Fighters GetControlledEntities() const;
  bool GetAttackerFocus() const;  // the viewer's side: his own, else the attackers'
  const std::optional<BattleTeamData>& GetTeamData(bool attacker) const {
    return attacker ? attackerData : defenderData;
  }

  // ---- The state of play
  float GetSpeed(std::optional<int> speedIndex = {}) const;  // by default the one that the player has chosen
  bool GetLocked() const;                                    // he can choose nothing now
  bool GetMyTurn() const;
  BattleEntity* currentEntity() const { return current.get(); }

  int id = 0, battleType = TYPE_NONE;
  BattleRules battleRules;
  bool replay = false;    // of a battle that is long over: it changes nothing of the hero
  bool realtime = false;  // several players take turns, against the clock
  bool defeated = false;
  engine::Ref<BattleUI> battleUI;

 protected:
  void Read(const ServerObject& push);
  BattleEntity* FighterOf(const ServerObject& action) const;
  Fighters Select(const std::function<bool(const BattleEntity&)>& test) const;

  Fighters fighters, captureEntities;
  Fighter current;  // stays until the next turn begins
  std::optional<BattleTeamData> attackerData, defenderData;
  std::deque<ServerObject> queue;  // the actions still to be shown
  bool movement = true;            // the replay runs, or hasn't begun
  bool abilityTween = false;       // the tiles of the abilities slide
  bool completed = false, results = false;

  // The player's settings, as they were when it began
  bool battleText = true, battleAnimations = true, battleEffects = true;
  bool autoEnrage = false, autoPilotDeathDisable = false;

  COMPONENT(BattleRecord, Component)
};

}  // namespace stelmaran
