#pragma once
#include "engine/scene/Component.h"

namespace stelmaran {

// On a list row with arrows: its list hears "SwapUp" or "SwapDown" with the row.
class SwapControl : public engine::Component {
 public:
  void ClickButtonSwap(bool toUp);
  COMPONENT(SwapControl, Component, ClickButtonSwap)
};

}  // namespace stelmaran
