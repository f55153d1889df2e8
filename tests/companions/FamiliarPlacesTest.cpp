/*
 * Follows the places where a familiar can be found, from the server's message to the window that a
 * visit opens. Places are read first, which drops those that lead nowhere, and a visit then either
 * opens the window or tells the player what is still missing. Requirements are checked at the
 * visit and not while reading, so a list can be shown without any dialog. The tests run on the
 * menu stage, whose windows need a moment to settle after each visit or closing.
 */
#include "companions/familiars/FamiliarPlaces.h"

#include <gmock/gmock.h>

#include "companions/familiars/FamiliarWindow.h"
#include "companions/model/FamiliarBook.h"
#include "dungeon/Dungeon.h"
#include "items/model/ItemBook.h"
#include "tests/samples/DungeonSketch.h"
#include "tests/support/MenuStage.h"
#include "tests/support/SentRequests.h"

using namespace stelmaran;
using namespace ServerConstants;

namespace {

struct FamiliarPlacesTest : MenuStage {
  void SetUp() override {
    MenuStage::SetUp();
    AddIdleMain();
  }
  static std::vector<FamiliarPlace> Read(std::vector<ServerObject> places) {
    return FamiliarPlace::listFromServerObject({{FAMILIAR_ZONES, places}});
  }
  static ServerObject Place(int battleType, int zone, int node = 0, const char* event = "") {
    return {{BATTLE_TYPE, battleType}, {ZONE_ID, zone}, {ZONE_NODE_ID, node}, {ROOM_ZONE_NAME, event}};
  }
  SentRequests sent;
};

TEST_F(FamiliarPlacesTest, EachLeadsToItsWindowOrSaysWhyNot) {
  enum : int { ZONE = 1, DUEL = 3, RAID = 4, INVASION = 8, BRAWL = 9, EXPEDITION = 11 };
  struct Case {
    ServerObject place;
    const char *title, *opens, *told = "";
  };
  const char* story = "DialogPopup";  // at the first visit, before the event's own window
  // The same kind of place can end either way: node 1 of the first zone opens its window, but node
  // 9 can't be reached yet. For invasions the event's name decides, as the second one is running
  // and the first isn't.
  for (const Case& c : {Case{Place(ZONE, 1, 1), "The Old Road", "ZoneNodeSingleWindow"},
                        Case{Place(ZONE, 1, 9), "The Lost Watchtower", "DialogWindow", "First find your way"},
                        Case{Place(RAID, 1), "The Sleeping Quarry", "DialogWindow", "first complete"},
                        Case{Place(BRAWL, 1), "The Stone Giant", "DialogWindow", "completed Ashvale"},
                        Case{Place(INVASION, 0, 0, "event_invasion_2_name"), "The Hollow Host", story},
                        Case{Place(INVASION, 0, 0, "event_invasion_1_name"), "The First Wave", "DialogWindow",
                             "isn't running"},
                        Case{Place(EXPEDITION, 1, 1), "Supply Camp", story}}) {
    // The place of the case is put among three that must be dropped: a duel has no window, and
    // node 99 and raid 99 don't exist. That it is then places[0] shows that the others leave no
    // empty entries behind.
    auto places = Read({Place(DUEL, 1), Place(ZONE, 1, 99), c.place, Place(RAID, 99)});
    ASSERT_EQ(places.size(), 1u) << "the others have no window of their own, or don't exist";
    EXPECT_EQ(places[0].title, c.title);
    places[0].Visit();
    Settle();
    Ref<WindowsMain> opened = windows->GetLastDialog();
    ASSERT_TRUE(opened) << c.title;
    EXPECT_EQ(opened->type().name, c.opens);
    EXPECT_THAT(Told(), testing::HasSubstr(c.told));
    // The window has to be gone before the next case, or GetLastDialog could still find this one
    // and its text.
    opened->DoDestroy();
    Settle();
  }
}

TEST_F(FamiliarPlacesTest, OnlyTheChosenOneSaysWhatItRequires) {
  hero().level = 1;
  // Types 8 and 11 are the invasion and the expedition of the test above. At level 1 both are
  // still read, and no dialog appears until one of them is visited, which then gives exactly one.
  auto places = Read({Place(8, 0, 0, "event_invasion_2_name"), Place(11, 1, 1)});
  EXPECT_EQ(windows->dialogCount(), 0);
  places[0].Visit();
  EXPECT_THAT(Told(), testing::HasSubstr("level"));
  EXPECT_EQ(windows->dialogCount(), 1);
}

TEST_F(FamiliarPlacesTest, TheSkillsButtonTakesThePlaceOfAMissingAugmentsButton) {
  const int type = ItemRef::ITEM_TYPE_AUGMENT;
  hero().augments = nullptr;
  // To know no augments, the hero must neither own one nor have any in the inventory, so every
  // stack of the type is taken out whole.
  for (auto* stack : hero().inventory.GetItemsByType(type)) hero().removeItems({ItemData(*stack)});
  // The order matters: the augment added for the second round stays in the inventory, so the round
  // without one has to come first.
  for (bool knowsAugments : {false, true}) {
    if (knowsAugments) hero().addItems({ItemData(ItemBook::Lookup(1, type), 1)});
    auto* window = windows->NewFamiliarWindow(FamiliarBook::Lookup(3), FamiliarOwner{.isMe = true});
    auto at = [&](const char* name) { return window->object()->FindBelow(name)->box().anchoredPosition; };
    // Without augments both buttons stand at the same position, since the skills button has moved
    // into the other's place. With them the two positions differ.
    EXPECT_EQ(at("skillsBtn") != at("augmentsBtn"), knowsAugments);
    window->DoDestroy();
    Settle();
  }
}

TEST_F(FamiliarPlacesTest, NobodyLeavesADungeonForOne) {
  project().dungeon = Dungeon::FromServerObject(SketchDungeon({"@-."}));
  // This node opens its window in the first test, so it is the current dungeon alone that turns
  // the visit into a request to finish.
  Read({Place(1, 1, 1)})[0].Visit();
  EXPECT_THAT(Told(), testing::HasSubstr("Finish"));
  project().clearDungeon();
}

}  // namespace
