#pragma once
#include "engine/scene/Component.h"

namespace engine {

// Holds a part of the interface together: what lies in it is drawn in tree order, at this canvas's place. One within
// another lies in it, unless it has a sorting of its own.
class Canvas : public Component {
 public:
  bool overrideSorting = false;  // without a canvas above, its own sorting always counts
  std::string sortingLayer = "UI";
  int sortingOrder = 0;

  COMPONENT(Canvas, Component, overrideSorting, sortingLayer, sortingOrder)
};

// Fades all below. Not interactable: buttons below don't react. Not blocking input: the pointer passes through.
class GroupAlpha : public Component {
 public:
  float alpha = 1;
  bool interactable = true, blocksInput = true;

  COMPONENT(GroupAlpha, Component, alpha, interactable, blocksInput)
};

// Shows of everything below only what lies in this object's box.
class ClipBox : public Component {
  COMPONENT(ClipBox, Component)
};

}  // namespace engine
