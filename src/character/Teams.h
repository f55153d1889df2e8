#pragma once
#include "character/TeammateData.h"
#include "net/Messenger.h"

namespace stelmaran {

// Who may join a team, and how many.
struct TeamRules {
  explicit TeamRules(const ServerObject& params);
  bool operator==(const TeamRules&) const = default;

  int slots, size;
  bool allowFamiliars, allowFriends, allowGuildmates, statBalance, allowPlayerMultiHero;
};

struct TeamData {
  explicit TeamData(const ServerObject& params);

  int type;
  TeamRules rules;
  std::vector<TeammateData> teammates;  // in the order of the team
};

// The teams that the hero has saved, one for each type and its rules.
class Teams : public Messenger {
 public:
  static Teams fromServerObject(const ServerObject& params);
  const TeamData* getTeam(int type, const TeamRules& rules) const;
  void setTeam(TeamData team);

 private:
  std::vector<TeamData> teams;
};

}  // namespace stelmaran
