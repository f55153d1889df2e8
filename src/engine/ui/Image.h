#pragma once
#include "engine/draw/DrawList.h"

namespace engine {

enum class FillFrom { Left, Right, Bottom, Top };
constexpr std::string_view EnumNames(FillFrom) { return "left right bottom top"; }

// A sprite that fills its object's box, or the plain colour. One with borders keeps them as they are and
// stretches what lies between.
class Image : public Drawable {
 public:
  SpriteRef sprite;
  SpriteRef overrideSprite;  // shown instead while set: buttons put the look of their state here
  Color color;
  Color tint;  // of the state; multiplies the colour
  std::shared_ptr<Material> material;
  float fill = 1;  // how much of it shows
  FillFrom fillFrom = FillFrom::Left;
  bool tiled = false;
  bool keepAspect = false;
  bool catches = true;  // the pointer; otherwise it reaches what lies behind

  void Draw(DrawList& list) override;
  bool isInterface() const override { return true; }

  COMPONENT(Image, Drawable, sprite, color, material, fill, fillFrom, tiled, keepAspect, catches)
};

// A picture made at run time: what a camera draws, or a download.
class RawImage : public Drawable {
 public:
  std::shared_ptr<Texture> texture;
  Color color;
  bool catches = true;

  void Draw(DrawList& list) override;
  bool isInterface() const override { return true; }

  COMPONENT(RawImage, Drawable, texture, color, catches)
};

}  // namespace engine
