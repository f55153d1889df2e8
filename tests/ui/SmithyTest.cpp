// The smithy's and the mounts' rules, with the veteran of the sample world.
#include <gtest/gtest.h>

#include "character/model/Character.h"
#include "companions/model/FamiliarBook.h"
#include "companions/model/FamiliarStable.h"
#include "companions/model/FusionBook.h"
#include "companions/mounts/MountSelectWindow.h"
#include "crafting/model/CraftBook.h"
#include "crafting/recipes/FusionList.h"
#include "crafting/recipes/ItemTradeWindow.h"
#include "crafting/smithy/CraftWindow.h"
#include "engine/scene/Layout.h"
#include "items/lists/ItemSearchWindow.h"
#include "items/model/equipment/EquipmentBook.h"
#include "items/model/goods/ConsumableBook.h"
#include "items/model/goods/MaterialBook.h"
#include "net/areas/MerchantDALC.h"
#include "startup/Current.h"
#include "startup/GameData.h"
#include "tests/samples/HeroScreens.h"
#include "tests/support/GameStage.h"
#include "tests/support/SentRequests.h"
#include "ui/framework/WindowGenerator.h"

using namespace stelmaran;
using namespace stelmaran::ServerConstants;
using enum ServerExtension::Area;

namespace {

// Tests look items up in the books as soon as their body runs, so the game data is initialised
// here, after the base's SetUp and before the veteran becomes the hero.
struct SmithyTest : GameStage {
  void SetUp() override {
    GameStage::SetUp();
    GameData::instance().Init();
    hero = &PlayVeteran();
  }
  static WindowGenerator& Windows() { return Current::windows(); }
  // Handed to sent.By as the action whose requests are wanted. The dialog must already be there,
  // as the result of the search is used unchecked, so tests call Settle between the click that
  // asks and this answer.
  static void Confirm() {
    engine::Scene::FindComponent<DialogWindow>()->object()->FindBelow("yesBtn")->Get<Button>()->Click();
  }

