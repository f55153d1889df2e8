/*
 * Builds the record of a fresh hero and keeps two lists through which other features join in.
 * Hooks and deed counters enter themselves when their objects are constructed; Run and Tell then
 * call them with the hero's record, which they may change. NewHero fills in the basic keys, then
 * the currencies, and runs the hooks at the end. The rest are small helpers for dates, stat points
 * and private keys.
 */
#include "practice/Hero.h"

#include <fmt/chrono.h>

#include "net/ServerConstants.h"
#include "practice/Ledger.h"

using namespace stelmaran::ServerConstants;

namespace practice {

namespace {

// A static inside a function exists from its first use. Hooks are constants in many files, whose
// order of construction is not fixed, so a plain global might not be ready for the first of them.
auto& HeroHooks() {
  static std::vector<std::pair<HeroHook::When, std::function<void(World&, ServerObject&)>>> hooks;
  return hooks;
}
// Within a function for the same reason as the hooks: counters such as guildsGrow enter themselves
// before main.
auto& DeedCounters() {
  static std::vector<Deed::Counter> counters;
  return counters;
}

}  // namespace

HeroHook::HeroHook(When when, std::function<void(World&, ServerObject&)> change) {
  HeroHooks().emplace_back(when, std::move(change));
}
void HeroHook::Run(When when, World& world, ServerObject& hero) {
  // They run in the order in which they were entered. Between files that order is open, so a hook
  // should not count on another one having run.
  for (auto& [at, change] : HeroHooks())
    if (at == when) change(world, hero);
}

Deed::Deed(Counter counter) { DeedCounters().push_back(std::move(counter)); }
void Deed::Tell(World& world, ServerObject& hero, std::string_view deed, int amount) {
  // Each counter hears of every deed and picks out its own by name. All get the same record, so a
  // later one sees what an earlier one changed.
  for (auto& counter : DeedCounters()) counter(world, hero, deed, amount);
}

ServerObject WithoutOwnKeys(ServerObject hero) {
  for (const auto& key : hero.Keys())
    if (key.starts_with('_')) hero.Put(key, nullptr);
  return hero;
}

std::string Date(std::chrono::system_clock::time_point time) {
  // In UTC, whatever the local time zone, in the form "2025-02-14 19:30:00".
  return fmt::format("{:%Y-%m-%d %H:%M:%S}", fmt::gmtime(std::chrono::system_clock::to_time_t(time)));
}

// Record and reply get the same values, so the client's view fits what is stored. With 2 points
// free and 3, 4 and 1 spent, all three stats go to 0 and 10 points are free.
void ReturnPoints(ServerObject& hero, ServerObject& reply) {
  int points = hero.GetInt(CHARACTER_POINTS);
  for (auto stat : {CHARACTER_POWER, CHARACTER_STAMINA, CHARACTER_AGILITY}) {
    points += hero.GetInt(stat);
    for (auto* told : {&hero, &reply}) told->Put(stat, 0);
  }
  for (auto* told : {&hero, &reply}) told->Put(CHARACTER_POINTS, points);
}

ServerObject NewHero(World& world, int account, const ServerObject& look) {
  const auto [dagger, clothes] = firstGear;
  auto equipment = [](int id) { return ServerObject{{ITEM_ID, id}, {ITEM_TYPE, 1}, {ITEM_QTY, 1}}; };
  const std::vector<ServerObject> none;
  // Numbers are typed with care: those given as int64_t are longs in the record, and the lists
  // have their full number of slots from the start.
  ServerObject hero{
      {CHARACTER_ID, 10'000 + world.records.NextId()},
      {PLAYER_ID, account},
      {CHARACTER_NAME, look.GetText(CHARACTER_NAME)},
      {CHARACTER_HEROTAG, fmt::format("{:04}", world.random.Below(10000))},
      {CHARACTER_NAMEHASCHANGED, false},
      {CHARACTER_GENDER, look.GetBool(CHARACTER_GENDER) ? "M" : "F"},
      {CHARACTER_HAIR, look.GetInt(CHARACTER_HAIR)},
      {CHARACTER_HAIR_COLOR, look.GetInt(CHARACTER_HAIR_COLOR)},
      {CHARACTER_SKIN_COLOR, look.GetInt(CHARACTER_SKIN_COLOR)},
      {CHARACTER_LEVEL, 1},
      {CHARACTER_EXP, int64_t{0}},
      {CHARACTER_POINTS, 0},
      {CHARACTER_POWER, 0},
      {CHARACTER_STAMINA, 0},
      {CHARACTER_AGILITY, 0},
      {CHARACTER_GOLD, 500},
      {CHARACTER_CREDITS, 50},
      {CHARACTER_ZONE_ID, 1},
      {CHARACTER_ZONE_COMPLETED, 0},
      {CHARACTER_DAILY_ID, 0},
      {CHARACTER_DAILY_DATE, Date()},
      {CHARACTER_DAILY_FISHING_DATE, Date(engine::WallClock::Now() - std::chrono::days(1))},
      {CHARACTER_SHOP_ROTATION_ID, 1},
      {CHARACTER_SHOP_ROTATION_MILLISECONDS, int64_t{-3'600'000}},
      {CHARACTER_AD_MILLISECONDS, int64_t{0}},
      {CHARACTER_AD_ITEM, ServerObject{{ITEM_ID, 1}, {ITEM_TYPE, 1}, {ITEM_QTY, 1}}},
      {CHARACTER_ADMIN, false},
      {CHARACTER_MODERATOR, false},
      {CHARACTER_AUTO_PILOT, false},
      {CHARACTER_CHAT_ENABLED, true},
      {CHARACTER_CHAT_CHANNEL, 1},
      {CHARACTER_UPDATE_MILLISECONDS, int64_t{0}},
      {CHARACTER_EQUIPMENT, std::vector{dagger, 0, 0, clothes, 0, 0, 0, 0}},
      {CHARACTER_COSMETICS, std::vector<int>(8)},
      {CHARACTER_TUTORIAL, std::vector<bool>(133)},
      {RUNE_SLOTS, std::vector<int>(9)},
      {ENCHANTS, ServerObject{{ENCHANT_SLOTS, std::vector<int64_t>(6)}, {ENCHANT_LIST, none}}},
      {AUGMENTS, ServerObject{{AUGMENT_LIST, none}}},
      {MOUNTS, ServerObject{{MOUNT_EQUIPPED, int64_t{0}}, {MOUNT_COSMETIC, 0}, {MOUNT_LIST, none}}}};
  // What is worn is in the inventory as well: equipment slots hold bare ids, and the inventory
  // says that the hero owns the pieces.
  hero.Put(CHARACTER_INVENTORY, std::vector{equipment(dagger), equipment(clothes)});
  // The client expects these lists even when there is nothing in them.
  for (auto list :
       {CHARACTER_FRIENDS, CHARACTER_REQUESTS, CHARACTER_ZONES, CHARACTER_TEAMS, CHARACTER_CHAT_IGNORES,
        CHARACTER_CONSUMABLE_MODIFIERS, CHARACTER_EXTRAINFO, DAILY_QUESTS, CHAR_ACHIEVEMENT, FAMILIARS})
    hero.Put(list, none);
  for (auto shown : {CHARACTER_FRIEND_REQUESTS_ENABLED, CHARACTER_DUEL_REQUESTS_ENABLED, CHARACTER_SHOW_HELM,
                     CHARACTER_SHOW_MOUNT, CHARACTER_SHOW_BODY, CHARACTER_SHOW_ACCESSORY})
    hero.Put(shown, true);
  // -1: no event has loot to collect; 0 would be one.
  for (auto loot : {PVP_EVENT_LOOT_ID, RIFT_EVENT_LOOT_ID, GAUNTLET_EVENT_LOOT_ID, GVG_EVENT_LOOT_ID,
                    INVASION_EVENT_LOOT_ID, FISHING_EVENT_LOOT_ID, GVE_EVENT_LOOT_ID})
    hero.Put(loot, -1);
  // The ledger works on the record itself, so it comes after the basic keys are there. Each of
  // these currencies starts at the most that the ledger allows.
  Ledger ledger(world, hero);
  for (int currency :
       {CurrencyRef::CURRENCY_ENERGY, CurrencyRef::CURRENCY_TICKETS, CurrencyRef::CURRENCY_SHARDS,
        CurrencyRef::CURRENCY_TOKENS, CurrencyRef::CURRENCY_BADGES, CurrencyRef::CURRENCY_SEALS})
    ledger.Set(Money(currency, ledger.Most(currency)));
  // Comes last, so that the features find a complete record and may replace what was put above.
  HeroHook::Run(HeroHook::NewHero, world, hero);
  return hero;
}

}  // namespace practice
