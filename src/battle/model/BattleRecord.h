#pragma once
#include <array>
#include <optional>
#include <string>
#include <vector>

#include "battle/model/BattleStat.h"

namespace stelmaran {

class ServerObject;

struct BattleRules {
  bool allowSwitch = false;  // the player may change his formation
};

// How many fighters a side has left to send, where they come in waves.
struct BattleTeamData {
  static std::optional<BattleTeamData> fromServerObject(const ServerObject& params);  // none without a side

  bool attacker = false;
  int poolCurrent = 0, poolTotal = 0;
};

// All that depends on the type of a battle alone: a row each.
struct BattleKind {
  static const BattleKind& Of(int type);  // an unknown one is as none

  int type;
  const char* identifier;      // for the publisher's events
  int equipSwitch = 0;         // of the offer to equip what it brought: HeroRecords::EQUIP_ON_RESULTS_…
  bool hasStats = false;       // of each fighter, counted as it goes
  bool endless = false;        // wave upon wave, to each of which the party marches on
  bool allowsPotions = false;  // which else are for dungeons
  bool leadsToTown = false;    // and the button of its results says so
  bool awaitsPlayer = false;   // its results stay open, also on auto-pilot
};

// What a battle is, and how far it has come. Its fighters stand on the stage.
struct BattleRecord {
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

  static BattleRecord fromServerObject(const ServerObject& push);
  static std::string GetTypeIdentifier(int type) { return BattleKind::Of(type).identifier; }
  const BattleKind& kind() const { return BattleKind::Of(battleType); }
  bool MustSaveBattleStats() const { return kind().hasStats; }
  std::optional<BattleTeamData>& GetTeamData(bool attacker) { return attacker ? attackerData : defenderData; }
  const std::optional<BattleTeamData>& GetTeamData(bool attacker) const {
    return attacker ? attackerData : defenderData;
  }

  int id = 0, battleType = TYPE_NONE;
  BattleRules battleRules;
  bool replay = false;    // of a battle that is long over: it changes nothing of the hero
  bool realtime = false;  // several players take turns, against the clock
  std::optional<BattleTeamData> attackerData, defenderData;

  std::vector<BattleStat> battleStats;      // of those who were there from the start
  bool completed = false, results = false;  // it is decided; the player sees how
  bool defeated = false;
};

}  // namespace stelmaran