  SentRequests sent;
  Character* hero = nullptr;
};

TEST_F(SmithyTest, TheScarcestIngredientLimitsATrade) {
  const ItemRef *tin = MaterialBook::Lookup(1), *wire = MaterialBook::Lookup(2);
  hero->inventory.setQty(tin, 35);
  hero->inventory.setQty(wire, 7);
  // 35 tin would do for three trades (35 / 10) but 7 wire only for two (7 / 3), and the smaller
  // number wins. A needed quantity of 0 and an empty list both give 0, not an unlimited amount.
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
  // Of three bows one is worn, which leaves two. The mount and the gear with id 6 must each count
  // once, so the selection has to tell items apart by type as well as by id.
  EXPECT_EQ(offered(bow), 2);
  EXPECT_EQ(offered(helm), 0);
  EXPECT_EQ(offered(axe), 0);
  EXPECT_EQ(offered(MountBook::Lookup(6)), 1);
  EXPECT_EQ(offered(EquipmentBook::Lookup(6)), 1);
}

TEST_F(SmithyTest, OnlyWhatIsInSightIsMelted) {
  // Ids without gear are skipped; the others give one piece each, enough to fill the grid beyond
  // what it can show.
  for (int id = 1; id < 70; ++id)
    if (auto* gear = EquipmentBook::Lookup(id)) hero->inventory.setQty(gear, 1);
  auto* smithy = Windows().NewCraftWindow();
  smithy->SetTab(CraftWindow::TAB_EXCHANGE);
  auto* panel = smithy->object()->GetBelow<CraftExchangePanel>();
  panel->itemList->SelectAll(true);
  size_t inSight = panel->itemList->VisibleIcons().size();
  // If every selected icon were visible, the last check could not tell the two numbers apart.
  ASSERT_LT(inSight, panel->itemList->Selection().size());
  panel->exchangeBtn->Click();
  Settle();
  EXPECT_EQ(sent.By(Confirm).keys.GetObjects(ITEM_LIST).size(), inSight);
}

TEST_F(SmithyTest, WhatIsLockedStaysLockedWhenAFightClosesAllWindows) {
  Windows().NewCraftWindow()->object()->FindBelow("lockBtn")->Get<Button>()->Click();
  Settle();
  const ItemRef* axe = EquipmentBook::Lookup(11);
  // Raises the list's event in place of a click on an icon. The windows then close without any
  // confirmation, so the lock must not depend on one.
  Windows().GetLastDialog()->object()->GetBelow<ItemSearchList>()->CLICKED.Raise(axe);
  Windows().ClearAllWindows();
  Settle();
  EXPECT_TRUE(hero->getItemLocked(axe));
}

TEST_F(SmithyTest, TheRecipeFilterTakesAPouchForItsRunes) {
  ItemFilter filter(ItemFilter::TRADE);
  filter.filter = ItemRef::ITEM_TYPE_RUNE;
  // Both items come from the ConsumableBook, so comparing nothing but their own type would treat
  // them alike.
  EXPECT_FALSE(filter.Hides(*ConsumableBook::Lookup(24)));
  EXPECT_TRUE(filter.Hides(*ConsumableBook::Lookup(2)));
}

TEST_F(SmithyTest, MountsAreSortedByTheRarityOfTheirKind) {
  auto mount = [](int kind, int rank) {
    return std::make_shared<MountData>(kind, MountBook::Lookup(kind), MountRoll{0.4f, 0.3f, 0.3f, {}, rank});
  };
  auto yak = mount(1, 3), wolfWithoutStats = mount(2, 9);
  // The expected winner is given second in both calls, so a sort that left the order alone would
  // fail.
  EXPECT_EQ(MountSelectWindow::Sorted({yak, wolfWithoutStats}, MountSelectWindow::SORT_RARITY)[0],
            wolfWithoutStats);
  EXPECT_EQ(MountSelectWindow::Sorted({wolfWithoutStats, yak}, MountSelectWindow::SORT_STATS)[0], yak);
  EXPECT_EQ(yak->getUpgradeRef(), nullptr);
  EXPECT_EQ(mount(1, 2)->getUpgradeRef(), CraftBook::LookupUpgradeLink("mount_2"));
}

TEST_F(SmithyTest, BoardedCopiesRaiseAFamiliarsStatsByItsShares) {
  auto board = [&](std::vector<ServerObject> rows) {
    hero->familiarStable = FamiliarStable::fromServerObject({{FAMILIARS, rows}});
  };
  const FamiliarRef& hog = *FamiliarBook::Lookup(1);  // 0.2, 0.5 and 0.1
  board({});
  // 1029 * 0.2 is 205.8, and the fraction is dropped. With nobody boarded there is no gain on top.
  EXPECT_EQ(hog.getPower(1029), 205) << "not rounded";

  board({{{FAMILIAR_ID, 999}, {FAMILIAR_QTY, 9}},
         {{FAMILIAR_ID, 1}, {FAMILIAR_QTY, 3}},
         {{FAMILIAR_ID, 1}, {FAMILIAR_QTY, 7}}});
  EXPECT_EQ(hero->familiarStable->getFamiliarQty(&hog), 3) << "the first row counts";
  // Three boarded copies make a factor of 4. Stamina gets its part of the gain by share, 0.5 /
  // (0.2 + 0.5 + 0.1) = 5/8, on top of the plain 1000 * 0.5.
  float gain = 4 * VariableBook::Get().familiarStableBonus;
  EXPECT_NEAR(hog.getStamina(1000, 1), 500 + 1000 * gain * 5 / 8, 1);
}

TEST_F(SmithyTest, AShortFusionRowHidesSpareSlotsAndFusesWhatWasAskedAbout) {
  Object* row = engine::Layout::Open("ui/craft/ItemCraftIcon", Windows().canvas.get());
  auto slotsInUse = [&] { return row->FindBelow("IngredientsCont")->GetAllBelow<ItemIcon>().size(); };
  auto* icon = row->Get<ItemCraftIcon>();
  icon->SetItemData(FusionBook::Lookup(0));
  EXPECT_EQ(slotsInUse(), 4);
  icon->SetItemData(FusionBook::Lookup(3));  // a hog and some tin make a frog
  EXPECT_EQ(slotsInUse(), 2);

  // The row gets another recipe while the question is open. The request must still name recipe 3,
  // which was shown at the click.
  row->FindBelow("CraftBtn")->Get<Button>()->Click();
  icon->SetItemData(FusionBook::Lookup(1));
  Settle();
  EXPECT_EQ(sent.By(Confirm), Sent(MERCHANT_DALC, MerchantDALC::ITEM_FUSION, {{ITEM_ID, 3}}));

  const ItemRef *hog = FamiliarBook::Lookup(1), *frog = FamiliarBook::Lookup(2);
  int hogs = hero->getItemQty(hog), frogs = hero->getItemQty(frog);
  // The reply names only the frog, so the hog that was used up has to be taken off by the client
  // itself.
  MerchantDALC::instance().dispatch(
      MerchantDALC::ITEM_FUSION,
      {{ITEM_ID, 2}, {ITEM_TYPE, int(ItemRef::ITEM_TYPE_FAMILIAR)}, {ITEM_QTY, 1}});
  EXPECT_EQ(hero->getItemQty(hog), hogs - 1);
  EXPECT_EQ(hero->getItemQty(frog), frogs + 1);
}

}  // namespace
