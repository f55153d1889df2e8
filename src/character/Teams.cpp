/*
 * Reads the hero's saved teams and replaces them one at a time. A team is found by its type
 * together with all of its rules, so two teams of one type that differ only in size are kept side
 * by side.
 */
#include "character/Teams.h"

#include "net/CustomServerEvent.h"
#include "net/ServerConstants.h"

using namespace stelmaran::ServerConstants;

namespace stelmaran {

TeamRules::TeamRules(const ServerObject& params)
    : slots(params.GetInt(TEAM_SLOTS)),
      size(params.GetInt(TEAM_SIZE)),
      allowFamiliars(params.GetBool(TEAM_ALLOW_FAMILIARS)),
      allowFriends(params.GetBool(TEAM_ALLOW_FRIENDS)),
      allowGuildmates(params.GetBool(TEAM_ALLOW_GUILDMATES)),
      statBalance(params.GetBool(TEAM_STAT_BALANCE)),
      allowPlayerMultiHero(params.GetBool(TEAM_ALLOW_PLAYER_MULTIHERO)) {}

TeamData::TeamData(const ServerObject& params) : type(params.GetInt(TEAM_TYPE)), rules(params) {
  // No loadout is read for a member, so its armoryID keeps the default of -1.
  for (const auto& member : params.GetObjects(TEAMMATES))
    teammates.emplace_back(member.GetInt(TEAMMATE_ID), member.GetInt(TEAMMATE_TYPE));
}

Teams Teams::fromServerObject(const ServerObject& params) {
  Teams saved;
  for (const auto& team : params.GetObjects(CHARACTER_TEAMS)) saved.teams.emplace_back(team);
  return saved;
}

// The pointer leads into the list of teams, so it must not be kept across a call of setTeam.
const TeamData* Teams::getTeam(int type, const TeamRules& rules) const {
  for (const auto& team : teams)
    if (team.type == type && team.rules == rules) return &team;
  return nullptr;
}

void Teams::setTeam(TeamData team) {
  // The old team is erased before the new one is moved into the list, as the comparison still
  // reads its type and rules.
  std::erase_if(teams, [&](const TeamData& old) { return old.type == team.type && old.rules == team.rules; });
  teams.push_back(std::move(team));
  Broadcast(CustomServerEvent::CHANGE);
}

}  // namespace stelmaran
