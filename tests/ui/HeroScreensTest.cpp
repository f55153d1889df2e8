// The hero's own screens and its armory, with the veteran of the sample world.
#include <gmock/gmock.h>

#include "battle/results/DungeonVictoryWindow.h"
#include "battle/text/BattleText.h"
#include "character/armory/ArmoryChoices.h"
#include "character/armory/ArmoryEquipmentWindow.h"
#include "character/armory/CharacterArmoryWindow.h"
#include "character/armory/TeammateArmoryWindow.h"
#include "character/cosmetics/CosmeticsWindow.h"
#include "character/enchants/EnchantsWindow.h"
#include "character/equipment/GearTiles.h"
#include "character/info/CharacterInfoWindow.h"
#include "character/model/StatAllocation.h"
#include "character/model/others/CharacterData.h"
#include "character/profile/CharacterProfileWindow.h"
#include "character/window/CharacterWindow.h"
#include "companions/model/Mounts.h"
#include "companions/mounts/MountSelectWindow.h"
#include "items/icon/ItemIcon.h"
#include "items/model/armory/Armory.h"
#include "items/model/equipment/EquipmentBook.h"
#include "items/tooltip/ItemTooltipContainer.h"
#include "net/areas/CharacterDALC.h"
#include "practice/Folk.h"
#include "session/Project.h"
#include "tests/samples/HeroScreens.h"
#include "tests/support/GameStage.h"
#include "tests/support/SentRequests.h"

using namespace stelmaran;
using namespace ServerConstants;
using enum ServerExtension::Area;
using testing::ElementsAre;

namespace {

// The tests start from the same veteran. The variable set shares ownership of the hero's current
// armory set, so a change made through it is a change of the hero's armory and not of a copy.
struct HeroScreensTest : GameStage {
  void SetUp() override {
    GameStage::SetUp();
    GameData::instance().Init();
    hero = &PlayVeteran();
    set = hero->armory->currentSet();
  }
  static const EquipmentRef* Gear(int id) { return EquipmentBook::Lookup(id); }
  // Delivers a reply as if it came from the server. With an ERROR_CODE in it, it stands for a
  // refusal.
  static void Answer(int action, const ServerObject& reply) {
    CharacterDALC::instance().dispatch(action, reply);
  }
  using Painted = std::pair<engine::Color, std::string>;
  // Waits a moment for the numbers to appear and returns them with their colours in the order in
  // which they lie below the window. The tests rely on that order: power, stamina, agility.
  static std::vector<Painted> Floating(const WindowsMain& window) {
    Pass(0.1);
    std::vector<Painted> texts;
    for (auto* number : window.object()->GetAllBelow<BattleTextUI>())
      texts.emplace_back(number->Get<Text>()->color, number->Get<Text>()->text);
    return texts;
  }

