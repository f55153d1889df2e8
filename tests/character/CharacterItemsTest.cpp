/*
 * Tests how a hero gains, loses and counts items, and whom that is told to. Currencies go into
 * values of the hero's own, other items into stacks of the inventory, and an item of the guild
 * type makes no stack. A whole list of changes is announced to listeners at once. Loot from a
 * dungeon is noted separately for that dungeon and kept on the device, so it can be read again on
 * returning there.
 */
#include "character/model/CharacterItems.h"

#include <gmock/gmock.h>

#include "character/model/Character.h"
#include "companions/model/FamiliarStable.h"
#include "data/records/MaterialBookData.h"
#include "device/DeviceStore.h"
#include "dungeon/Dungeon.h"
#include "items/model/goods/CurrencyBook.h"
#include "items/model/goods/MaterialBook.h"
#include "session/Project.h"
#include "startup/GameData.h"
#include "tests/support/ConvertBook.h"

using namespace stelmaran;
using testing::ElementsAre;

namespace {

// Ore and rune share the id 7 on purpose: a search that ignored the type would mix them up.
const ItemRef ore(7, ItemRef::ITEM_TYPE_MATERIAL), rune(7, ItemRef::ITEM_TYPE_RUNE),
    hall(1, ItemRef::ITEM_TYPE_GUILD);
ItemRef Currency(int id) { return {id, ItemRef::ITEM_TYPE_CURRENCY}; }

struct Announced : engine::Mortal {
  explicit Announced(Character& hero) {
    hero.AddListener(CharacterEvent::INVENTORY_CHANGE, this, [this] { ++times; });
  }
  int times = 0;
};

TEST(CharacterItemsTest, CountsCurrenciesInItsRecord) {
  // After 5 are there, 30 are added and 10 are taken: what the hero has, and what items count of it.
  struct {
    int id;
    int (*has)(const Character&);
    int left, counted;
  } cases[] = {{1, [](auto& h) { return h.gold(); }, 25, 25},
               {2, [](auto& h) { return h.credits(); }, 25, 25},
               {3, [](auto& h) { return int(h.exp()); }, 25, 0},
               {4, [](auto& h) { return h.energy(); }, 25, 25},
               {5, [](auto& h) { return h.tickets(); }, 25, 25},
               {6, [](auto& h) { return h.points(); }, 25, 25},
               {8, [](auto& h) { return h.shards(); }, 25, 25},
               {9, [](auto& h) { return h.tokens(); }, 35, 0},
               {10, [](auto& h) { return h.badges(); }, 25, 25},
               {12, [](auto& h) { return h.changename(); }, 25, 25},
               {13, [](auto& h) { return h.extraInfo.seals(); }, 25, 25},
               {7, [](auto&) { return 0; }, 0, 0},
               {11, [](auto&) { return 0; }, 0, 0}};
  // 5 + 30 - 10 leaves 25. Tokens can be added but not taken this way, so they end at 35, and
  // neither they nor experience are counted as items. Ids 7 and 11 are kept nowhere.
  for (auto& c : cases) {
    Character hero;
    auto currency = Currency(c.id);
    hero.addItem({&currency, 5});
    hero.addItem({&currency, 30});
    hero.removeItem({&currency, 10});
    EXPECT_EQ(c.has(hero), c.left) << c.id;
    EXPECT_EQ(hero.getItemQty(&currency), c.counted) << c.id;
    // No currency may end up as a stack, not even those that the hero has no value for.
    EXPECT_TRUE(hero.inventory.items.empty()) << c.id;
  }
}

TEST(CharacterItemsTest, KeepsAnEmptyStackOfWhatItOnceHad) {
  Character hero;
  EXPECT_FALSE(hero.inventory.hasOwnedItem(&ore));
  hero.addItem({&ore, 3});
  hero.removeItem({&ore, 3});
  EXPECT_EQ(hero.getItemQty(&ore), 0);
  EXPECT_TRUE(hero.inventory.hasOwnedItem(&ore));
  // Taking from an empty stack must not bring it to -1, or the 2 added next would count as 1.
  hero.removeItem({&ore, 1});
  hero.addItem({&ore, 2});
  EXPECT_EQ(hero.getItemQty(&ore), 2) << "nothing is taken from an empty stack";
  EXPECT_EQ(hero.inventory.items.size(), 1);

  EXPECT_FALSE(hero.hasRuneOrHad());
  hero.addItem({&rune, 1});
  // The emptied stack is what later tells that the hero once had a rune, so it must not be erased.
  hero.removeItem({&rune, 1});
  EXPECT_TRUE(hero.hasRuneOrHad());
  hero.addItem({&hall, 1});
  EXPECT_EQ(hero.inventory.items.size(), 2) << "the guild's items aren't the hero's";
}

TEST(CharacterItemsTest, TakesFromTheStackThatHasSome) {
  Character hero;
  hero.inventory.items = {{&ore, 0}, {&ore, 5}};  // as a server may list them
  // The first stack of ore is empty. Stopping at it would take nothing; the 2 come out of the
  // second, which leaves 3.
  hero.removeItem({&ore, 2});
  EXPECT_EQ(hero.getItemQty(&ore), 3);
}

TEST(CharacterItemsTest, TellsThePublisherOfItsStacks) {
  Character hero;
  hero.addItems({{&ore, 3}, {&rune, 1}});
  auto told = hero.inventory.statItems(&hero, ItemRef::ITEM_TYPE_MATERIAL);
  // Compared as text, so the order of the fields matters as well as their values.
  EXPECT_EQ(JsonText(told), R"([{"item_id":7,"item_name":"","quantity":3,"upgrade_level":0,"rarity":0,)"
                            R"("type":2,"tier":0,"is_equipped":false}])");
  // Without a type both stacks are listed, and the hero may be null.
  EXPECT_EQ(hero.inventory.statItems(nullptr).size(), 2);
}

TEST(CharacterItemsTest, AnnouncesAListOnce) {
  Character hero;
  Announced announced(hero);
  auto gold = Currency(1);
  // The entry without an item is skipped and the currency goes elsewhere, yet the list still makes
  // a single announcement.
  hero.addItems({{&ore, 3}, {nullptr, 1}, {&gold, 2}});
  EXPECT_EQ(announced.times, 1);
  hero.addItems({}), hero.removeItems({}), hero.updateInventoryItems({});
  EXPECT_EQ(announced.times, 1);
  hero.removeItem({&rune, 1});
  EXPECT_EQ(announced.times, 2) << "even when it had none";
  // Unlike addItems this sets the quantity, so 3 becomes 9 and not 12.
  hero.updateInventoryItems({{&ore, 9}, {&gold, 4}});
  EXPECT_EQ(hero.getItemQty(&ore), 9);
  EXPECT_EQ(hero.gold, 2) << "currencies are no stacks";
  EXPECT_EQ(announced.times, 3);
}

TEST(CharacterItemsTest, FindsStacksByType) {
  Character hero;
  hero.addItems({{&ore, 3}, {&rune, 0}});
  EXPECT_EQ(hero.inventory.getItemTypeQty(ItemRef::ITEM_TYPE_MATERIAL), 3);
  // The rune's stack holds 0: it is known, but doesn't count among the items the hero has now.
  EXPECT_EQ(hero.inventory.GetKnownItemsByType(ItemRef::ITEM_TYPE_RUNE).size(), 1);
  EXPECT_EQ(hero.inventory.GetItemsByType(ItemRef::ITEM_TYPE_RUNE).size(), 0);
  // Ore has the same id and comes first, yet the rune is found, even with its stack empty.
  EXPECT_EQ(hero.inventory.getItemAdgorPurchase(7)->itemRef(), &rune);
  EXPECT_EQ(hero.inventory.getFirstItemByType(ItemRef::ITEM_TYPE_MATERIAL)->itemRef(), &ore);
}

TEST(CharacterItemsTest, RemembersTheLootOfItsDungeon) {
  DeviceStore::Open("");
  Convert<&Books::materialBook>(MaterialBook::Init, "<data><material id='1'/><material id='2'/></data>");
  auto& project = *(GameData::instance().PROJECT = std::make_unique<Project>());
  auto& hero = *(project.character = std::make_unique<Character>(3));
  auto *tin = MaterialBook::Lookup(1), *silk = MaterialBook::Lookup(2);
  ASSERT_TRUE(tin && silk);

  hero.addItems({{tin, 1}}, true);
  EXPECT_THAT(hero.dungeonLootItems(), testing::IsEmpty()) << "outside there is no loot";

  const DungeonRef cave(4), crypt(5);
  auto* dungeon = engine::Object::New("dungeon")->Add<Dungeon>();
  dungeon->dungeonType = Dungeon::TYPE_ZONE;
  // The dungeon keeps just the address, so cave and crypt must outlive it.
  dungeon->dungeonRef = &cave;
  project.dungeon = dungeon;
  // The flag marks the items as loot: tin gives 1 + 4 = 5 and silk 2. The 8 tin added next without
  // it don't count, nor does the one gained outside.
  hero.addItems({{tin, 1}, {silk, 2}, {tin, 4}}, true);
  hero.addItems({{tin, 8}});
  auto loot = [&] {
    std::map<int, int> quantities;
    for (auto& stack : hero.dungeonLootItems()) quantities[stack.itemRef()->id] = stack.qty();
    return quantities;
  };
  EXPECT_THAT(loot(), ElementsAre(std::pair(1, 5), std::pair(2, 2)));
  dungeon->dungeonRef = &crypt;
  EXPECT_TRUE(loot().empty());
  dungeon->dungeonRef = &cave;
  EXPECT_EQ(loot().size(), 2) << "the device still knows it";
  hero.clearDungeonLootItems();
  EXPECT_TRUE(loot().empty());
  dungeon->object()->Destroy();
  // The names project and hero refer into this object, so nothing may use them once it is gone.
  GameData::instance().PROJECT = nullptr;
}

}  // namespace
