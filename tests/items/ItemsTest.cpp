/*
 * Loads tiny books from inline XML and checks how items are found, compared, exchanged, named,
 * stacked and sorted, then how rarities, consumables, currency bonuses and timed boosts are read.
 * The books are global: the fixture fills five of them once for its whole suite, and its tests
 * take pointers to the shared items through Find. The suites after it load a book of their own or
 * read their data directly, so they don't rely on the fixture's items.
 */
#include "character/model/slots/RuneBook.h"
#include "data/RarityBook.h"
#include "data/records/ConsumableBookData.h"
#include "data/records/EnchantBookData.h"
#include "data/records/EquipmentBookData.h"
#include "data/records/MaterialBookData.h"
#include "data/records/RarityBookData.h"
#include "engine/motion/Clock.h"
#include "items/model/ItemBook.h"
#include "items/model/ItemData.h"
#include "items/model/RarityRef.h"
#include "items/model/equipment/EquipmentBook.h"
#include "items/model/goods/ConsumableBook.h"
#include "items/model/goods/ConsumableModifierData.h"
#include "items/model/goods/CurrencyBonusRef.h"
#include "items/model/goods/CurrencyBook.h"
#include "items/model/goods/MaterialBook.h"
#include "tests/support/ConvertBook.h"

using namespace stelmaran;
using namespace ServerConstants;

namespace {

// A small world of items: materials 1 to 3, equipment 1 to 3, runes 1, 2 and 7.
class ItemsTest : public testing::Test {
 protected:
  // Runs once before the first test of the suite, not before each one, so a test that changes a
  // shared item has to put it back.
  static void SetUpTestSuite() {
    Convert<&Books::rarityBook>(RarityBook::Init, R"(<data><rarity link="common" textColor="FFFFFF"/>
      <rarity link="epic" textColor="FF00FF"/><rarity link="bound" exchangeable="false"/></data>)");
    // The padded, upper-case TRUE has to count as true, because material 2 is expected to be
    // exchangeable below. Material 3 also says true, but its rarity forbids it.
    Convert<&Books::materialBook>(MaterialBook::Init, R"(<data>
      <material id="1" name="tin scrap" rarity="common"/> <material id="2" name="silver" rarity="epic" exchangeable=" TRUE "/>
      <material id="3" name="star" rarity="bound" exchangeable="true"/></data>)");
    Convert<&Books::equipmentBookData>(EquipmentBook::Init, R"(<data>
      <equipment id="1" name="sword" type="mainhand" power="4" stamina="1" rarity="common"/>
      <equipment id="2" name="axe" type="mainhand" power="9" rarity="common"/>
      <equipment id="3" name="ring" type="ring" rarity="bound" exchangeable="yes"/></data>)");
    // Loaded empty, so that GetAllItems below lists equipment, materials and runes alone.
    Convert<&Books::consumableBook>(ConsumableBook::Init, "<data/>");
    Convert<&Books::runeBookData>(RuneBook::Init, R"(<data>
      <rune id="1" type="Minor"/><rune id="2"/><rune id="7"/></data>)");
  }

