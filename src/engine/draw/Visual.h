#pragma once
#include "engine/draw/Layers.h"
#include "engine/scene/Component.h"

namespace engine {

class DrawOrder;

constexpr Rect everywhere{-1e9f, -1e9f, 2e9f, 2e9f};

// What an object has from those above it.
struct Surroundings {
  int group = 0;        // the sorting group
  uint64_t canvas = 0;  // its place in the order; none outside of canvases
  int shape = 0;        // the nearest one that masks the object
  int shapeBelow = 0;   // the same for its children
  float alpha = 1;
  bool catchesPointer = true;
  Rect clip = everywhere;  // in the world
};

// A component that has a part in the picture. The drawing order asks all of an object's in three rounds.
class Visual : public Component {
 public:
  virtual void Surround(DrawOrder&, Surroundings&) {}    // changes what holds for the object and all below
  virtual void Join(DrawOrder&, const Surroundings&) {}  // takes a place of its own
  virtual void JoinBehind(DrawOrder&, const Surroundings&, size_t /*below*/) {
  }  // now that all below have theirs
  Visual* visual() final { return this; }

  COMPONENT(Visual, Component)
};

}  // namespace engine
