#pragma once
#include <optional>
#include <string>
#include <string_view>

#include "data/records/VariableBookData.h"

namespace stelmaran {

class DialogRef;

// When a feature of the game opens to the hero: its level, the zones it has completed or unlocked, its items.
class GameRequirement {
 public:
  enum : int {
    TYPE_QUEST,
    TYPE_PVP,
    TYPE_CRAFT,
    TYPE_RAID,
    TYPE_CHAT,
    TYPE_FRIENDS,
    TYPE_SHOP,
    TYPE_LEADERBOARD,
    TYPE_GUILD,
    TYPE_SETTINGS,
    TYPE_AUTO_PILOT,
    TYPE_DAILY_REWARDS,
    TYPE_NEWS,
    TYPE_FAMILIARS,
    TYPE_BATTLE_SPEED,
    TYPE_BATTLE_FORMATION,
    TYPE_BATTLE_CONSUMABLES,
    TYPE_DAILY_QUESTS,
    TYPE_AD,
    TYPE_FUSION,
    TYPE_MOUNTS,
    TYPE_RIFTS,
    TYPE_RUNE,
    TYPE_GAUNTLET,
    TYPE_PEMBROLT,
    TYPE_FISHING,
    TYPE_NBP_UNLOCK,
    TYPE_NBP_LOCK,
    TYPE_RATINGS_UNLOCK,
    TYPE_RATINGS_LOCK,
    TYPE_GVG,
    TYPE_FAMILIAR_STABLE,
    TYPE_ENCHANTS,
    TYPE_INVASION,
    TYPE_BRAWL,
    TYPE_GVE,
    TYPE_AUGMENTS,
    TYPE_PLAYER_VOTING,
    TYPE_STAT_RESET,
    TYPE_SERVICES,
  };

  explicit GameRequirement(const VariableBookData::Requirement& raw);

  // What the player still has to do, or none when the feature is open.
  std::optional<std::string> GetRequirementsText() const;
  bool RequirementsMet() const { return !GetRequirementsText(); }
  const DialogRef* GetDialogLocked() const;  // what a touch of the locked feature plays, or none

  static int GetType(std::string_view name);  // in any letter case; -1 for no feature

  int type;
  std::string typeName;
  bool hide;  // the feature, while it is locked

  // ---- The game's own interface names these too, but nobody in the game calls them.
  static std::string_view GetTypeName(int type);

 private:
  std::string Generated() const;

  int levelReq, itemReqQty, zoneCompleteReq, zoneCompleteNodeReq, zoneUnlockReq, zoneUnlockNodeReq;
  std::string itemReqType, message, dialogLocked;
};

}  // namespace stelmaran
