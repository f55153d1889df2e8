#include "practice/Hero.h"

#include <fmt/chrono.h>

#include "net/ServerConstants.h"
#include "practice/Folk.h"

using namespace stelmaran::ServerConstants;

namespace practice {

std::string Date(std::chrono::system_clock::time_point time) {
  return fmt::format("{:%Y-%m-%d %H:%M:%S}", fmt::gmtime(std::chrono::system_clock::to_time_t(time)));
}

ServerObject NewHero(World& world, int account, const ServerObject& look) {
  constexpr int dagger = 25, clothes = 40;
  auto equipment = [](int id) { return ServerObject{{ITEM_ID, id}, {ITEM_TYPE, 1}, {ITEM_QTY, 1}}; };
  const std::vector<ServerObject> none;
  ServerObject hero{
      {CHARACTER_ID, 10'000 + world.records.NextId()},
      {PLAYER_ID, account},
      {CHARACTER_NAME, look.GetText(CHARACTER_NAME)},
      {CHARACTER_HEROTAG, fmt::format("{:04}", world.random() % 10000)},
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
      {CHARACTER_DAILY_FISHING_DATE, Date()},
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
      {ENCHANTS, ServerObject{{ENCHANT_SLOTS, std::vector<int64_t>(6, -1)}, {ENCHANT_LIST, none}}},
      {AUGMENTS, ServerObject{{AUGMENT_LIST, none}}},
      {MOUNTS, ServerObject{{MOUNT_EQUIPPED, int64_t{0}}, {MOUNT_COSMETIC, 0}, {MOUNT_LIST, none}}}};
  hero.Put(CHARACTER_INVENTORY, std::vector{equipment(dagger), equipment(clothes)});
  std::vector<ServerObject> friends(Folk().begin(), Folk().begin() + 3);
  for (auto& one : friends) one.Put(USER_ONLINE, one != friends.back());
  hero.Put(CHARACTER_FRIENDS, friends).Put(CHARACTER_REQUESTS, std::vector{Folk()[3]});
  // The client expects these lists even when there is nothing in them.
  for (auto list : {CHARACTER_ZONES, CHARACTER_TEAMS, CHARACTER_CHAT_IGNORES, CHARACTER_CONSUMABLE_MODIFIERS,
                    CHARACTER_ARMORY, CHARACTER_EXTRAINFO, DAILY_QUESTS, CHAR_ACHIEVEMENT, FAMILIARS})
    hero.Put(list, none);
  for (auto shown : {CHARACTER_FRIEND_REQUESTS_ENABLED, CHARACTER_DUEL_REQUESTS_ENABLED, CHARACTER_SHOW_HELM,
                     CHARACTER_SHOW_MOUNT, CHARACTER_SHOW_BODY, CHARACTER_SHOW_ACCESSORY})
    hero.Put(shown, true);
  // -1: no event has loot to collect; 0 would be one.
  for (auto loot : {PVP_EVENT_LOOT_ID, RIFT_EVENT_LOOT_ID, GAUNTLET_EVENT_LOOT_ID, GVG_EVENT_LOOT_ID,
                    INVASION_EVENT_LOOT_ID, FISHING_EVENT_LOOT_ID, GVE_EVENT_LOOT_ID})
    hero.Put(loot, -1);
  // What refills with time: its amount, the (negative) time until the next one, and the interval.
  struct Refill {
    std::string_view amount, milliseconds, cooldown;
  };
  for (auto [amount, milliseconds, cooldown] : std::initializer_list<Refill>{
           {CHARACTER_ENERGY, CHARACTER_ENERGY_MILLISECONDS, CHARACTER_ENERGY_COOLDOWN},
           {CHARACTER_TICKETS, CHARACTER_TICKETS_MILLISECONDS, CHARACTER_TICKETS_COOLDOWN},
           {CHARACTER_SHARDS, CHARACTER_SHARDS_MILLISECONDS, CHARACTER_SHARDS_COOLDOWN},
           {CHARACTER_TOKENS, CHARACTER_TOKENS_MILLISECONDS, CHARACTER_TOKENS_COOLDOWN},
           {CHARACTER_BADGES, CHARACTER_BADGES_MILLISECONDS, CHARACTER_BADGES_COOLDOWN},
           {CHARACTER_SEALS, CHARACTER_SEALS_MILLISECONDS, CHARACTER_SEALS_COOLDOWN}})
    hero.Put(amount, 10).Put(milliseconds, int64_t{-300'000}).Put(cooldown, int64_t{300'000});
  return hero;
}

}  // namespace practice
