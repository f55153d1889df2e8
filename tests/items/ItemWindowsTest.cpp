/*
 * Walks through the windows that use, list, search, select and filter items, and through the
 * ConsumableManager behind them. A click leads to a question, the answer to a recorded request,
 * and the test then dispatches the server's reply by hand, so it decides when and in which order
 * replies arrive. Helpers that read icons or press buttons look at the topmost dialog, so the
 * order in which windows open and close matters.
 */
#include "items/filters/ItemAdvancedFilterWindow.h"
#include "items/filters/ItemFilterWindow.h"
#include "items/lists/EquipmentWindow.h"
#include "items/lists/ItemContentsWindow.h"
#include "items/lists/ItemListWindow.h"
#include "items/lists/ItemSearchWindow.h"
#include "items/lists/ItemSelectWindow.h"
#include "items/model/goods/ConsumableModifierData.h"
#include "items/use/ConsumableManager.h"
#include "items/use/ConsumableModifierTile.h"
#include "items/use/ItemUseSuccessWindow.h"
#include "items/use/ItemUseWindow.h"
#include "net/areas/CharacterDALC.h"
#include "net/areas/MerchantDALC.h"
#include "store/TransactionManager.h"
#include "store/model/PaymentBook.h"
#include "tests/items/ItemStage.h"
#include "world/fishing/windows/FishingCaptureWindow.h"

