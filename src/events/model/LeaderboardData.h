#pragma once
#include <optional>

#include "net/ServerObject.h"

namespace stelmaran {

class CharacterData;

// A row of a leaderboard.
struct LeaderboardData {
  enum : int { TYPE_PLAYER, TYPE_GUILD };
  static LeaderboardData fromServerObject(const ServerObject& row);
  static std::vector<LeaderboardData> listFromServerObject(const ServerObject& params);
  std::string parsedName() const;  // with the initials of the guild

  int id = 0;
  std::string name, guildInitials;
  std::shared_ptr<CharacterData> data;          // none for a guild
  int type = TYPE_PLAYER, rank = 0, value = 0;  // the value before an event's divider
};

// An event that is over, and who led it.
struct PastEventData {
  static std::optional<PastEventData> Read(int eventType,
                                           const ServerObject& event);  // none if it names none

  int eventType = 0, eventID = 0;
  std::vector<LeaderboardData> leaders;  // the winner first
};

}  // namespace stelmaran
