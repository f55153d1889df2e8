/*
 * Checks the rules of items without any window: what they cost, whether they can be bought,
 * upgraded or reforged, which action they offer and how they travel in messages. The answers come
 * from several books at once, which are converted from short XML texts for the whole suite, and
 * from the hero, who is made anew for each test with empty gear. A temporary ItemRole can make an
 * item count as part of the armory, and two of the tests depend on where it ends.
 */
#include "character/model/Character.h"
#include "crafting/model/CraftBook.h"
#include "data/records/BoosterBookData.h"
#include "data/records/EquipmentBookData.h"
#include "data/records/GuildBookData.h"
#include "data/records/MaterialBookData.h"
#include "items/actions/ItemActionBase.h"
#include "items/model/armory/Armory.h"
#include "items/model/equipment/EquipmentBook.h"
#include "items/model/goods/ConsumableBook.h"
#include "items/model/goods/MaterialBook.h"
#include "items/model/goods/WalletBook.h"
#include "session/Project.h"
#include "social/model/guild/GuildShopBook.h"
#include "startup/Current.h"
#include "startup/GameData.h"
#include "store/model/ShopBook.h"
#include "tests/support/ConvertBook.h"

using namespace stelmaran;
using namespace ServerConstants;

namespace {

// What a hero can do with its items: a chain of swords (1, 2, 3 or 4), an axe (5), materials and a chest.
class ItemUseTest : public testing::Test {
 protected:
  static void SetUpTestSuite() {
    // Sword 1 leads to 2 and 4, and 2 leads to 3. "Forge" finds the recipe "forge" below, so case
    // does not matter, while "lost" has no recipe. Sword 2 also names itself as a reforge, which
    // must not show up in the results.
    Convert<&Books::equipmentBookData>(EquipmentBook::Init, R"(<data>
      <equipment id="1" type="mainhand" costGold="5"><upgrade id="2" link="Forge"/><upgrade id="4" link="lost"/></equipment>
      <equipment id="2"><upgrade id="3" link="lost"/><reforge id="5"/><reforge id="2"/></equipment>
      <equipment id="3"/><equipment id="4"/><equipment id="5" type="mainhand"/></data>)");
    Convert<&Books::materialBook>(MaterialBook::Init, R"(<data>
      <material id="1" costGold="15" costCredits="1"/><material id="2" costCredits="4" unique="true"/><material id="3"/></data>)");
    Convert<&Books::consumableBook>(ConsumableBook::Init, R"(<data>
      <consumable id="1" type="loot"/><consumable id="2" type="key"/><consumable id="3" type="loot" viewable="false"/></data>)");
    // The trade consumes material 1 and consumable 2 and yields material 3. Being an ingredient is
    // what makes an item tradable; being the result is not.
    Convert<&Books::craftBook>(CraftBook::Init, R"(<data>
      <upgrades><upgrade link="forge"><requirements><item id="1" type="material" qty="3"/></requirements></upgrade></upgrades>
      <trades><trade><requirements><item id="1" type="material" qty="1"/><item id="2" type="consumable" qty="1"/></requirements>
        <result><item id="3" type="material" qty="2"/></result></trade></trades></data>)");
    // Material 1 is listed in both the sales and the rotations, so the tests can tell which of the
    // two wins.
    Convert<&Books::shopBook>(ShopBook::Init, R"(<data>
      <sales><item id="1" type="equipment" mult="0.5"/><item id="1" type="material" mult="0.5"/></sales>
      <rotations><item id="3" type="material" mult="9"/><item id="1" type="material" mult="0"/></rotations></data>)");
    // Material 3 has no price of its own and can be had for honor only.
    Convert<&Books::guildShopBook>(GuildShopBook::Init,
                                   "<data><item id='3' type='material' costHonor='7'/></data>");
    Convert<&Books::walletBookData>(WalletBook::Init, R"(<data><nftitems><nft identifier="a">
      <item id="3" type="equipment"><qty>5</qty></item></nft></nftitems></data>)");
  }
  // The project must come first, as it owns the character, and the equipment must exist before a
  // test puts anything on.
  void SetUp() override {
    GameData::instance().PROJECT = std::make_unique<Project>();
    Current::project().character = std::make_unique<Character>(1, 1);
    hero().equipment = std::make_shared<Equipment>();
  }
  void TearDown() override { GameData::instance().PROJECT.reset(); }

