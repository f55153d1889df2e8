#pragma once
#include "engine/ui/Image.h"

namespace stelmaran {

// Pictures that many screens share, each set in a layout of its own: "Prefabs/DotsComponent" and so on.
// Nobody has to create them; the handlers put them on a screen's images.
class TrophyComponent : public engine::Component {
 public:
  // For the places from 1 on; all others get the last one.
  engine::Object* GetTrophy(int rank) const;

 private:
  std::vector<engine::Ref<engine::Object>> trophies;
  COMPONENT(TrophyComponent, Component, trophies)
};

class StarComponent : public engine::Component {
 public:
  engine::SpriteRef GetStar(bool fill) const { return fill ? starFill : starEmpty; }

 private:
  engine::SpriteRef starEmpty, starFill;
  COMPONENT(StarComponent, Component, starEmpty, starFill)
};

class DotsComponent : public engine::Component {
 public:
  enum { RED_DOT, GREEN_DOT, BLUE_DOT };
  engine::SpriteRef GetDot(int index) const;

 private:
  engine::SpriteRef red, green, blue;
  COMPONENT(DotsComponent, Component, red, green, blue)
};

// The six slots of a familiar share three shapes, two of them mirrored.
class AugmentsComponent : public engine::Component {
 public:
  engine::SpriteRef GetAugmentBG(int slot) const { return Find(bgs, slot); }
  engine::SpriteRef GetAugmentColor(int slot) const { return Find(colors, slot); }

 private:
  using Images = std::vector<engine::Ref<engine::Image>>;
  static engine::SpriteRef Find(const Images& images, int slot);
  Images bgs, colors;
  COMPONENT(AugmentsComponent, Component, bgs, colors)
};

// The frames of item ranks: 1 is the empty one.
class RankComponent : public engine::Component {
 public:
  engine::SpriteRef GetRank(int rank) const;
  static engine::SpriteRef Rank(int rank);

 private:
  engine::SpriteRef empty, green, blue;
  COMPONENT(RankComponent, Component, empty, green, blue)
};

struct TrophyHandler {
  // Gold, silver and bronze shine.
  static void ReplaceTrophy(engine::Object* origin, int rank);
  static void ReplaceTrophyByRarity(engine::Object* origin, std::string_view rarityLink);
};
struct StarHandler {
  static void ReplaceStar(engine::Image* image, bool fill);
};
struct DotsHandler {
  static void ReplaceDot(engine::Image* image, int index);
};
struct AugmentsHandler {
  static void ReplaceAugmentBG(engine::Image* image, int slot);
  static void ReplaceAugmentColor(engine::Image* image, int slot);
};

}  // namespace stelmaran
