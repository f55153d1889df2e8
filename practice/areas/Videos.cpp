/*
 * Grants a wish from the well after a waiting time and lets heroes light a row of lanterns, each a
 * boost that replaces the one before. Both features keep a moment in the hero's record, the next
 * wish and the end of the lanterns, and work out the remaining time from it whenever they are
 * asked.
 */
#include "net/areas/CharacterDALC.h"
#include "practice/Hero.h"
#include "practice/Ledger.h"
#include "practice/dungeon/Spoils.h"

namespace practice {

using namespace stelmaran::ServerConstants;
using stelmaran::CharacterDALC;

namespace {

// ---- the wishing well

constexpr auto nextWish = "_nextWish";

ServerObject WithNextWish(Session& s, ServerObject reply) {
  // The time is negative while the hero has to wait and 0 once a wish is free: 30 seconds before,
  // it is -30,000.
  return reply.Put(CHARACTER_AD_MILLISECONDS, std::min<int64_t>(0, Moment() - s.hero.GetLong(nextWish)))
      .Put(CHARACTER_AD_ITEM, s.hero.GetObject(CHARACTER_AD_ITEM));
}

Reply SpendWish(Session& s, const Stacks& granted) {
  // The refusal carries the time as well, so the client can set its clock right.
  if (Moment() < s.hero.GetLong(nextWish)) return WithNextWish(s, *Refuse(Refusal::NOT_ALLOWED));
  // A skipped wish comes here with nothing granted and still starts the wait.
  s.hero.Put(nextWish, Moment() + s.world.books.Variable("adRefreshMilliseconds").text().as_llong());
  Ledger(s).Give(granted);
  return WithNextWish(s, ItemList(granted));
}

Reply GrantWish(Session& s, const ServerObject&) {
  Stacks granted = Spoils(s.world.books, s.world.random, 0).Wish("adItem", s.hero);
  // An empty draw is refused before SpendWish, so it costs the hero no waiting time.
  return granted.empty() ? Refuse(Refusal::NOT_ALLOWED) : SpendWish(s, granted);
}

const HeroHook wishAtLogin{HeroHook::EachLogin, [](World&, ServerObject& hero) {
                             hero.Put(CHARACTER_AD_MILLISECONDS,
                                      std::min<int64_t>(0, Moment() - hero.GetLong(nextWish)));
                           }};

// ---- the lanterns

constexpr auto lanternsEnd = "_lanternsEnd";
constexpr int lanterns = 5;
constexpr int64_t lanternRest = 600'000;  // after they have gone out

Reply TellBoosts(Session& s, const ServerObject&) {
  return ServerObject{{CHARACTER_CONSUMABLE_MODIFIERS, Ledger(s).Boosts()}};
}

int64_t LanternCooldown(Session& s) {
  int64_t since = Moment() - s.hero.GetLong(lanternsEnd);
  // While the lanterns burn, since is negative and there is no cooldown. If they went out 200,000
  // milliseconds ago, 400,000 remain.
  return since >= 0 ? std::max<int64_t>(0, lanternRest - since) : 0;
}

Reply LightLantern(Session& s, const ServerObject& request) {
  // The lanterns are consumables with consecutive ids: if the first is 50, a boost with id 52
  // means that step 3 is lit.
  int first = s.world.books.Variable("adgor").child("item").attribute("id").as_int(), lit = 0;
  Ledger ledger(s);
  for (const auto& boost : ledger.Boosts())
    if (int step = boost.GetInt(ITEM_ID) - first + 1; step >= 1 && step <= lanterns) lit = step;
  int wanted = request.GetInt(ADGOR_STEP);
  bool fills = wanted == lanterns && request.GetBool(CHARACTER_AD_FREE);
  // With step 2 lit, only 3 is accepted, or 5 if it comes with CHARACTER_AD_FREE. No step is
  // accepted during the rest.
  if ((wanted != lit + 1 && !fills) || wanted > lanterns || LanternCooldown(s) > 0)
    return Refuse(Refusal::NOT_ALLOWED);
  // Only the first lighting sets the end. Later steps end the boost before them and run for the
  // time that is left, so lighting more lanterns never prolongs the whole.
  if (lit == 0)
    s.hero.Put(
        lanternsEnd,
        Moment() + s.world.books.Item(first, ItemRef::ITEM_TYPE_CONSUMABLE).attribute("value").as_llong());
  else
    ledger.EndBoost(first + lit - 1);
  ledger.StartBoost(first + wanted - 1, s.hero.GetLong(lanternsEnd) - Moment());
  return TellBoosts(s, request);
}

const Answers videos(stelmaran::ServerExtension::CHARACTER_DALC,
                     {{CharacterDALC::AD_REWARD, GrantWish},
                      {CharacterDALC::AD_SKIP, [](Session& s, auto&) { return SpendWish(s, {}); }},
                      {CharacterDALC::UPDATE_ADGOR_CONSUMABLE_MODIFIER, TellBoosts},
                      {CharacterDALC::USE_ADGOR_CONSUMABLE_MODIFIER, LightLantern},
                      {CharacterDALC::CHECK_ADGOR_COOLDOWN,
                       [](Session& s, auto&) { return ServerObject{{ADGOR_COOLDOWN, LanternCooldown(s)}}; }},
                      {CharacterDALC::ADGOR_TIMER_FINISH_ACTION, [](auto&, auto&) { return Reply(); }}});

}  // namespace

}  // namespace practice
