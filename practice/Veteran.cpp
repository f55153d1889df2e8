#include "practice/Veteran.h"

#include "character/Levels.h"
#include "items/ItemRef.h"
#include "net/ServerConstants.h"
#include "practice/GearSets.h"

using namespace stelmaran::ServerConstants;
using stelmaran::ItemRef;

namespace practice {

namespace {

void HoldStack(ServerObject& hero, int id, int type, int qty = 1) {
  auto stacks = hero.GetObjects(CHARACTER_INVENTORY);
  auto same = [&](auto& stack) { return stack.GetInt(ITEM_ID) == id && stack.GetInt(ITEM_TYPE) == type; };
  if (std::ranges::none_of(stacks, same))
    stacks.push_back({{ITEM_ID, id}, {ITEM_TYPE, type}, {ITEM_QTY, qty}});
  hero.Put(CHARACTER_INVENTORY, stacks);
}

void GiveMounts(World& world, ServerObject& hero) {
  std::vector<ServerObject> mounts;
  for (int id : {1, 2}) {
    HoldStack(hero, id, ItemRef::ITEM_TYPE_MOUNT, 0);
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

void GiveRunesAndEnchants(World& world, ServerObject& hero) {
  hero.Put(RUNE_SLOTS, std::vector{1, 0, 0, 0, 6, 0, 0, 0, 0});
  hero.Put(RUNE_SLOTS_MEMORY,
           std::vector<ServerObject>{{{RUNE_SLOT_ID, 0}, {RUNE_SLOT_MEMORY_IDS, std::vector{1, 2}}},
                                     {{RUNE_SLOT_ID, 4}, {RUNE_SLOT_MEMORY_IDS, std::vector{6}}}});
  std::vector<ServerObject> enchants;
  for (auto [kind, each] : {std::pair{1, 1}, {2, 2}, {5, 9}})
    enchants.push_back({{ENCHANT_UID, int64_t{world.records.NextId()}},
                        {ENCHANT_ID, kind},
                        {ENCHANT_POWER, each},
                        {ENCHANT_STAMINA, each},
                        {ENCHANT_AGILITY, each},
                        {ENCHANT_MODIFIERS, std::vector{kind}},
                        {ENCHANT_REROLLS, 0}});
  std::vector<int64_t> slots(6);
  slots[0] = enchants[1].GetLong(ENCHANT_UID);
  hero.Put(ENCHANTS, ServerObject{{ENCHANT_SLOTS, slots}, {ENCHANT_LIST, enchants}});
}

}  // namespace

void OwnWhatIsWorn(ServerObject& hero) {
  for (int id : hero.GetInts(CHARACTER_EQUIPMENT))
    if (id != 0) HoldStack(hero, id, ItemRef::ITEM_TYPE_EQUIPMENT);
}

void OutfitVeteran(World& world, ServerObject& hero) {
  constexpr int level = 30, quill = 20;
  hero.Put(CHARACTER_LEVEL, level)
      .Put(CHARACTER_EXP, stelmaran::Levels::getLevelExp(level))
      .Put(CHARACTER_POINTS, 12);
  hero.Put(CHARACTER_LOGIN_SECONDS, int64_t{47 * 3600 + 12 * 60})
      .Put(CHARACTER_PVE_WINS, 312)
      .Put(CHARACTER_PVE_LOSSES, 19)
      .Put(CHARACTER_DUNGEONS_COMPLETED, 58)
      .Put(CHARACTER_ENEMIES_KILLED, 874)
      .Put(CHARACTER_DAMAGE_GIVEN, int64_t{184'250})
      .Put(CHARACTER_DAMAGE_RECEIVED, int64_t{96'410});
  for (int id : {6, 9, 11, 13, 14, 20, 21, 30, 33, 34, 42, 44, 45, 50, 55, 62, 65, 70, 71, 72, 80, 83})
    HoldStack(hero, id, ItemRef::ITEM_TYPE_EQUIPMENT);
  HoldStack(hero, quill, ItemRef::ITEM_TYPE_CONSUMABLE, 2);
  GiveMounts(world, hero);
  GiveRunesAndEnchants(world, hero);
  GearSets::Offer(hero);
}

}  // namespace practice
