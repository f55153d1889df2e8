#pragma once
#include "engine/motion/Tween.h"
#include "engine/text/Text.h"

namespace stelmaran {

// A number or a word that pops up with a white flash, shrinks to its size, drifts and fades.
class FloatingText : public engine::Component {
 public:
  static constexpr float SCALEX = 0.9f, SCALEY = 1.13f;

  struct Details {
    std::string text, color;
    float duration = 3, spread = 0, scale = 1;
    float distance = -30;  // a negative one drifts upwards
    float delay = 0;
    bool flash = true;
  };
  engine::Ref<engine::Text> displayTxt;

 protected:
  Details details;
  void Load(Details shown, engine::Vector2 point);
  void Stop();
  virtual void OnCompletePositionTween() = 0;

  // ---- The parts of its flight
  engine::Tween Shrink();
  engine::Tween Drift();
  engine::Tween Fade(float seconds);

 private:
  engine::Routine Play();
  void Display();
  void Paint(std::string_view color);
  engine::Vector3 ScaleTimes(float factor) const;

  std::optional<engine::Color> previousOutlineColor;  // during the flash
  engine::Tween flight;
  COMPONENT(FloatingText, Component, displayTxt)
};

}  // namespace stelmaran
