#pragma once
#include <cstdint>
#include <string>
#include <vector>

namespace stelmaran {

// What holds for all guilds. The lower the number of a rank, the higher the rank.
struct Guild {
  static constexpr float LEVEL_MULTIPLIER = 50;  // a level takes so many times the experience of a hero's
  enum : int { RANK_LEADER, RANK_OFFICER, RANK_MEMBER, RANK_RECRUIT, RANKS };
  enum : int {
    PERMISSION_KICK,
    PERMISSION_INVITE,
    PERMISSION_APPLICATIONS,
    PERMISSION_PROMOTE,
    PERMISSION_DEMOTE,
    PERMISSION_PERMISSIONS,
    PERMISSION_HALL_COSMETICS,
    PERMISSION_PERK_UPGRADE,
    PERMISSION_MESSAGE,
    PERMISSIONS,
  };

  static int64_t getLevelExp(int level);
  static std::string getRankName(int rank);
  static std::string getRankColoredName(int rank);
  static std::string_view GetClothColor(int guildID);  // of its banner, wherever that hangs
  // By the flags alone: that the leader may do everything is known to the membership.
  static bool hasPermission(int action, const std::vector<bool>& permissions) {
    return size_t(action) < permissions.size() && permissions[size_t(action)];
  }
};

}  // namespace stelmaran
