/*
 * Checks how a sketched dungeon becomes walkable tiles, linked rooms, fog, objects and the auto
 * pilot's choice of a goal. Each test enters a sketch in which rooms stand at even positions and
 * passages at odd ones, so the character at position 4 of a line is room column 2. It then walks
 * the party, lets time pass or speaks as the server, and reads rooms back by row and column. Enter
 * has to come first, because the accessors reach through the dungeon that it makes.
 */
#include "tests/dungeon/DungeonStage.h"
#include "ui/framework/widgets/lists/FrameNavigator.h"

using namespace stelmaran;
using namespace ServerConstants;

namespace {

struct DungeonMapTest : DungeonStage {
  // The tiles of a room, row by row: # where nobody can walk.
  std::string Floor(int row, int column) {
    std::string floor;
    // Tiles are numbered across the whole map, seven to a room. The space is added in the loop's
    // step, after each row, so a floor has 56 characters and ends in a space.
    for (int y = 0; y < 7; ++y, floor += ' ')
      for (int x = 0; x < 7; ++x)
        floor += dungeon->getTileByPosition(7 * column + x, 7 * row + y)->walkable ? '.' : '#';
    return floor;
  }
};

TEST_F(DungeonMapTest, OneWalksThroughExitsAndAcrossRings) {
  Enter({"@-.-.",  //
         "  | |",  //
         "  .-."});
  EXPECT_EQ(Floor(0, 0), "####### #...... #...... #...... #...... #...... ####### ");
  EXPECT_EQ(Floor(0, 1), "####### ....... ....... ....... ....... ....... #...... ");
  EXPECT_EQ(Floor(1, 0), "####### ####### ####### ####### ####### ####### ####### ");
  // The four rooms on the right form a ring, so (0, 1) is also linked with (1, 2) across the
  // corner. From (0, 0) that makes two steps, where the passages alone would take three.
  EXPECT_THAT(At(0, 1).connectedNodes, testing::ElementsAre(&At(0, 0), &At(0, 2), &At(1, 1), &At(1, 2)));
  EXPECT_EQ(At(0, 1).connectors.size(), 1u);
  EXPECT_EQ(DungeonMap::GetRoomDistances(At(0, 0))[&At(1, 2)], 2);
  EXPECT_EQ(party().GetNodeTargetPoint(At(0, 1), {-130, 130}), At(0, 1).point() + engine::Vector2(-130, -90))
      << "a closed corner leads into the passage that the party is in";
}

TEST_F(DungeonMapTest, EveryPieceLiesAsItsExitsDo) {
  Enter({"  .   .-.-.",    //
         "  |   | | |",    //
         ".-@-.-.-.-.",    //
         "  |   | | |",    //
         "  .   .-.-.-.",  //
         "        |",      //
         "        .",      //
         "        |",      //
         "        ."});
  const std::map<std::string_view, std::string> drawn{// up, left, down, right
                                                      {"End", "1000"},
                                                      {"Straight", "1010"},
                                                      {"Corner", "1100"},
                                                      {"Directional", "1110"},
                                                      {"Intersection", "1111"}};
  for (DungeonNode* node : dungeon->nodeList) {
    std::string exits = drawn.at(node->asset->name);
    // Each 90 degrees moves the exits one place to the right: a Corner 1100 turned by 90 reads
    // 0110, left and down. Adding 4 before the remainder keeps negative angles in range, so -90
    // gives 3.
    int quarters = (int(node->asset->localRotation().z) / 90 + 4) % 4;
    std::rotate(exits.rbegin(), exits.rbegin() + quarters, exits.rend());
    EXPECT_EQ(exits, fmt::format("{:d}{:d}{:d}{:d}", node->up, node->left, node->down, node->right))
        << node->object()->name;
  }
  // Both rooms have four exits, but rings touch (1, 3) only on its right and (1, 4) on all sides,
  // so their pictures differ.
  EXPECT_NE(At(1, 3).asset->Get<FrameNavigator>()->currentFrame(),
            At(1, 4).asset->Get<FrameNavigator>()->currentFrame());
}

TEST_F(DungeonMapTest, AnExitIntoNothingIsNone) {
  Enter({"@-.-", "|"});
  EXPECT_THAT(At(0, 0).connectedNodes, testing::ElementsAre(&At(0, 1)));
  hero().autoPilot = true;
  EXPECT_FALSE(dungeon->GetNearestObjectNode());
}

TEST_F(DungeonMapTest, AnAbsurdSizeLeavesTheRoomsWhereTheyAre) {
  Enter(SketchDungeon({"@-."}).Put(DUNGEON_ROWS, INT_MAX));
  EXPECT_EQ(dungeon->focusNode, &At(0, 0));
  EXPECT_THAT(At(0, 0).connectedNodes, testing::ElementsAre(&At(0, 1)));
}

TEST_F(DungeonMapTest, FogLiftsAroundThePartyAndReturnsByHalf) {
  Enter({"@-.-.-t-e"});
  // A fog that isn't running counts as 0, whatever alpha its colour still has.
  auto fog = [&](int column) { return At(0, column).fog->running() ? At(0, column).fog->color.a : 0; };
  EXPECT_THAT((std::array{fog(0), fog(1), fog(2), fog(3)}), testing::ElementsAre(0, 0, 1, 1));
  EXPECT_THAT(At(0, 2).fog->sprite->name, testing::EndsWith("NodeFogPartial"));
  EXPECT_EQ(At(0, 2).fog->object()->localRotation().z, 90);
  EXPECT_THAT(At(0, 3).fog->sprite->name, testing::EndsWith("NodeFog"));
  EXPECT_FALSE(At(0, 3).obj->asset);

  // Column 3 is uncovered, left behind and uncovered again, yet its object may be listed only
  // once.
  Visit(0, 2);
  Visit(0, 1);
  Visit(0, 2);
  EXPECT_THAT((std::array{fog(0), fog(1), fog(2), fog(3)}), testing::ElementsAre(0.5f, 0, 0, 0));
  EXPECT_EQ(std::ranges::count(dungeon->objects, At(0, 3).obj.get()), 1);
  dungeon->ShowDungeon(false);
  dungeon->ShowDungeon(true);
  Frame(1);
  EXPECT_TRUE(At(0, 3).obj->asset->active());
  EXPECT_FALSE(At(0, 4).obj->object()->GetBelow<engine::SpriteRenderer>()) << "a battle reveals nobody";
}

TEST_F(DungeonMapTest, ARoomNeverSeenLiesInFullFogAlsoBesideOneThatWas) {
  Enter({"@-.", "|", ".", "|", "."});
  // From (0, 1) the room (1, 0) is two steps away but was seen on entry, so its fog is half. (2,
  // 0) was never next to the party and must get the full, unturned picture.
  Visit(0, 1);
  EXPECT_EQ(At(1, 0).fog->color.a, 0.5f);
  EXPECT_EQ(At(2, 0).fog->color.a, 1);
  EXPECT_THAT(At(2, 0).fog->sprite->name, testing::EndsWith("NodeFog"));
  EXPECT_EQ(At(2, 0).fog->object()->localRotation().z, 0);
}

TEST_F(DungeonMapTest, AMerchantBlocksOnlyWhereHeIs) {
  Enter({"@-m"});
  std::set<Tile*> stoodOn;
  for (int second = 0; second < 30; ++second) {
    Pass(1);
    stoodOn.insert(At(0, 1).obj->tile);
    // A room with one exit has 7 + 7 + 5 = 19 blocked tiles; the merchant adds the one he stands
    // on, wherever he goes.
    EXPECT_EQ(std::ranges::count(Floor(0, 1), '#'), 19 + 1);
  }
  EXPECT_GT(stoodOn.size(), 2u);
  Remove(0, 1, true);
  EXPECT_EQ(std::ranges::count(Floor(0, 1), '#'), 19);
}

TEST_F(DungeonMapTest, ThePartyWalksInALine) {
  Enter(SketchDungeon({"@-.-."}, "ashvale_road", 4));
  Visit(0, 2);
  int behind = 0;
  // EXPECT_EQ evaluates its arguments once, so behind grows by one for each follower; the check
  // after the loop proves that there were three.
  for (auto& follower : party().followers) EXPECT_EQ(follower->tile->xPos, party().tile->xPos - ++behind);
  EXPECT_EQ(behind, 3);
}

TEST_F(DungeonMapTest, TheAutoPilotChoosesTheNearestAndOfThoseTheFirst) {
  Enter({"B-.-t",    //
         "  | |",    //
         "  .-@-h",  //
         "    |",    //
         "    e"});
  // The objects at (0, 2), (1, 3) and (2, 2) are all one room away, so row order decides. The boss
  // is two away, by the ring's corner.
  EXPECT_EQ(dungeon->GetNearestObjectNode(), &At(0, 2));
  Remove(0, 2, true);
  EXPECT_EQ(dungeon->GetNearestObjectNode(), &At(1, 3));
  Device().ignoreShrines = true;
  EXPECT_EQ(dungeon->GetNearestObjectNode(), &At(2, 2));
  Remove(2, 2, true);
  Device().ignoreBoss = true;
  EXPECT_FALSE(dungeon->GetNearestObjectNode());
  EXPECT_FALSE(dungeon->IsCleared()) << "the boss still counts";
  // The shrine at (1, 3) is still there, but an ignored shrine doesn't keep a dungeon from being
  // cleared, unlike an ignored boss.
  Remove(0, 0, true);
  EXPECT_TRUE(dungeon->IsCleared());
  Device().ignoreBoss = false;
  Device().ignoreShrines = false;
  EXPECT_FALSE(dungeon->IsCleared());
  Say(Room::OBJECT_DISABLE, {{DUNGEON_NODE_ROW, 1}, {DUNGEON_NODE_COLUMN, 3}});
  EXPECT_TRUE(dungeon->IsCleared());
}

}  // namespace