  // Takes the type first, while ItemBook::Lookup takes the id first. Both are plain ints, so
  // swapped arguments still compile.
  static const ItemRef* Find(int type, int id) { return ItemBook::Lookup(id, type); }
};

constexpr int EQUIPMENT = ItemRef::ITEM_TYPE_EQUIPMENT, MATERIAL = ItemRef::ITEM_TYPE_MATERIAL,
              RUNE = ItemRef::ITEM_TYPE_RUNE, ARMORY = ItemRef::ITEM_TYPE_ARMORY;

// Puts a space after each id, the last one too. Expected texts therefore end in a space, and an
// empty list gives an empty text.
std::string Ids(const auto& items) {
  std::string text;
  for (auto* item : items) text += fmt::format("{} ", item->id);
  return text;
}

TEST_F(ItemsTest, AreFoundByTypeAndId) {
  // Compares addresses: both ways of looking up must lead to the same object, not to an equal
  // copy.
  EXPECT_EQ(Find(EQUIPMENT, 1), EquipmentBook::Lookup(1));
  // The armory types have no items of their own; they lead to the equipment and to the runes.
  EXPECT_EQ(Find(ARMORY, 1), EquipmentBook::Lookup(1));
  EXPECT_EQ(Find(ItemRef::ITEM_TYPE_ARMORY_RUNE, 7), RuneBook::Lookup(7));
  EXPECT_EQ(ItemBook::Lookup(7, "rune"), RuneBook::Lookup(7));
  // Id 1 exists as equipment, material and rune, so a null here is due to the type and not to the
  // id.
  for (int type : {-1, 0, 20, 21, 99}) EXPECT_FALSE(Find(type, 1)) << type;
  for (auto name : {"Rune", "lost", ""}) EXPECT_FALSE(ItemBook::Lookup(7, name)) << name;
  EXPECT_FALSE(ItemBook::Lookup(7, std::nullopt));

  // Equipment ignores the range: ids 1 to 3 all lie outside 10 to 20 and are still listed.
  EXPECT_EQ(Ids(ItemBook::GetItemsByType(EQUIPMENT, 10, 20)), "1 2 3 ");
  EXPECT_EQ(Ids(ItemBook::GetItemsByType(RUNE)), "1 2 ");  // up to the number of runes
  // Both ends of the range are included, so 2 to 2 yields one rune.
  EXPECT_EQ(Ids(ItemBook::GetItemsByType(RUNE, 2, 2)), "2 ");
  // Listing differs from lookup here: Find knows armory items, but a list by that type stays
  // empty.
  EXPECT_EQ(Ids(ItemBook::GetItemsByType(ARMORY)), "");
  EXPECT_EQ(Ids(ItemBook::GetItemsByType(-1)), "");
  // Goes by type: equipment 1 2 3, materials 1 2 3, then runes 1 2. Rune 7 is left out again, as
  // its id lies above the number of runes.
  EXPECT_EQ(Ids(ItemBook::GetAllItems()), "1 2 3 1 2 3 1 2 ");
}

TEST_F(ItemsTest, AreKnownByTheTypeThatTheyHaveNow) {
  const ItemRef* sword = Find(EQUIPMENT, 1);
  ItemRef armorySword(1, ARMORY);
  EXPECT_FALSE(sword->Equals(&armorySword));
  ItemData stack(sword, 3), before = stack;
  {
    // For the length of this block the shared sword itself counts as an armory item. The stack was
    // made earlier and still follows, since it refers to the sword and keeps no type of its own.
    ItemRole role(*sword, ARMORY);
    EXPECT_TRUE(sword->Equals(&armorySword));
    EXPECT_EQ(stack.toServerObject().GetInt(ITEM_TYPE), ARMORY);
    EXPECT_EQ(stack.power(), 4);
    // Unlike type, this still goes by the equipment type while the role lasts.
    EXPECT_EQ(stack.typeInverse(), -EQUIPMENT);
  }
  // The end of the role's scope has given the sword its old type back.
  EXPECT_FALSE(sword->Equals(&armorySword));
  EXPECT_TRUE(ItemRef::Same(nullptr, nullptr));
  EXPECT_FALSE(ItemRef::Same(nullptr, sword));

  EXPECT_EQ(sword->CompareTo(static_cast<ItemRef*>(nullptr)), -1);
  EXPECT_EQ(sword->CompareTo(Find(EQUIPMENT, 2)), -1);
  // The type outweighs the id: material 1 comes after equipment 2 although its id is smaller.
  EXPECT_EQ(Find(MATERIAL, 1)->CompareTo(Find(EQUIPMENT, 2)), 1);
}

TEST_F(ItemsTest, CanBeExchangedByTheirKindAndRarity) {
  // Without the attribute, equipment and runes can be exchanged and materials can't. A rarity that
  // forbids it wins over the item: material 3 says true and is still refused for being "bound".
  for (auto [type, id, exchangeable] : {std::tuple{EQUIPMENT, 1, true},
                                        {EQUIPMENT, 3, false},
                                        {MATERIAL, 1, false},
                                        {MATERIAL, 2, true},
                                        {MATERIAL, 3, false},
                                        {RUNE, 1, true}})
    EXPECT_EQ(Find(type, id)->exchangeable(), exchangeable) << type << ":" << id;
}

TEST_F(ItemsTest, HaveNamesForTheirTypes) {
  EXPECT_EQ(ItemRef::getItemType("armory"), ARMORY);
  // Names are matched with their case, and an unknown one gives -1.
  EXPECT_EQ(ItemRef::getItemType("Equipment"), -1);
  EXPECT_EQ(ItemRef::getItemLink(ARMORY), "armory");
  EXPECT_EQ(ItemRef::getItemLink(ItemRef::ITEM_TYPE_ARMORY_ENCHANT), "");
  EXPECT_EQ(ItemRef::GetItemName(18), "item_type_18_name");
  // A subtype can change which name is used: type 18 alone has its own name, with subtype 0 it
  // takes that of type 11. Armory items borrow the names of equipment types.
  EXPECT_EQ(ItemRef::GetItemName(18, 0), "item_type_11_name");
  EXPECT_EQ(ItemRef::GetItemName(ARMORY, 3), "equipment_type_3_name");
  EXPECT_EQ(ItemRef::GetItemName(RUNE, 2), "rune_type_2_name");
  // The plural goes by the type alone and drops the subtype 2.
  EXPECT_EQ(ItemRef::GetItemNamePlural(RUNE, 2), "item_type_9_plural_name");
  // The first letter is raised from "silver" in the data, and the colour is the text colour of the
  // rarity "epic".
  EXPECT_EQ(Find(MATERIAL, 2)->coloredName(), "<color=#FF00FF>Silver</color>");
  EXPECT_EQ(CurrencyRef::GetCurrencyName(99), "???");
}

TEST_F(ItemsTest, ComeInStacks) {
  // Each entry reads id:type:quantity. "2:1:3" is three of equipment 2, and "1:2" is material 1
  // without a quantity, which counts as 0.
  auto stacks = ItemData::listFromString("2:1:3,5:99:1,1:2");
  ASSERT_EQ(stacks.size(), 2u);  // there is no type 99
  EXPECT_EQ(stacks[0].itemRef(), Find(EQUIPMENT, 2));
  EXPECT_EQ(stacks[0].qty(), 3);
  EXPECT_EQ(stacks[1].qty(), 0);
  EXPECT_TRUE(ItemData::listFromString("").empty());

  ServerObject message;
  ItemData::listToServerObject(message,
                               {{Find(MATERIAL, 1), 2}, {Find(EQUIPMENT, 1), 1}, {Find(MATERIAL, 2), 7}});
  auto objects = message.GetObjects(ITEM_LIST);
  objects.push_back({{ITEM_ID, 50}, {ITEM_TYPE, MATERIAL}, {ITEM_QTY, 4}});
  // Even an object without any keys takes a place in the list: three sent, one unknown and this
  // one make five.
  objects.push_back({});
  auto received = ItemData::listFromServerObject({{ITEM_LIST, objects}});
  ASSERT_EQ(received.size(), 5u);
  EXPECT_TRUE(received[0].Equals({Find(MATERIAL, 1), 2}));
  EXPECT_FALSE(received[0].Equals({Find(MATERIAL, 1), 3}));
  EXPECT_FALSE(received[3].itemRef());  // an item that this client doesn't know
  EXPECT_EQ(received[3].qty(), 4);
  EXPECT_EQ(ItemData::getItemRefQuantity(received, Find(MATERIAL, 2)), 7);
  // Two of the received stacks have no item, yet asking for null doesn't match them.
  EXPECT_EQ(ItemData::getItemRefQuantity(received, nullptr), 0);
  EXPECT_FALSE(ItemData::listHasItem(received, Find(EQUIPMENT, 2)));
  // The first list is what was given and the second what was gained. The unknown item in
  // received[3] is passed over.
  EXPECT_EQ(ItemData::parseSummary({received[0]}, {received[1], received[3]}), "-2 tin scrap, +1 sword");
  EXPECT_EQ(ItemData::parseSummary({}, {}), "");
}

TEST_F(ItemsTest, TheBestLootComesFirst) {
  ItemData cosmetic(Find(EQUIPMENT, 2), 1);
  // Affects this stack only: its total becomes 0, while the other stack of the same axe keeps its
  // 9.
  cosmetic.SetCosmeticStats();
  auto loot = ItemData::SortLoot({{Find(MATERIAL, 1), 1},
                                  {Find(EQUIPMENT, 1), 1},
                                  cosmetic,
                                  {Find(EQUIPMENT, 2), 2},
                                  {Find(MATERIAL, 2), 1}});
  std::string order;
  for (const auto& stack : loot) order += fmt::format("{}:{}={} ", stack.type(), stack.id(), stack.total());
  // Rarity comes first, so the epic material leads with a total of 0. The common ones follow by
  // falling total: axe 9, sword 4 + 1 = 5, then the two zeros, where the cosmetic axe precedes the
  // material although it stood behind it in the input.
  EXPECT_EQ(order, "2:2=0 1:2=9 1:1=5 1:2=0 2:1=0 ");
}

TEST(RarityRefTest, HasItsColours) {
  Convert<&Books::rarityBook>(RarityBook::Init, R"(<data>
    <rarity link="a" captureSuccessPerc="100" textColor="00FF80" objectColor="000010"/>
    <rarity link="b" captureSuccessPerc="99.5"/><rarity link="c" captureSuccessPerc="30"/>
    <rarity link="d" captureSuccessPerc="29.9"/><rarity link="e" captureSuccessPerc="15"/>
    <rarity link="f" captureSuccessPerc="14"/></data>)");
  auto* first = RarityBook::LookupID(0);
  EXPECT_EQ(first->objectColor, "00FF80");
  EXPECT_TRUE(first->textColorUint == 0xFF80 && first->objectColorUint == 0x10);
  int id = 0;
  // The limits belong to the better colour: 100 is green, 30 up to below 100 yellow, 15 up to
  // below 30 orange, and less is red. Ids count from 0 in the order of the data.
  for (auto text : {"#00FF00>100", "#FFFF00>99.5", "#FFFF00>30", "#FF9900>29.9", "#FF9900>15", "#FF0000>14"})
    EXPECT_EQ(RarityBook::LookupID(id++)->getCaptureSuccessString(), fmt::format("<color={}</color>", text));
  EXPECT_TRUE(first->Equals(first) && !first->Equals(nullptr));
  EXPECT_EQ(first->CompareTo(nullptr), -1);
  EXPECT_EQ(RarityBook::LookupID(1)->CompareTo(first), 1);
}

TEST(ConsumableBookTest, KnowsWhatCanBeUsed) {
  Convert<&Books::consumableBook>(ConsumableBook::Init, R"(<data>
    <consumable id="5" type="LOOT" viewable="no" hidden="1" requiredZone="x"/> <consumable id="2" type="healingpotion"/>
    <consumable id="9" type="soup" consumableItemType="rune" forceConsume="TRUE"/> <consumable id="1" type="loot"/></data>)");
  auto* chest = ConsumableBook::Lookup(5);
  // The type is read whatever its case, "LOOT" like "loot".
  EXPECT_EQ(chest->subtype(), ConsumableRef::CONSUMABLE_TYPE_LOOT);
  EXPECT_TRUE(chest->inventoryUsable());
  EXPECT_FALSE(chest->viewable);
  EXPECT_TRUE(chest->displayQty);
  EXPECT_TRUE(chest->hidden);
  // A zone that isn't a number counts as 0 and doesn't stop the book from loading.
  EXPECT_EQ(chest->requiredZone, 0);
  auto* soup = ConsumableBook::Lookup(9);
  // An unknown type keeps the entry in the book, with -1 as its type.
  EXPECT_EQ(soup->consumableType, -1);
  EXPECT_FALSE(soup->inventoryUsable());
  EXPECT_EQ(soup->consumableItemType, RUNE);
  EXPECT_TRUE(soup->forceConsume);
  // The result keeps the order of the data, neither that of the ids nor that of the types asked
  // for. So the first of type 4 is 5, not 1.
  EXPECT_EQ(Ids(ConsumableBook::GetConsumablesByTypes({4, 2})), "5 2 1 ");
  EXPECT_EQ(Ids(ConsumableBook::GetConsumablesByTypes({})), "");
  EXPECT_EQ(ConsumableBook::GetFirstConsumableByType(4), chest);
  EXPECT_FALSE(ConsumableBook::GetFirstConsumableByType(1));
  EXPECT_EQ(chest->CompareTo(ConsumableBook::Lookup(1)), 1);
  EXPECT_EQ(chest->CompareTo(ConsumableBook::Lookup(2)), 1);
}

TEST(CurrencyBonusRefTest, MultipliesTheEntry) {
  auto book = RecordReader::Read<BaseEventBookData>(R"(<data><bonuses><bonus id="3" multiplier="2" rolls="4">
    <modifiers><modifier type="lootrolls" value="1"/></modifiers></bonus><bonus id="3" multiplier="9"/></bonuses></data>)");
  auto bonuses = CurrencyBonusRef::FromXMLData(book->bonuses);
  // Both entries have the id 3: the first one stays, with its multiplier 2, and the later 9 is
  // dropped.
  ASSERT_EQ(bonuses.size(), 1);
  EXPECT_EQ(bonuses.Find(3)->multiplier, 2);
  EXPECT_EQ(bonuses.Find(3)->modifiers.size(), 1u);
}

TEST(ConsumableModifierDataTest, RunsOut) {
  Convert<&Books::consumableBook>(ConsumableBook::Init, "<data><consumable id='5' type='modifiers'/></data>");
  std::vector<ServerObject> boosts{{{ITEM_ID, 5}, {ITEM_MILLISECONDS, int64_t{60000}}},
                                   {{ITEM_ID, 6}, {ITEM_MILLISECONDS, int64_t{1}}}};
  auto list = ConsumableModifierData::listFromServerObject({{CHARACTER_CONSUMABLE_MODIFIERS, boosts}});
  ASSERT_EQ(list.size(), 1u);  // the game data has no other
  // The seconds add up from row to row: 0, 30 and 61 in all. Of 60000 ms that leaves 60000, 30000
  // and -1000, so the rest goes below zero and doesn't stop there.
  for (auto [seconds, left, active] : {std::tuple{0, 60000, true}, {30, 30000, true}, {31, -1000, false}}) {
    for (int i = 0; i < seconds * 4; ++i) engine::Clock::Advance(0.25);
    EXPECT_NEAR(list[0]->getMillisecondsRemaining(), left, 10);
    EXPECT_EQ(list[0]->isActive(), active);
  }
  auto same = ConsumableModifierData::fromServerObject(boosts[0]);
  EXPECT_TRUE(ConsumableModifierData::listContainsData(list, list[0].get()));
  // An entry made from the same message isn't found, so sharing the item id is not enough to be
  // contained.
  EXPECT_FALSE(ConsumableModifierData::listContainsData(list, same.get()));
}

}  // namespace
