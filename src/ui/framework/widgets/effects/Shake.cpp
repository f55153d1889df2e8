/*
 * Moves an object sideways through a chain of short tweens with shrinking offsets. StartShake
 * notes the resting x, and each Step starts the next when its tween ends, until the object is put
 * back. Util::Shake adds the component where it is missing.
 */
#include "ui/framework/widgets/effects/Shake.h"

namespace stelmaran {

using namespace engine;

namespace {

constexpr std::array<float, 5> movements = {8, -6, 4, -2, 0};
constexpr float STEP_SECONDS = 0.075f;

}  // namespace

void Shake::StartShake(float speed, std::optional<Vector2> point) {
  if (speed <= 0 || speed > 2) return;
  if (step.IsRunning()) {  // back to rest first, else the object would wander off
    step.Kill();
    Put(0);
  }
  startX = point ? point->x : object()->localPosition().x;
  this->speed = speed;
  times = 0;
  Step();
}

void Shake::Step() {
  // At speed 2 a step takes 0.0375 seconds and all five 0.1875.
  step = Tween::Value(this, {.to = movements[times], .seconds = STEP_SECONDS / speed},
                      [this](float offset) { Put(offset); });
  step.Ease(Easing::OutCubic).Then(this, [this] { ++times < int(movements.size()) ? Step() : Put(0); });
}

void Shake::Put(float offset) {
  // Read anew each time, so that movement along y and z goes on undisturbed.
  auto [x, y, z] = object()->localPosition();
  object()->SetLocalPosition({startX + offset, y, z});
}

void Util::Shake(Object* object, float speed, std::optional<Vector2> point) {
  if (object) object->GetOrAdd<stelmaran::Shake>()->StartShake(speed, point);
}

}  // namespace stelmaran
