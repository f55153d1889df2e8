/*
 * Reads and writes the list of gear sets inside a hero's record. Of hands out copies, so a change
 * to a set counts once Store has put the whole list back; Change, Unlock and TakeOff all work in
 * that round. Offer creates the locked sets, Unlock fills one, and Wearing projects one onto a
 * copy of the hero. An empty slot is 0 throughout.
 */
#include "practice/GearSets.h"

#include "net/ServerConstants.h"

using namespace stelmaran::ServerConstants;

namespace practice::GearSets {

namespace {

struct Terms {
  int level, price;
  enum { gold, gems } currency;
};
// A row's place gives the set's position, so the first row is position 1. The level of the first
// row is also the one from which Offer hands out the whole list.
constexpr Terms termsOfSets[] = {{25, 0, Terms::gold},
                                 {25, 5000, Terms::gold},
                                 {25, 3000, Terms::gems},
                                 {40, 20000, Terms::gold},
                                 {60, 6000, Terms::gems}};
constexpr std::string_view battleTypes[] = {"Campaign", "Arena", "Raids", "Guild battles"};

}  // namespace

// The list lies under the same key twice: an object of that name holds the list of that name.
// Store wraps it the same way.
std::vector<ServerObject> Of(const ServerObject& hero) {
  return hero.GetObject(CHARACTER_ARMORY).GetObjects(CHARACTER_ARMORY);
}

void Store(ServerObject& hero, const std::vector<ServerObject>& sets) {
  hero.Put(CHARACTER_ARMORY, ServerObject{{CHARACTER_ARMORY, sets}});
}

bool Change(ServerObject& hero, int id, const std::function<void(ServerObject& set)>& change) {
  auto sets = Of(hero);
  auto set = std::ranges::find(sets, id, [](auto& one) { return one.GetInt(AE_ID); });
  // A locked set counts as missing, so `change` is not called and the record stays as it was.
  if (set == sets.end() || !set->GetBool(AE_UNLOCKED)) return false;
  change(*set);
  Store(hero, sets);
  return true;
}

void Offer(ServerObject& hero) {
  if (hero.GetInt(CHARACTER_LEVEL) < termsOfSets[0].level || !Of(hero).empty()) return;
  std::vector<ServerObject> sets, types;
  for (const Terms& terms : termsOfSets) {
    int position = int(sets.size()) + 1;
    // The hero's id with one more digit keeps the ids of different heroes apart: position 3 of
    // hero 10007 gets 100073.
    sets.push_back({{AE_ID, hero.GetInt(CHARACTER_ID) * 10 + position},
                    {AE_POSITION, position},
                    {AE_NAME, ""},
                    {AE_UNLOCKED, false},
                    {AE_PRIVATE, false},
                    {AE_BATTLE_TYPE, 0},
                    {AE_VALUE, terms.price},
                    {AE_CURRENCY, terms.currency},
                    {AE_REQUIRED_LEVEL, terms.level},
                    {AE_MOUNT, int64_t{0}},
                    {AE_MOUNT_COSMETIC, int64_t{0}},
                    {CHARACTER_ARMORY_EQUIPMENT, std::vector<int>(8)},
                    {CHARACTER_ARMORY_COSMETICS, std::vector<int>(8)}});
  }
  for (auto name : battleTypes) {
    int id = int(types.size()) + 1;
    types.push_back({{AE_ID, id}, {AE_POSITION, id}, {AE_NAME, name}});
  }
  Store(hero, sets);
  hero.Put(ARMORY_BATTLE_TYPE, ServerObject{{ARMORY_BATTLE_TYPE, types}});
}

ServerObject Unlock(ServerObject& hero, int position, const NewSet& with) {
  // A hero that has reached the level but has no sets yet gets them here. Below that level the
  // list stays empty and at() throws, as it does for a position outside 1 to 5.
  Offer(hero);
  auto sets = Of(hero);
  ServerObject& set = sets.at(position - 1);
  set.Put(AE_UNLOCKED, true)
      .Put(AE_NAME, with.name)
      .Put(AE_PRIVATE, with.isPrivate)
      .Put(CHARACTER_ARMORY_EQUIPMENT, with.gear);
  PutRunes(set, std::vector<int>(9));
  // Runes and enchants start as zeros, nine and six slots, so that Wearing finds full lists in a
  // set that was just unlocked.
  PutEnchants(set, hero, std::vector<int64_t>(6));
  Store(hero, sets);
  return set;
}

ServerObject Wearing(ServerObject hero, int id) {
  for (const auto& set : Of(hero)) {
    if (set.GetInt(AE_ID) != id || !set.GetBool(AE_UNLOCKED)) continue;
    auto enchants = set.GetObject(AE_ENCHANTS).GetObject(ARMORY_ENCHANTS).GetLongs(ARMORY_ENCHANT_SLOTS);
    hero.Put(CHARACTER_EQUIPMENT, set.GetInts(CHARACTER_ARMORY_EQUIPMENT))
        .Put(RUNE_SLOTS, set.GetObject(AE_RUNES).GetInts(RUNE_SLOTS))
        .Put(ENCHANTS, hero.GetObject(ENCHANTS).Put(ENCHANT_SLOTS, enchants))
        .Put(MOUNTS, hero.GetObject(MOUNTS).Put(MOUNT_EQUIPPED, set.GetLong(AE_MOUNT)));
  }
  return hero;
}

void TakeOff(ServerObject& hero, int gear) {
  // Clears every slot with that piece and tells whether there was one, so that the sets are stored
  // again just when one of them has changed.
  auto takeFrom = [gear](ServerObject& record, std::string_view key) {
    auto worn = record.GetInts(key);
    if (std::ranges::count(worn, gear) == 0) return false;
    std::ranges::replace(worn, gear, 0);
    record.Put(key, worn);
    return true;
  };
  takeFrom(hero, CHARACTER_EQUIPMENT);
  auto sets = Of(hero);
  bool changed = false;
  for (auto& set : sets) changed |= takeFrom(set, CHARACTER_ARMORY_EQUIPMENT);
  if (changed) Store(hero, sets);
}

void PutRunes(ServerObject& set, const std::vector<int>& runes) {
  set.Put(AE_RUNES, ServerObject{{AE_ID, set.GetInt(AE_ID)}, {RUNE_SLOTS, runes}});
}

void PutEnchants(ServerObject& set, const ServerObject& hero, const std::vector<int64_t>& uids) {
  auto slotted = hero.GetObject(ENCHANTS).GetObjects(ENCHANT_LIST);
  // Keeps the records of the slotted enchants alone. The uids go in as given, zeros included,
  // because their places are the slots.
  std::erase_if(slotted,
                [&](auto& enchant) { return std::ranges::count(uids, enchant.GetLong(ENCHANT_UID)) == 0; });
  set.Put(AE_ENCHANTS, ServerObject{{ARMORY_ENCHANTS,
                                     ServerObject{{ARMORY_ENCHANT_SLOTS, uids}, {ENCHANT_LIST, slotted}}}});
}

}  // namespace practice::GearSets
