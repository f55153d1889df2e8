/*
 * Puts the sample hero into a dungeon built from test data and lets a test play both sides of the
 * talk with the server. SetUp makes the interface and the hero, Enter builds and shows a dungeon,
 * Say hands the room a reply as if it had arrived, and sent catches the requests that a step
 * causes. That order has to be kept, since the accessors dereference the project and the dungeon
 * without a check.
 */
#pragma once
#include <gmock/gmock.h>

#include "data/language/Language.h"
#include "dungeon/Dungeon.h"
#include "dungeon/hud/DungeonUI.h"
#include "dungeon/map/DungeonObject.h"
#include "dungeon/map/DungeonPlayer.h"
#include "session/Project.h"
#include "startup/Main.h"
#include "tests/samples/DungeonSketch.h"
#include "tests/samples/SampleWorld.h"
#include "tests/support/GameStage.h"
#include "tests/support/SentRequests.h"

// A hero of the sample world in a sketched dungeon. The tests speak for the room, and hear what it is asked.
class DungeonStage : public GameStage {
 protected:
  using Room = stelmaran::DungeonExtension;
  using Ints = std::vector<int>;
  using Objects = std::vector<stelmaran::ServerObject>;

  void SetUp() override {
    GameStage::SetUp();
    canvas->Add<stelmaran::Main>();
    stelmaran::Language::Init(*stelmaran::Language::LoadLangFromDLC(false));
    PlaySampleHero();
  }
  void TearDown() override {
    // Has to happen before the pointer is emptied, because project() dereferences it.
    project().clearDungeon();
    stelmaran::GameData::instance().PROJECT = nullptr;
    GameStage::TearDown();
  }

  void Enter(const stelmaran::ServerObject& push) {
    // A test may enter several dungeons, so the former one is cleared first.
    project().clearDungeon();
    project().dungeon = dungeon = stelmaran::Dungeon::FromServerObject(push);
    windows->ShowBattleUI();
    // Catching the first frame's requests here keeps them out of what a later sent.By reports.
    sent.By([] { Frame(1); });  // what a hero asks by himself
  }
  void Enter(std::initializer_list<const char*> sketch) {
    Enter(SketchDungeon({sketch.begin(), sketch.end()}));
  }

  static stelmaran::Project& project() { return *stelmaran::GameData::instance().PROJECT; }
  static stelmaran::Character& hero() { return *project().character; }
  Room& room() { return dungeon->extension; }
  stelmaran::DungeonPlayer& party() { return *dungeon->party(); }
  stelmaran::DungeonNode& At(int row, int column) { return *dungeon->GetNode(row, column); }

  void Say(Room::Action action, stelmaran::ServerObject params = {}) {
    // The hero counts as the one who acts unless the test names somebody else.
    if (!params.Has(stelmaran::ServerConstants::DUNGEON_PLAYER_CHARID))
      params.Put(stelmaran::ServerConstants::DUNGEON_PLAYER_CHARID, hero().id);
    room().OnExtensionResponse({{"cmd", "DungeonExtension"},
                                {"params", params.Put(stelmaran::ServerConstants::ACTION_TYPE, action)}});
  }
  void Remove(int row, int column, bool used = false) {
    Say(Room::OBJECT_REMOVE, {{stelmaran::ServerConstants::DUNGEON_NODE_ROW, row},
                              {stelmaran::ServerConstants::DUNGEON_NODE_COLUMN, column},
                              {stelmaran::ServerConstants::DUNGEON_OBJECT_USED, used}});
  }
  // As a tap on it does, and until nothing moves any more.
  Sent Visit(int row, int column) {
    return sent.By([&] {
      // With an object in the room the party stops at that object's own path distance; an empty
      // room is entered right up to its tile.
      dungeon->target = At(row, column).obj;
      dungeon->MoveToTile(dungeon->target ? dungeon->target->tile : At(row, column).GetTile(),
                          dungeon->target ? dungeon->target->pathDistance() : 0);
      Pass(6);
    });
  }
  static Sent Activation(Ints rows, Ints columns, stelmaran::ServerObject more = {}) {
    stelmaran::ServerObject keys{{stelmaran::ServerConstants::DUNGEON_ROWS, rows},
                                 {stelmaran::ServerConstants::DUNGEON_COLUMNS, columns}};
    // Extra values go through GetInt, so more can carry integers only.
    for (auto& key : more.Keys()) keys.Put(key, more.GetInt(key));
    return {0, Room::OBJECT_ACTIVATE, keys};
  }
  static void Press(engine::Object* root, std::string_view button) {
    root->FindBelow(button)->Get<engine::Button>()->Click();
    Settle();
  }
  void Press(std::string_view button) { Press(windows->GetLastDialog()->object(), button); }

  SentRequests sent;
  // Empty until Enter, which replaces it each time; the project holds the same dungeon.
  engine::Ref<stelmaran::Dungeon> dungeon;
};
