#pragma once
#include "core/util/Format.h"
#include "events/model/LeaderboardData.h"

namespace stelmaran {

// Where the player stands in an event. A rank below 1 is none; what a mode doesn't count stays unknown.
struct EventCharacterData {
  static constexpr int UNKNOWN = -1;
  static EventCharacterData fromServerObject(const ServerObject& params);  // of the mode that it names
  static EventCharacterData fromServerObject(const ServerObject& params, int eventType);

  int type = 0, rank = UNKNOWN, points = UNKNOWN;
  int zone = UNKNOWN;        // the hero's tier when the event began, by which it pays
  int highest = UNKNOWN;     // the best single result
  int difficulty = UNKNOWN;  // the highest that is open
  int guildRank = UNKNOWN, guildPoints = UNKNOWN;
  int64_t communityPoints = 0;  // of all players in an invasion
};

struct EventLeaderboardData {
  static EventLeaderboardData fromServerObject(const ServerObject& params);

  int eventID = 0;
  std::vector<LeaderboardData> leaderboardList;
  EventCharacterData eventData;
};

// A past battle of the arena, against the hero that it names.
struct EventHistoryData {
  static std::vector<EventHistoryData> listFromServerObject(const ServerObject& params);
  std::string parsedName() const;
  std::string parsedCreatedDate() const;  // how long ago
  std::string parsedPoints() const;       // with its sign, green or red

  int id = 0;
  Util::DateTime createDate;
  int charID = 0;
  std::string name, guildInitials;
  int points = 0;
};

// An opponent on offer.
struct EventTargetData {
  static std::vector<EventTargetData> listFromServerObject(const ServerObject& params);
  int stats() const;

  std::shared_ptr<CharacterData> characterData;
  int pointsWin = 0, pointsLose = 0;
};

}  // namespace stelmaran
