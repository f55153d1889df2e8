/*
 * Keeps what a hero has in the hero's own record: currencies under their own keys, everything else
 * as stacks in the inventory. Set is the one place that writes a stack, and Give and Pay reach it
 * after asking Count for what is held. Currencies that come back by themselves store a start time,
 * from which CatchUp works out the gain when a ledger is opened or such a currency is set, so no
 * timer runs. The With methods copy figures from the record into a reply.
 */
#include "practice/Ledger.h"

#include "character/model/Levels.h"
#include "engine/system/WallClock.h"
#include "practice/Fee.h"
#include "practice/GearSets.h"
#include "practice/Hero.h"

using namespace stelmaran::ServerConstants;

namespace practice {

namespace {

constexpr int pointsPerLevel = 3, usualRefill = 300'000;  // milliseconds
constexpr auto runningBoosts = "_boosts", boostEnd = "end";

struct Purse {
  int currency;
  std::string_view key;
  int shortage;  // the error
};
// The shortage is what Pay refuses with. Every currency in Ledger::refills needs a row here,
// because CatchUp and WithRefills use the result of PurseOf without a check for null.
constexpr Purse purses[] = {
    {CurrencyRef::CURRENCY_GOLD, CHARACTER_GOLD, ErrorCode::NOT_ENOUGH_GOLD},
    {CurrencyRef::CURRENCY_CREDITS, CHARACTER_CREDITS, ErrorCode::NOT_ENOUGH_CREDITS},
    {CurrencyRef::CURRENCY_ENERGY, CHARACTER_ENERGY, ErrorCode::NOT_ENOUGH_ENERGY},
    {CurrencyRef::CURRENCY_TICKETS, CHARACTER_TICKETS, ErrorCode::NOT_ENOUGH_TICKETS},
    {CurrencyRef::CURRENCY_POINTS, CHARACTER_POINTS, 1},
    {CurrencyRef::CURRENCY_HONOR, "_honor", ErrorCode::NOT_ENOUGH_HONOR},
    {CurrencyRef::CURRENCY_SHARDS, CHARACTER_SHARDS, ErrorCode::NOT_ENOUGH_SHARDS},
    {CurrencyRef::CURRENCY_TOKENS, CHARACTER_TOKENS, ErrorCode::NOT_ENOUGH_TOKENS},
    {CurrencyRef::CURRENCY_BADGES, CHARACTER_BADGES, ErrorCode::NOT_ENOUGH_BADGES},
    {CurrencyRef::CURRENCY_CHANGENAME, CHARACTER_CHANGENAME, ErrorCode::NOT_ENOUGH_CHANGENAME},
    {CurrencyRef::CURRENCY_SEALS, CHARACTER_SEALS, ErrorCode::NOT_ENOUGH_SEALS},
};

// Null for whatever has no key of its own. The type is checked too, since an item may bear the
// same number as a currency. The pointer leads into the constant table and stays valid.
const Purse* PurseOf(int id, int type) {
  auto found = std::ranges::find(purses, id, &Purse::currency);
  return type == ItemRef::ITEM_TYPE_CURRENCY && found != std::end(purses) ? found : nullptr;
}

auto IsStackOf(int id, int type) {
  return [=](const ServerObject& stack) {
    return stack.GetInt(ITEM_ID) == id && stack.GetInt(ITEM_TYPE) == type;
  };
}

}  // namespace

std::vector<ServerObject> ToList(const Stacks& stacks) {
  std::vector<ServerObject> list;
  for (const auto& stack : stacks) list.push_back(stack.toServerObject());
  return list;
}

Stacks FromList(const std::vector<ServerObject>& list) {
  Stacks stacks;
  for (const auto& stack : list)
    stacks.push_back({stack.GetInt(ITEM_ID), stack.GetInt(ITEM_TYPE), stack.GetInt(ITEM_QTY)});
  return stacks;
}

ServerObject ItemList(const Stacks& stacks) { return {{ITEM_LIST, ToList(stacks)}}; }

int64_t Moment() {
  using namespace std::chrono;
  return duration_cast<milliseconds>(engine::WallClock::Now().time_since_epoch()).count();
}

// ---- refills

struct Ledger::Refill {
  int currency;
  const char *most, *interval;                                              // game variables
  std::string_view milliseconds, cooldown;                                  // keys of the protocol
  // Holds the moment from which the next one is counted, not the moment of the last change.
  std::string since() const { return fmt::format("_refill{}", currency); }  // when the next one began to come
};
const Ledger::Refill Ledger::refills[] = {
    {CurrencyRef::CURRENCY_ENERGY, "energyMax", "energyCooldown", CHARACTER_ENERGY_MILLISECONDS,
     CHARACTER_ENERGY_COOLDOWN},
    {CurrencyRef::CURRENCY_TICKETS, "ticketsMax", "ticketsCooldown", CHARACTER_TICKETS_MILLISECONDS,
     CHARACTER_TICKETS_COOLDOWN},
    {CurrencyRef::CURRENCY_SHARDS, "shardsMax", "shardsCooldown", CHARACTER_SHARDS_MILLISECONDS,
     CHARACTER_SHARDS_COOLDOWN},
    {CurrencyRef::CURRENCY_TOKENS, "tokensMax", "tokensCooldown", CHARACTER_TOKENS_MILLISECONDS,
     CHARACTER_TOKENS_COOLDOWN},
    {CurrencyRef::CURRENCY_BADGES, "badgesMax", "badgesCooldown", CHARACTER_BADGES_MILLISECONDS,
     CHARACTER_BADGES_COOLDOWN},
    {CurrencyRef::CURRENCY_SEALS, "sealsMax", "sealsCooldown", CHARACTER_SEALS_MILLISECONDS,
     CHARACTER_SEALS_COOLDOWN},
};

// A record without an id isn't a hero yet and stays untouched.
Ledger::Ledger(World& world, ServerObject& hero) : world(world), hero(hero) {
  if (!hero.Has(CHARACTER_ID)) return;
  for (const auto& refill : refills) CatchUp(refill);
}

// An empty variable means 300,000. The result is at least 1, because CatchUp divides by it.
int64_t Ledger::Interval(const Refill& refill) const {
  return std::max(world.books.Variable(refill.interval).text().as_llong(usualRefill), 1LL);
}

// INT_MAX stands for a currency that doesn't refill, and Pay relies on that. Energy grows with the
// level: with energyMax 100 and energyIncrease 2, a hero of level 5 has 100 + 2 * 4 = 108.
int Ledger::Most(int currency) const {
  auto refill = std::ranges::find(refills, currency, &Refill::currency);
  if (refill == std::end(refills)) return INT_MAX;
  int most = world.books.Variable(refill->most).text().as_int();
  if (currency != CurrencyRef::CURRENCY_ENERGY) return most;
  int64_t increase = world.books.Variable("energyIncrease").text().as_int();
  return int(std::clamp<int64_t>(most + increase * (hero.GetInt(CHARACTER_LEVEL) - 1), 0, INT_MAX));
}

// The time runs only below the most.
void Ledger::CatchUp(const Refill& refill) {
  auto key = PurseOf(refill.currency, ItemRef::ITEM_TYPE_CURRENCY)->key;
  // Without a stored time the count starts now, so nothing is gained yet.
  int64_t since = hero.Has(refill.since()) ? hero.GetLong(refill.since()) : Moment();
  // Whoever holds more than the most misses 0 and keeps the surplus.
  int missing = std::max(Most(refill.currency) - hero.GetInt(key), 0);
  // Only whole intervals count. With 300,000 for each, 700,000 passed and 5 missing, 2 are gained.
  // A clock that was set back gives 0 rather than a loss.
  int gained = int(std::clamp<int64_t>((Moment() - since) / Interval(refill), 0, missing));
  hero.Put(key, hero.GetInt(key) + gained);
  // The start moves by the intervals used up and not to the present, so the remainder isn't lost:
  // in the example it moves by 600,000, and 100,000 already count for the third.
  hero.Put(refill.since(),
           gained < missing ? std::optional(since + gained * Interval(refill)) : std::nullopt);
}

// ---- stacks

int Ledger::Count(int id, int type) const {
  // A currency without a purse falls through to the inventory, where Set never puts one, so it
  // counts as 0.
  if (auto* purse = PurseOf(id, type)) return hero.GetInt(purse->key);
  auto stacks = hero.GetObjects(CHARACTER_INVENTORY);
  auto stack = std::ranges::find_if(stacks, IsStackOf(id, type));
  return stack == stacks.end() ? 0 : stack->GetInt(ITEM_QTY);
}

bool Ledger::Knows(int id, int type) const {
  return std::ranges::any_of(hero.GetObjects(CHARACTER_INVENTORY), IsStackOf(id, type));
}

// Replaces the amount and doesn't add to it; Give and Pay work out the new total first.
void Ledger::Set(const Stack& stack) {
  if (auto* purse = PurseOf(stack.id, stack.type)) {
    hero.Put(purse->key, stack.qty);
    // Spending from a full purse starts the time here, and filling it up ends it.
    for (const auto& refill : refills)
      if (refill.currency == stack.id) CatchUp(refill);
    return;
  }
  if (stack.type == ItemRef::ITEM_TYPE_CURRENCY) return;  // one that no hero holds
  auto stacks = hero.GetObjects(CHARACTER_INVENTORY);
  auto held = std::ranges::find_if(stacks, IsStackOf(stack.id, stack.type));
  (held == stacks.end() ? stacks.emplace_back() : *held) = stack.toServerObject();
  // The stacks were changed in a list apart from the record, so they must be written back.
  hero.Put(CHARACTER_INVENTORY, stacks);
  // Gear of which none is left can't stay worn.
  if (stack.type == ItemRef::ITEM_TYPE_EQUIPMENT && stack.qty < 1) GearSets::TakeOff(hero, stack.id);
}

// Amounts are added in 64 bits and stop at INT_MAX. Count is asked anew for each entry, so an item
// listed twice is given twice.
void Ledger::Give(const Stacks& stacks) {
  for (auto [id, type, qty] : stacks) {
    if (type == ItemRef::ITEM_TYPE_CURRENCY && id == CurrencyRef::CURRENCY_EXP)
      GainExp(qty);
    else
      Set({id, type, int(std::min<int64_t>(int64_t(Count(id, type)) + qty, INT_MAX))});
  }
}

// Takes the entries one after the other, each from what the earlier ones left. With 50 gold and a
// cost of 30 and 30, the first leaves 20, the second fails, and the copy brings back the 50.
Reply Ledger::Pay(const Stacks& cost) {
  ServerObject before = hero;
  for (auto [id, type, qty] : cost) {
    int held = Count(id, type);
    if (qty >= 0 && held >= qty) {
      // A cost of 0 passes without a Set, which would otherwise add an empty stack that Knows then
      // finds.
      if (qty > 0) Set({id, type, held - qty});
      if (PurseOf(id, type) && Most(id) < INT_MAX)
        Fee::Note(hero, {id, type, qty});  // what refills opens doors
      continue;
    }
    // The whole record goes back, so gear taken off by Set is worn again as well. This must come
    // before every refusal.
    hero = before;
    if (qty < 0) return Refuse(Refusal::NOT_ALLOWED);
    if (auto* purse = PurseOf(id, type)) return Refuse(purse->shortage);
    // All items share this error, so the id tells which one is short.
    return Refuse(ErrorCode::NOT_ENOUGH_EVENT_SALES_CURRENCY)->Put(ITEM_ID, id);
  }
  return {};
}

void Ledger::GainExp(int64_t exp) {
  hero.Put(CHARACTER_EXP, hero.GetLong(CHARACTER_EXP) + exp);
  Deed::Tell(world, hero, "exp", int(exp));
  // Compares the level that the total experience stands for with the one in the record, so one
  // gain can bring several levels: 2 of them give 6 points.
  int levels = stelmaran::Levels::getExpLevel(hero.GetLong(CHARACTER_EXP)) - hero.GetInt(CHARACTER_LEVEL);
  // A level never falls here.
  if (levels < 1) return;
  hero.Put(CHARACTER_LEVEL, hero.GetInt(CHARACTER_LEVEL) + levels);
  hero.Put(CHARACTER_POINTS, hero.GetInt(CHARACTER_POINTS) + levels * pointsPerLevel);
  constexpr int energy = CurrencyRef::CURRENCY_ENERGY;
  // Most reads the level from the record, so this has to follow the new level. Energy beyond the
  // most is kept.
  Set(Money(energy, std::max(hero.GetInt(CHARACTER_ENERGY), Most(energy))));
}

// ---- boosts

void Ledger::StartBoost(int consumable, int64_t milliseconds) {
  // Leaves one entry at most for a consumable; the time it had left isn't added to the new one.
  EndBoost(consumable);
  auto boosts = hero.GetObjects(runningBoosts);
  boosts.push_back({{ITEM_ID, consumable}, {boostEnd, Moment() + milliseconds}});
  hero.Put(runningBoosts, boosts);
}

void Ledger::EndBoost(int consumable) {
  auto boosts = hero.GetObjects(runningBoosts);
  std::erase_if(boosts, [&](auto& boost) { return boost.GetInt(ITEM_ID) == consumable; });
  hero.Put(runningBoosts, boosts);
}

// Entries that have run out are passed over but stay in the record until the same consumable is
// started or ended.
std::vector<ServerObject> Ledger::Boosts() const {
  std::vector<ServerObject> running;
  for (const auto& boost : hero.GetObjects(runningBoosts))
    if (int64_t left = boost.GetLong(boostEnd) - Moment(); left > 0)
      running.push_back({{ITEM_ID, boost.GetInt(ITEM_ID)}, {ITEM_MILLISECONDS, left}});
  return running;
}

// ---- what the client hears

ServerObject Ledger::WithTotals(ServerObject reply) const {
  for (auto key : {CHARACTER_GOLD, CHARACTER_CREDITS}) reply.Put(key, hero.GetInt(key));
  return reply;
}

ServerObject Ledger::WithLevel(ServerObject reply) const {
  for (auto key : {CHARACTER_LEVEL, CHARACTER_POINTS}) reply.Put(key, hero.GetInt(key));
  return reply.Put(CHARACTER_EXP, hero.GetLong(CHARACTER_EXP));
}

ServerObject Ledger::WithRefills(ServerObject reply) const {
  for (const auto& refill : refills) {
    auto key = PurseOf(refill.currency, ItemRef::ITEM_TYPE_CURRENCY)->key;
    // The client gets the time to the next one as a negative number: 100,000 waited of 300,000
    // gives -200,000. A full purse has no start time and shows a whole interval.
    int64_t waited = hero.Has(refill.since()) ? Moment() - hero.GetLong(refill.since()) : 0;
    reply.Put(key, hero.GetInt(key))
        .Put(refill.milliseconds, waited - Interval(refill))
        .Put(refill.cooldown, Interval(refill));
  }
  return reply;
}

ServerObject Ledger::WithRotation(ServerObject reply) const {
  constexpr int64_t hour = 3'600'000;
  // A client counts whole seconds and may ask a little early; it must hear of the next offer then.
  constexpr int64_t early = 1000;
  auto offers = world.books["ShopBook"].select_nodes(".//rotations/item").size();
  // Whole hours since the epoch, counted one second ahead. At 10:59:59.5 this is already the hour
  // of 11, and the time sent is -3,600,500, up to 12:00.
  int64_t hours = (Moment() + early) / hour;
  // An empty list of rotations counts as one, which avoids a division by zero and gives the id 0.
  return reply.Put(CHARACTER_SHOP_ROTATION_ID, int(hours % std::max<int64_t>(offers, 1)))
      .Put(CHARACTER_SHOP_ROTATION_MILLISECONDS, Moment() - (hours + 1) * hour);
}

ServerObject Ledger::WholeRecord() const {
  // The refills read their start times from the hero and not from the reply, so they still work
  // after the server's own keys are gone from the copy.
  return WithRotation(WithRefills(WithoutOwnKeys(hero))).Put(CHARACTER_CONSUMABLE_MODIFIERS, Boosts());
}

}  // namespace practice
