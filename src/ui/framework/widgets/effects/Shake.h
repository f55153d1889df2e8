#pragma once
#include "engine/motion/Tween.h"
#include "engine/scene/Component.h"

namespace stelmaran {

// Shakes an object sideways and leaves it where it was.
class Shake : public engine::Component {
 public:
  // The point's x is where it rests; without one, where it is. Nothing moves at more than double speed.
  void StartShake(float speed = 1, std::optional<engine::Vector2> point = {});

 private:
  void Step();
  void Put(float offset);

  float startX = 0, speed = 1;
  int times = 0;
  engine::Tween step;
  COMPONENT(Shake, Component)
};

namespace Util {
void Shake(engine::Object* object, float speed = 1, std::optional<engine::Vector2> point = {});
}

}  // namespace stelmaran
