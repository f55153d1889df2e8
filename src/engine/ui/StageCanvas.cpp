/*
 * Sizes its object to the screen in stage units, then scales and centres it to fill the height of
 * the camera's view.
 */
#include "engine/ui/StageCanvas.h"

#include "engine/system/Screen.h"

namespace engine {

// At once: whoever fills a window measures by it.
void StageCanvas::OnEnabled() {
  Arranger::OnEnabled();
  Arrange(Axis::Width);
}

void StageCanvas::Arrange(Axis axis) {
  if (axis != Axis::Width) return;
  auto cameras = Camera::All();
  Camera* seenBy = camera ? camera.get() : cameras.empty() ? nullptr : cameras.back();
  Vector2 size = Screen::Size() / Screen::StageScale();
  // A half height of 5 and a size 500 high give a scale of 0.02.
  float scale = seenBy ? 2 * seenBy->halfHeight / size.y : 1;
  Vector3 at = seenBy ? seenBy->object()->position() : Vector3();
  // Only x and y follow the camera; the canvas keeps its own depth.
  at.z = object()->position().z;
  if (object()->size() != size) object()->SetSize(size);
  if (object()->localScale() != Vector3(scale, scale, 1)) object()->SetLocalScale({scale, scale, 1});
  if (object()->position() != at) object()->SetPosition(at);
}

}  // namespace engine
