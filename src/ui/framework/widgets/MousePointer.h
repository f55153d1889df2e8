#pragma once
#include "engine/scene/Component.h"

namespace stelmaran {

// The mark where the player clicked: it shows and goes.
class MousePointer : public engine::Component {
 public:
  float delay = 0.7f;  // of its first clip's end that isn't waited for

 protected:
  void OnFirstFrame() override;
  COMPONENT(MousePointer, Component, delay)
};

// The tutorial's mark stays until the tutorial takes it away.
class MousePointerTutorial : public engine::Component {
 protected:
  void OnFirstFrame() override;
  COMPONENT(MousePointerTutorial, Component)
};

}  // namespace stelmaran
