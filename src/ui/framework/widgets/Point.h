#pragma once
#include <string>
#include <vector>

#include "engine/core/Math.h"
#include "engine/core/Members.h"

namespace stelmaran {

// A place in a battle. The game's own interface names it, but nobody in the game uses it.
struct Point {
  float x = 0, y = 0;
  static Point create(float x, float y) { return {x, y}; }
  static Point fromVector2(engine::Vector2 v) { return {v.x, v.y}; }
  void init(float newX, float newY) { *this = {newX, newY}; }
  engine::Vector2 toVector2() const { return {x, y}; }
  engine::Vector3 toVector3() const { return {x, y, 0}; }
};

// Assets by kind, for the viewer StressTest.
struct ResItem {
  std::string name, path;
  MEMBERS(ResItem, name, path)
};
struct Resos {
  std::vector<ResItem> mount, npc, battle;
  MEMBERS(Resos, mount, npc, battle)
};

}  // namespace stelmaran
