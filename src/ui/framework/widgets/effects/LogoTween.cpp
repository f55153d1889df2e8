/*
 * Scales a logo and, when asked, places it at the main camera, if there is one.
 */
#include "ui/framework/widgets/effects/LogoTween.h"

#include "engine/draw/Camera.h"

namespace stelmaran {

using namespace engine;

void LogoTween::LoadDetails(float scale, bool center) {
  this->scale = scale;
  if (center) Center();
  UpdateScale();
}

void LogoTween::Center() {
  auto* camera = Camera::Main();
  if (!camera) return;
  // The camera moves first, so that the logo takes its new position, not the old one.
  camera->object()->SetPosition(camera->object()->position() - Vector3(0, 0, 50));
  object()->SetPosition(camera->object()->position());
}

void LogoTween::UpdateScale() { object()->SetLocalScale({scale, scale, 1}); }

}  // namespace stelmaran