using namespace stelmaran::ServerConstants;
using enum stelmaran::ServerExtension::Area;
namespace {

struct ItemWindowsTest : ItemStage {
  static void AnswerUse(const ServerObject& reply) {
    CharacterDALC::instance().dispatch(CharacterDALC::USE_CONSUMABLE, reply);
  }
  // Builds the part of a reply that names the consumable and how many of it were used up.
  static ServerObject Used(int id, int qty) { return ItemData(Consumable(id), qty).toServerObject(); }
  // Looks only below "content" of the topmost dialog, after a frame in which the list can fill its
  // cells. Call it again after a search or a change, as the cells may then show other items.
  ItemIcon::Icons Icons() {
    Frame();
    return windows->GetLastDialog()->object()->FindBelow("content")->GetAllBelow<ItemIcon>();
  }
  // The names in the order shown, each followed by a blank, the last one too.
  std::string Names() {
    std::string names;
    for (auto* icon : Icons()) names += icon->itemRef()->name() + " ";
    return names;
  }
  // The list does not follow the text at once, so 0.6 seconds pass before the caller looks at it.
  void Search(const std::string& text) {
    windows->GetLastDialog()->object()->GetBelow<engine::InputField>()->SetText(text);
    Pass(0.6);
  }
  void Answer(bool yes) {
    Press(yes ? "yesBtn" : "noBtn");
    Settle();
  }
  // One instance for the whole program. What SetupConsumable has set stays in force for the calls
  // that follow it.
  ConsumableManager& manager = ConsumableManager::instance();
};

// ---- using

TEST_F(ItemWindowsTest, TwoOfFiveChestsAreOpenedFromTheList) {
  hero().addItem({Consumable(CHEST), 5});
  // Two lists hold the same kind of chest, so that it shows which of them the use is taken from.
  Ref<ItemListWindow> older = windows->ShowItems({{Consumable(CHEST), 9}}, {.added = true});
  Ref<ItemListWindow> list = windows->ShowItems({{Consumable(CHEST), 5}}, {.added = true});
  Press("ItemIcon");
  Press("minusBtn");
  Press("plusBtn");
  EXPECT_EQ(Top<ItemUseWindow>()->qty(), 2);
  Press("useBtn");
  EXPECT_EQ(sent.By([&] { Answer(true); }),
            Sent(CHARACTER_DALC, CharacterDALC::USE_CONSUMABLE, {{ITEM_ID, CHEST}, {ITEM_QTY, 2}}));
  // The outer object tells what was used and the list inside it what was gained: 5 - 2 = 3 chests
  // remain, and 4 pieces of Tin are new.
  AnswerUse(WithItems(Used(CHEST, 2), {{MaterialBook::Lookup(1), 4}}));
  Settle();
  EXPECT_EQ(hero().getItemQty(Consumable(CHEST)), 3);
  EXPECT_EQ(hero().getItemQty(MaterialBook::Lookup(1)), 4);
  EXPECT_FALSE(windows->HasDialogByClass<ItemUseWindow>());

  hero().equipment->equipItem(Gear(SABRE));  // the lists bind their cells anew
  // The list whose icon was clicked has gone down from 5 to 3. The older one keeps its 9, even
  // after its cells were bound again.
  EXPECT_EQ(list->object()->GetBelow<ItemList>()->IconOf(0)->qty(), 3);
  EXPECT_EQ(older->object()->GetBelow<ItemList>()->IconOf(0)->qty(), 9);
}

TEST_F(ItemWindowsTest, WhatIsUsedUpOutOfViewIsDimmedWhenItComesIntoView) {
  // The Tea is entry 200, far below the visible part, so no cell has been made for it when it is
  // removed.
  ItemData::List loot(200, {Gear(SABRE), 1});
  loot.emplace_back(Consumable(TEA), 1);
  auto* window = windows->ShowItems(loot, {.added = true, .large = true, .forceNonEquipment = true});
  // The removal has to be remembered for the entry and not on an icon, or it would be lost for
  // cells that are bound later.
  window->RemoveItems({{Consumable(TEA), 1}, {Gear(SABRE), 1}});
  auto* list = window->object()->GetBelow<ItemList>();
  EXPECT_FALSE(list->IconOf(0)->clickable);
  EXPECT_TRUE(list->IconOf(1)->clickable) << "only the first cell of an item";
  list->ScrollTo(200);
  EXPECT_EQ(list->IconOf(200)->alpha(), 0.5f);
  EXPECT_EQ(list->IconOf(200)->itemActionBase()->getType(), ItemActionBase::TYPE_NONE);
}

TEST_F(ItemWindowsTest, UsesUnderWayEachGetTheirOwnReplyAndCallback) {
  hero().addItems({{Consumable(CHEST), 1}, {Consumable(TEA), 2}, {Consumable(STRONG_TEA), 1}});
  std::vector<int> done;
  // Three uses are sent before any reply comes in. A failed reply names no item, so replies are
  // matched to uses in the order of sending: chest, strong tea, tea.
  for (int id : {CHEST, STRONG_TEA, TEA}) {
    manager.SetupConsumable(Consumable(id), 1);
    manager.DoUseConsumable(0, [&done, id] { done.push_back(id); });
  }
  // The first reply belongs to the chest and opens a list of its loot. Its callback waits until
  // that list is closed.
  AnswerUse(WithItems(Used(CHEST, 1), {{MaterialBook::Lookup(1), 1}}));
  Ref<ItemListWindow> loot = Top<ItemListWindow>();
  // The second reply is for the strong tea. Its callback still runs, but nothing is taken from the
  // hero.
  AnswerUse({{ERROR_CODE, 20}});
  AnswerUse(Used(TEA, 1).Put(CHARACTER_CONSUMABLE_MODIFIERS,
                             std::vector{Used(TEA, 1).Put(ITEM_MILLISECONDS, int64_t{60'000})}));
  EXPECT_EQ(done, (std::vector<int>{STRONG_TEA, TEA}));
  EXPECT_EQ(hero().getItemQty(Consumable(TEA)), 1);
  EXPECT_EQ(hero().getItemQty(Consumable(STRONG_TEA)), 1);
  EXPECT_EQ(hero().consumableModifiers->size(), 1);
  EXPECT_TRUE(windows->HasDialogByClass<ItemUseSuccessWindow>());
  loot->OnClose();
  // Closing the list twice must not run the chest's callback a second time.
  loot->OnClose();
  EXPECT_EQ(done, (std::vector<int>{STRONG_TEA, TEA, CHEST}));
}

TEST_F(ItemWindowsTest, AUseAsksAboutTheBoostThatItReplacesUnlessItIsForced) {
  // With 5000 milliseconds left, the question speaks of replacing the Tea's boost. With 0 left
  // there is nothing to replace, and the usual question appears.
  for (auto [left, question] :
       {std::pair{5000, "ui_use_consumable_replace_confirm"}, {0, "ui_use_consumable_confirm"}}) {
    hero().consumableModifiers = {std::make_shared<ConsumableModifierData>(Consumable(TEA), left)};
    manager.SetupConsumable(Consumable(STRONG_TEA), 3);
    manager.ProcessUse();
    EXPECT_EQ(Told(), question);
    EXPECT_EQ(sent.By([&] { Answer(false); }), Sent());
  }
  // The third argument skips the question. For a boost, ProcessUse sends one piece although three
  // were set up.
  manager.SetupConsumable(Consumable(STRONG_TEA), 3, true);
  EXPECT_EQ(sent.By([&] { manager.ProcessUse(); }),
            Sent(CHARACTER_DALC, CharacterDALC::USE_CONSUMABLE, {{ITEM_ID, STRONG_TEA}, {ITEM_QTY, 1}}));
  // Answers the use under way before the next one begins. The setup is still in force, and
  // DoUseConsumable, called directly, sends the full 3.
  AnswerUse({});
  EXPECT_EQ(sent.By([&] { manager.DoUseConsumable(); }).keys.GetInt(ITEM_QTY), 3);
  // The Quill changes a name, and even a forced use sends no request at this point.
  manager.SetupConsumable(Consumable(QUILL), 1, true);
  EXPECT_EQ(sent.By([&] { manager.ProcessUse(); }), Sent());
}

TEST_F(ItemWindowsTest, ABoostsTileEndsWithItAlsoAfterABattle) {
  auto* tile = engine::Layout::Open("ui/item/ConsumableModifierTile", canvas)->Get<ConsumableModifierTile>();
  int ended = 0;
  tile->CHANGE.Add(tile, [&] { ++ended; });
  // 2500 milliseconds are left. Two seconds pass with no end; after four more it must have come
  // exactly once.
  tile->LoadDetails(std::make_shared<ConsumableModifierData>(Consumable(TEA), 2500), true);
  Pass(1);
  // Switching the tile off and on, as happens around a battle, must not stop the countdown.
  tile->object()->SetActive(false);
  tile->object()->SetActive(true);
  Pass(1);
  EXPECT_EQ(ended, 0);
  Pass(4);
  EXPECT_EQ(ended, 1);
}

TEST_F(ItemWindowsTest, APotionIsConfirmedForItsTargetAndAMissingOneOfferedForSale) {
  hero().addItem({Consumable(TEA), 1});
  auto* window = windows->NewItemSelectWindow();
  // One item with a price that the hero lacks, one that is owned, and one that is neither owned
  // nor for sale.
  window->LoadDetails({Consumable(CHEST), Consumable(TEA), Consumable(TRUNK)}, "Battle", "Mara");
  std::vector<std::string> heard;
  // Both events write into one list, so that their order can be checked as well.
  window->SELECT.Add(windows,
                     [&](auto* picker) { heard.push_back(std::to_string(picker->selectedItem->id)); });
  window->CLOSE.Add(windows, [&](auto*) { heard.push_back("close"); });
  Settle();
  // Fetched before any question opens, since Icons() would otherwise look into the question's
  // window.
  auto rows = Icons();
  Click(rows[2]->object());
  EXPECT_EQ(Told(), "");
  Click(rows[0]->object());
  // The Chest costs gold, so it is offered for purchase. Declining leaves the window open and
  // reports nothing.
  EXPECT_EQ(Told(), "purchase_confirm");
  Answer(false);
  Click(rows[1]->object());
  EXPECT_EQ(Told(), "ui_use_item_target_confirm");
  Answer(true);
  Settle();
  // The choice is reported before the closing, so a listener still has the window when it asks for
  // the selected item.
  EXPECT_EQ(heard, (std::vector<std::string>{"2", "close"}));
}

TEST_F(ItemWindowsTest, WhatTheLakeBringsCanBeUsedAtOnce) {
  // Closing the catch brings up the list of what was won, and that list is then the topmost
  // dialog.
  windows->NewFishingCaptureWindow(nullptr, ItemData::List{{Consumable(CHEST), 1}}, 0)->OnClose();
  EXPECT_EQ(Icons()[0]->itemActionBase()->getType(), ItemActionBase::TYPE_USE);
}

// ---- sorting and searching

TEST_F(ItemWindowsTest, ASlotsGearIsSortedSearchedAndFollowsTheHero) {
  // The Visor is there to be left out: the window shows slot 0, and the Visor is worn on the head.
  hero().addItems(
      {{Gear(DIRK), 1}, {Gear(SABRE), 1}, {Gear(AWL), 1}, {Gear(ZWEIHANDER), 1}, {Gear(SET_HELM), 1}});
  auto* window = windows->NewEquipmentWindow(0);
  Settle();
  // Sorted by strength: 9, 6, 6, 1. Of the two with 6, the rare Zweihander stands before the
  // common Dirk.
  EXPECT_EQ(Names(), "Sabre Zweihander Dirk Awl ");
  // Case does not matter, so "R" also finds the r inside Sabre, Zweihander and Dirk.
  Search("R");
  EXPECT_EQ(Names(), "Sabre Zweihander Dirk ");
  Click(Icons()[0]->object());
  Pass(0.1);
  EXPECT_EQ(Icons()[0]->GetComparison(), "E");
  Press("leftBtn");
  EXPECT_EQ(window->slot(), Equipment::SLOT_TYPE_RING) << "it has neither pet nor accessory";
  EXPECT_FALSE(window->object()->FindBelow("cosmeticBtn")->active());

  ItemData::List stacks{{Gear(AWL), 1}, {Gear(ZWEIHANDER), 1}, {Gear(SABRE), 1}};
  // Sorting by name puts the end of the alphabet first. By rarity the Sabre and the Zweihander are
  // equal, and the stronger Sabre leads although it was put in last.
  EXPECT_EQ(EquipmentWindow::Sorted(stacks, EquipmentWindow::SORT_NAME).front().id(), ZWEIHANDER);
  EXPECT_EQ(EquipmentWindow::Sorted(stacks, EquipmentWindow::SORT_RARITY).front().id(), SABRE);
}

TEST_F(ItemWindowsTest, MarksOutlastASearchAndSoDoesTheirRemoval) {
  ItemData::List stacks{{Gear(DIRK), 1}, {Gear(SABRE), 1}, {Gear(AWL), 1}};
  auto* window =
      windows->NewItemSearchWindow(stacks, ItemSearch{.selectedItems = {Gear(AWL)}, .showLock = true});
  Settle();
  // What is selected from the start stands at the top, even the weakest item.
  EXPECT_EQ(Names(), "Awl Sabre Dirk ");
  EXPECT_TRUE(Icons()[0]->locked());
  // Takes the mark off the Awl and puts one on the Dirk, the third in the row.
  Click(Icons()[0]->object());
  Click(Icons()[2]->object());
  // No icon is left after this search, so the marks must be kept by the window. Otherwise the Awl
  // would be marked again or the Dirk would have lost its mark.
  Search("nothing");
  EXPECT_EQ(TextOf(window, "emptyText"), "ui_item_list_empty");
  Search("");
  EXPECT_FALSE(Icons()[0]->locked());
  EXPECT_EQ(window->GetSelectedItems(), ItemRef::Items{Gear(DIRK)});
  EXPECT_TRUE(window->changed);
}

// ---- contents

TEST_F(ItemWindowsTest, TheContentsOfABoxCoverTheCurrencies) {
  std::array<engine::Object*, 4> tiles;
  for (auto& tile : tiles) tile = engine::Object::New("tile", canvas);
  windows->SetCurrencyTiles(tiles[0], tiles[1], tiles[2], tiles[3]);
  windows->NewItemContentsWindow(Consumable(GACHA));
  // All four tiles must be at order 0, or they would be drawn above the contents.
  for (auto* tile : tiles) EXPECT_EQ(tile->Get<engine::Canvas>()->sortingOrder, 0);
}

TEST_F(ItemWindowsTest, ASoldOutGachaIsNotBoughtByButtonOrKey) {
  for (int left : {0, 1}) {
    auto* window = windows->NewItemContentsWindow(Consumable(GACHA));
    // The number in this reply is what is left of each item. Those with 0 are marked, so with left
    // == 0 the whole box is marked as sold out.
    MerchantDALC::instance().dispatch(MerchantDALC::ITEM_CONTENTS,
                                      WithItems({}, {{Gear(AWL), 0}, {Gear(SABRE), left}}));
    Settle();
    EXPECT_TRUE(Icons()[0]->selected());
    EXPECT_EQ(Icons()[1]->selected(), left == 0);
    // Goes the way of the key, past the button, so the check for a sold out box has to hold here
    // too.
    window->DoForward();
    EXPECT_EQ(Told(), left ? "purchase_confirm" : "");
    window->DoDestroy();
  }
}

TEST_F(ItemWindowsTest, ABoxClosesOnlyWithItsOwnPurchase) {
  // The Ref turns empty when the window is destroyed, which is how the loop below sees that it has
  // closed.
  Ref<ItemContentsWindow> window = windows->NewItemContentsWindow(Consumable(GACHA));
  MerchantDALC::instance().dispatch(MerchantDALC::ITEM_CONTENTS, WithItems({}, {{Gear(SABRE), 1}}));
  Settle();
  for (bool buys : {false, true}) {
    window->DoForward();
    Answer(buys);
    // In the first round the purchase was declined, so this completed transaction is a foreign one
    // and the box must stay open. In the second round it is the box's own.
    TransactionManager::instance().onTransactionComplete.Raise(true);
    Settle();
    EXPECT_EQ(!window, buys);
  }
}

TEST_F(ItemWindowsTest, ABoxForMoneySaysWhyItCannotBeBoughtAndStaysAlive) {
  AppInfo::platform = AppInfo::PLATFORM_DESKTOP;
  // Sells the Trunk for money on this platform. It has no other price, so buying it can only go
  // through the payment.
  Convert<&Books::paymentBook>(PaymentBook::Init, R"(<data><platform types="desktop">
    <payment type="item" cost="$5"><item id="6" type="consumable"/></payment></platform></data>)");
  auto* window = windows->NewItemContentsWindow(Consumable(TRUNK));
  MerchantDALC::instance().dispatch(MerchantDALC::ITEM_CONTENTS, WithItems({}, {{Gear(SABRE), 1}}));
  Settle();
  // Asking twice shows that the first refusal has not left the window dead.
  for (int times : {1, 2}) {
    window->DoForward();
    EXPECT_EQ(Told(), "payment_unavailable") << times;
    windows->GetLastDialog()->DoDestroy();
    Frame();
  }
  ItemActionFactory::Create(std::make_shared<ItemData>(Consumable(TRUNK), 1), ItemActionBase::TYPE_BUY)
      ->Execute();
  EXPECT_EQ(Told(), "payment_unavailable") << "nor is its icon dead";
  // The books outlive this test, so the payment is taken out again.
  Convert<&Books::paymentBook>(PaymentBook::Init, "<data/>");
}

TEST_F(ItemWindowsTest, ContentsFollowTheDisplaySwitchesOfTheirBox) {
  hero().addItem({Gear(AWL), 1});
  EXPECT_EQ(sent.By([&] { windows->NewItemContentsWindow(Consumable(TRUNK)); }),
            Sent(MERCHANT_DALC, MerchantDALC::ITEM_CONTENTS, {{ITEM_ID, TRUNK}, {ITEM_TYPE, 4}}));
  // The reply speaks of 3 pieces each, but the Trunk has displayQty="false", so 1 is shown.
  MerchantDALC::instance().dispatch(MerchantDALC::ITEM_CONTENTS,
                                    WithItems({}, {{Gear(AWL), 3}, {Gear(SABRE), 3}}));
  EXPECT_EQ(Icons()[0]->qty(), 1);
  // Here the mark stands for what the hero already owns, the Awl, and not for what is sold out.
  EXPECT_TRUE(Icons()[0]->selected());
  EXPECT_FALSE(Icons()[1]->selected());
  // The Trunk has neither a price in gold or credits nor odds, so both buttons are switched off.
  for (auto name : {"buyBtn", "probabilityBtn"})
    EXPECT_FALSE(Top<ItemContentsWindow>()->object()->FindBelow(name)->active());
}

// ---- filters

TEST(AdvancedFilterTest, ConvertsToTheOneChoiceThatShowsTheSame) {
  using Settings = AdvancedFilterSettings;
  using Base = std::optional<Settings::BaseFilter>;
  // These three builders fill the settings by position, so a change in the order of the fields
  // shifts their meaning without an error wherever the types still fit.
  auto augments = [](Switches on) { return Settings{true, {}, {}, on, {}, false, true, false}; };
  auto inventory = [](Switches slots, Switches types) {
    return Settings{true, {}, slots, {}, types, true, false, true};
  };
  auto slots = [](Switches on) { return Settings{true, {}, on, {}, {}, true, false, false}; };
  // An empty result means that no single choice shows the same. With only augment 2 on beside a
  // switched off 0 the choice is {3, 15}; with 1 and 2 both on there is none. In the inventory,
  // types 1 and 8 go together as one choice, provided that no slot is switched off.
  const std::pair<Settings, Base> cases[] = {
      {{}, {}},
      {{true, {{2, false}}}, {}},
      {augments({{0, true}, {1, true}}), Base({0, 15})},
      {augments({{0, false}, {2, true}}), Base({3, 15})},
      {augments({{0, false}, {1, true}, {2, true}}), {}},
      {inventory({{1, true}}, {{1, true}, {2, true}, {8, true}, {9, false}}), Base({0, -1})},
      {inventory({{1, false}}, {{1, false}, {2, true}, {8, false}}), Base({2, -1})},
      {inventory({{1, true}}, {{1, true}, {2, false}, {8, true}}), Base({1, -1})},
      {inventory({{1, false}}, {{1, true}, {2, false}, {8, true}}), {}},
      {slots({{1, false}, {3, true}}), Base({3, 1})},
      {slots({{1, false}, {3, false}}), Base({1, -1})},
  };
  for (int i = 0; auto& [settings, base] : cases)
    EXPECT_EQ(settings.TryConvertToBaseFilter({0, 1, 2, 4}, {0, 1, 2, 3}), base) << "case " << i++;
}

TEST_F(ItemWindowsTest, AChoiceIsKeptAndClosesTheFilter) {
  int closed = 0;
  auto* window = windows->NewItemInventoryFilterWindow();
  window->OnEventClose.Add(windows, [&] { ++closed; });
  Settle();
  Click(window->object()->GetAllBelow<ItemTypeToggle>()[2]->object());
  Pass(1);
  EXPECT_EQ(closed, 1);
  EXPECT_EQ(windows->dialogCount(), 0);
  // A new filter reads what was saved, so this shows that the choice has outlived its window.
  ItemFilter filter(ItemFilter::INVENTORY);
  EXPECT_TRUE(filter.Hides(*Gear(AWL)));
  EXPECT_FALSE(filter.Hides(*MaterialBook::Lookup(1)));
}

TEST_F(ItemWindowsTest, AdvancedSettingsCountOnlyWhenTheyAreApplied) {
  // Opens the advanced filter, flips the first box, leaves in the given way and tells whether
  // common gear is hidden afterwards. The flip starts from the state that the previous call has
  // left behind.
  auto hidesCommonAfter = [&](auto leave) {
    windows->NewItemInventoryFilterWindow();
    Press("advancedFilterBtn");
    Press("CheckBoxTile");
    leave();
    Settle();
    // Depending on how the advanced window was left, the simple one may be open again and has to
    // go before the next round.
    if (auto* simple = Top<ItemFilterWindow>()) simple->OnClose();
    Settle();
    ItemFilter filter(ItemFilter::INVENTORY);
    EXPECT_FALSE(filter.Hides(*Gear(SABRE)));
    EXPECT_EQ(filter.advanced.IsRarityFilterOn(1), !filter.Hides(*Gear(AWL)));
    return filter.Hides(*Gear(AWL));
  };
  // Declining throws the flip away, so the box is still on when the next call begins. That call
  // applies the flip and hides common gear; the last one flips it back and accepts the question.
  EXPECT_FALSE(hidesCommonAfter([&] { Press("closeBtn"), Answer(false); }));
  EXPECT_TRUE(hidesCommonAfter([&] { Press("applyBtn"); }));
  EXPECT_FALSE(hidesCommonAfter([&] { Press("closeBtn"), Answer(true); })) << "the box was switched on again";
}

TEST_F(ItemWindowsTest, TheBoxOfEquipmentStandsForItsSlotsAndMounts) {
  auto* window = windows->NewItemInventoryAdvancedFilterWindow();
  Settle();
  // The first box of the master area switches off the slots of equipment together with type 8.
  Click(window->object()->FindBelow("masterArea")->child(0));
  EXPECT_FALSE(window->settings().IsEquipmentFilterOn(3) || window->settings().IsTypeFilterOn(8));
  // Switching on a single slot must bring type 1 back as well, as its gear would otherwise stay
  // hidden. The child at index 2 is slot 3, for the slots count from 1.
  Click(window->object()->FindBelow("equipmentArea")->child(2));
  EXPECT_TRUE(window->settings().IsEquipmentFilterOn(3) && window->settings().IsTypeFilterOn(1));
  // The settings hold one entry for every type of item, also for those whose box was not touched.
  EXPECT_EQ(window->settings().typeFilters.size(), ItemRef::ITEM_TYPE_COUNT);
}

}  // namespace
