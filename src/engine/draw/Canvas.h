#pragma once
#include "engine/draw/Visual.h"

namespace engine {

// Holds a part of the interface together: what lies in it is drawn in tree order, at this canvas's place. One
// within another lies in it, unless it has a sorting of its own.
class Canvas : public Visual {
 public:
  bool overrideSorting = false;  // without a canvas above, its own sorting always counts
  SortingLayer sortingLayer = "UI";
  int sortingOrder = 0;
  void Surround(DrawOrder& order, Surroundings& around) override;

  COMPONENT(Canvas, Visual, overrideSorting, sortingLayer, sortingOrder)
};

// Keeps all below together, at a place of its own in the order. Switched off, everybody stands for itself.
class SortingGroup : public Visual {
 public:
  SortingLayer sortingLayer;
  int sortingOrder = 0;
  void Surround(DrawOrder& order, Surroundings& around) override;

  COMPONENT(SortingGroup, Visual, sortingLayer, sortingOrder)
};

// Fades all below. Not interactable: buttons below don't react. Not blocking input: the pointer passes
// through.
class GroupAlpha : public Visual {
 public:
  float alpha = 1;
  bool interactable = true, blocksInput = true;
  void Surround(DrawOrder& order, Surroundings& around) override;

  COMPONENT(GroupAlpha, Visual, alpha, interactable, blocksInput)
};

// Shows of everything below only what lies in this object's box.
class ClipBox : public Visual {
 public:
  void Surround(DrawOrder& order, Surroundings& around) override;

  COMPONENT(ClipBox, Visual)
};

// Shows of everything below only what lies on the pixels that this object itself draws, an image for example.
class ShapeMask : public Visual {
 public:
  void Surround(DrawOrder& order, Surroundings& around) override;

  COMPONENT(ShapeMask, Visual)
};

}  // namespace engine
