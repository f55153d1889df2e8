/*
 * Chains one-second tweens end to end: when one is over, Run starts the next the other way, so
 * phase holds the current half until Stop kills it.
 */
#include "ui/framework/widgets/hover/Glow.h"

#include "engine/scene/Component.h"

namespace stelmaran {

using namespace engine;

void Glow::Start(Component* owner, Course course, Step step) {
  // Otherwise the old pulse could go on beside the new one.
  Stop();
  this->owner = owner;
  this->course = course;
  this->step = std::move(step);
  Run(true);
}

void Glow::Run(bool rising) {
  Tween::Way way{.from = course.base, .to = course.top, .seconds = 1};
  if (!rising) std::swap(way.from, way.to);
  phase = Tween::Value(owner, way, [this, rising](float value) { step(value, rising); });
  phase.Ease(course.easing).Then(owner.get(), [this, rising] { Run(!rising); });
}

}  // namespace stelmaran
