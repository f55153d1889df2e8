/*
 * The longer methods of a few small widgets that work independently: row arrows, the base of the
 * logos, and click marks. LogoTween's LoadDetails goes through the virtual Center and UpdateScale,
 * so a derived logo can replace either step.
 */
#include "ui/framework/widgets/SmallWidgets.h"

#include "engine/draw/Camera.h"
#include "engine/motion/Animator.h"
#include "engine/ui/list/ListView.h"
#include "ui/framework/widgets/UIUtil.h"

namespace stelmaran {

using namespace engine;

void SwapControl::ClickButtonSwap(bool toUp) {
  if (auto* list = object()->GetAbove<ListView>())
    list->object()->Send(toUp ? "SwapUp" : "SwapDown", object());
}

void LogoTween::LoadDetails(float scale, bool center) {
  this->scale = scale;
  if (center) Center();
  UpdateScale();
}
void LogoTween::Center() {
  auto* camera = Camera::Main();
  if (!camera) return;
  // The camera moves first and the logo takes its new place: from z = -10 both end at -60. Each
  // call takes the camera another 50 back.
  camera->object()->SetPosition(camera->object()->position() - Vector3(0, 0, 50));
  object()->SetPosition(camera->object()->position());
}
void LogoTween::UpdateScale() { object()->SetLocalScale({scale, scale, 1}); }

void MousePointer::OnFirstFrame() {
  UIUtil::PlaySound("clickindicator");
  auto* animator = Get<Animator>();
  if (animator) animator->SetTrigger("Click");
  float length = animator && animator->clip() ? animator->clip()->length : 0;
  // A clip of 2 seconds leaves the mark 1.3 by default; one shorter than the delay gives 0, not a
  // negative time.
  object()->DestroyAfter(std::max(0.f, length - delay));
}

void MousePointerTutorial::OnFirstFrame() {
  if (auto* animator = Get<Animator>()) animator->SetTrigger("Click");
}

}  // namespace stelmaran
