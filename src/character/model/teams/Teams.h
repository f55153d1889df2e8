#pragma once
#include <deque>

#include "character/model/teams/TeamRules.h"
#include "character/model/teams/TeammateData.h"
#include "core/Messenger.h"

namespace stelmaran {

// The team for one kind of battle under one set of rules. It keeps its empty slots until it is copied or
// sent.
struct TeamData {
  enum : int {
    TYPE_NONE,
    TYPE_PVE,
    TYPE_PVP,
    TYPE_RAID,
    TYPE_RIFT,
    TYPE_GAUNTLET,
    TYPE_GVG,
    TYPE_INVASION,
    TYPE_GVE,
  };
  using Slots = std::vector<std::optional<TeammateData>>;

  static TeamData fromServerObject(const ServerObject& params);
  ServerObject toServerObject() const;
  TeamData Copy() const;  // of members who know only who they are
  bool matches(int otherType, const TeamRules& rules) const {
    return type == otherType && teamRules.matches(rules);
  }
  std::vector<TeammateData> members() const;  // as they are, and as a request takes them

  int type = TYPE_NONE;
  TeamRules teamRules;
  Slots teammates;
};

// The teams that the hero has saved. Says CHANGE when one is.
class Teams : public Messenger {
 public:
  static Teams fromServerObject(const ServerObject& params);

  const TeamData* getTeam(int type, const TeamRules& rules) const;
  bool hasTeam(int type, const TeamRules& rules) const { return getTeam(type, rules); }
  std::vector<TeammateData> getTeammates(int type, const TeamRules& rules) const;  // those of a copy
  const TeamData& setTeam(int type, const TeamRules& rules, TeamData::Slots teammates);

 private:
  std::deque<TeamData> teams;
};

}  // namespace stelmaran
