#pragma once
#include "engine/scene/Component.h"

namespace stelmaran {

// The width of a bar that is `total` wide when full. Empty without a maximum.
float BarWidth(double current, double maximum, float total);

// A plain fill, as long as its value. It is full as it was laid out.
class RegularBarFill : public engine::Component {
 public:
  void Init() { full = object()->size(); }  // it is full as it is now
  void UpdateBar(double current, double maximum) { SetWidth(BarWidth(current, maximum, fullSize().x)); }
  void UpdateBarByPerc(float part) { SetWidth(fullSize().x * part); }  // also beyond its ends

 private:
  engine::Vector2 fullSize();
  void SetWidth(float width) { object()->SetSize({width, fullSize().y}); }
  std::optional<engine::Vector2> full;
  COMPONENT(RegularBarFill, Component)
};

}  // namespace stelmaran
