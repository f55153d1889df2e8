/*
 * Keeps the hero's saved teams, one for each battle type and set of rules, and converts them to
 * and from server messages. A lookup compares the type and the rules that are sent, so event
 * modifiers don't make a different team. Slots may be empty while a team is held, but members()
 * and Copy() close the gaps.
 */
#include "character/model/teams/Teams.h"

#include "net/CustomServerEvent.h"
#include "net/ServerConstants.h"

using namespace stelmaran::ServerConstants;

namespace stelmaran {

TeamData TeamData::fromServerObject(const ServerObject& params) {
  auto members = TeammateData::listFromServerObject(params);
  // Each member that arrives fills a slot, so a team read from a message has no empty ones.
  return {params.GetInt(TEAM_TYPE), TeamRules::fromServerObject(params), {members.begin(), members.end()}};
}

ServerObject TeamData::toServerObject() const {
  ServerObject params{{TEAM_TYPE, type}};
  // Both calls fill the local params and return a reference to it, which is copied out here.
  return TeammateData::listToServerObject(teamRules.toServerObject(params), members());
}

TeamData TeamData::Copy() const {
  TeamData copy{type, teamRules, {}};
  for (const auto& member : teammates)
    if (member) copy.teammates.push_back(TeammateData(member->id, member->type));
  return copy;
}

std::vector<TeammateData> TeamData::members() const {
  std::vector<TeammateData> present;
  for (const auto& member : teammates)
    if (member) present.push_back(*member);
  return present;
}

Teams Teams::fromServerObject(const ServerObject& params) {
  Teams saved;
  for (const auto& team : params.GetObjects(CHARACTER_TEAMS))
    saved.teams.push_back(TeamData::fromServerObject(team));
  return saved;
}

const TeamData* Teams::getTeam(int type, const TeamRules& rules) const {
  for (const auto& team : teams)
    if (team.matches(type, rules)) return &team;
  return nullptr;
}

std::vector<TeammateData> Teams::getTeammates(int type, const TeamRules& rules) const {
  auto* team = getTeam(type, rules);
  return team ? team->Copy().members() : std::vector<TeammateData>();
}

const TeamData& Teams::setTeam(int type, const TeamRules& rules, TeamData::Slots teammates) {
  auto saved = std::ranges::find_if(teams, [&](const TeamData& team) { return team.matches(type, rules); });
  // A team that is found keeps its stored rules, modifiers included. Adding to the end of a deque
  // leaves references to the other teams valid, so pointers from getTeam survive it.
  TeamData& team = saved != teams.end() ? *saved : teams.emplace_back(TeamData{type, rules, {}});
  team.teammates = std::move(teammates);
  // Comes after the slots are stored, so listeners find the new team.
  Broadcast(CustomServerEvent::CHANGE);
  return team;
}

}  // namespace stelmaran
