#include "battle/model/BattleRecord.h"
#include "character/model/teams/Teams.h"
#include "net/areas/CharacterDALC.h"
#include "practice/Answers.h"
#include "practice/Campaign.h"
#include "practice/brawl/BrawlHall.h"
#include "practice/events/EventEntries.h"
#include "practice/events/Raids.h"

using namespace stelmaran::ServerConstants;
using stelmaran::CharacterDALC;
using stelmaran::ServerExtension;
using stelmaran::TeamData;

// What the map of the campaign and the team's window ask.
namespace practice {

namespace {

Reply SaveZone(Session& s, const ServerObject& request) {
  s.hero.Put(CHARACTER_ZONE_ID, request.GetInt(CHARACTER_ZONE_ID));
  return ServerObject();
}

// The client stores what comes back once more.
Reply SaveTeam(Session& s, const ServerObject& request) {
  auto team = TeamData::fromServerObject(request);
  auto teams = s.hero.GetObjects(CHARACTER_TEAMS);
  std::erase_if(teams, [&](auto& saved) {
    return TeamData::fromServerObject(saved).matches(team.type, team.teamRules);
  });
  teams.push_back(team.toServerObject());
  s.hero.Put(CHARACTER_TEAMS, teams);
  return teams.back();
}

Reply ListPossibleLoot(Session& s, const ServerObject& request) {
  if (auto loot = PossibleEventLoot(s.world, request.GetInt(BATTLE_TYPE))) return ItemList(*loot);
  if (request.GetInt(BATTLE_TYPE) == stelmaran::BattleRecord::TYPE_RAID) {
    auto loot = PossibleRaidLoot(s.world, request.GetInt(ZONE_ID), request.GetInt(EVENT_DIFFICULTY));
    return loot ? ItemList(*loot) : Refuse(Refusal::NOT_ALLOWED);
  }
  if (request.GetInt(BATTLE_TYPE) == stelmaran::BattleRecord::TYPE_BRAWL) {
    auto offer = BrawlOffer::Find(s.world, request.GetInt(ZONE_ID), request.GetInt(ZONE_NODE_ID),
                                  request.GetInt(EVENT_DIFFICULTY));
    return offer ? ItemList(offer->PossibleLoot(s.world)) : Refuse(Refusal::NOT_ALLOWED);
  }
  auto entry = Campaign::Find(s.world, request.GetInt(ZONE_ID), request.GetInt(ZONE_NODE_ID),
                              request.GetInt(EVENT_DIFFICULTY));
  if (!entry) return Refuse(Refusal::NOT_ALLOWED);
  return ServerObject{{ITEM_LIST, Campaign::PossibleLoot(s.world, *entry)}};
}

const Answers zoneAnswers(ServerExtension::CHARACTER_DALC,
                          {{CharacterDALC::SAVE_ZONE_ID, SaveZone},
                           {CharacterDALC::SAVE_TEAM, SaveTeam},
                           {CharacterDALC::GET_POSSIBLE_BATTLE_LOOT, ListPossibleLoot}});

}  // namespace

}  // namespace practice
