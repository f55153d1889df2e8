// The way into a node of the campaign, and what is asked of a dungeon's room. The room never replies: it
// tells what has happened.
#include "battle/model/BattleRecord.h"
#include "dungeon/map/DungeonObject.h"
#include "net/areas/GameDALC.h"
#include "practice/Banner.h"
#include "practice/Campaign.h"
#include "practice/Guilds.h"
#include "practice/Hero.h"
#include "practice/Ledger.h"
#include "practice/Scenes.h"
#include "practice/Statistics.h"
#include "practice/battle/AbilityRules.h"
#include "practice/dungeon/Run.h"

namespace practice {

using namespace stelmaran::ServerConstants;
using stelmaran::DungeonObject;
using stelmaran::GameDALC;
using stelmaran::ServerExtension;

namespace {

using RoomAction = Run::Action;

// Refusals come before the payment and the payment before the run, so a busy hero or one without
// an entry has spent no energy.
Reply EnterZoneNode(Session& s, const ServerObject& request) {
  if (int error = BusyError(s)) return Refuse(error);
  auto entry = Campaign::EntryFor(s.world, s.hero, request);
  if (!entry) return Refuse(Refusal::NOT_ALLOWED);
  Ledger ledger(s);
  if (auto refusal = ledger.Pay({Money(CurrencyRef::CURRENCY_ENERGY, entry->energy())})) return refusal;
  // The completion callback holds a copy of the entry, since CompleteRun calls it after this
  // request has returned.
  StartRun(
      s, {.dungeon = entry->dungeon(),
          .keys = {{ZONE_ID, entry->zone}, {ZONE_NODE_ID, entry->node}, {ZONE_DIFFICULTY, entry->difficulty}},
          .party = PartyOf(s, request, entry->statBalance()),
          .bonuses = Modifiers(entry->record),
          .onComplete = [entry = *entry](ServerObject& hero) {
            return Campaign::Complete(hero, entry) ? entry.rewards() : Stacks();
          }});
  return ledger.WithRefills();
}

// A refusal is a message of its own: under the request's number the client would drop it.
Answer InRun(Reply (*answer)(Session&, Run&, const ServerObject&)) {
  // An empty Reply from the wrapped answer means success, and nothing more is sent here. A refusal
  // is marked ERROR and goes to the run's room, or to room 0 when there is no run.
  return [answer](Session& s, const ServerObject& request) -> Reply {
    auto run = Run::Of(s);
    bool allowed = run && !s.world.RefusesNow(ServerExtension::DUNGEON_EXTENSION, request.GetInt(ACTION_TYPE));
    if (Reply refusal = allowed ? answer(s, *run, request) : Refuse(Refusal::NOT_ALLOWED))
      s.Send(ServerExtension::DUNGEON_EXTENSION, refusal->Put(ACTION_TYPE, RoomAction::ERROR),
             run ? run->room : 0);
    return {};
  };
}

// ---- battles

void CompleteRun(Run& run) {
  // Filled while the hero is being changed and read afterwards, when the room is told.
  Stacks rewards;
  run.world.ChangeHero(run.hero, [&](ServerObject& hero) {
    if (run.plan.onComplete) rewards = run.plan.onComplete(hero);
    Ledger(run.world, hero).Give(rewards);
    // Both deeds are told, because a won fight at the lair is what brings a run here.
    for (auto deed : {"dungeon", "boss"}) Deed::Tell(run.world, hero, deed);
    bool rift = run.plan.battleType == stelmaran::BattleRecord::TYPE_RIFT_EVENT;
    CountUp(hero, rift ? CHARACTER_RIFTS_COMPLETED : CHARACTER_DUNGEONS_COMPLETED);
  });
  run.Say(RoomAction::DUNGEON_COMPLETE, rewards.empty() ? ServerObject() : ItemList(rewards));
}

// The order holds indices into plan.party, and the party itself is not moved. With {2, 0, 1} the
// fighter at index 2 goes first.
void OrderParty(Run& run, std::vector<int> order) {
  run.order = std::move(order);
  run.Say(RoomAction::ENTITY_ORDER, {{DUNGEON_ENTITIES, run.order}});
}

// The client hears of it when it is back from the battle. Who broke off the fight leads the party again,
// which keeps its new formation.
void EndEncounter(Run& run, Cell cell, const FightPlan::Outcome& outcome) {
  // The outcome lists fighters by their place in the fight, and StartEncounter filled those places
  // from run.order. With an order of {2, 0, 1}, outcome.party[0] goes back to plan.party[2]. The
  // loop needs the order the fight began with, so the new formation is applied after it.
  for (size_t place = 0; place < outcome.party.size(); ++place) {
    Fighter& member = run.plan.party[size_t(run.order[place])];
    // Everything else about the fighter comes from the battle, but who controls it stays as the
    // run had it.
    int controller = member.controller;
    member = outcome.party[place];
    member.controller = controller;
  }
  // The formation also speaks of places in the fight, so it is translated through the old order:
  // {2, 0, 1} with a formation of {1, 0, 2} becomes {0, 2, 1}.
  std::vector<int> order;
  for (int place : outcome.formation) order.push_back(run.order[size_t(place)]);
  if (order != run.order) OrderParty(run, order);
  run.SayValues(false);
  // ActivateObject refuses a defeated run. The early return leaves the encounter in its cell and
  // completes nothing.
  run.defeated = !outcome.won;
  if (run.defeated) return run.Say(RoomAction::PLAYER_DEFEAT);
  if (cell == run.maze.lair) CompleteRun(run);
  run.Remove(cell, false);
}

// Those of the place, of what the hero has drunk, and of its guild.
Modifiers BonusesOn(Session& s, const Run& run) {
  // A copy, so that the boosts and perks gathered for one battle don't pile up in the plan for the
  // next.
  Modifiers bonuses = run.plan.bonuses;
  for (const auto& boost : Ledger(s).Boosts())
    bonuses.Add(s.world.books.Item(boost.GetInt(ITEM_ID), ItemRef::ITEM_TYPE_CONSUMABLE));
  if (auto guild = Guild::Of(s.world, s.hero)) guild->AddPerks(s.world, bonuses);
  return bonuses;
}

Reply StartEncounter(Session& s, Run& run, Cell cell) {
  bool boss = cell == run.maze.lair;
  FightPlan fight{.type = run.plan.battleType, .keys = run.plan.keys, .potions = true};
  fight.keys.Put(DUNGEON_ID, run.dungeonID).Put(BATTLE_BOSS, boss);
  // Fighters enter in marching order, and EndEncounter relies on that same order to put the
  // results back.
  for (int index : run.order) fight.attackers.push_back(run.plan.party[size_t(index)]);
  fight.waves = {run.EnemiesOf(run.things.at(cell))};
  // The spoils are settled before the fight, with the bonuses that hold at this moment.
  fight.rewards = run.spoils.Battle(fight.waves.front(), boss, BonusesOn(s, run));
  // The boss's gold and trophies come on top of the drawn spoils. Without a gold attribute 0 is
  // added.
  if (boss) {
    fight.rewards.gold += run.record.child("boss").attribute("gold").as_int();
    std::ranges::copy(ToList(Documents::StacksIn(run.record, "trophy")),
                      std::back_inserter(fight.rewards.items));
  }
  // The callback runs after this request is over, so it takes its own handle on the run and the
  // cell by value, and nothing of the Session.
  fight.onEnd = [run = Run::Of(s), cell](const auto& outcome) { EndEncounter(*run, cell, outcome); };
  int error = StartFight(s.world, std::move(fight));
  return error ? Refuse(error) : Reply();
}

// ---- other objects

void HandOut(Session& s, Run& run, Cell cell) {
  // A reference into the thing itself, so Remove has to stay last, after the gift and the messages
  // have read it.
  const Stacks& items = run.things.at(cell).items;
  Ledger(s).Give(items);
  Banner::TellOfFinds(s, items);
  if (run.things.at(cell).type == DungeonObject::TYPE_TREASURE) {
    Deed::Tell(s.world, s.hero, "treasure");
    run.WakeGuard();
  }
  run.Say(RoomAction::ITEMS_ADDED, ItemList(items));
  run.Remove(cell, true);
}

Reply TakeItem(Session& s, Run& run, Stack item) {
  // The payment decides: when it is refused, the room hears of no removal.
  if (auto refusal = Ledger(s).Pay({item})) return refusal;
  run.Say(RoomAction::ITEMS_REMOVED, ItemList({item}));
  return {};
}

Reply Unlock(Session& s, Run& run) {
  // The key is the first record of type "key" in the book, whichever object is locked.
  auto key = s.world.books["ConsumableBook"].find_child_by_attribute("type", "key");
  return TakeItem(s, run, {key.attribute("id").as_int(), ItemRef::ITEM_TYPE_CONSUMABLE});
}

// His own price, whatever the client has offered.
Reply PayMerchant(Session& s, Run& run, Stack offer) {
  Documents& books = s.world.books;
  // The price hangs on the rarity of the offer: the rarity names a merchant service, and the
  // service has the cost. Credits win when they are above 0; with costCredits 0 and costGold 500
  // the hero pays 500 gold.
  auto rarity =
      FindLink(books["RarityBook"], "rarity", books.Item(offer.id, offer.type).attribute("rarity").value())
          .first;
  auto service = books.Item(rarity.attribute("merchantServiceID").as_int(), ItemRef::ITEM_TYPE_SERVICE);
  int credits = service.attribute("costCredits").as_int();
  Ledger ledger(s);
  if (auto refusal = ledger.Pay(
          {credits > 0 ? Money(CurrencyRef::CURRENCY_CREDITS, credits)
                       : Money(CurrencyRef::CURRENCY_GOLD, service.attribute("costGold").as_int())}))
    return refusal;
  run.Say(RoomAction::CURRENCY, ledger.WithTotals());
  return {};
}

void Bless(Run& run, Cell cell) {
  // A shrineType of 0, or none at all, heals. Any other fills the meter, where max spares a meter
  // that is already higher: with a battleMeterMax of 100, 40 becomes 100 and 120 stays.
  bool heals = run.things.at(cell).record.attribute("shrineType").as_int() == 0;
  for (Fighter& member : run.plan.party) {
    if (heals)
      member.health = member.healthTotal();
    else
      member.meter = std::max(member.meter, run.world.books.Variable("battleMeterMax").text().as_int());
  }
  run.things.erase(cell);
  run.SayValues(true);
  run.Say(RoomAction::OBJECT_DISABLE, Run::Where(cell));
}

Reply ActivateObject(Session& s, Run& run, const ServerObject& request) {
  auto rows = request.GetInts(DUNGEON_ROWS), columns = request.GetInts(DUNGEON_COLUMNS);
  if (rows.empty() || rows.size() != columns.size() || run.defeated) return Refuse(Refusal::NOT_ALLOWED);
  // The path is walked as it is checked, so the steps before an unknown room stand even though the
  // request is refused.
  for (size_t i = 0; i < rows.size(); ++i) {
    if (!run.maze.rooms.contains({rows[i], columns[i]})) return Refuse(Refusal::NOT_ALLOWED);
    run.WalkTo({rows[i], columns[i]});
  }
  Cell cell = run.at;
  if (!run.things.contains(cell)) return Refuse(Refusal::NOT_ALLOWED);
  const Run::Thing& thing = run.things.at(cell);
  // An encounter goes before all other kinds of object. Its cell is cleared by EndEncounter, once
  // the fight is won.
  if (thing.record.attribute("encounter")) return StartEncounter(s, run, cell);

  Reply refusal;
  // Has tells a currency of 0 that was sent from one that was left out. An explicit 0 clears the
  // object away and hands nothing out.
  if (request.Has(CURRENCY_ID) && request.GetInt(CURRENCY_ID) == 0) {
    run.Remove(cell, false);
  } else if (thing.type == DungeonObject::TYPE_SHRINE) {
    Bless(run, cell);
  } else if (thing.record.attribute("instant").as_bool()) {  // the client has added it already
    // Given before the erase, as thing refers to the very entry that goes.
    Ledger(s).Give({thing.items.front()});
    run.things.erase(cell);
  } else {
    if (thing.record.attribute("locked").as_bool()) refusal = Unlock(s, run);
    if (thing.type == DungeonObject::TYPE_MERCHANT) refusal = PayMerchant(s, run, thing.items.front());
    // After a refusal the object stays in its cell and can be tried again.
    if (!refusal) HandOut(s, run, cell);
  }
  return refusal;
}

// ---- the party

Reply ChangeOrder(Session&, Run& run, const ServerObject& request) {
  auto order = request.GetInts(DUNGEON_ENTITIES);
  // The party is indexed by this list when a fight starts and ends, so it must name the same
  // fighters, once each: for {0, 1, 2}, {1, 0, 2} will do and {0, 0, 2} won't.
  if (!std::ranges::is_permutation(order, run.order)) return Refuse(Refusal::NOT_ALLOWED);
  OrderParty(run, order);
  return {};
}

Reply DrinkInDungeon(Session& s, Run& run, const ServerObject& request) {
  // An index into plan.party itself, not a place in the marching order.
  int index = request.GetInt(DUNGEON_ENTITY_INDEX);
  if (index < 0 || index >= std::ssize(run.order)) return Refuse(Refusal::NOT_ALLOWED);
  Fighter& member = run.plan.party[size_t(index)];
  Stack potion{request.GetInt(ITEM_ID), ItemRef::ITEM_TYPE_CONSUMABLE};
  auto record = s.world.books.Item(potion.id, potion.type);
  // Limit and need are checked first, so a potion that can't be drunk isn't paid for. The
  // fighter's potions are an allowance, counted apart from the hero's stock that TakeItem draws
  // on.
  if (member.potions < 1) return Refuse(ErrorCode::DUNGEON_CONSUMABLE_LIMIT);
  if (!member.Needs(record)) return Refuse(ErrorCode::NO_CONSUMABLE_TARGETS);
  if (auto refusal = TakeItem(s, run, potion)) return refusal;

  int percent = record.attribute("value").as_int();
  // The percentage is of full health, and the result is capped there: 150 of 200 with a value of
  // 40 makes 150 + 80, cut to 200. The product is taken in 64 bits lest it overflow an int.
  member.health = int(
      std::min<int64_t>(member.healthTotal(), member.health + int64_t{member.healthTotal()} * percent / 100));
  if (record.attribute("type").value() == std::string_view("superpotion")) member.shield = member.shieldTotal;
  --member.potions;
  CountUp(s.hero, CHARACTER_CONSUMABLES_USED);
  run.SayValues(true);
  run.Say(RoomAction::USE_CONSUMABLE,
          {{DUNGEON_ENTITY_INDEX, index}, {DUNGEON_ENTITY_CONSUMABLES, member.potions}});
  return {};
}

// Into the town, also before a rerun.
Reply LeaveDungeon(Session& s, Run& run, const ServerObject&) {
  s.world.runs.erase(run.hero);
  // The exit is told before the session leaves the room, and the town's scene follows after that.
  run.Say(RoomAction::PLAYER_EXIT);
  s.LeaveRoom(run.room);
  s.Push(ServerExtension::GAME_DALC, GameDALC::ENTER_INSTANCE, EnterScene(s, TOWN));
  return {};
}

// Entering needs no run and refuses through its own reply, so it isn't wrapped in InRun as the
// room's answers are.
const Answers nodeAnswers(ServerExtension::GAME_DALC, {{GameDALC::ENTER_ZONE_NODE, EnterZoneNode}});
const Answers roomAnswers(ServerExtension::DUNGEON_EXTENSION,
                          {{RoomAction::PLAYER_EXIT, InRun(LeaveDungeon)},
                           {RoomAction::OBJECT_ACTIVATE, InRun(ActivateObject)},
                           {RoomAction::ENTITY_ORDER, InRun(ChangeOrder)},
                           {RoomAction::USE_CONSUMABLE, InRun(DrinkInDungeon)}});

// Enough for the first nodes.
const HeroHook provisions{HeroHook::NewHero, [](World& world, ServerObject& hero) {
                            constexpr int key = 1, potion = 2, waybread = 50;  // in ConsumableBook.xml
                            // The first pair spells out the type for the list, and the bare braces
                            // after it follow suit.
                            for (auto [id, qty] : {std::pair{key, 1}, {potion, 3}, {waybread, 1}})
                              Ledger(world, hero).Give({{id, ItemRef::ITEM_TYPE_CONSUMABLE, qty}});
                          }};

}  // namespace

}  // namespace practice
