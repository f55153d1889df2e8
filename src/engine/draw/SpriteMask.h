#pragma once
#include "engine/draw/DrawList.h"

namespace engine {

// Shows or hides sprites that ask for it (maskMode) where its own sprite has pixels.
class SpriteMask : public Drawable {
 public:
  SpriteRef sprite;
  // Without a range it masks all of its sorting group. With one, what lies in front of the back and not in
  // front of the front; a group beside the mask counts with its own order.
  bool customRange = false;
  SortingLayer frontSortingLayer, backSortingLayer;
  int frontSortingOrder = 0, backSortingOrder = 0;

  void Draw(DrawList& list) override;
  void Join(DrawOrder& order, const Surroundings& around) override;

  COMPONENT(SpriteMask, Drawable, sprite, customRange, frontSortingLayer, backSortingLayer, frontSortingOrder,
            backSortingOrder)
};

}  // namespace engine
