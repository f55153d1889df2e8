// For heroes who have very much:
//   plenty items 3000         as many stacks, of gear, materials and the like in turn
//   plenty mounts 1000        likewise gearsets and friends
#include "practice/Folk.h"
#include "practice/GearSets.h"
#include "practice/Ledger.h"
#include "practice/SetUp.h"

using namespace stelmaran::ServerConstants;

namespace practice {

namespace {

// Gathers the items the books know up to the highest id, each with its id as the amount: item 7
// comes as a stack of 7.
void FillBag(World& world, ServerObject& hero, int count) {
  constexpr int highestID = 200;
  Stacks kinds;
  for (int type : {ItemRef::ITEM_TYPE_EQUIPMENT, ItemRef::ITEM_TYPE_MATERIAL, ItemRef::ITEM_TYPE_RUNE,
                   ItemRef::ITEM_TYPE_FISH, ItemRef::ITEM_TYPE_BAIT})
    for (int id = 1; id <= highestID; ++id)
      if (world.books.Item(id, type)) kinds.push_back({id, type, id});
  auto bag = hero.GetObjects(CHARACTER_INVENTORY);
  // Goes round the kinds in turn: with 450 of them, 3000 stacks are six rounds and 300 more.
  // Repeats aren't merged, so the bag holds several stacks of one item, of which Ledger::Count
  // sees the first.
  for (int i = 0; i < count; ++i) bag.push_back(kinds[size_t(i) % kinds.size()].toServerObject());
  hero.Put(CHARACTER_INVENTORY, bag);
}

// Copies the hero's first mount and gives each copy a uid of its own from the records.
void GiveMounts(World& world, ServerObject& hero, int count) {
  auto mounts = hero.GetObject(MOUNTS).GetObjects(MOUNT_LIST);
  if (mounts.empty()) throw std::runtime_error("it has no mount to begin with");
  for (int i = 0; i < count; ++i)
    mounts.push_back(ServerObject(mounts.front()).Put(MOUNT_UID, int64_t{world.records.NextId()}));
  hero.Put(MOUNTS, hero.GetObject(MOUNTS).Put(MOUNT_LIST, mounts));
}

void AddGearSets(World&, ServerObject& hero, int count) {
  GearSets::Unlock(hero, 1, {"Gear Set 1", hero.GetInts(CHARACTER_EQUIPMENT)});
  auto sets = GearSets::Of(hero);
  // Ids go on from the last set, while position and name follow the number of sets: after 3 sets,
  // the last with id 4, comes id 5 as "Gear Set 4".
  int64_t first = sets.back().GetInt(AE_ID) + 1;
  for (int i = 0; i < count; ++i)
    sets.push_back(ServerObject(sets.front())
                       .Put(AE_ID, int(first + i))
                       .Put(AE_POSITION, int(sets.size()) + 1)
                       .Put(AE_NAME, fmt::format("Gear Set {}", sets.size() + 1)));
  GearSets::Store(hero, sets);
}

// Doubles of the folk, who are never online.
void AddFriends(World& world, ServerObject& hero, int count) {
  // A second run starts at the same id again, writes over the earlier doubles and lists them as
  // friends once more.
  constexpr int firstID = 800'001;
  auto friends = hero.GetObjects(CHARACTER_FRIENDS);
  for (int i = 0; i < count; ++i) {
    ServerObject twin = Folk()[size_t(i) % Folk().size()];
    // The folk repeat when count exceeds their number, so the index keeps the names apart.
    twin.Put(CHARACTER_NAME, fmt::format("{}{}", twin.GetText(CHARACTER_NAME), i))
        .Put(CHARACTER_ID, firstID + i)
        .Put(PLAYER_ID, firstID + i);
    world.records.Put(fmt::format("hero/{}", firstID + i), twin);
    friends.push_back({{CHARACTER_ID, firstID + i}});
  }
  hero.Put(CHARACTER_FRIENDS, friends);
}

const SetUp plentyWord{
    "plenty", [](World& world, ServerObject& hero, SetUp::Words words) {
      using Fill = void (*)(World&, ServerObject&, int);
      const std::map<std::string, Fill> lists{
          {"items", FillBag}, {"mounts", GiveMounts}, {"gearsets", AddGearSets}, {"friends", AddFriends}};
      // An unknown list makes at() throw before anything is changed.
      lists.at(words.front())(world, hero, SetUp::Numbers(words.subspan(1)).at(0));
    }};

}  // namespace

}  // namespace practice
