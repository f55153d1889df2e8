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

std::optional<Stacks> PossibleLoot(Session& s, const ServerObject& request) {
  World& world = s.world;
  int type = request.GetInt(BATTLE_TYPE), zone = request.GetInt(ZONE_ID), node = request.GetInt(ZONE_NODE_ID),
      difficulty = request.GetInt(EVENT_DIFFICULTY);
  if (auto loot = PossibleEventLoot(world, type)) return loot;
  if (type == stelmaran::BattleRecord::TYPE_RAID) return PossibleRaidLoot(world, zone, difficulty);
  if (type == stelmaran::BattleRecord::TYPE_BRAWL) {
    auto offer = BrawlOffer::Find(world, zone, node, difficulty);
    return offer ? std::optional(offer->PossibleLoot(world)) : std::nullopt;
  }
  auto entry = Campaign::Find(world, zone, node, difficulty);
  if (!entry) return {};
  Stacks loot = Campaign::HasWon(s.hero, *entry) ? Stacks() : entry->rewards();
  std::ranges::copy(Campaign::PossibleLoot(world, *entry), std::back_inserter(loot));
  return loot;
}

// Each item once, however many ways there are to get it.
Reply ListPossibleLoot(Session& s, const ServerObject& request) {
  auto loot = PossibleLoot(s, request);
  if (!loot) return Refuse(Refusal::NOT_ALLOWED);
  Stacks listed;
  for (const Stack& stack : *loot)
    if (std::ranges::none_of(listed, [&](auto& one) { return one.id == stack.id && one.type == stack.type; }))
      listed.push_back(stack);
  return ItemList(listed);
}

const Answers zoneAnswers(ServerExtension::CHARACTER_DALC,
                          {{CharacterDALC::SAVE_ZONE_ID, SaveZone},
                           {CharacterDALC::SAVE_TEAM, SaveTeam},
                           {CharacterDALC::GET_POSSIBLE_BATTLE_LOOT, ListPossibleLoot}});

}  // namespace

}  // namespace practice
