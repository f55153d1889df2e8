// Words for the cast and for walks:
//   mounts 1 2                     it owns one of each
//   runes 0 1 2                    that slot remembers these, and holds the first
//   enchant 2 5 0                  of that kind, with so much of each stat; in that slot, if one follows
//   gearset 9 72 70 71 0 0 0 0     its next set is unlocked, with that gear
#include "practice/GearSets.h"
#include "practice/Ledger.h"
#include "practice/SetUp.h"

using namespace stelmaran::ServerConstants;

namespace practice {

namespace {

// The same id may be given twice: each mount gets its own uid from NextId, and the uid is what
// tells two of a kind apart.
void GiveMounts(World& world, ServerObject& hero, SetUp::Words words) {
  auto mounts = hero.GetObject(MOUNTS).GetObjects(MOUNT_LIST);
  for (int id : SetUp::Numbers(words)) {
    Ledger(world, hero).Give({{id, ItemRef::ITEM_TYPE_MOUNT, 0}});
    mounts.push_back({{MOUNT_UID, int64_t{world.records.NextId()}},
                      {MOUNT_ID, id},
                      {MOUNT_RANK, 1},
                      {MOUNT_POWER_MULT, 0.4f},
                      {MOUNT_STAMINA_MULT, 0.3f},
                      {MOUNT_AGILITY_MULT, 0.3f},
                      {MOUNT_MODIFIERS, std::vector<int>()}});
  }
  hero.Put(MOUNTS, hero.GetObject(MOUNTS).Put(MOUNT_LIST, mounts));
}

// With "runes 0 1 2" slot 0 holds rune 1 and remembers runes 1 and 2.
void GiveRunes(World&, ServerObject& hero, SetUp::Words words) {
  int slot = std::stoi(words.front());
  auto runes = SetUp::Numbers(words.subspan(1)), slotted = hero.GetInts(RUNE_SLOTS);
  auto memory = hero.GetObjects(RUNE_SLOTS_MEMORY);
  // Throws if the hero has no such slot or no rune follows the slot number. Nothing has been put
  // into the record by then.
  slotted.at(slot) = runes.at(0);
  memory.push_back({{RUNE_SLOT_ID, slot}, {RUNE_SLOT_MEMORY_IDS, runes}});
  hero.Put(RUNE_SLOTS, slotted).Put(RUNE_SLOTS_MEMORY, memory);
}

// With "enchant 2 5 0" the hero gets an enchant of kind 2 with 5 of each stat, equipped in slot 0.
void GiveEnchant(World& world, ServerObject& hero, SetUp::Words words) {
  auto numbers = SetUp::Numbers(words);
  int kind = numbers.at(0), each = numbers.at(1);
  int64_t uid = world.records.NextId();
  auto owned = hero.GetObject(ENCHANTS).GetObjects(ENCHANT_LIST);
  auto slots = hero.GetObject(ENCHANTS).GetLongs(ENCHANT_SLOTS);
  owned.push_back({{ENCHANT_UID, uid},
                   {ENCHANT_ID, kind},
                   {ENCHANT_POWER, each},
                   {ENCHANT_STAMINA, each},
                   {ENCHANT_AGILITY, each},
                   {ENCHANT_MODIFIERS, std::vector{kind}},
                   {ENCHANT_REROLLS, 0}});
  // Without a third number the enchant is owned but not equipped. A slot beyond the list throws
  // before the record is changed.
  if (numbers.size() > 2) slots.at(numbers[2]) = uid;
  hero.Put(ENCHANTS, ServerObject{{ENCHANT_SLOTS, slots}, {ENCHANT_LIST, owned}});
}

// The next position is one more than the number of unlocked sets: with two unlocked it is 3, named
// "Gear Set 3". This counts on sets being unlocked in order, without gaps.
void GiveGearSet(World&, ServerObject& hero, SetUp::Words words) {
  int position =
      1 + std::ranges::count_if(GearSets::Of(hero), [](auto& set) { return set.GetBool(AE_UNLOCKED); });
  GearSets::Unlock(hero, position, {fmt::format("Gear Set {}", position), SetUp::Numbers(words)});
}

const SetUp gearWords[] = {
    {"mounts", GiveMounts}, {"runes", GiveRunes}, {"enchant", GiveEnchant}, {"gearset", GiveGearSet}};

}  // namespace

}  // namespace practice
