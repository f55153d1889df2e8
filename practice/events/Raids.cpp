#include "practice/events/Raids.h"

#include "battle/model/BattleRecord.h"
#include "net/areas/GameDALC.h"
#include "practice/Campaign.h"
#include "practice/Statistics.h"
#include "practice/dungeon/Runs.h"
#include "practice/dungeon/Spoils.h"

namespace practice {

using namespace stelmaran::ServerConstants;

namespace {

// Its zone is the raid, and it has no node.
std::optional<Campaign::Entry> FindRaid(World& world, int raid, int difficulty) {
  auto record = WithID(world.books["RaidBook"], "raid", raid);
  for (auto each : record.child("difficulties"))
    if (Campaign::ModeOf(world, each.attribute("type").value()) == difficulty)
      return Campaign::Entry{raid, 0, difficulty, each};
  return {};
}

Reply EnterRaid(Session& s, const ServerObject& request) {
  constexpr int raidDungeon = 2;
  if (int error = BusyError(s)) return Refuse(error);
  auto entry = FindRaid(s.world, request.GetInt(RAID_ID), request.GetInt(RAID_DIFFICULTY));
  if (!entry || !Campaign::TeamFits(request, s.hero, entry->record)) return Refuse(Refusal::NOT_ALLOWED);
  auto raid = entry->record.parent().parent();
  if (raid.attribute("requiredZone").as_int() > s.hero.GetInt(CHARACTER_ZONE_COMPLETED))
    return Refuse(Refusal::RAID_LOCKED);
  int shards = entry->record.attribute("shards").as_int();
  if (auto refusal = Ledger(s).Pay({Money(CurrencyRef::CURRENCY_SHARDS, shards)})) return refusal;
  StartRun(s, {.type = raidDungeon,
               .battleType = stelmaran::BattleRecord::TYPE_RAID,
               .dungeon = entry->dungeon(),
               .keys = {{RAID_ID, entry->zone}},
               .party = PartyOf(s, request, entry->statBalance()),
               .bonuses = Modifiers(entry->record),
               .onComplete = [](ServerObject& hero) {
                 CountUp(hero, CHARACTER_RAIDS_COMPLETED);
                 return Stacks();
               }});
  return {};
}

// A refusal tells of the shards, too.
const Answers raidAnswers(stelmaran::ServerExtension::GAME_DALC,
                          {{stelmaran::GameDALC::ENTER_RAID,
                            [](Session& s, const ServerObject& request) -> Reply {
                              Reply refusal = EnterRaid(s, request);
                              return Ledger(s).WithRefills(refusal.value_or(ServerObject()));
                            }}});

}  // namespace

std::optional<Stacks> PossibleRaidLoot(World& world, int raid, int difficulty) {
  auto entry = FindRaid(world, raid, difficulty);
  if (!entry) return {};
  Dice luck{unsigned(10 * raid + difficulty)};
  Stacks loot = Campaign::PossibleLoot(world, *entry);
  float strength = float(15 * (raid + difficulty));
  std::ranges::copy(Spoils(world.books, luck, strength).Samples(), std::back_inserter(loot));
  return loot;
}

}  // namespace practice
