#include "ui/framework/widgets/hover/Glow.h"

#include "engine/scene/Component.h"

namespace stelmaran {

using namespace engine;

void Glow::Start(Component* owner, float base, float top, Easing easing, Step step) {
  Stop();
  this->owner = owner;
  this->base = base;
  this->top = top;
  this->easing = easing;
  this->step = std::move(step);
  Run(true);
}

void Glow::Run(bool rising) {
  phase = Tween::Value(owner, rising ? base : top, rising ? top : base, 1,
                       [this, rising](float value) { step(value, rising); });
  phase.Ease(easing).Then(owner.get(), [this, rising] { Run(!rising); });
}

}  // namespace stelmaran
