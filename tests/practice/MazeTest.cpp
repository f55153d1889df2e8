/*
 * Builds mazes from three plans with 200 seeds each and checks the number of rooms, the bounds,
 * the joins and where the lair lies.
 */
#include "practice/dungeon/Maze.h"

#include <gtest/gtest.h>

using namespace practice;

TEST(MazeTest, EveryRoomIsReachedAndTheLairIsTheFarthestDeadEnd) {
  const Maze::Plan small{{3, 4}, {3, 4}, {6, 8}, {0.15, 0.6, 0.2, 0.05}},
      huge{{5, 6}, {5, 6}, {16, 40}, small.exitOdds}, full{{3, 3}, {4, 4}, {12, 12}, {0, 1, 0, 0}};
  for (const auto& plan : {small, huge, full})
    for (unsigned seed = 1; seed <= 200; ++seed) {
      // Two dice with the same seed must lead to the same rooms, so a maze may draw its chances
      // only from the Dice it is handed.
      Dice random(seed), again(seed);
      Maze maze(plan, random);
      ASSERT_EQ(maze.rooms, Maze(plan, again).rooms);
      int rooms = int(maze.rooms.size()), exits = 0;
      EXPECT_TRUE(rooms >= plan.rooms.least && rooms <= std::min(plan.rooms.most, Maze::MOST_ROOMS));
      auto distances = maze.Distances(maze.start);
      ASSERT_EQ(int(distances.size()), rooms);
      for (auto [room, distance] : distances) {
        EXPECT_TRUE(room.row >= 0 && room.row < maze.rows && room.column >= 0 && room.column < maze.columns);
        // A join that works both ways is counted from either end and adds 2, so 12 rooms without a
        // ring give 22 exits and 11 joins.
        for (Cell next : maze.Joined(room)) exits += int(std::ranges::count(maze.Joined(next), room));
        EXPECT_TRUE(maze.Joined(room).size() > 1 || distance <= distances[maze.lair]);
      }
      EXPECT_EQ(exits / 2, rooms >= Maze::RING_FROM ? rooms : rooms - 1) << "both ways, and one ring at most";
      EXPECT_TRUE(maze.lair != maze.start && maze.Joined(maze.lair).size() == 1);
    }
}
