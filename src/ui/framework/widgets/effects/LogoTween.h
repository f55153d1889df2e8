#pragma once
#include "engine/scene/Component.h"

namespace stelmaran {

// The base of the logos at the start. Their animation's last event calls OnAnimationComplete.
class LogoTween : public engine::Component {
 public:
  engine::Event<> COMPLETE;
  virtual void LoadDetails(float scale, bool center);
  virtual void Center();  // the camera steps back, and the logo stands where it is
  virtual void UpdateScale();
  virtual void OnAnimationComplete() { COMPLETE.Raise(); }

 protected:
  float scale = 1;
  COMPONENT(LogoTween, Component, OnAnimationComplete)
};

}  // namespace stelmaran
