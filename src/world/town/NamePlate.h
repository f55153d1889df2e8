#pragma once
#include <span>

#include "engine/draw/Canvas.h"
#include "engine/text/Text.h"

namespace stelmaran {

// The name over a hero. Where heroes stand close together, their names make way for each other: they glide
// up into a stack, and those for which even that has no room fade until there is.
class NamePlate : public engine::WorldText {
 public:
  void Follow(engine::Object& hero);          // it leaves him for the map, to be drawn over everybody
  void Show(std::string name, float height);  // above the hero's feet
  static void Arrange(std::span<const engine::Ref<NamePlate>> plates, engine::Rect view);  // in every frame

  engine::Rect bounds() const;  // in the world

 private:
  engine::Rect home() const;  // where it would be alone
  void GlideTo(float lift, bool shown);

  float width = 0, height = 0, lift = 0;
  engine::Ref<engine::Object> hero;
  engine::Ref<engine::GroupAlpha> fade;

  COMPONENT(NamePlate, WorldText)
};

}  // namespace stelmaran
