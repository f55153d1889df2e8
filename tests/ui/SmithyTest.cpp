// The smithy's and the mounts' rules, with the veteran of the sample world.
#include <gtest/gtest.h>

#include "character/Character.h"
#include "companions/mounts/MountSelectWindow.h"
#include "crafting/CraftBook.h"
#include "crafting/recipes/ItemTradeWindow.h"
#include "crafting/smithy/CraftWindow.h"
#include "items/ConsumableBook.h"
#include "items/EquipmentBook.h"
#include "items/MaterialBook.h"
#include "startup/GameData.h"
#include "tests/samples/HeroScreens.h"
#include "tests/support/GameStage.h"
#include "tests/support/SentRequests.h"

using namespace stelmaran;

namespace {

struct SmithyTest : GameStage {
  void SetUp() override {
    GameStage::SetUp();
    GameData::instance().Init();
    hero = &PlayVeteran();
  }
  static WindowGenerator& Windows() { return *GameData::instance().windowGenerator; }

  SentRequests sent;
  Character* hero = nullptr;
};

TEST_F(SmithyTest, TheScarcestIngredientLimitsATrade) {
  const ItemRef *tin = MaterialBook::Lookup(1), *wire = MaterialBook::Lookup(2);
  hero->inventory.setQty(tin, 35);
  hero->inventory.setQty(wire, 7);
  EXPECT_EQ(ItemTradeWindow::CalcMaxAmount({{tin, 10}, {wire, 3}}), 2);
  EXPECT_EQ(ItemTradeWindow::CalcMaxAmount({{tin, 10}, {wire, 0}}), 0);
  EXPECT_EQ(ItemTradeWindow::CalcMaxAmount({}), 0);
}

TEST_F(SmithyTest, WhatIsWornOrLockedIsNotOfferedForMelting) {
  const ItemRef *bow = EquipmentBook::Lookup(12), *helm = EquipmentBook::Lookup(32),
                *axe = EquipmentBook::Lookup(11);
  hero->inventory.setQty(bow, 3);
  hero->inventory.setQty(MountBook::Lookup(6), 1);  // shares its id with a spare bow
  hero->lockedItems = ItemRef::Items{axe};
  auto* smithy = Windows().NewCraftWindow();
  smithy->SetTab(CraftWindow::TAB_EXCHANGE);
  CraftList& grid = *smithy->object()->GetBelow<CraftExchangePanel>()->itemList;
  grid.SelectAll(true);

  auto offered = [&](const ItemRef* item) { return ItemData::getItemRefQuantity(grid.Selection(), item); };
  EXPECT_EQ(offered(bow), 2);
  EXPECT_EQ(offered(helm), 0);
  EXPECT_EQ(offered(axe), 0);
  EXPECT_EQ(offered(MountBook::Lookup(6)), 1);
  EXPECT_EQ(offered(EquipmentBook::Lookup(6)), 1);
}

TEST_F(SmithyTest, TheRecipeFilterTakesAPouchForItsRunes) {
  ItemFilter filter(ItemFilter::TRADE);
  filter.filter = ItemRef::ITEM_TYPE_RUNE;
  EXPECT_FALSE(filter.Hides(*ConsumableBook::Lookup(24)));
  EXPECT_TRUE(filter.Hides(*ConsumableBook::Lookup(2)));
}

TEST_F(SmithyTest, MountsAreSortedByTheRarityOfTheirKind) {
  auto mount = [](int kind, int rank) {
    return std::make_shared<MountData>(kind, MountBook::Lookup(kind), 0.4f, 0.3f, 0.3f,
                                       MountBook::Modifiers(), rank, 0);
  };
  auto yak = mount(1, 3), wolfWithoutStats = mount(2, 9);
  EXPECT_EQ(MountSelectWindow::Sorted({yak, wolfWithoutStats}, MountSelectWindow::SORT_RARITY)[0],
            wolfWithoutStats);
  EXPECT_EQ(MountSelectWindow::Sorted({wolfWithoutStats, yak}, MountSelectWindow::SORT_STATS)[0], yak);
  EXPECT_EQ(yak->getUpgradeRef(), nullptr);
  EXPECT_EQ(mount(1, 2)->getUpgradeRef(), CraftBook::LookupUpgradeLink("mount_2"));
}

}  // namespace
