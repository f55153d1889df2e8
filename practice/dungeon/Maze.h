#pragma once
#include <array>
#include <map>
#include <vector>

#include "practice/Dice.h"

namespace practice {

struct Cell {
  int row = 0, column = 0;
  friend auto operator<=>(const Cell&, const Cell&) = default;
};

// The rooms of a dungeon and the ways between them. All can be reached, and exits meet from both sides.
class Maze {
 public:
  enum Side { UP, DOWN, LEFT, RIGHT };
  using Exits = std::array<bool, 4>;
  static constexpr int MOST_ROOMS = 20;  // in more the client's search for a way may give up
  static constexpr int RING_FROM = 10;   // so many rooms have four that form a hall

  struct Range {
    int least, most;
  };
  struct Plan {
    Range rows, columns, rooms;
    std::array<double, 4> exitOdds;  // of a room with one exit, two, three and four
  };
  Maze(const Plan& plan, Dice& random);

  std::vector<Cell> Joined(Cell room) const;
  std::map<Cell, int> Distances(Cell from) const;

  int rows = 0, columns = 0;
  std::map<Cell, Exits> rooms;
  Cell start, lair;  // both are dead ends, and none is further from the start than the lair

 private:
  void Grow(const Plan& plan, int count, Dice& random);
  void Join(Cell room, Side side);
  std::vector<Side> FreeSides(Cell room) const;
};

}  // namespace practice
