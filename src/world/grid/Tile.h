#pragma once
#include <optional>

#include "engine/core/Math.h"

namespace stelmaran {

class SoundPoolRef;

// A cell of a walkable map.
class Tile {
 public:
  Tile(int id, int xPos, int yPos, int size)
      : id(id), xPos(xPos), yPos(yPos), x(size * xPos + size / 2), y(-size / 2 - size * yPos) {}

  int id;          // column × rows + row
  int xPos, yPos;  // column and row, from the upper left corner of the map
  int x, y;        // its centre in the world
  bool walkable = true, spawn = false;
  std::optional<engine::Vector2> offset;       // whatever stands here is drawn so far to the right and down
  const SoundPoolRef* soundPoolRef = nullptr;  // of footsteps; without one, the map's
  int footstepID = 0;                          // of that pool, or what a map maker has chosen instead

  engine::Vector2 GetPosition() const {
    return {float(x) + (offset ? offset->x : 0), float(y) - (offset ? offset->y : 0)};
  }

  // ---- The game's own interface names these too, but nobody in the game calls them.
  int NextFootstepID() { return footstepID = footstepID == 1 ? 0 : 1; }

 private:
  friend class Gridpathfinder;
  int g = 0;  // steps from the start
  Tile* parentTile = nullptr;
  int search = 0;  // the one that these two belong to
  bool closed = false;
};

}  // namespace stelmaran
