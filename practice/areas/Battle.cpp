// The choices of a player in a fight. One that succeeds is answered by the actions that follow from it.
#include "battle/model/BattleRecord.h"
#include "net/areas/BattleDALC.h"
#include "net/areas/GameDALC.h"
#include "practice/Answers.h"
#include "practice/Banner.h"
#include "practice/Hero.h"
#include "practice/Ledger.h"
#include "practice/Statistics.h"
#include "practice/battle/Fight.h"
#include "practice/dungeon/Runs.h"
#include "ui/model/Tutorial.h"

namespace practice {

using namespace stelmaran::ServerConstants;
using enum stelmaran::BattleActionCode;
using stelmaran::BattleDALC;
using stelmaran::ServerExtension;
using stelmaran::Tutorial;

namespace {

// What a choice needs to know, put together by InFight for one call. It holds references, so work
// that is put off until later must not keep it; AcceptCapture captures the fight instead.
struct FightRequest {
  Session& session;
  Fight& fight;
  Combat& combat;
  const ServerObject& keys;
  int hero;

  // False between turns too, when no unit is at its turn.
  bool hasTurn() const { return combat.turn() && combat.turn()->controller == hero; }
  // Null if the request names no unit of this fight, so callers check it before use.
  Combat::Unit* unit() const { return combat.Find(keys.GetInt(BATTLE_ENTITY_INDEX)); }
  // The argument is worked out before the body runs, so a choice made inside it has already acted
  // when the actions are sent. Callers put hasTurn() first, and && then keeps the choice from
  // being tried out of turn. The empty reply on success leaves the answer to those actions.
  Reply DoneIf(bool allowed) const {
    if (!allowed) return Refuse(Refusal::NOT_ALLOWED);
    fight.SendActions();
    return std::nullopt;
  }
};

// Finds the fight of the session's hero for each request. Without one the choice is refused, so
// the handlers can count on a fight.
Answer InFight(Reply (*answer)(const FightRequest&)) {
  return [answer](Session& session, const ServerObject& keys) {
    int hero = session.heroID();
    auto fight = Fight::Of(session.world, hero);
    return fight ? answer({session, *fight, fight->combat, keys, hero}) : Refuse(Refusal::NOT_ALLOWED);
  };
}

// ---- in his turn

Reply UseAbility(const FightRequest& asked) {
  // A missing key has to differ from index 0, which may be a real unit; hence the optional.
  auto target = asked.keys.Has(BATTLE_ENTITY_INDEX) ? std::optional(asked.keys.GetInt(BATTLE_ENTITY_INDEX))
                                                    : std::nullopt;
  return asked.DoneIf(asked.hasTurn() && asked.combat.Use(asked.keys.GetInt(BATTLE_ABILITY_ID), target));
}

// A request out of turn isn't refused. It changes nothing in the fight and just sends the actions.
Reply LetTheServerChoose(const FightRequest& asked) {
  if (asked.hasTurn()) asked.combat.Auto(asked.keys.GetBool(BATTLE_USE_DAMAGE_GAIN));
  return asked.DoneIf(true);
}

Reply ChangeFormation(const FightRequest& asked) {
  return asked.DoneIf(asked.hasTurn() && asked.fight.plan.allowSwitch &&
                      asked.combat.Reorder(asked.keys.GetInts(BATTLE_ENTITIES)));
}

Reply SpendRage(const FightRequest& asked) { return asked.DoneIf(asked.hasTurn() && asked.combat.Enrage()); }

Reply DrinkInFight(const FightRequest& asked) {
  if (!asked.fight.plan.potions) return Refuse(ErrorCode::BATTLE_CONSUMABLE_DISABLED);
  Combat::Unit* unit = asked.unit();
  // The unit must be the player's own, but it needn't be the one whose turn it is.
  if (!asked.hasTurn() || !unit || unit->controller != asked.hero) return Refuse(Refusal::NOT_ALLOWED);
  if (unit->potions < 1) return Refuse(ErrorCode::DUNGEON_CONSUMABLE_LIMIT);

  Stack potion{asked.keys.GetInt(ITEM_ID), ItemRef::ITEM_TYPE_CONSUMABLE, 1};
  auto record = asked.session.world.books.Item(potion.id, potion.type);
  bool super = record.attribute("type").value() == std::string_view("superpotion");
  if (!unit->Needs(record)) return Refuse(ErrorCode::NO_CONSUMABLE_TARGETS);
  // The last check, since it takes the potion. Whatever could still refuse the drink has to stand
  // before it.
  if (Ledger(asked.session).Pay({potion})) return Refuse(Refusal::NOT_ALLOWED);

  CountUp(asked.session.hero, CHARACTER_CONSUMABLES_USED);
  // Told before Drink, so that the use of the item precedes its effect. The number sent is what
  // remains: a unit with 1 potion sends 0, and its next drink is refused above.
  asked.combat.Tell(ACTION_ITEM_USED, unit,
                    ToList({potion}).front().Put(BATTLE_ENTITY_CONSUMABLES, --unit->potions));
  asked.combat.Drink(*unit, record.attribute("value").as_float(), super);
  return asked.DoneIf(true);
}

// ---- at its end

Reply QuitFight(const FightRequest& asked) {
  // The side that gives up is the hero's own, attacking or defending. He may do so out of turn.
  asked.combat.GiveUp(asked.fight.Attacks(asked.hero));
  return asked.DoneIf(true);
}

// The offer is taken back in any case, or the client would make it again.
Combat::Unit* EndOffer(Combat& combat) {
  // Clearing the captive first means that a second answer to the same offer is refused. Callers
  // make sure that there is a captive, for they use the result without a check.
  Combat::Unit* captive = std::exchange(combat.captive, nullptr);
  combat.Tell(ACTION_CAPTURE_SET, captive, {{BATTLE_ENTITY_CAPTURE_ENABLED, false}});
  return captive;
}

Reply DeclineCapture(const FightRequest& asked) {
  // Both tests are needed: with an unknown index and no captive both pointers are null, and the
  // comparison alone would let the request through.
  if (!asked.unit() || asked.unit() != asked.combat.captive) return Refuse(Refusal::NOT_ALLOWED);
  std::vector gone{EndOffer(asked.combat)->index};
  asked.combat.Tell(ACTION_ENTITIES_REMOVE, nullptr, {{BATTLE_ENTITIES, gone}});
  return asked.DoneIf(true);
}

// 0 in a currency that doesn't buy it.
int PriceOfService(Documents& books, int service, int currency) {
  auto record = books.Item(service, ItemRef::ITEM_TYPE_SERVICE);
  if (currency == CurrencyRef::CURRENCY_GOLD) return record.attribute("costGold").as_int();
  return currency == CurrencyRef::CURRENCY_CREDITS ? record.attribute("costCredits").as_int() : 0;
}

Reply AcceptCapture(const FightRequest& asked) {
  Combat& combat = asked.combat;
  if (!asked.unit() || asked.unit() != combat.captive) return Refuse(Refusal::NOT_ALLOWED);
  Documents& books = asked.session.world.books;
  Stack familiar{combat.captive->familiar, ItemRef::ITEM_TYPE_FAMILIAR, 1};
  auto rarity = FindLink(books["RarityBook"], "rarity",
                         books.Item(familiar.id, familiar.type).attribute("rarity").value())
                    .first;

  int service = asked.keys.GetInt(ITEM_ID), currency = asked.keys.GetInt(CURRENCY_ID);
  // The rarity names two services: one makes the capture certain, the other buys a chance. Any
  // other service is refused.
  bool bribe = service == rarity.attribute("captureGuaranteeServiceID").as_int();
  bool known = bribe || service == rarity.attribute("captureChanceServiceID").as_int();
  int cost = PriceOfService(books, service, currency);
  // The price that the client names must equal the one in the books: 150 against 200 is refused. A
  // cost of 0 means that the service isn't sold in that currency.
  if (!known || cost <= 0 || cost != asked.keys.GetInt(CURRENCY_COST)) return Refuse(Refusal::NOT_ALLOWED);
  Ledger ledger(asked.session);
  // Comes before EndOffer, so a player who can't pay still has the offer open.
  if (auto refusal = ledger.Pay({Money(currency, cost)})) return refusal;

  Combat::Unit* captive = EndOffer(combat);
  auto isKnown = [&](pugi::xml_node record) {
    return ledger.Knows(record.attribute("id").as_int(), familiar.type);
  };
  // Has to be found out before Give, after which the hero knows this familiar and it could no
  // longer be his first.
  bool hisFirst = !books["FamiliarBook"].find_child(isKnown);
  auto steps = asked.session.hero.GetBools(CHARACTER_TUTORIAL);  // the client tells of a step after the battle
  // The size is checked before the step is read. A list too short to hold the step doesn't count
  // as learning.
  bool learns = steps.size() > Tutorial::FAMILIAR_CAPTURE_SECOND && !steps[Tutorial::FAMILIAR_CAPTURE_SECOND];
  bool promised = hisFirst || learns;  // by the tutorial, which hides the chance
  // The chance is rolled only if neither the bribe nor the tutorial has settled the outcome.
  if (bribe || promised || combat.Chance(rarity.attribute("captureSuccessPerc").as_float())) {
    ledger.Give({familiar});
    Deed::Tell(asked.session.world, asked.session.hero, "capture");
    combat.Tell(ACTION_CAPTURE_COMPLETE, captive,
                ToList({familiar}).front().Put(BATTLE_ENTITY_CAPTURE_SUCCESS, true));
  } else {
    // A failed try still uses up the payment and the offer, and the captive is told as dead.
    combat.Tell(ACTION_CAPTURE_COMPLETE, captive, {{BATTLE_ENTITY_CAPTURE_SUCCESS, false}});
    combat.Tell(ACTION_DEATH_CHANGE, captive, {{BATTLE_ENTITY_DEATH, true}});
  }
  // The reply closes the window, under which the actions must not run out.
  asked.session.AfterReply([fight = Fight::Of(asked.session.world, asked.hero)] { fight->SendActions(); });
  return ledger.WithTotals();
}

// The key of the hero's record that counts such an end.
std::string_view CounterOfResult(int battleType, bool won) {
  // Kinds of battle without counters of their own count as PvE. A won gauntlet therefore raises
  // the PvE wins, and CountFight adds the completed gauntlet to that.
  switch (battleType) {
    case stelmaran::BattleRecord::TYPE_PVP_EVENT:
      return won ? CHARACTER_PVP_WINS : CHARACTER_PVP_LOSSES;
    case stelmaran::BattleRecord::TYPE_GVG_EVENT:
      return won ? CHARACTER_GVG_WINS : CHARACTER_GVG_LOSSES;
    case stelmaran::BattleRecord::TYPE_PVP_DUEL:
      return won ? CHARACTER_DUEL_WINS : CHARACTER_DUEL_LOSSES;
    default:
      return won ? CHARACTER_PVE_WINS : CHARACTER_PVE_LOSSES;
  }
}

void CountFight(const FightRequest& asked, bool won) {
  ServerObject& hero = asked.session.hero;
  int type = asked.fight.plan.type;
  CountUp(hero, CounterOfResult(type, won));
  if (won && type == stelmaran::BattleRecord::TYPE_GAUNTLET_EVENT)
    CountUp(hero, CHARACTER_GAUNTLETS_COMPLETED);
  // Adds up the units that the player controls. If two of them dealt 120 and 80 damage, his total
  // grows by 200; units of others in the same fight don't count for him.
  for (const Combat::Unit& unit : asked.combat.all()) {
    if (unit.controller != asked.hero) continue;
    CountUp(hero, CHARACTER_DAMAGE_GIVEN, unit.given.damage);
    CountUp(hero, CHARACTER_DAMAGE_RECEIVED, unit.received.damage);
    CountUp(hero, CHARACTER_HEALING_GIVEN, unit.given.healing);
    CountUp(hero, CHARACTER_HEALING_RECEIVED, unit.received.healing);
    CountUp(hero, CHARACTER_ENEMIES_KILLED, unit.kills);
  }
}

Reply FightResults(const FightRequest& asked) {
  // Empty until the fight is decided, so the results can't be fetched early.
  if (!asked.combat.attackersWon) return Refuse(Refusal::NOT_ALLOWED);
  const FightPlan& plan = asked.fight.plan;
  // A defender wins when the attackers don't: false for attackersWon and false for Attacks are
  // equal and give true.
  bool won = *asked.combat.attackersWon == asked.fight.Attacks(asked.hero);
  ServerObject result;
  // Some plans pay the loser as well, with the same rewards.
  if (won || plan.losingPays) {
    Ledger ledger(asked.session);
    ledger.Give(FromList(plan.rewards.items));
    Banner::TellOfFinds(asked.session, FromList(plan.rewards.items));
    ledger.Give({Money(CurrencyRef::CURRENCY_GOLD, plan.rewards.gold)});
    ledger.GainExp(plan.rewards.exp);
    // Built after Give and GainExp, so that the totals and the level already contain the rewards.
    result = ledger.WithLevel(ledger.WithTotals(ItemList(FromList(plan.rewards.items))));
  }
  CountFight(asked, won);
  if (won) Deed::Tell(asked.session.world, asked.session.hero, "battle");
  if (won && plan.type == stelmaran::BattleRecord::TYPE_PVP_EVENT)
    Deed::Tell(asked.session.world, asked.session.hero, "arena");
  // ACTION_RESULTS is the same for both ends, so the victory has to be told apart from it.
  if (plan.losingPays) result.Put(BATTLE_VICTORY, won);
  result.Put(ACTION_TYPE, plan.losingPays ? ACTION_RESULTS
                          : won           ? ACTION_VICTORY
                                          : ACTION_DEFEAT)
      .Put(BATTLE_ENTITY_ID, asked.hero);
  asked.session.Push(ServerExtension::BATTLE_DALC, BattleDALC::QUEUE, {{BATTLE_QUEUE, std::vector{result}}});
  // Comes last, because plan refers into the fight and the results must be out before the hero
  // leaves it.
  asked.fight.Release(asked.hero);
  return std::nullopt;
}

// A team fights its own likeness, stronger with the difficulty, and nobody watches.
Reply TryTeam(Session& s, const ServerObject& request) {
  constexpr int MOST_BATTLES = 100;
  FightPlan plan{.type = stelmaran::BattleRecord::TYPE_TEST, .attackers = PartyOf(s, request, false)};
  if (plan.attackers.empty()) return Refuse(Refusal::NOT_ALLOWED);
  // Set before the team is copied into the wave, so that both sides get 0 and no unit waits for a
  // player.
  for (Fighter& fighter : plan.attackers) fighter.controller = 0;
  plan.waves = {plan.attackers};
  // The sum is made in 64 bits and then brought back into range, as a high power plus up to 1000
  // could overflow an int.
  for (Fighter& enemy : plan.waves[0])
    enemy.power =
        Saturated(int64_t{enemy.power} + std::clamp(request.GetInt(BATTLE_RESULTS_DIFFICULTY), 0, 1000));
  // Keeps one request from taking too long: 250 battles become 100, and -3 become 0.
  int battles = std::clamp(request.GetInt(BATTLE_RESULTS_BATTLES), 0, MOST_BATTLES), won = 0;
  for (int i = 0; i < battles; ++i) {
    // Each round has a fresh combat and its own seed, so the same two teams can end differently.
    Combat combat(s.world.books, plan, unsigned(s.world.random()));
    combat.Start();
    // Adds 1 for a win and 0 for a loss. Start must have played the fight to its end, for value()
    // throws while the result is open.
    won += combat.attackersWon.value();
  }
  return ServerObject{{BATTLE_RESULTS_BATTLES, battles}, {BATTLE_RESULTS_SUCCESS, won}};
}
// Stands apart from the table below, as this request needs no fight and doesn't pass through
// InFight.
const Answers teamTrial(ServerExtension::GAME_DALC, {{stelmaran::GameDALC::TEST_RESPONSE, TryTeam}});

const Answers battleAnswers(ServerExtension::BATTLE_DALC,
                            {{BattleDALC::ABILITY, InFight(UseAbility)},
                             {BattleDALC::CONSUMABLE, InFight(DrinkInFight)},
                             {BattleDALC::RESULTS, InFight(FightResults)},
                             {BattleDALC::AUTO, InFight(LetTheServerChoose)},
                             {BattleDALC::ORDER, InFight(ChangeFormation)},
                             {BattleDALC::QUIT, InFight(QuitFight)},
                             {BattleDALC::CAPTURE_ACCEPT, InFight(AcceptCapture)},
                             {BattleDALC::CAPTURE_DECLINE, InFight(DeclineCapture)},
                             {BattleDALC::USE_DAMAGE_GAIN, InFight(SpendRage)}});

}  // namespace

}  // namespace practice
