// Dungeons and their dialogs without a server.
#include "dungeon/dialogs/DungeonAdWindow.h"
#include "dungeon/dialogs/DungeonMerchantWindow.h"
#include "dungeon/dialogs/DungeonTreasureWindow.h"
#include "dungeon/map/DungeonObject.h"
#include "dungeon/map/DungeonPlayer.h"
#include "session/Project.h"
#include "startup/Current.h"
#include "tests/samples/DungeonSketch.h"
#include "tests/samples/SampleWorld.h"
#include "ui/framework/Sample.h"

using namespace stelmaran;

namespace {

// Builds a small dungeon from text and opens the dungeon screen on it, or a dialog over it.
// EnterSketch is the common ground: Place uses it alone with a given link, while Meeting goes on
// to put an object into the party's room and opens the window for it. The hero must play before
// the dungeon is made, and the project must hold it before the battle UI is shown.
Dungeon& EnterSketch(WindowGenerator& windows, std::string_view link) {
  PlaySampleHero();
  for (Object* part : windows.canvas->childList())
    if (part->Get<Image>()) part->SetActive(false);                    // the stage's backdrop
  // The party has a neighbour on four sides: h above, c below, m to the left and e to the right.
  // The 4 asks for the hero, a familiar and two friends.
  auto* dungeon = Dungeon::FromServerObject(SketchDungeon({"  T-h-B",  //
                                                           "  | |",    //
                                                           "t-m-@-e",  //
                                                           "    |",    //
                                                           "    c"},
                                                          link, 4));
  Current::project().dungeon = dungeon;
  windows.ShowCurrencies(false);
  windows.ShowBattleUI();
  dungeon->party()->SetPath(dungeon->GeneratePath(*dungeon->focus, dungeon->getTileByPosition(16, 8)));
  return *dungeon;
}

Sample::Open Place(std::string_view link) {
  // The link is kept as a view and read when the sample opens, so its text must live on; literals
  // do.
  return [link](WindowGenerator& windows) { EnterSketch(windows, link); };
}

template <class Window>
Sample::Open Meeting(char letter) {
  return [letter](WindowGenerator& windows) {
    Dungeon& dungeon = EnterSketch(windows, "ashvale_caves");
    DungeonNode& room = *dungeon.focusNode;
    // The window takes the room's object by reference, so the object has to be in place first.
    room.SetObject(DungeonObject::FromServerObject(SketchObject(letter, room.row, room.column), dungeon));
    Window::New(windows, dungeon, *room.obj);
  };
}

const Sample dungeonSamples[] = {
    {"DungeonUI", Place("ashvale_road")},
    {"DungeonCave", Place("ashvale_caves")},
    {"DungeonMarsh", Place("wintermarsh_gate")},
    {"DungeonCrypt", Place("wintermarsh_barrows")},
    {"DungeonMerchantWindow", Meeting<DungeonMerchantWindow>('m')},
    {"DungeonTreasureWindow", Meeting<DungeonTreasureWindow>('T')},
    {"DungeonAdWindow", Meeting<DungeonAdWindow>('a')},
};

}  // namespace
