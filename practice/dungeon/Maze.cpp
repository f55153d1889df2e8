#include "practice/dungeon/Maze.h"

#include <algorithm>
#include <deque>

namespace practice {

namespace {

constexpr Maze::Side mazeSides[] = {Maze::UP, Maze::DOWN, Maze::LEFT, Maze::RIGHT};

Cell Beside(Cell room, Maze::Side side) {
  constexpr Cell steps[] = {{-1, 0}, {1, 0}, {0, -1}, {0, 1}};
  return {room.row + steps[side].row, room.column + steps[side].column};
}

int Within(Maze::Range range, Dice& random) { return random.Between(range.least, range.most); }

}  // namespace

Maze::Maze(const Plan& plan, Dice& random)
    : rows(std::max(2, Within(plan.rows, random))), columns(std::max(2, Within(plan.columns, random))) {
  int count = std::clamp(Within(plan.rooms, random), 2, std::min(MOST_ROOMS, rows * columns));
  std::vector<Cell> deadEnds;
  while (deadEnds.size() < 2) {
    Grow(plan, count, random);
    deadEnds.clear();
    for (const auto& [room, exits] : rooms)
      if (std::ranges::count(exits, true) == 1) deadEnds.push_back(room);
  }
  start = random.OneOf(deadEnds);
  auto distances = Distances(start);
  lair = std::ranges::max(deadEnds, {}, [&](Cell room) { return distances[room]; });
}

// From the newest room that wants another exit; when none does, from any that can have one.
void Maze::Grow(const Plan& plan, int count, Dice& random) {
  Cell first{Within({0, rows - 2}, random), Within({0, columns - 2}, random)};
  rooms = {{first, {}}};
  if (count >= RING_FROM) {
    Join(first, RIGHT);
    Join(first, DOWN);
    Join(Beside(first, RIGHT), DOWN);
    Join(Beside(first, DOWN), RIGHT);
  }
  std::discrete_distribution<size_t> moreThanOne(plan.exitOdds.begin(), plan.exitOdds.end());
  std::vector<std::pair<Cell, size_t>> wishes;
  for (const auto& [room, exits] : rooms) wishes.emplace_back(room, 1 + moreThanOne(random));
  while (int(rooms.size()) < count) {
    std::erase_if(wishes, [&](auto& wish) { return FreeSides(wish.first).empty(); });
    auto wanting = std::find_if(wishes.rbegin(), wishes.rend(),
                                [&](auto& wish) { return Joined(wish.first).size() < wish.second; });
    Cell from = wanting != wishes.rend() ? wanting->first : random.OneOf(wishes).first;
    auto free = FreeSides(from);
    Side side = random.OneOf(free);
    Join(from, side);
    wishes.emplace_back(Beside(from, side), 1 + moreThanOne(random));
  }
}

void Maze::Join(Cell room, Side side) {
  constexpr Side opposite[] = {DOWN, UP, RIGHT, LEFT};
  rooms[room][side] = true;
  rooms[Beside(room, side)][opposite[side]] = true;
}

std::vector<Maze::Side> Maze::FreeSides(Cell room) const {
  std::vector<Side> free;
  for (Side side : mazeSides) {
    Cell next = Beside(room, side);
    bool inside = next.row >= 0 && next.row < rows && next.column >= 0 && next.column < columns;
    if (inside && !rooms.contains(next)) free.push_back(side);
  }
  return free;
}

std::vector<Cell> Maze::Joined(Cell room) const {
  std::vector<Cell> joined;
  for (Side side : mazeSides)
    if (rooms.at(room)[side]) joined.push_back(Beside(room, side));
  return joined;
}

std::map<Cell, int> Maze::Distances(Cell from) const {
  std::map<Cell, int> distances{{from, 0}};
  for (std::deque open{from}; !open.empty(); open.pop_front())
    for (Cell next : Joined(open.front()))
      if (distances.try_emplace(next, distances[open.front()] + 1).second) open.push_back(next);
  return distances;
}

}  // namespace practice
