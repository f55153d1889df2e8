#pragma once
#include "engine/motion/Tween.h"
#include "engine/text/Text.h"

namespace stelmaran {

// A number or a word that pops up with a white flash, shrinks to its size, drifts and fades.
class FloatingText : public engine::Component {
 public:
  static constexpr float SCALEX = 0.9f, SCALEY = 1.13f;

  engine::Ref<engine::Text> displayTxt;

 protected:
  struct Details {
    std::string text, color;
    float duration = 0, spread = 0, scale = 1, distance = 0;
    bool flash = true;
  };
  Details details;
  void Load(Details shown, engine::Vector2 point, float delay);
  void Stop();
  virtual void OnCompletePositionTween() = 0;

  // ---- The parts of its flight
  engine::Tween Shrink();
  engine::Tween Drift();
  engine::Tween Fade(float seconds);

 private:
  engine::Routine Play(float delay);
  void Display();
  void Paint(std::string_view color);
  engine::Vector3 ScaleTimes(float factor) const;

  std::optional<engine::Color> previousOutlineColor;  // during the flash
  engine::Tween flight;
  COMPONENT(FloatingText, Component, displayTxt)
};

}  // namespace stelmaran
