#pragma once
#include "engine/scene/Component.h"

namespace stelmaran {

// The place behind the fighters. Its first sprite is the picture that covers the screen, and that joins
// itself at its sides: so the party can march on for ever.
class BattleBackground : public engine::Component {
 public:
  static constexpr float RAISED_BY = 20;

  void LoadDetails(const std::string& asset);  // without one it shows nothing
  void ResizeSpriteToScreen(engine::Vector2 view);
  void PlayAssetAnimation(std::string_view label, float speed);
  engine::Routine Scroll(float distance, float seconds);  // to the left

 private:
  engine::Ref<engine::Object> scenery;
  engine::Vector2 picture;  // its size, unscaled
  bool repeated = false;
  COMPONENT(BattleBackground, Component)
};

}  // namespace stelmaran
