#include "practice/brawl/BrawlHall.h"

#include "battle/model/BattleRecord.h"
#include "net/areas/BrawlDALC.h"
#include "practice/Folk.h"
#include "practice/Hero.h"
#include "practice/Ledger.h"
#include "practice/Staff.h"
#include "practice/dungeon/Runs.h"
#include "practice/dungeon/Spoils.h"

namespace practice {

using namespace stelmaran::ServerConstants;
using stelmaran::BrawlDALC;

// ---- what is on offer

std::optional<BrawlOffer> BrawlOffer::Find(World& world, int brawl, int tier, int difficulty) {
  auto book = world.books["BrawlBook"];
  BrawlOffer offer{.brawl = WithID(book.child("brawls"), "brawl", brawl),
                   .difficulty = WithID(book.child("difficulties"), "difficulty", difficulty)};
  offer.tier = WithID(offer.brawl, "tier", tier);
  bool offered = offer.tier.find_child_by_attribute("link", offer.difficulty.attribute("link").value());
  return offered ? std::optional(offer) : std::nullopt;
}

bool BrawlOffer::IsOpenTo(const ServerObject& hero) const {
  return hero.GetInt(CHARACTER_ZONE_COMPLETED) >= tier.attribute("zoneCompleteReq").as_int();
}

Stack BrawlOffer::cost() const {
  return Money(CurrencyRef::CURRENCY_SEALS, difficulty.attribute("seals").as_int());
}

float BrawlOffer::strength() const {
  return (20 + 15 * tier.attribute("id").as_float()) * difficulty.attribute("statMult").as_float(1);
}

Stacks BrawlOffer::PossibleLoot(World& world) const {
  Dice luck{unsigned(strength())};
  return Spoils(world.books, luck, strength()).Samples();
}

// ---- one room

Gathering::Seat* Gathering::SeatOf(int hero) {
  auto found = std::ranges::find(seats, hero, &Seat::hero);
  return found == seats.end() ? nullptr : &*found;
}

std::vector<int> Gathering::members() const {
  std::vector<int> heroes;
  for (const Seat& seat : seats)
    if (seat.hero) heroes.push_back(seat.hero);
  return heroes;
}

std::vector<int> Gathering::players() const {
  auto heroes = members();
  std::erase_if(heroes, IsFolk);
  return heroes;
}

bool Gathering::allReady() const {
  return std::ranges::all_of(seats,
                             [this](auto& seat) { return !seat.hero || seat.hero == leader || seat.ready; });
}

ServerObject Gathering::Describe(World& world) const {
  std::vector<ServerObject> slots;
  for (const Seat& seat : seats)
    slots.push_back(seat.hero ? PublicHero(world.HeroRecord(seat.hero)).Put(BRAWL_READY, seat.ready)
                              : ServerObject());
  return {{BRAWL_INDEX, index},
          {BRAWL_ID, offer.brawl.attribute("id").as_int()},
          {BRAWL_TIER_ID, offer.tier.attribute("id").as_int()},
          {BRAWL_TIER_DIFFICULTY_ID, offer.difficulty.attribute("id").as_int()},
          {BRAWL_LEADER, leader},
          {BRAWL_PLAYERS, slots},
          {BRAWL_MILLISECONDS, created},
          {BRAWL_RULES_PUBLIC, rules.GetBool(BRAWL_RULES_PUBLIC)},
          {BRAWL_RULES_MIN_STATS, rules.GetInt(BRAWL_RULES_MIN_STATS)},
          {BRAWL_RULES_MAX_STATS, rules.GetInt(BRAWL_RULES_MAX_STATS)}};
}

void Gathering::Tell(World& world, int action, const ServerObject& push) const {
  for (int hero : players())
    if (Session* player = world.FindHero(hero))
      player->Push(stelmaran::ServerExtension::BRAWL_DALC, action, push);
}

void Gathering::TellOfChange(World& world) const { Tell(world, BrawlDALC::CHANGE, Describe(world)); }

// ---- all rooms

BrawlHall& BrawlHall::Of(World& world) {
  if (!world.brawls) world.brawls = std::make_shared<BrawlHall>(world);
  return *world.brawls;
}

Gathering& BrawlHall::Open(const BrawlOffer& offer, int leader, const ServerObject& rules) {
  Gathering& room = rooms[++lastIndex];
  room = {.index = lastIndex, .offer = offer, .created = Moment(), .leader = leader, .rules = rules};
  room.seats.resize(std::max(1u, offer.brawl.attribute("slots").as_uint()));
  Seat(room, leader);
  return room;
}

Gathering* BrawlHall::Find(int index) {
  auto found = rooms.find(index);
  return found == rooms.end() ? nullptr : &found->second;
}

Gathering* BrawlHall::RoomOf(int hero) {
  for (auto& [index, room] : rooms)
    if (hero && room.SeatOf(hero)) return &room;
  return nullptr;
}

void BrawlHall::Seat(Gathering& room, int hero) {
  if (room.SeatOf(hero)) return;
  if (!IsFolk(hero)) Leave(hero);
  room.SeatOf(0)->hero = hero;
  if (!room.SeatOf(room.leader)) room.leader = hero;
}

void BrawlHall::Unseat(Gathering& room, int hero) {
  *room.SeatOf(hero) = {};
  auto players = room.players();
  if (players.empty() && !room.host) return void(rooms.erase(room.index));
  if (room.leader == hero) {
    room.leader = players.front();
    room.SeatOf(room.leader)->ready = false;
  }
  room.TellOfChange(world);
}

void BrawlHall::Leave(int hero) {
  if (Gathering* room = RoomOf(hero)) Unseat(*room, hero);
}

// ---- the fight

int BrawlHall::Start(Gathering& room, Session* asker) {
  if (!room.allReady()) return BrawlError::NOT_READY;
  if (Staff::IsOff(world, BATTLE_DISABLED)) return Refusal::BATTLES_OFF;
  Stack cost = room.offer.cost();
  for (int hero : room.players()) {
    Session& player = *world.FindHero(hero);
    bool poor = Ledger(player).Count(cost.id, cost.type) < cost.qty;
    if (poor && &player == asker) return ErrorCode::NOT_ENOUGH_SEALS;
    if (poor || BusyError(player)) return BrawlError::MATE_CANT;
  }
  auto begin = [this, index = room.index] {
    if (Gathering* still = Find(index); still && !still->fighting) Begin(*still);
  };
  asker ? asker->AfterReply(begin) : begin();
  return 0;
}

void BrawlHall::Begin(Gathering& room) {
  const BrawlOffer& offer = room.offer;
  auto enemies = Fighter::OfEncounter(world, offer.brawl.attribute("encounters").value(), offer.strength());
  FightPlan plan{.type = stelmaran::BattleRecord::TYPE_BRAWL,
                 .keys = {{BRAWL_ID, offer.brawl.attribute("id").as_int()}, {BATTLE_BOSS, true}},
                 .waves = {enemies},
                 .allowSwitch = false,
                 .rewards = Spoils(world.books, world.random, offer.strength())
                                .Battle(enemies, true, Modifiers(offer.difficulty))};
  for (int hero : room.members())
    plan.attackers.push_back(Fighter::OfHero(world, world.HeroRecord(hero), IsFolk(hero) ? 0 : hero));

  for (int hero : room.players()) {
    Session& player = *world.FindHero(hero);
    Ledger ledger(player);
    ledger.Pay({offer.cost()});
    player.Save();
    player.Push(stelmaran::ServerExtension::BRAWL_DALC, BrawlDALC::BEGIN, ledger.WithRefills());
    *room.SeatOf(hero) = {};
    lastRooms[hero] = room.index;
  }
  for (auto& seat : room.seats) seat.ready = false;
  room.fighting = true;
  room.host = 0;
  std::erase_if(rooms, [this](auto& each) {
    auto regroupsThere = [&](auto& last) { return last.second == each.first; };
    return each.second.fighting && std::ranges::none_of(lastRooms, regroupsThere);
  });
  StartFight(world, std::move(plan));
}

}  // namespace practice
