// The windows of enchants, runes and augments. Their ordinary ways are walked.
#include <gmock/gmock.h>

#include "character/augments/AugmentSelectWindow.h"
#include "character/augments/AugmentWindow.h"
#include "character/enchants/EnchantSelectWindow.h"
#include "character/enchants/EnchantWindow.h"
#include "character/enchants/EnchantsWindow.h"
#include "character/model/others/CharacterData.h"
#include "character/model/slots/Augments.h"
#include "character/model/slots/Runes.h"
#include "character/runes/RuneTile.h"
#include "character/runes/RunesWindow.h"
#include "companions/familiars/FamiliarCaptureSuccessWindow.h"
#include "companions/fusion/FusionResultWindow.h"
#include "companions/model/FamiliarBook.h"
#include "crafting/ItemCraftTile.h"
#include "data/records/AugmentBookData.h"
#include "data/records/NPCBookData.h"
#include "engine/scene/Layout.h"
#include "items/model/ItemFilter.h"
#include "items/model/armory/Armory.h"
#include "items/model/equipment/EquipmentBook.h"
#include "items/model/goods/MaterialBook.h"
#include "net/areas/CharacterDALC.h"
#include "practice/Folk.h"
#include "tests/samples/HeroScreens.h"
#include "tests/support/ConvertBook.h"
#include "tests/support/MenuStage.h"
#include "tests/support/SentRequests.h"
#include "world/model/NPCBook.h"

using namespace stelmaran;
using namespace ServerConstants;
using enum ServerExtension::Area;
using testing::ElementsAre;

namespace {

// A veteran's hero stands in the menu, and the tests walk the usual round: a tap on a slot opens a
// list, Picked reads its icons, sent.By catches the request that a tap on one of them sends, and
// Answer plays the server's reply. Because request and reply are separate steps, a test can change
// something between the two.
struct SlotWindowsTest : MenuStage {
  void SetUp() override {
    MenuStage::SetUp();
    PlayVeteran();
  }
  static void Tap(const Object* object) {
    // Windows have to come to rest before the click, so that it lands on the object, and after it,
    // so that whatever it opened can be looked at.
    Settle();
    Click(object);
    Settle();
  }
  static void Answer(int action, const ServerObject& reply) {
    CharacterDALC::instance().dispatch(action, reply);
  }
  ItemIcon::Icons Picked() {
    // This reads the dialog opened last, so the list has to be on top when it is called.
    return windows->GetLastDialog()->object()->GetBelow<PickerList>()->VisibleIcons();
  }

