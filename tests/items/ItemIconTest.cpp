/*
 * Drives item icons, the actions behind them and the cards that describe them, by simulated
 * clicks, taps and hovering. An icon is filled with an item, the pointer acts on it, and the
 * outcome is read from the widgets, from the hero's model and from the requests that `sent` has
 * recorded. Where an action talks to the server, the test plays the server itself by dispatching a
 * reply on CharacterDALC. The hero starts out wearing the Dirk, so comparison marks are relative
 * to it unless a test changes the gear.
 */
#include <SDL.h>

#include "character/runes/RuneTile.h"
#include "engine/system/Screen.h"
#include "items/icon/ItemIconRanks.h"
#include "items/model/armory/Armory.h"
#include "items/model/armory/ArmoryRef.h"
#include "items/model/equipment/EquipmentSetRef.h"
#include "items/tooltip/ItemTooltipContainer.h"
#include "items/tooltip/ItemTooltipText.h"
#include "net/ServerExtension.h"
#include "net/areas/CharacterDALC.h"
#include "tests/items/ItemStage.h"
#include "ui/menu/tutorial/TutorialManager.h"

using namespace stelmaran::ServerConstants;
using enum stelmaran::ServerExtension::Area;
namespace {

struct ItemIconTest : ItemStage {
  static ItemTooltipContainer* Card() { return GameData::instance().windowTooltipContainer.get(); }
  // Gives null for a card that exists but is not running, so callers can use the result as a plain
  // yes or no. Card() does no such check, which is why its callers ask running() themselves.
  static ItemTooltipContainer* Comparison() {
    auto* card = GameData::instance().windowTooltipContainerCompare.get();
    return card && card->running() ? card : nullptr;
  }
  // The card does not follow the pointer within the same call, so 0.2 seconds pass before anything
  // is read from it.
  static void Hover(const ItemIcon* icon) {
    engine::Input::MoveTo(PixelOf(icon->object()));
    Pass(0.2);
  }
};

TEST_F(ItemIconTest, MarksByWhatIsWorn) {
  auto* icon = MakeIcon();
  // The marks agree with the sums of the stats. The Dirk has 4 + 2 = 6, so the Sabre's 9 is
  // better, the Awl's 1 is worse and the Zweihander's 6 is equal, although it lies in another
  // stat. The head slot is empty, so the Visor is a gain.
  for (auto [id, marker] :
       {std::pair{DIRK, "E"}, {SABRE, "+"}, {AWL, "-"}, {ZWEIHANDER, "="}, {SET_HELM, "+"}}) {
    icon->SetEquipmentData(Gear(id));
    EXPECT_EQ(icon->GetComparison(), marker) << id;
  }
  icon->SetEquipmentData(Gear(SABRE), Gear(AWL));
  EXPECT_EQ(icon->GetComparison(), "cosmetic");
  // Filling through SetItemData must drop the cosmetic state. The same Sabre that was "+" above
  // now reads "=".
  icon->SetItemData(ItemData(Gear(SABRE), 1));
  EXPECT_EQ(icon->GetComparison(), "=");
  EXPECT_FALSE(icon->cosmetic());
}

TEST_F(ItemIconTest, AQuantityShowsFromTwoOnOrWhenAskedFor) {
  auto* icon = MakeIcon();
  icon->SetItemData(ItemData(Gear(AWL), 1));
  EXPECT_EQ(TextOf(icon, "QtyTxt"), "");
  // The second argument forces the number to be shown even for a single item.
  icon->setQty(1, true);
  EXPECT_EQ(TextOf(icon, "QtyTxt"), "1");
  // The quantity in the options goes before the stack's own, so 12 is shown for a stack of 1.
  icon->SetItemData(ItemData(Gear(AWL), 1), {.qty = 12});
  EXPECT_EQ(TextOf(icon, "QtyTxt"), "12");
  // A stack without an item is refused, and the refusal also empties the icon: the former 12, the
  // former action and the stack's 5 must all be absent.
  EXPECT_FALSE(icon->SetItemData(ItemData(nullptr, 5)));
  EXPECT_EQ(TextOf(icon, "QtyTxt"), "");
  EXPECT_FALSE(icon->itemActionBase());
}

TEST_F(ItemIconTest, LooksOutlastAFillingUntilTheyAreReset) {
  auto* icon = MakeIcon();
  icon->SetItemData(ItemData(Gear(AWL), 1));
  // Hiding takes the click away twice over: the icon stops being clickable and its action is
  // replaced by one of TYPE_NONE.
  icon->SetHidden(true, true);
  EXPECT_FALSE(icon->clickable);
  EXPECT_EQ(icon->itemActionBase()->getType(), ItemActionBase::TYPE_NONE);
  icon->SetNotify(true);
  // A new item must not undo the dimming or the notice. Code that reuses an icon for something
  // else therefore has to call ResetLooks itself.
  icon->SetItemData(ItemData(Gear(SABRE), 1));
  EXPECT_EQ(icon->alpha(), 0.5f);
  EXPECT_TRUE(icon->GetNotify());
  icon->ResetLooks();
  EXPECT_EQ(icon->alpha(), 1);
  EXPECT_FALSE(icon->GetNotify());
  EXPECT_TRUE(icon->object()->FindBelow("Asset")->active());
}

TEST_F(ItemIconTest, PipsShowTheRankAsFarAsTheLayoutHasThem) {
  auto* icon = MakeIcon();
  // Fills the icon with a made-up material of the given rank and spells its pips as text, x for a
  // filled one and o for an empty one.
  auto pips = [&](int rank, int ranks) {
    ItemRef item(9, ItemRef::ITEM_TYPE_MATERIAL);
    item.rawIcon = RawText("x");
    item.updateRanks(rank, ranks);
    icon->SetItemData(ItemData(&item, 1));
    std::string shown;
    for (auto* pip : icon->object()->GetAllBelow<ItemRankTile>()) shown += pip->filled() ? 'x' : 'o';
    // The item lives on this function's stack while the icon's data points to it, so the icon must
    // let go before the return.
    icon->EmptySlot();
    return shown;
  };
  EXPECT_EQ(pips(2, 5), "xxooo");
  // The layout has six pips, so rank 3 of 10 shows three filled and three empty ones. With no
  // ranks at all, none remain.
  EXPECT_EQ(pips(3, 10), "xxxooo");
  EXPECT_EQ(pips(0, 0), "");
}

TEST_F(ItemIconTest, AClickEquipsWhileTheIconIsFilledAnewAndTheNextTakesItOff) {
  auto* icon = MakeIcon();
  icon->SetEquipmentData(Gear(SABRE));
  engine::Mortal list;
  // The click changes the equipment, and that change refills the very icon whose action is being
  // carried out. The action must survive being replaced in this way, and the icon must end up with
  // the mark for worn gear.
  hero().equipment->OnChange.Add(&list, [&] { icon->SetEquipmentData(Gear(SABRE)); });
  EXPECT_EQ(sent.By([&] { Click(icon->object()); }).keys.GetInts(CHARACTER_EQUIPMENT).at(0), SABRE);
  EXPECT_EQ(icon->GetComparison(), "E");
  // The refilled icon now offers to take the Sabre off, and an emptied slot travels as id 0.
  EXPECT_EQ(sent.By([&] { Click(icon->object()); }).keys.GetInts(CHARACTER_EQUIPMENT).at(0), 0);
}

TEST_F(ItemIconTest, ADoubleClickCountsTwice) {
  auto* icon = MakeIcon();
  icon->SetEquipmentData(Gear(SABRE));
  // The first click equips the Sabre. The second one is pushed through SDL below, since it has to
  // carry a click count of 2.
  Click(icon->object());
  ASSERT_EQ(SDL_InitSubSystem(SDL_INIT_EVENTS), 0);  // only the system counts clicks
  engine::Vector2 at = PixelOf(icon->object());
  for (Uint32 type : {SDL_MOUSEBUTTONDOWN, SDL_MOUSEBUTTONUP}) {
    // SDL counts y from the top of the window and PixelOf from the bottom, hence the subtraction
    // from the screen's height.
    SDL_Event second{.button = {.type = type,
                                .button = SDL_BUTTON_LEFT,
                                .clicks = 2,
                                .x = int(at.x),
                                .y = int(engine::Screen::Size().y - at.y)}};
    // SDL_PushEvent returns 1 when the event was queued, 0 when a filter dropped it and a negative
    // number on an error.
    ASSERT_EQ(SDL_PushEvent(&second), 1);
    Pass(0.1);
  }
  SDL_QuitSubSystem(SDL_INIT_EVENTS);
  // An empty slot proves that both clicks counted: one put the Sabre on, the other took it off.
  // Had the second been swallowed, the Sabre would still be there.
  EXPECT_EQ(hero().equipment->getEquipmentSlot(0), nullptr);
}

TEST_F(ItemIconTest, AnItemOfTheArmoryGoesIntoTheSetAndIsComparedWithIt) {
  hero().armory = std::make_shared<Armory>();
  // Holds its own share of the new set, so the set can be examined after the click without going
  // through the armory again.
  auto set = hero().armory->armoryEquipmentSlots.emplace_back(std::make_shared<ArmoryEquipment>());
  auto* icon = MakeIcon();
  icon->SetEquipmentData(Gear(AWL)->GetArmoryRefFromEquipmentRef());
  // The Awl is worse than the worn Dirk, but here it is measured against the set, whose slot is
  // still empty, so it counts as a gain.
  EXPECT_EQ(icon->GetComparison(), "+");
  EXPECT_EQ(sent.By([&] { Click(icon->object()); }).action, CharacterDALC::UPDATE_ARMORY);
  EXPECT_EQ(set->GetArmoryEquipmentSlot(0)->id, AWL);
  // The click writes to the set alone; what the hero wears stays as it was.
  EXPECT_EQ(hero().equipment->getEquipmentSlot(0), Gear(DIRK));
  EXPECT_EQ(icon->itemActionBase()->getType(), ItemActionBase::TYPE_UNEQUIP);
}

TEST_F(ItemIconTest, TypesWithoutAnActionDoNothing) {
  auto stack = std::make_shared<ItemData>(Gear(AWL), 1);
  // A type that has no action still yields an object, one of TYPE_NONE without a description, so
  // callers need no null check for it. A missing stack does give null.
  for (int type : {int(ItemActionBase::TYPE_SELL), 21, -7}) {
    auto action = ItemActionFactory::Create(stack, type);
    EXPECT_EQ(action->getType(), ItemActionBase::TYPE_NONE);
    EXPECT_FALSE(action->getTypeDesc());
  }
  EXPECT_FALSE(ItemActionFactory::Create(nullptr));
  EXPECT_EQ(ItemActionFactory::Create(stack, ItemActionBase::TYPE_CHANGE, {.altName = "Swap"})->getTypeName(),
            "Swap");
}

TEST_F(ItemIconTest, ARuneIsInsertedAlsoWhenItsTileHasGoneBeforeTheReply) {
  auto* rune = RuneBook::Lookup(1);
  hero().addItem({rune, 2});
  auto* tile = Make(canvas, {}, {})->Add<RuneTile>();
  tile->slot = 2;
  // This share keeps the offer alive to the end of the test, beyond the life of the tile it was
  // made for.
  auto offer = std::make_shared<const RuneOffer>(ItemActionBase::TYPE_RUNE_INSERT, tile);
  rune->offer = offer;
  ItemActionFactory::Create(std::make_shared<ItemData>(rune, 2), ItemActionBase::TYPE_RUNE_INSERT)->Execute();
  // Execute only opens the question; the request leaves when it is answered with yes. The slot
  // number in it comes from the tile.
  EXPECT_EQ(sent.By([&] { Press("yesBtn"); }),
            Sent(CHARACTER_DALC, CharacterDALC::RUNE_USE, {{ITEM_ID, 1}, {RUNE_SLOT_ID, 2}}));
  // Destroyed between request and reply, so the handling of the reply must not reach for the tile
  // any more.
  tile->object()->Destroy();
  // The position in the list is the slot and the value is the rune's id, so the 1 at index 2 puts
  // rune 1 into slot 2.
  CharacterDALC::instance().dispatch(
      CharacterDALC::RUNE_USE,
      WithItems({{RUNE_SLOTS, std::vector{0, 0, 1, 0, 0, 0, 0, 0, 0}}}, {{rune, 1}}));
  EXPECT_EQ(hero().runes->getRuneSlot(2), rune);
  EXPECT_EQ(hero().getItemQty(rune), 1);
  EXPECT_TRUE(hero().tutorial.GetState(Tutorial::RUNES_EQUIP));
}

TEST_F(ItemIconTest, ARefusedSummonTakesNothingAndSaysNothing) {
  auto* wolf = MountBook::Lookup(1);
  hero().mounts = std::make_shared<Mounts>();
  hero().addItem({wolf, 2});
  int callbacks = 0;
  // Plays one whole summoning, from the icon over the confirmation to the given reply.
  auto summon = [&](const ServerObject& reply) {
    auto* icon = MakeIcon();
    icon->SetItemData(ItemData(wolf, 2));
    icon->AddOnItemIconActionPostExecuteCallback([&](auto&) { ++callbacks; });
    icon->RunAction();
    // The icon is gone before the question is answered, so the action and the callback added to it
    // must live on without it.
    icon->object()->Destroy();
    EXPECT_EQ(sent.By([&] { Press("yesBtn"); }),
              Sent(CHARACTER_DALC, CharacterDALC::MOUNT_USE, {{MOUNT_ID, 1}}));
    Pass(1);
    CharacterDALC::instance().dispatch(CharacterDALC::MOUNT_USE, reply);
  };
  // An error leaves both wolves in the bag and opens no popup.
  summon({{ERROR_CODE, 117}});
  EXPECT_FALSE(windows->hasPopup());
  EXPECT_EQ(hero().getItemQty(wolf), 2);

  // The hero's mounts are looked up by the uid, here 9, and not by the id 1 of their kind.
  summon(ItemData(wolf, 1).toServerObject().Put(Keys::MOUNT_UID, int64_t{9}).Put(Keys::MOUNT_ID, 1));
  EXPECT_TRUE(hero().mounts->getMount(9));
  EXPECT_EQ(hero().getItemQty(wolf), 1);
  // Counted over both rounds together, so just one of the two summonings has reported back.
  EXPECT_EQ(callbacks, 1);
}

TEST_F(ItemIconTest, TheFirstTwoIdentificationsAskNothing) {
  auto action = ItemActionFactory::Create(std::make_shared<ItemData>(EnchantBook::Lookup(1), 3));
  // The same action runs three times. Twice the request goes out directly; the third time nothing
  // is sent, which reads as action -1, and a question appears instead.
  for (int expected : {int(CharacterDALC::ENCHANT_USE), int(CharacterDALC::ENCHANT_USE), -1}) {
    EXPECT_EQ(sent.By([&] { action->Execute(); }).action, expected);
    CharacterDALC::instance().dispatch(CharacterDALC::ENCHANT_USE, {});
  }
  EXPECT_EQ(Told(), "ui_identify_confirm");
}

// ---- the cards

TEST_F(ItemIconTest, BothCardsStayOnTheScreenAndOffTheirIcon) {
  hero().equipment->equipItem(Gear(SET_PLATE));
  // Twelve places: the edges of the screen, its centre, and x = -1 and 0 for the two sides of the
  // middle.
  for (float x : {-375.f, -1.f, 0.f, 375.f})
    for (float y : {-215.f, 0.f, 215.f}) {
      auto* icon = MakeIcon({x, y});
      icon->SetEquipmentData(Gear(SABRE), nullptr, true, 1);
      Hover(icon);
      // Stops here if there is no second card, because the loop below dereferences it.
      ASSERT_TRUE(Comparison()) << x << " " << y;
      for (engine::Rect card : {Card()->worldBox(), Comparison()->worldBox()}) {
        engine::Rect screen = canvas->worldBox();
        // Two opposite corners inside the screen mean that the whole card is inside.
        EXPECT_TRUE(screen.Contains(card.Min()) && screen.Contains({card.Right(), card.Top()}))
            << x << " " << y;
        EXPECT_FALSE(card.Overlaps(icon->object()->worldBox()));
      }
      EXPECT_FALSE(Card()->worldBox().Overlaps(Comparison()->worldBox()));
      // Removing the icon under the pointer must close both cards, which also leaves the stage
      // empty for the next place.
      icon->object()->Destroy();
      EXPECT_FALSE(Card()->running() || Comparison());
    }
}

TEST_F(ItemIconTest, ACardKeepsNothingOfTheFormerItem) {
  auto *worn = MakeIcon({-100, 0}), *tin = MakeIcon({-300, 0});
  worn->SetEquipmentData(Gear(DIRK), nullptr, true, 1);
  tin->SetItemData(ItemData(MaterialBook::Lookup(1), 1));
  Hover(worn);
  auto* background = Card()->object()->FindBelow("ContainerBG")->Get<Image>();
  auto wornBackground = background->sprite;
  // The Dirk is the very thing the hero wears, so there is nothing to compare it with and no
  // change to show.
  EXPECT_FALSE(Comparison());
  EXPECT_EQ(TextOf(Card(), "txtChange"), "(hidden)");
  Hover(tin);
  EXPECT_NE(background->sprite, wornBackground);
  // The card is shared between icons, so lines that belong to gear must be hidden again for a
  // plain material.
  for (auto line : {"rarityTxt", "equippedTxt", "txtStat", "descTxt"})
    EXPECT_EQ(TextOf(Card(), line), "(hidden)") << line;
}

TEST_F(ItemIconTest, OnAPhoneATapOpensTheCardAndItsButtonActs) {
  // Set before the icons are made; the fixture puts the former platform back afterwards.
  AppInfo::platform = AppInfo::PLATFORM_ANDROID;
  auto *icon = MakeIcon({-300, 0}), *elsewhere = MakeIcon({-370, 200});
  icon->SetEquipmentData(Gear(SABRE), nullptr, true, 1);
  Click(icon->object());
  Pass(0.2);
  // The change is that of the power, 9 - 4 = 5, not that of the sums 9 and 6.
  EXPECT_EQ(TextOf(Card(), "txtChange"), Util::colorString("+5", Util::COLOR_HIGH));
  // A tap on another icon, here an empty one, closes the cards, and the Dirk is still worn: the
  // first tap was for reading only.
  Click(elsewhere->object());
  EXPECT_FALSE(Card()->running() || Comparison());
  EXPECT_EQ(hero().equipment->getEquipmentSlot(0), Gear(DIRK));

  Click(icon->object());
  Pass(0.2);
  // On a phone it is the card's button that equips, and it closes the card as well.
  Click(Card()->object()->FindBelow("selectBtn"));
  EXPECT_EQ(hero().equipment->getEquipmentSlot(0), Gear(SABRE));
  EXPECT_FALSE(Card()->running());
}

TEST_F(ItemIconTest, ALessonLiftsTheButtonOutOfACardThatKeepsItsHeight) {
  AppInfo::platform = AppInfo::PLATFORM_ANDROID;
  auto* presenter = canvas->Add<TutorialManager>();
  auto *sabre = MakeIcon({-300, 0}), *tin = MakeIcon({300, 0});
  sabre->SetEquipmentData(Gear(SABRE), nullptr, true, 1);
  tin->SetItemData(ItemData(MaterialBook::Lookup(1), 1));
  auto heightFor = [](const ItemIcon* icon) {
    Click(icon->object());
    Pass(0.4);
    return Card()->worldBox().height;
  };
  // Both heights are measured before the lesson starts, to serve as the yardstick for the later
  // ones.
  float ofSabre = heightFor(sabre), ofTin = heightFor(tin);
  ASSERT_LT(ofTin, ofSabre);
  // With this state set, the next tap on the Sabre brings up a lesson too. The card must keep its
  // height although the lesson borrows the button.
  hero().tutorial.SetState(Tutorial::ITEM_EQUIP_ICON);
  EXPECT_FLOAT_EQ(heightFor(sabre), ofSabre);
  ASSERT_TRUE(presenter->hasPopup());
  presenter->ClearTutorial();
  // The card has to shrink again for the smaller item, so no height may be left over from the
  // lesson.
  EXPECT_FLOAT_EQ(heightFor(tin), ofTin);
}

TEST_F(ItemIconTest, ALessonLeavesTheCardOfItsItemToBeRead) {
  auto* presenter = canvas->Add<TutorialManager>();
  for (float x : {-340.f, -100.f, 100.f, 340.f}) {
    auto* icon = MakeIcon({x, 0});
    icon->SetEquipmentData(Gear(SABRE), nullptr, true, 1);
    presenter->ShowTutorialForButton(icon->object(), {.popup = {.text = "Click your find to equip it."}});
    // The lesson must have come to rest before the hover, since the card is placed with regard to
    // it.
    Settle();
    Hover(icon);
    ASSERT_TRUE(Card()->running());
    EXPECT_FALSE(engine::Scene::FindObject("border")->worldBox().Overlaps(Card()->worldBox())) << x;
    // The border is found by its name in the scene, so the old lesson has to go before the next
    // one is shown.
    presenter->ClearTutorial();
    icon->object()->Destroy();
  }
}

TEST_F(ItemIconTest, OnAPhoneATapOpensTheCardAndAFingerThatRestsDoesNot) {
  AppInfo::platform = AppInfo::PLATFORM_ANDROID;
  auto* icon = MakeIcon({-300, 0});
  icon->SetEquipmentData(Gear(SABRE), nullptr, true, 1);
  Frame();
  // No card need exist before the first one is opened, hence the check for null.
  auto isOpen = [] { return Card() && Card()->running(); };
  auto touch = [icon](engine::Finger::Phase phase) {
    engine::Input::Touch(1, phase, PixelOf(icon->object()));
  };
  touch(engine::Finger::Began);
  // Far longer than the 0.2 seconds that suffice for hovering. A resting finger opens nothing;
  // lifting it does.
  Pass(0.8);
  EXPECT_FALSE(isOpen());
  touch(engine::Finger::Ended);
  Frame();
  EXPECT_TRUE(isOpen());
}

TEST_F(ItemIconTest, ASetTellsWhatIsReached) {
  hero().equipment->equipItem(Gear(SET_HELM));
  ItemData plate(Gear(SET_PLATE), 1);
  std::string text = ItemTooltipText{plate}.GetDescription();
  // Only the Visor is worn, so one of two parts counts; the Plate being described is not included.
  // The bonus for one part is therefore reached, and the one for two is written in the colour of a
  // disabled bonus.
  EXPECT_NE(text.find("(1/2):"), text.npos) << text;
  EXPECT_NE(text.find(Util::ParseString("^Near^")), text.npos) << text;
  EXPECT_NE(text.find(Gear(SET_PLATE)->equipmentSet->GetEnabledColor("Far", false)), text.npos) << text;
}

TEST(ItemTooltipTextTest, SizesAndRanges) {
  // Sizes do not shrink evenly: 10 becomes 4 and 2 becomes 1, yet 1 becomes 6.
  for (auto [size, text] :
       {std::pair{10, "<size=4>a</size>"}, {2, "<size=1>a</size>"}, {1, "<size=6>a</size>"}})
    EXPECT_EQ(ItemTooltipText::GetResizedText("a", size), text);
  // A range whose ends are equal is written as one number. The first argument is the text that
  // comes before: if it is not empty, two breaks lead the result, but with two empty ranges
  // nothing is returned at all.
  EXPECT_EQ(ItemTooltipText::GetMinMaxText("", {3, 3}, {1, 1}), "^3^ ui_stats<br>^1^ ui_bonus");
  EXPECT_EQ(ItemTooltipText::GetMinMaxText("x", {}, {1, 2}), "<br><br>^1^-^2^ ui_bonuses");
  EXPECT_EQ(ItemTooltipText::GetMinMaxText("x", {}, {}), "");
}

}  // namespace
