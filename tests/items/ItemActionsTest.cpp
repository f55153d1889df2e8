/*
 * Runs the actions offered on items, from a rune's switch to a purchase, against the ItemStage.
 * ItemActionFactory makes an action from an ItemData and a type, and Execute either sends a
 * request, asks the player first or refuses. The helper sent.By returns what was sent while its
 * callback ran, where an empty Sent means nothing. Dispatching the reply by hand then completes
 * the action, and the hero's state is checked.
 */
#include "character/runes/RuneTile.h"
#include "core/ErrorCode.h"
#include "items/lists/ItemListWindow.h"
#include "items/model/armory/Armory.h"
#include "net/areas/CharacterDALC.h"
#include "net/areas/MerchantDALC.h"
#include "tests/items/ItemStage.h"

using namespace stelmaran::ServerConstants;
using enum stelmaran::ServerExtension::Area;
namespace {

struct ItemActionsTest : ItemStage {
  static constexpr int SLOT = 2;

  // A click on the rune, as offered for its slot.
  void RunRuneAction(int type) {
    // The tile is made on first use and then kept, so a test that runs several actions works on
    // the same socket throughout.
    if (!tile) {
      tile = Make(canvas, {}, {})->Add<ArmoryRuneTile>();
      tile->slot = SLOT;
    }
    // The offer holds a bare pointer to the tile, which must therefore outlive it. The local
    // shared pointer keeps the offer itself alive until Execute has returned.
    auto offer = std::make_shared<const RuneOffer>(type, tile.get());
    ur->offer = offer;
    ItemActionFactory::Create(std::make_shared<ItemData>(ur, 1), type)->Execute();
  }
  // Nine sockets with the rune at index 2, which is SLOT; 0 stands for an empty one.
  static ServerObject InSlot(int rune) { return {{RUNE_SLOTS, std::vector{0, 0, rune, 0, 0, 0, 0, 0, 0}}}; }
  static void AnswerRune(int action, const ServerObject& reply) {
    CharacterDALC::instance().dispatch(action, reply);
  }

  // Looked up while the fixture is constructed, before SetUp runs, so the base class must have
  // filled the book by then.
  const RuneRef* ur = RuneBook::Lookup(1);
  Ref<ArmoryRuneTile> tile;  // which is a hero's tile, too
};

TEST_F(ItemActionsTest, ARuneIsSwitchedAtOnceAndCostsNothing) {
  hero().addItem({ur, 1});
  EXPECT_EQ(sent.By([&] { RunRuneAction(ItemActionBase::TYPE_RUNE_SWITCH); }),
            Sent(CHARACTER_DALC, CharacterDALC::RUNE_CHANGE, {{ITEM_ID, 1}, {RUNE_SLOT_ID, SLOT}}));
  AnswerRune(CharacterDALC::RUNE_CHANGE, InSlot(1));
  EXPECT_EQ(hero().runes->getRuneSlot(SLOT), ur);
  // The rune is still in the inventory, since switching doesn't use it up.
  EXPECT_EQ(hero().getItemQty(ur), 1);
}

TEST_F(ItemActionsTest, AnExchangedRuneLeavesItsSocketInAllSetsForWhatItBrings) {
  hero().armory = std::make_shared<Armory>();
  auto set = hero().armory->armoryEquipmentSlots.emplace_back(std::make_shared<ArmoryEquipment>());
  // The rune sits in socket 0 from the start, so the test can tell clearing one socket from
  // removing the rune wherever it is found.
  set->runes = std::make_shared<ArmoryRunes>(Runes::Slots{{0, ur}}, Runes::Memory());

  RunRuneAction(ItemActionBase::TYPE_RUNE_ARMORY_SWITCH);  // the server isn't waited for
  EXPECT_EQ(set->runes->getRuneSlot(SLOT), ur);

  // Unlike the switch, an exchange asks first, and the request leaves with the press on yes.
  RunRuneAction(ItemActionBase::TYPE_RUNE_EXCHANGE);
  EXPECT_EQ(sent.By([&] { Press("yesBtn"); }),
            Sent(CHARACTER_DALC, CharacterDALC::RUNE_EXCHANGE, {{ITEM_ID, 1}, {RUNE_SLOT_ID, SLOT}}));
  auto* tin = MaterialBook::Lookup(1);
  auto reply = InSlot(0).Put(ITEM_ADDED, WithItems({}, {{tin, 3}}));
  // The reply itself causes a further request, because the armory set has lost its rune too and
  // the server must be told.
  EXPECT_EQ(sent.By([&] { AnswerRune(CharacterDALC::RUNE_EXCHANGE, reply); }).action,
            CharacterDALC::UPDATE_ARMORY_RUNES);
  EXPECT_FALSE(set->runes->getRuneSlot(SLOT));
  EXPECT_EQ(set->runes->getRuneSlot(0), ur) << "another socket remembers one of its own";
  EXPECT_EQ(hero().getItemQty(tin), 3);
  EXPECT_TRUE(Top<ItemListWindow>());
}

TEST_F(ItemActionsTest, OnlyThePurchaseOfTheTutorialAsksNothing) {
  hero().tutorial.SetState(Tutorial::SHOP_ITEM_TILE);
  auto buy =
      ItemActionFactory::Create(std::make_shared<ItemData>(Consumable(CHEST), 2), ItemActionBase::TYPE_BUY);
  Sent purchase(MERCHANT_DALC, MerchantDALC::ITEM_PURCHASE,
                {{ITEM_ID, CHEST},
                 {ITEM_TYPE, ItemRef::ITEM_TYPE_CONSUMABLE},
                 {ITEM_QTY, 2},
                 {Keys::CURRENCY_ID, 1},
                 {Keys::CURRENCY_COST, 10000}});
  EXPECT_EQ(sent.By([&] { buy->Execute(); }), purchase);
  // After this success the very same action sends nothing until yes is pressed, so whether to ask
  // is settled at each Execute and not when the action is made.
  MerchantDALC::instance().dispatch(MerchantDALC::ITEM_PURCHASE, {{Keys::ERROR_CODE, ErrorCode::NONE}});
  EXPECT_EQ(sent.By([&] { buy->Execute(); }), Sent());
  EXPECT_EQ(sent.By([&] { Press("yesBtn"); }), purchase);
}

TEST_F(ItemActionsTest, WhatTheHeroMayOwnOnceIsNotSoldTwice) {
  hero().addItem({Consumable(LICENCE), 1});
  ItemActionFactory::Create(std::make_shared<ItemData>(Consumable(LICENCE), 1), ItemActionBase::TYPE_BUY)
      ->Execute();
  // No reply was dispatched, so the refusal comes from looking at the hero's own items.
  EXPECT_EQ(Told(), fmt::format("error_code_{}_desc", int(ErrorCode::ALREADY_PURCHASED)));
}

TEST_F(ItemActionsTest, LootOffersToBePutOnAlsoWhenTheHeroWearsItsLike) {
  // The offer to equip must come up even with forceNonEquipment set, and one press on the icon is
  // enough to put the item on.
  windows->ShowItems({{Gear(DIRK), 1}}, {.added = true, .forceNonEquipment = true});
  Press("ItemIcon");
  EXPECT_EQ(hero().equipment->getEquipmentSlot(0), Gear(DIRK));
}

}  // namespace