  SentRequests sent;
};

TEST_F(SlotWindowsTest, EnchantsAreSortedByOneKeyAndThenByTheOthers) {
  auto make = [](int uid, int kind, CharacterStats stats) {
    return std::make_shared<EnchantData>(uid, EnchantBook::Lookup(kind), stats);
  };
  // The first numbers are 5, 7 and 7 and the sums 20, 15 and 18. By power the two sevens lead, and
  // their sums put 3 before 2; by stats the sums alone give 1, 3, 2. The unknown sort 9 leaves the
  // order as it was given.
  Enchants::List owned{make(1, 1, {5, 15, 0}), make(2, 4, {7, 8, 0}), make(3, 3, {7, 11, 0})};
  for (auto [sort, order] : {std::pair<int, std::vector<int64_t>>{EnchantSelectWindow::SORT_POWER, {3, 2, 1}},
                             {EnchantSelectWindow::SORT_STATS, {1, 3, 2}},
                             {EnchantSelectWindow::SORT_RARITY, {2, 3, 1}},
                             {EnchantSelectWindow::SORT_TIER, {3, 2, 1}},
                             {9, {1, 2, 3}}}) {
    std::vector<int64_t> uids;
    for (auto& enchant : EnchantSelectWindow::Sorted(owned, sort)) uids.push_back(enchant->uid);
    EXPECT_EQ(uids, order) << sort;
  }
}

TEST_F(SlotWindowsTest, AFilledSocketOfASetChangesThatSetWhateverWindowOpenedLast) {
  auto& set = *Armory::CurrentSet();
  auto own = hero().enchants->slots;
  // Only socket 1 of the set is filled, with the enchant from the hero's own first socket; 0
  // stands for an empty one.
  set.enchants->setEnchantSlots({0, own[0], 0, 0, 0, 0});
  windows->NewArmoryEnchantsWindow(set.enchants, nullptr);
  // The socket is fetched now because the window opened next has a slot1 of its own, and the name
  // would no longer tell the two apart.
  Ref<Object> socket = Named("slot1");
  windows->NewEnchantsWindow(hero().enchants(), true);
  // The hero's window was opened last and is gone again. A tap in the set's window still has to
  // ask for a change of the set and not of the hero.
  windows->enchantsWindow->DoDestroy();
  Tap(socket.get());

  ASSERT_TRUE(windows->HasDialogByClass("EnchantSelectWindow"));
  int64_t best = static_cast<EnchantData&>(*Picked().front()->item()).uid;
  auto request = sent.By([&] { Tap(Picked().front()->object()); });
  EXPECT_EQ(request.action, CharacterDALC::ARMORY_ENCHANT_EQUIP);
  EXPECT_EQ(request.keys.GetInt(ENCHANT_SLOT), 1);
  // Another set becomes the current one while the request is under way. The reply has to land in
  // the set it was asked for, and the hero's own sockets stay as they were.
  hero().armory->SetCurrentArmoryEquipmentSlotByIdx(1);  // before the reply
  Answer(request.action, {{ARMORY_ENCHANT_SLOTS, std::vector<int64_t>{0, best, 0, 0, 0, 0}}});
  EXPECT_EQ(set.enchants->getSlotUID(1), best);
  EXPECT_EQ(hero().enchants->slots, own);
  Settle();
  for (auto* kind : EnchantBook::enchants()) EXPECT_EQ(kind->itemType(), ItemRef::ITEM_TYPE_ENCHANT);
}

TEST_F(SlotWindowsTest, ASocketThatIsEmptiedWhileItsEnchantFadesInStaysDark) {
  int64_t worn = hero().enchants->slots[0];
  windows->NewEnchantsWindow(hero().enchants(), true);
  // The first reply puts the enchant into slot 1 and the second moves it to slot 2 before the
  // first has faded in. If that fade ran on, it would light up the empty slot 1; after two seconds
  // its alpha has to be 0 and that of slot 2 has to be 1.
  for (int slot : {1, 2}) {  // two replies in a row
    std::vector<int64_t> slots(Enchants::SLOTS);
    slots[slot] = worn;
    Answer(CharacterDALC::ENCHANT_EQUIP, {{ENCHANT_SLOTS, slots}});
  }
  Pass(2);
  auto alpha = [](const char* slot) { return Named(slot)->FindBelow("Asset")->Get<Image>()->color.a; };
  EXPECT_EQ(std::pair(alpha("slot1"), alpha("slot2")), std::pair(0.f, 1.f));
}

TEST_F(SlotWindowsTest, NothingIsIdentifiedBeyondTheMost) {
  // The lists are filled up to their limits with the same entry repeated, as nothing but their
  // length matters here. The create button then has to refuse with a message that names the limit,
  // 40 enchants or 60 augments.
  hero().enchants->enchants.resize(VariableBook::Get().enchantMax, hero().enchants->getSlot(0));
  hero().augments->augments.resize(VariableBook::Get().augmentMax, hero().augments->augments.front());
  windows->NewEnchantsWindow(hero().enchants(), true);
  Tap(Named("createBtn"));
  EXPECT_THAT(Told(), testing::HasSubstr("more than 40 Enchants"));
  windows->ClearAllWindows();
  Settle();
  windows->NewAugmentSelectWindow();
  Tap(Named("createBtn"));
  EXPECT_THAT(Told(), testing::HasSubstr("more than 60 Augments"));
}

TEST_F(SlotWindowsTest, AHeroWithoutRunesIsSentToTheCraftersOrTheShop) {
  for (auto* stack : hero().inventory.GetItemsByType(ItemRef::ITEM_TYPE_RUNE))
    hero().inventory.setQty(stack->itemRef(), 0);
  // The same question is asked afresh for each answer: yes leads to the crafters and no to the
  // shop.
  for (auto [answer, leadsTo] : {std::pair{"yesBtn", "CraftTradeWindow"}, {"noBtn", "ShopWindow"}}) {
    windows->NewRunesWindow(hero().runes(), true);
    Tap(Named("viewBtn"));
    EXPECT_EQ(Told(), Language::GetString("error_no_runes"));
    Tap(Named(answer));
    EXPECT_TRUE(windows->HasDialogByClass(leadsTo)) << leadsTo;
    windows->ClearAllWindows();
    Settle();
  }
}

TEST_F(SlotWindowsTest, AFilterOfAugmentsSaysThatItHidesThem) {
  auto* list = windows->NewAugmentSelectWindow();
  ItemFilter filter(ItemFilter::AUGMENT);
  for (int type = 0; type < AugmentTypeRef::AUGMENT_TYPE_COUNT; ++type) {
    // The filter's value lies one above the type. It is saved before CreateList because the list
    // is not handed the filter and has to find it stored.
    filter.filter = type + 1;
    filter.Save();
    list->CreateList();
    Frame();
    auto fit = hero().augments->getAugmentsByType(type).size();
    EXPECT_EQ(Picked().size(), fit) << type;
    // The text is looked at just for the types that the hero has no augment of.
    if (!fit) EXPECT_EQ(Named("emptyText")->Get<Text>()->text, "No augment matches your filter.");
  }
}

TEST_F(SlotWindowsTest, AFriendsSetShowsItsOwnEnchantsAndOffersNothing) {
  auto owner = CharacterData::fromServerObject(practice::Folk()[1]);
  windows->NewArmoryEnchantsWindow(owner->armory->currentSet()->enchants, owner);
  EXPECT_EQ(Named("slot0")->Get<EnchantTile>()->itemRef(), EnchantBook::Lookup(4));
  // A filled socket, an empty one and the last one are tapped, and none opens a further dialog,
  // because the window was given an owner to look at. For the same reason the last socket shows no
  // lock.
  for (auto socket : {"slot0", "slot1", "slot5"}) Tap(Named(socket));
  EXPECT_EQ(windows->dialogCount(), 1);
  EXPECT_FALSE(Named("slot5")->FindBelow("lock")->active());
}

TEST_F(SlotWindowsTest, ARefusedUnequipLeavesTheButtonsAsTheyAre) {
  windows->NewEnchantWindow(hero().enchants->getSlot(0));
  // Taking off is the same request as putting on, with -1 in place of an enchant's number.
  EXPECT_EQ(sent.By([] { Tap(Named("unequipBtn")); }), Sent(CHARACTER_DALC, CharacterDALC::ENCHANT_EQUIP,
                                                            {{ENCHANT_SLOT, 0}, {ENCHANT_UID, int64_t{-1}}}));
  // The reply carries an error, so the enchant has not been moved and the equip button is still
  // there.
  Answer(CharacterDALC::ENCHANT_EQUIP, {{ERROR_CODE, 1}});
  EXPECT_TRUE(Named("equipBtn")->active());
}

TEST_F(SlotWindowsTest, TheRerollsOfAnEnchantAreCountedInYellow) {
  auto enchant = hero().enchants->getSlot(0);
  for (auto [rerolls, label] : {std::pair{0, "Reroll"}, {2, "Reroll(2)"}}) {
    enchant->rerolls = rerolls;
    windows->NewEnchantWindow(enchant);
    EXPECT_EQ(Named("rerollTxt")->Get<Text>()->text, fmt::format("<color=#FFFF99>{}</color>", label));
    windows->ClearAllWindows();
    Settle();
  }
}

TEST_F(SlotWindowsTest, AnIngredientTellsWhatIsNeeded) {
  auto* tile = engine::Layout::Open("ui/craft/ItemCraftTile", canvas)->Get<ItemCraftTile>();
  auto* scrap = MaterialBook::Lookup(1);
  hero().inventory.setQty(scrap, 29);
  // The hero has 29. The need is the quantity times the multiplier: 10 by 3 is 30 and one too
  // many, 29 is just enough, and 5 by 0.5 is cut down to 2. A negative multiplier means that
  // something is gained, so it reads +4 and is met. A locked tile shows a question mark and counts
  // as met although 99 would be too many.
  struct {
    int qty;
    bool locked;
    float multiplier;
    std::string shown;
    bool met;
  } cases[] = {{10, false, 3, "30", false},
               {29, false, 1, "29", true},
               {5, false, 0.5f, "2", true},
               {4, false, -1, "+4", true},
               {99, true, 1, "?", true}};
  for (const auto& c : cases) {
    tile->LoadDetails({scrap, c.qty}, c.locked, c.multiplier);
    EXPECT_EQ(Named("qtyRequiredTxt")->Get<Text>()->text, c.shown);
    EXPECT_EQ(tile->requirementsMet(), c.met) << c.shown;
  }
}

TEST_F(SlotWindowsTest, RunesOfferNothingOnceTheirTileIsGone) {
  auto* window = windows->NewRunesWindow(hero().runes(), true);
  // The tap makes this slot the one that a rune would go into. What a rune offers to do depends on
  // that tile, so the same rune has to offer nothing once the window is destroyed.
  Tap(window->GetRuneSlot(Runes::SLOT_TYPE_META)->object());
  const RuneRef& storm = *RuneBook::Lookup(9);
  EXPECT_EQ(storm.runeAction(), ItemActionBase::TYPE_RUNE_INSERT) << "a slot without a past asks nothing";
  window->DoDestroy();
  Frame();
  EXPECT_EQ(storm.runeAction(), ItemActionBase::TYPE_NONE);

  // A window without any runes still opens, with each of its slots empty.
  window = windows->NewRunesWindow(nullptr);
  for (int slot = 0; slot < Runes::SLOTS; ++slot) EXPECT_FALSE(window->GetRuneSlot(slot)->runeRef());
}

TEST_F(SlotWindowsTest, RunesAreListedAsInADictionary) {
  // The constants carry the names of the runes: KEEN_EDGE has to come before TIDES although its
  // number is higher, so the list goes by name and not by number.
  constexpr int TIDES = 2, KEEN_EDGE = 3;
  for (int id : {TIDES, KEEN_EDGE}) hero().addItem({RuneBook::Lookup(id), 1});
  windows->NewRuneSelectWindow();
  Frame();
  std::vector<int> order;
  for (auto* icon : Picked()) order.push_back(icon->itemRef()->id);
  EXPECT_LT(std::ranges::find(order, KEEN_EDGE), std::ranges::find(order, TIDES));
  EXPECT_EQ(std::ranges::count(order, TIDES), 1);
}

TEST_F(SlotWindowsTest, ASetTakesAnyRuneThatTheHerosSlotRemembers) {
  auto* window = windows->ArmoryNewRunesWindow(Armory::CurrentSet()->runes, true);
  Tap(window->GetRuneSlot(0)->object());
  Pass(1);
  auto offered = windows->GetLastDialog()->object()->GetAllBelow<ItemIcon>();
  // The rune in the hero's own slot is looked for among the icons offered to the set. It has to be
  // found before the iterator is used.
  auto icon = std::ranges::find(offered, hero().runes->getRuneSlot(0), &ItemIcon::itemRef);
  ASSERT_NE(icon, offered.end());
  EXPECT_EQ(sent.By([&] { Tap((*icon)->object()); }).action, CharacterDALC::ARMORY_RUNE_EXCHANGE);
  // No reply has been played, so the set's tile shows the new rune as soon as the request is sent.
  EXPECT_EQ(window->GetRuneSlot(0)->runeRef(), hero().runes->getRuneSlot(0));
}

// ---- what happens by chance

TEST_F(SlotWindowsTest, AnAugmentStrikesAsHardAsItsFamiliar) {
  // The bite's strength comes from a familiar. With none set the text has a question mark in place
  // of the value, and after setData names familiar 5 a number can be worked out.
  AugmentModifierRef bite(*RecordReader::Read<AugmentBookData::Modifier>(R"(<data><rank>
    <modifier desc="Bites for #value1#"><trigger perc="10" abilities="pet"/></modifier></rank></data>)"));
  auto augment = std::make_shared<AugmentData>(1, AugmentBook::Lookup(1));
  augment->modifiers = {&bite};
  auto told = [&] {
    // A new window is opened for each reading, because the text is made from the augment as it is
    // at that moment.
    windows->NewAugmentWindow(augment);
    return windows->GetLastDialog()->object()->FindBelow("modifierList")->GetBelow<Text>()->text;
  };
  EXPECT_THAT(told(), testing::HasSubstr("?")) << "nobody has it";
  augment->setData(FamiliarBook::Lookup(5), 0);
  EXPECT_THAT(told(), testing::AllOf(testing::HasSubstr("Bites for"), testing::Not(testing::HasSubstr("?"))));
}

TEST_F(SlotWindowsTest, ACapturedOrFusedCompanionTellsItsChances) {
  // The familiar made below names this imp as its NPC, and its text takes the number for #perc1#
  // from the trigger here, so 30 has to appear in the window.
  Convert<&XMLBook::NPCBook>(NPCBook::Init, R"(<data><npc link="imp"><modifier id="1">
    <trigger id="1" perc="30" abilities="pet"/></modifier></npc></data>)");
  FamiliarBookData::Familiar raw;
  raw.npc = "imp", raw.desc = "Has a #perc1#% chance";
  FamiliarRef imp(99, raw);
  auto told = [](const WindowsMain* window) {
    return window->object()->FindBelow("descText")->Get<Text>()->text;
  };
  EXPECT_THAT(told(windows->NewFamiliarCaptureSuccessWindow(imp)), testing::HasSubstr("30"));
  const ItemRef& pip = *EquipmentBook::Lookup(65);
  EXPECT_THAT(told(windows->NewFusionCompleteWindow(pip, nullptr)), testing::HasSubstr("30"));
}

// In a battle nothing can be changed, and so nothing is locked either.
TEST_F(SlotWindowsTest, TheFrameOfALockedTileIsFaint) {
  auto* tile = engine::Layout::Open("ui/augment/AugmentTile", canvas)->Get<AugmentTile>();
  using enum AugmentTile::Use;
  // Slot 5 is locked when the tile is there to change something, and its frame fades to 0.15. The
  // same slot has a full frame when the tile is just looked at, and slot 1 is open in any case.
  for (auto [slot, use, alpha] : {std::tuple{1, Change, 1.f}, {5, Change, 0.15f}, {5, Look, 1.f}}) {
    tile->LoadDetails({FamiliarBook::Lookup(5), slot}, hero().augments(), use);
    for (auto frame : {"Background", "ItemIconColor"})
      EXPECT_FLOAT_EQ(tile->object()->FindBelow(frame)->Get<Image>()->color.a, alpha) << slot << int(use);
    // An alpha below 1 doubles as the expectation that the lock is shown.
    EXPECT_EQ(tile->object()->FindBelow("lock")->activeSelf(), alpha < 1);
  }
}

TEST_F(SlotWindowsTest, AFamiliarsTileLeadsToWhatFitsAndFollowsTheReply) {
  constexpr int HIDE_SLOT = 1, EYE_SLOT = 3, LOCKED_SLOT = 5, EPIC_HIDE = 6;
  auto* tile = engine::Layout::Open("ui/augment/AugmentTile", canvas)->Get<AugmentTile>();
  // One tile is loaded again for each slot, and the dialogs are cleared first, so that what is
  // found after the tap was opened by that tap.
  auto choose = [&](int slot) {
    windows->ClearAllWindows();
    tile->LoadDetails({FamiliarBook::Lookup(5), slot}, hero().augments(), AugmentTile::Use::Change);
    Tap(tile->object());
  };
  choose(LOCKED_SLOT);
  EXPECT_THAT(Told(), testing::HasSubstr("35"));
  choose(EYE_SLOT);
  EXPECT_TRUE(windows->HasDialogByClass("ItemListWindow")) << "she has none yet, but one to identify";

  choose(HIDE_SLOT);
  std::vector<bool> usable;
  for (auto* icon : Picked()) usable.push_back(icon->clickable);
  // The list shows three augments for this slot, but only the first can be clicked.
  EXPECT_THAT(usable, ElementsAre(true, false, false));
  auto request = sent.By([&] { Tap(Picked().front()->object()); });
  ASSERT_EQ(request.action, CharacterDALC::AUGMENT_EQUIP);
  // The reply gives back the keys of the request with the kind of augment added, in a list of one.
  // The tile has to take its new content from there, and no dialog may be left open.
  Answer(request.action, {{AUGMENT_LIST, std::vector{request.keys.Put(AUGMENT_ID, EPIC_HIDE)}}});
  Settle();
  EXPECT_EQ(tile->itemRef(), AugmentBook::Lookup(EPIC_HIDE));
  EXPECT_EQ(windows->dialogCount(), 0);
}

}  // namespace