  static Character& hero() { return *Current::project().character; }
  // Dereferences the lookup at once, so it may be used only with ids that are in the XML above.
  static const EquipmentRef& Sword(int id) { return *EquipmentBook::Lookup(id); }
  static const MaterialRef& Material(int id) { return *MaterialBook::Lookup(id); }
};

TEST_F(ItemUseTest, SalesChangePrices) {
  EXPECT_EQ(Sword(1).costGold(), 2);  // halves go to the even number
  // 15 * 0.5 = 7.5 becomes 8, again the even neighbour. The one credit becomes 0.5 and so 0, which
  // is why gold is the only currency named for this material.
  EXPECT_EQ(Material(1).costGold(), 8);
  EXPECT_EQ(Material(1).costCredits(), 0);
  EXPECT_EQ(Material(1).getCostClasses(), ItemRef::CurrencyGoldTile);
  EXPECT_EQ(Material(2).getCostClasses(), ItemRef::CurrencyCreditsTile);
  // The price is rounded for a single item and then multiplied: 8 * 3 = 24, whereas half of 45
  // would be 22.5. Material 2 is not on sale and costs 4 * 3 = 12 credits. Currency 7 is the
  // guild's honor, 7 * 3 = 21, and a currency in which an item is not sold gives 0.
  for (auto [id, currency, cost] :
       {std::tuple{1, 1, 24}, {1, 2, 0}, {2, 2, 12}, {3, 7, 21}, {1, 7, 0}, {1, 5, 0}})
    EXPECT_EQ(Material(id).getCost(currency, 3), cost) << id << " in " << currency;

  hero().shopRotationID = 1;  // what the server has chosen for the hero goes before the sales
  // The rotation's factor 0 replaces the sale's 0.5. An item whose prices are all 0 is not free
  // but cannot be bought.
  EXPECT_EQ(Material(1).costGold(), 0);
  EXPECT_FALSE(Material(1).getPurchasable());
  EXPECT_TRUE(Material(3).getPurchasable()) << "by the guild";
}

TEST_F(ItemUseTest, SellsOnlyOneOfAUniqueItem) {
  EXPECT_TRUE(Material(2).allowPurchase());
  // Owning one is enough to forbid the next, because the material is marked unique.
  hero().addItem({&Material(2), 1});
  EXPECT_FALSE(Material(2).allowPurchase());
  EXPECT_FALSE(Sword(5).allowPurchase()) << "nobody sells it";
}

TEST_F(ItemUseTest, UpgradesAndReforges) {
  // Writes the ids in the order of the list, each followed by a blank, so that order and number
  // are compared too.
  auto ids = [](const ItemRef::Items& items) {
    std::string text;
    for (auto* item : items) text += fmt::format("{} ", item->id);
    return text;
  };
  // The rank counts steps along the chain: one step from 1 reaches 2 and 4, two steps reach 3 by
  // way of 2.
  EXPECT_EQ(ids(Sword(1).getRankUpgrades(1)), "2 4 ");
  EXPECT_EQ(ids(Sword(1).getRankUpgrades(2)), "3 ");
  // Sword 4 is not named as a reforge of 2; it is added because both are upgrades of 1. Sword 5
  // comes from the list.
  EXPECT_EQ(ids(Sword(2).getReforgeableItems()), "4 5 ");
  EXPECT_EQ(ids(Sword(1).getReforgeableItems()), "");

  // Sword 3 has nothing to become, and a stack of 0 does not count as owned, which leaves Sword 4.
  hero().addItems({{&Sword(3), 1}, {&Sword(4), 1}, {&Sword(2), 0}});
  auto reforgable = hero().inventory.getReforgableItems();
  ASSERT_EQ(reforgable.size(), 1);
  EXPECT_EQ(reforgable[0]->id(), 4) << "into its sister of the same rank";

  EXPECT_FALSE(Sword(1).canUpgrade());
  // Three pieces are just what the recipe "forge" asks for.
  hero().addItem({&Material(1), 3});
  EXPECT_TRUE(Sword(1).canUpgrade());
  EXPECT_FALSE(Sword(2).canUpgrade()) << "there is no such recipe";
  // The index starts at 0, so 1 is the second upgrade. An index outside the list gives null, also
  // a negative one.
  EXPECT_EQ(Sword(1).getUpgradeRef(1)->itemID, 4);
  EXPECT_FALSE(Sword(1).getUpgradeRef(2));
  EXPECT_FALSE(Sword(1).getUpgradeRef(-1));
}

TEST_F(ItemUseTest, OffersWhatAnItemIsFor) {
  using Action = ItemActionBase;
  // Without a hero nothing can be worn, so the sword is offered for equipping.
  EXPECT_EQ(Sword(1).getItemTooltipType(nullptr), Action::TYPE_EQUIP);
  hero().equipment->equipItem(&Sword(1));
  EXPECT_EQ(Sword(1).getItemTooltipType(&hero()), Action::TYPE_UNEQUIP);
  EXPECT_EQ(Sword(2).getItemTooltipType(&hero()), Action::TYPE_EQUIP);

  // As long as this object exists, Sword 1 counts as an item of the armory. It sits in an optional
  // so that the role can be ended in the middle of the test.
  std::optional<ItemRole> role(std::in_place, Sword(1), ItemRef::ITEM_TYPE_ARMORY);
  EXPECT_EQ(Sword(1).getItemTooltipType(&hero()), Action::TYPE_EQUIP) << "now the current set of gear counts";
  // An armory without any set is treated like no armory: the sword can still only be put on.
  hero().armory = std::make_shared<Armory>();
  EXPECT_EQ(Sword(1).getItemTooltipType(&hero()), Action::TYPE_EQUIP);
  hero().armory->armoryEquipmentSlots.push_back(std::make_shared<ArmoryEquipment>());
  // Once the sword lies in the current set, the offer turns round, as it did with the worn gear
  // before.
  hero().armory->armoryEquipmentSlots[0]->armorySlots[0] = &Sword(1);
  EXPECT_EQ(Sword(1).getItemTooltipType(&hero()), Action::TYPE_UNEQUIP);
  role.reset();

  // Loot is used, and ingredients of the trade are offered for trading. Material 3 is only a
  // result and offers nothing.
  EXPECT_EQ(ConsumableBook::Lookup(1)->getItemTooltipType(&hero()), Action::TYPE_USE);
  EXPECT_EQ(ConsumableBook::Lookup(2)->getItemTooltipType(&hero()), Action::TYPE_TRADE);
  EXPECT_EQ(Material(1).getItemTooltipType(&hero()), Action::TYPE_TRADE);
  EXPECT_EQ(Material(3).getItemTooltipType(&hero()), Action::TYPE_NONE);

  // Contents require the type loot, and viewable="false" hides them even then.
  EXPECT_TRUE(ConsumableBook::Lookup(1)->hasContents());
  EXPECT_FALSE(ConsumableBook::Lookup(2)->hasContents());
  EXPECT_FALSE(ConsumableBook::Lookup(3)->hasContents());
  // Found through the wallet book, which names equipment 3; the equipment entry itself says
  // nothing about it.
  EXPECT_TRUE(Sword(3).isNFT());
  EXPECT_FALSE(Sword(2).isNFT());
}

TEST_F(ItemUseTest, MessagesNameItemsByTheirOwnType) {
  std::optional<ItemRole> role(std::in_place, Sword(1), ItemRef::ITEM_TYPE_ARMORY);
  ServerObject message;
  // The list writes the item's own type although the role is in force, while ItemData below writes
  // the type of the role. The null in the middle is left out of the message.
  ItemRef::listToServerObject(message, {&Sword(1), nullptr, &Material(2)}, CHARACTER_LOCKED_ITEMS);
  EXPECT_EQ(message.GetObjects(CHARACTER_LOCKED_ITEMS)[0].GetInt(ITEM_TYPE), ItemRef::ITEM_TYPE_EQUIPMENT);
  EXPECT_EQ(ItemData(&Sword(1), 1).toServerObject().GetInt(ITEM_TYPE), ItemRef::ITEM_TYPE_ARMORY);
  // Ends the role first, then reads the list back: two items return in their order, without a gap
  // for the null.
  role.reset();
  EXPECT_EQ(ItemRef::listFromServerObject(message, CHARACTER_LOCKED_ITEMS),
            (ItemRef::Items{&Sword(1), &Material(2)}));
  // An object that names no item gives null and not a failure.
  EXPECT_FALSE(ItemRef::fromServerObject({}));
}

}  // namespace