  SentRequests sent;
  Character* hero = nullptr;
  std::shared_ptr<ArmoryEquipment> set;
};

// ---- sets of gear

TEST_F(HeroScreensTest, ASetIsPutOnAsFarAsTheHeroOwnsIt) {
  hero->inventory.setQty(Gear(72), 0);  // its shield
  hero->inventory.setQty(Gear(80), 0);  // a look, which needs no more than that
  set->SetCosmeticSlot(Gear(80), Equipment::SLOT_TYPE_HEAD);
  set->SetCosmeticSlot(Gear(81), Equipment::SLOT_TYPE_BODY);
  set->mount = hero->mounts->mounts[1]->uid;
  // The same rune goes into two slots. The hero has something in slot 0 but nothing in slot 1, so
  // after the change the hero's runes are 2 and 0.
  set->runes->setRuneSlot(RuneBook::Lookup(2), 0);
  set->runes->setRuneSlot(RuneBook::Lookup(2), 1);  // empty on the hero

  auto request = sent.By([&] { hero->equipCurrentArmorySlot().Forget(); });
  EXPECT_EQ(request.action, CharacterDALC::DO_CHARACTER_EQUIPMENT_GLOBAL_SAVE);
  // The list goes by slot. Index 1 would be the shield 72, but the hero has none left, so a 0 is
  // sent in its place and the rest of the set is still put on.
  EXPECT_THAT(request.keys.GetInts(CHARACTER_EQUIPMENT), ElementsAre(9, 0, 70, 71, 50, 55, 0, 65));
  // Index 2 is the head, where look 80 stays in spite of its quantity of 0. Look 81 for the body
  // is left out.
  EXPECT_THAT(request.keys.GetInts(CHARACTER_COSMETICS), ElementsAre(0, 0, 80, 0, 0, 0, 0, 0));
  EXPECT_EQ(request.keys.GetLong(MOUNT_UID), set->mount);
  EXPECT_EQ(std::pair(hero->runes->getRuneSlotID(0), hero->runes->getRuneSlotID(1)), std::pair(2, 0));
  EXPECT_EQ(hero->equipment->getEquipmentSlot(0), Gear(9)) << "never the armory's copy";
}

TEST_F(HeroScreensTest, ASetKeepsCopiesOfWhatTheHeroHasSlotted) {
  // After the copy the set yields the same totals and modifiers as the hero. Clearing the set's
  // runes and enchants must then leave the hero's own untouched, which proves that the slots are
  // not shared.
  set->CopyFrom(*hero, true);
  EXPECT_EQ(hero->getArmoryTotalStats(*set), hero->getTotalStats());
  EXPECT_EQ(hero->getArmoryModifiers(*set), hero->getModifiers());
  set->runes->clearSlots();
  set->enchants->clearEnchantSlots();
  EXPECT_TRUE(hero->runes->hasAnySlotEquipped() && hero->enchants->hasAnyEnchantEquipped());
  EXPECT_LT(hero->getArmoryModifiers(*set).size(), hero->getModifiers().size());

  set->CopyFrom(*hero, true);
  // The set still refers to an enchant that the hero has just lost. Its loadout must give 0 for
  // that slot and not the id of something that is gone.
  hero->enchants->removeEnchant(set->enchants->slots[0]);
  EXPECT_EQ(set->toGearLoadout().enchants[0], 0);
}

TEST_F(HeroScreensTest, ARecordWithoutRunesHasNoneButAnEchoHasThoseOfTheCurrentSet) {
  // Gives the current set a rune first, so that it would be noticed if the other record picked it
  // up.
  set->runes->setRuneSlot(RuneBook::Lookup(1), 0);
  auto others = ArmoryEquipment::FromServerObject(
      {{"unlocked", true}, {CHARACTER_ARMORY_EQUIPMENT, std::vector<int>(8)}});
  EXPECT_FALSE(others->runes->hasAnySlotEquipped());
  // An empty reply gives back the rune object of the current set itself, whereas a whole record
  // without runes gets an empty one of its own.
  EXPECT_EQ(ArmoryRunes::fromServerObject({}), set->runes);
}

TEST_F(HeroScreensTest, SetsFollowUpgradesAndReforges) {
  // The item 9 was upgraded to 10. The set is changed and the new list is sent at once, with 10 in
  // the first place.
  EXPECT_EQ(sent.By([&] {
                  hero->armory->updateArmorySlot({{Gear(10), 1}}, *Gear(9));
                })
                .keys.GetInts(CHARACTER_ARMORY_EQUIPMENT)
                .at(0),
            10);
  hero->armory->UpdateArmorySlotWithItemRef({{Gear(33), 1}}, *Gear(70));
  hero->armory->UpdateArmorySlotWithItemRef({{Gear(33), 1}}, *Gear(71));  // a hat is nothing for the body
  // Item 33 takes the place of 70 at the head. For 71 on the body it does not fit, and as 71 has
  // been used up that slot becomes 0 instead of keeping the old piece.
  EXPECT_THAT(set->toGearLoadout().equipment, ElementsAre(10, 72, 33, 0, 50, 55, 0, 65));
}

TEST_F(HeroScreensTest, WhatTheHeroHasNoMoreIsNeitherWornNorKeptInASet) {
  constexpr int slot = Equipment::SLOT_TYPE_HEAD;
  hero->equipment->equipItem(Gear(70));
  // Called once before the removal, so that the two calls at the end report on that alone.
  hero->armory->CheckArmoryEquipmentSlotState(*hero);
  hero->removeItem({Gear(70), hero->getItemQty(Gear(70))});
  EXPECT_FALSE(hero->equipment->getEquipmentSlot(slot) || set->GetArmoryEquipmentSlot(slot));
  // The first call after a loss answers true and the next one false, so a loss is reported a
  // single time.
  for (bool untold : {true, false}) EXPECT_EQ(hero->armory->CheckArmoryEquipmentSlotState(*hero), untold);
}

TEST_F(HeroScreensTest, ARefusedChangeOfGearStaysWithoutAWord) {
  hero->equipment->equipItem(Gear(14));
  for (int change : {CharacterDALC::SAVE_EQUIPMENT, CharacterDALC::UPDATE_ARMORY,
                     CharacterDALC::DO_CHARACTER_EQUIPMENT_GLOBAL_SAVE})
    EXPECT_NE(sent.By([=] { Answer(change, {{ERROR_CODE, 1}}); }).action, CharacterDALC::GET_PROFILE);
  EXPECT_FALSE(windows->hasPopup());
  EXPECT_EQ(hero->equipment->getEquipmentSlot(0), Gear(14));
}

TEST_F(HeroScreensTest, SetsAreBoughtInTheirOrderAndARefusalChangesNothing) {
  auto rows = [&] {
    std::vector<std::pair<std::string, bool>> offered;
    for (auto& row : ArmoryChoices::Sets(*hero)) offered.emplace_back(row.title, row.locked);
    return offered;
  };
  hero->level = 45;
  using Row = std::pair<std::string, bool>;
  auto before = rows();
  // Two sets are owned. The third can be bought now. The fourth is locked as long as the third is
  // missing, and the fifth asks for level 60 while the hero has 45.
  EXPECT_THAT(before, ElementsAre(Row("Iron Oath", false), Row("Starlight", false),
                                  Row("3000 " + Language::GetString("ui_armory_diamonds"), false),
                                  Row("20000 " + Language::GetString("ui_armory_gold"), true),
                                  Row(Language::GetString("ui_level") + " 60", true)));

  int bought = 0;
  // The two callbacks add different amounts: a final 10 means that the refused purchase called
  // nothing, neither at once nor along with the later one, which would give 11.
  hero->armory->Unlock(2, "Third", [&] { ++bought; });
  Answer(CharacterDALC::CREATE_ARMORY, {{ERROR_CODE, 1}});
  EXPECT_EQ(rows(), before);
  hero->armory->Unlock(2, "Third", [&] { bought += 10; });
  Answer(CharacterDALC::CREATE_ARMORY,
         {{"name", "Third"}, {CHARACTER_ARMORY_EQUIPMENT, std::vector<int>(8)}, {CHARACTER_CREDITS, 7}});
  EXPECT_EQ(std::tuple(bought, hero->credits(), hero->armory->currentSet()->name),
            std::tuple(10, 7, "Third"));
  // With the third set bought, the fourth, at index 3, is next in line and no longer locked.
  EXPECT_FALSE(rows()[3].second);
}

TEST_F(HeroScreensTest, InPlaceOfALockedSetTheFirstThatCanBeUsedOpens) {
  EXPECT_EQ(windows->NewCharacterArmoryWindow(1)->shownSet()->name, "Starlight");
  // Index 4 is still locked, so the window falls back to the first usable set. With all of them
  // locked there is none to fall back to: the factory gives null and tells the player why.
  EXPECT_EQ(windows->NewCharacterArmoryWindow(4)->shownSet()->name, "Iron Oath");
  for (auto& each : hero->armory->armoryEquipmentSlots) each->unlocked = false;
  EXPECT_FALSE(windows->NewCharacterArmoryWindow(0));
  EXPECT_EQ(Told(), Language::GetString("ui_armory_not_set"));
}

TEST_F(HeroScreensTest, AFilledSlotOffersAChangeInASetAndAViewOnTheHero) {
  // Reads the name of the action on the weapon's icon without running it.
  auto offer = [](const WindowsMain* window) {
    return window->object()->GetBelow<GearPanel>()->slotIcon(0)->itemActionBase()->getTypeName();
  };
  EXPECT_EQ(offer(windows->NewCharacterArmoryWindow()), "ui_change");
  EXPECT_EQ(offer(windows->NewCharacterWindow()), "ui_view");
}

// Beside a list of loot it is only shown.
TEST_F(HeroScreensTest, WhatIsWornLeadsToItsLikeAlsoBelowAFriendsMessage) {
  constexpr int WEAPON = 0, MOUNT = GearPanel::SLOT_MOUNT;
  // The same mount is put on the hero and into the set, so the mount slot is filled in both
  // windows and has something to lead on from.
  hero->mounts->setEquipped(hero->mounts->mounts[0].get());
  set->mount = hero->mounts->mounts[0]->uid;
  auto own = [&]() -> WindowsMain* { return windows->NewCharacterWindow(); };
  auto results = [&]() -> WindowsMain* { return windows->NewVictoryWindow(VictoryDetails{}); };
  auto armory = [&]() -> WindowsMain* { return windows->NewCharacterArmoryWindow(); };
  auto loot = [&]() -> WindowsMain* { return windows->ShowItems({{Gear(9), 1}}); };
  // Each case names the window, the slot and the type of item that the next window has to offer.
  // ITEM_TYPE_NONE stands for no next window at all.
  const std::tuple<std::function<WindowsMain*()>, int, int> cases[] = {
      {own, WEAPON, ItemRef::ITEM_TYPE_EQUIPMENT},     {own, MOUNT, ItemRef::ITEM_TYPE_MOUNT},
      {results, WEAPON, ItemRef::ITEM_TYPE_EQUIPMENT}, {loot, WEAPON, ItemRef::ITEM_TYPE_NONE},
      {armory, WEAPON, ItemRef::ITEM_TYPE_ARMORY},     {armory, MOUNT, ItemRef::ITEM_TYPE_ARMORY_MOUNT}};
  for (bool below : {false, true}) {
    for (auto& [open, slot, like] : cases) {
      auto* window = open();
      // Lays a conversation over the window, so the slot that is used no longer belongs to the
      // topmost dialog.
      if (below) windows->OpenConversation(windows->ShowConversation(7, "Bo"));
      auto* last = windows->GetLastDialog();
      window->object()->GetBelow<GearPanel>()->slotIcon(slot)->RunAction();
      Settle();
      auto* choice = windows->GetLastDialog();
      // If the topmost dialog is the same as before the action, nothing has opened and the type
      // counts as 0. Otherwise the last icon in the new window tells what is offered.
      int offered = choice == last ? 0 : choice->object()->GetAllBelow<ItemIcon>().back()->itemType();
      EXPECT_EQ(offered, like) << window->object()->name << (below ? " below a message" : "");
      windows->ClearAllWindows();
      Settle();
    }
  }
}

TEST_F(HeroScreensTest, TheViewerKeepsSecretsAndChangesNobodysCurrentSet) {
  auto tobias = CharacterData::fromServerObject(practice::Folk()[1]);
  // Index 9 lies beyond the sets that can be shown and falls back to "Shield Wall", the set that
  // index 1 gives.
  for (auto [index, name] : {std::pair{2, "Stargazer"}, {1, "Shield Wall"}, {9, "Shield Wall"}})
    EXPECT_EQ(windows->NewTeammateArmoryWindow(tobias, index)->shownSet()->name, name);
  // In the viewer index 0 is the gear that is worn, shown as a set with the id -1. The armory's
  // sets follow from 1, so index 2 is "Starlight", which has index 1 in the hero's own armory
  // window.
  EXPECT_EQ(windows->NewTeammateArmoryWindow(hero->toCharacterData(), 0)->shownSet()->id, -1);
  EXPECT_EQ(windows->NewTeammateArmoryWindow(hero->toCharacterData(), 2)->shownSet()->name, "Starlight");
  EXPECT_EQ(hero->armory->currentSet(), set);
}

// Also while another set is chosen for a team.
TEST_F(HeroScreensTest, TheOwnGearInTheViewerHasTheHerosOwnEnchants) {
  // Set on purpose, to show that index 0 goes by the gear worn and not by a set chosen for battle.
  hero->armory->battleArmorySelected = true;
  auto view = [&](int index) {
    return windows->NewTeammateArmoryWindow(hero->toCharacterData(), index, true);
  };
  auto worn = view(0)->object()->GetBelow<GearPanel>()->totals();
  for (int stat = 0; stat < 3; ++stat) EXPECT_EQ(worn.get(stat), hero->getTotalStat(stat)) << stat;

  int64_t enchant = hero->enchants->slots[0];
  // Puts the enchant from the hero's slot 0 into slot 1 of the set. Finding it in that socket
  // shows that the window goes by the set's order and looks up the id among the hero's enchants.
  set->enchants->setEnchantSlots({0, enchant, 0, 0, 0, 0});
  auto* window = view(1);
  Settle();
  Click(window->object()->FindBelow("enchantsBtn"));
  auto* socket = windows->GetDialogByClass<EnchantsWindow>()->object()->FindBelow("slot1")->Get<ItemIcon>();
  EXPECT_EQ(socket->itemRef(), hero->enchants->getEnchant(enchant)->itemRef());
}

TEST_F(HeroScreensTest, BesideAnothersGearLiesTheCardOfTheOwnPiece) {
  auto tobias = CharacterData::fromServerObject(practice::Folk()[1]);
  auto* window = windows->NewCharacterProfileWindow(tobias, true);
  Settle();
  // The order matters: in the first round the weapons differ and the card appears. Then the hero
  // puts on the same piece as Tobias, and with nothing to compare there must be no second card.
  for (bool differs : {true, false}) {
    if (!differs) hero->equipment->equipItem(tobias->equipment()->getEquipmentSlot(0));
    auto* icon = window->object()->GetBelow<GearPanel>()->slotIcon(0);
    icon->CreateTooltip();
    Pass(0.2);
    auto* own = GameData::instance().windowTooltipContainerCompare.get();
    EXPECT_EQ(own && own->running(), differs);
    icon->DestroyTooltip();
  }
}

TEST_F(HeroScreensTest, ASetsMountIsMarkedAsSoonAsItIsChosen) {
  auto* window = windows->NewArmoryMountSelectWindow(hero->mounts(), true);
  // The window stays open for the whole loop and no reply is given, so the mark "E" has to move
  // with the choice itself. All icons are checked each time, as the former mount must lose its
  // mark.
  for (auto& mount : hero->mounts->mounts) {
    CharacterDALC::instance().doArmoryMountEquip(mount->uid);
    Pass(0.1);
    for (auto* icon : window->object()->GetAllBelow<ItemIcon>())
      EXPECT_EQ(icon->GetComparison() == "E", icon->item() == mount) << mount->mountRef->name();
  }
}

TEST_F(HeroScreensTest, TheArmoryLeavesNoMarkOnWhatTheHeroOwns) {
  set->mount = hero->mounts->mounts[0]->uid;
  windows->NewCharacterArmoryWindow();
  windows->NewArmoryEquipmentWindow(0);
  // The armory's windows show gear under an armory type of its own. If they set it on the hero's
  // items instead of on copies, itemType() would no longer agree with type here.
  Settle();
  for (auto& stack : hero->inventory.items)
    EXPECT_EQ(stack.itemRef()->itemType(), stack.itemRef()->type) << stack.id();
}

// ---- the hero itself

TEST_F(HeroScreensTest, WhatTheTotalsGainOrLoseFloatsAboveThem) {
  auto& window = *windows->NewCharacterWindow();
  // The window has to know the old totals before the mount changes, since what floats is the
  // difference.
  Settle();
  auto* wolf = hero->mounts->mounts[1].get();
  hero->mounts->setEquipped(wolf);
  auto green = [](int gain) { return Painted({0, 1, 0}, std::to_string(gain)); };
  EXPECT_THAT(Floating(window),
              ElementsAre(green(wolf->power()), green(wolf->stamina()), green(wolf->agility())));
  // Lets the first numbers fade away, or they would be found again below. The look of a mount adds
  // nothing to the totals, so this time none may appear.
  Pass(2);
  hero->mounts->setCosmetic(hero->mounts->mounts[0]->mountRef);
  EXPECT_THAT(Floating(window), ElementsAre());
  hero->enchants->setEnchantSlots({});
  // Without its enchants the hero loses 2 in each of the three totals. A loss is shown in red and
  // without a minus sign.
  EXPECT_THAT(Floating(window), testing::AllOf(testing::SizeIs(3), testing::Each(Painted({1, 0, 0}, "2"))));

  // Takes the mount off before the loot opens, so that putting it on again is a gain for that
  // window too.
  hero->mounts->setEquipped(nullptr);
  auto& loot = *windows->ShowItems({{Gear(9), 1}}, {.added = true});
  hero->mounts->setEquipped(wolf);
  EXPECT_THAT(Floating(loot),
              ElementsAre(green(wolf->power()), green(wolf->stamina()), green(wolf->agility())));
}

TEST_F(HeroScreensTest, AnUpgradeIsProposedForTheFirstSlotThatHasOne) {
  // With 14 in the first slot no better weapon is left to propose, so the search has to go on to
  // the next one.
  hero->equipment->equipItem(Gear(14));
  auto* proposed = hero->GetUpgradeEquipment();
  ASSERT_TRUE(proposed);
  EXPECT_EQ(proposed->equipmentType(), EquipmentRef::EQUIPMENT_TYPE_OFFHAND) << "that slot is empty";
}

TEST_F(HeroScreensTest, TheInventoryHoldsWhatCanBeSeenInItsOrder) {
  auto stacks = CharacterInventoryPanel::GetItemList(*hero);
  // The minus signs turn the order round: types rise, while rarity, total and id fall within a
  // type.
  EXPECT_TRUE(std::ranges::is_sorted(
      stacks, {}, [](auto& s) { return std::tuple(s.type(), -s.rarity(), -s.total(), -s.id()); }));
  EXPECT_TRUE(std::ranges::none_of(
      stacks, [](auto& s) { return s.qty() < 1 || s.type() == ItemRef::ITEM_TYPE_FAMILIAR; }));
  EXPECT_TRUE(ItemData::listHasItem(stacks, Gear(9)));
}

TEST_F(HeroScreensTest, RefusedFiguresLeaveNoWindowOfZeros) {
  windows->NewCharacterInfoWindow();
  // The window is open before the figures arrive. When they are refused it has to close again and
  // give a message in its place.
  Answer(CharacterDALC::GET_STATS, {{ERROR_CODE, 1}});
  Settle();
  EXPECT_FALSE(windows->HasDialogByClass<CharacterInfoWindow>());
  EXPECT_NE(Told(), "");
}

TEST_F(HeroScreensTest, TheInventorysMarkersFollowWhatIsPutOn) {
  auto& inventory = *windows->NewCharacterWindow()->object()->GetBelow<CharacterInventoryPanel>();
  Settle();
  // The first stack in the order above must be a piece of equipment, as the cast below relies on
  // it without a check.
  auto* best = CharacterInventoryPanel::GetItemList(*hero).front().itemRef();
  std::string before = inventory.GetTile(best)->GetComparison();
  hero->equipment->equipItem(static_cast<const EquipmentRef*>(best));
  Pass(0.1);
  EXPECT_NE(inventory.GetTile(best)->GetComparison(), before);
}

TEST_F(HeroScreensTest, ALookIsWornByTheHeroOrKeptInItsSet) {
  constexpr int slot = Equipment::SLOT_TYPE_HEAD;
  const ItemRef *hat = Gear(80), *beast = hero->mounts->mounts[1]->mountRef;
  // Reads the look from where it should have been stored and gives its id, or 0 for none. It asks
  // the hero or the set, never the window.
  auto chosen = [&](bool isMount, bool isArmory) {
    const ItemRef* look = nullptr;
    if (isMount)
      look = isArmory ? set->GetCosmeticMountEquipped() : hero->mounts->cosmetic();
    else
      look = isArmory ? set->GetCosmeticSlot(slot) : hero->equipment->getCosmeticSlot(slot);
    return look ? look->id : 0;
  };
  // On the hero, gear and mount are saved by different requests. In a set both are part of the
  // armory and go out with the same one.
  for (auto [isMount, isArmory, action] : {std::tuple(false, false, CharacterDALC::SAVE_EQUIPMENT),
                                           {true, false, CharacterDALC::MOUNT_COSMETIC},
                                           {false, true, CharacterDALC::UPDATE_ARMORY},
                                           {true, true, CharacterDALC::UPDATE_ARMORY}}) {
    auto* look = isMount ? beast : hat;
    // A null item is what makes the window offer the looks of mounts. For gear, the piece passed
    // names the slot.
    auto* worn = isMount ? nullptr : Gear(80);
    auto open = [&] { return windows->NewCosmeticsWindow(worn, isArmory)->object(); };
    // Raises the list's event directly, as a click on that look would. Each choice and each
    // clearing starts from a newly opened window.
    auto choose = [&] { open()->GetBelow<CosmeticsList>()->SELECT.Raise(look); };
    auto clear = [&] { open()->FindBelow("clearBtn")->Get<Button>()->Click(); };
    EXPECT_EQ(sent.By(choose).action, action);
    EXPECT_EQ(chosen(isMount, isArmory), look->id);
    EXPECT_EQ(sent.By(clear).action, action);
    EXPECT_EQ(chosen(isMount, isArmory), 0);
  }
}

TEST_F(HeroScreensTest, ATileOpensItsSlotOrTheMounts) {
  // The slot comes from the layout's attribute, so the tile is built from markup here and not by
  // code.
  auto* gear = Open<CharacterEquipmentTile>(
      R"(<object><button><component class="CharacterEquipmentTile" slot="2"/></button></object>)");
  gear->Get<Button>()->Click();
  EXPECT_TRUE(windows->HasDialogByClass("EquipmentWindow"));
  auto* mount = Open<CharacterMountTile>(
      R"(<object><button><component class="CharacterMountTile"/></button></object>)");
  mount->Get<Button>()->Click();
  EXPECT_TRUE(windows->HasDialogByClass("MountSelectWindow"));
}

TEST(StatAllocationTest, NeverSpendsMoreThanThereIsNorTakesBackWhatWasSaved) {
  // Starts with 10 saved points in the first stat and 3 to spend. The saved 10 are the floor for
  // that stat, so taking one back is refused.
  StatAllocation points({10, 0, 0}, 3);
  EXPECT_FALSE(points.Move(0, -1));
  // Asks for 10 but gets the 3 that are left: 13 and none to spend. Taking 10 back likewise stops
  // at the saved 10 and returns 3, which counts as unchanged.
  EXPECT_TRUE(points.Move(0, 10));
  EXPECT_EQ(std::pair(points.allocated(0), points.points()), std::pair(13, 0));
  EXPECT_FALSE(points.Move(1, 1));
  EXPECT_TRUE(points.Move(0, -10));
  EXPECT_EQ(std::tuple(points.allocated(0), points.points(), points.changed()), std::tuple(10, 3, false));
}

}  // namespace
