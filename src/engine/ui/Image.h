#pragma once
#include "engine/draw/DrawList.h"

namespace engine {

enum class FillFrom { Left, Right, Bottom, Top, Around };
constexpr std::string_view EnumNames(FillFrom) { return "left right bottom top around"; }

// A sprite that fills its object's box. One with borders keeps them as they are and stretches what lies
// between.
class Image : public Drawable {
 public:
  SpriteRef sprite;
  SpriteRef overrideSprite;  // shown instead while set; buttons put the look of their state here
  Color color;
  Color tint;      // of the state; multiplies the colour
  float fill = 1;  // how much of it shows
  FillFrom fillFrom = FillFrom::Left;
  bool tiled = false;
  bool keepAspect = false;
  bool catches = true;  // the pointer; otherwise it reaches what lies behind

  void Draw(DrawList& list) override;
  bool isInterface() const override { return true; }

 private:
  COMPONENT(Image, Drawable, sprite, color, fill, fillFrom, tiled, keepAspect, catches)
};

}  // namespace engine
