/*
 * Plays the click mark's sound and animation and removes the mark before its clip ends; the
 * tutorial's mark gets the animation alone.
 */
#include "ui/framework/widgets/MousePointer.h"

#include "audio/PlaySoundLink.h"
#include "engine/motion/Animator.h"

namespace stelmaran {

using namespace engine;

void MousePointer::OnFirstFrame() {
  PlaySoundLink("clickindicator");
  auto* animator = Get<Animator>();
  if (animator) animator->SetTrigger("Click");
  // Without an animator or clip this is 0 and the mark goes with no delay; a clip of 1 second
  // leaves it 0.3 by default.
  float length = animator && animator->clip() ? animator->clip()->length : 0;
  object()->DestroyAfter(std::max(0.f, length - delay));
}

void MousePointerTutorial::OnFirstFrame() {
  if (auto* animator = Get<Animator>()) animator->SetTrigger("Click");
}

}  // namespace stelmaran
