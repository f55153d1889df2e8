/*
 * Switches scenes after a short splash or at a press, and rescales an object when the screen size
 * changes.
 */
#include "startup/SceneComponents.h"

#include "engine/system/Screen.h"
#include "startup/Const.h"
#include "startup/LoadingWindow.h"

namespace stelmaran {

engine::Routine SceneLoader::Load() {
  loadingWindow->ShowPercentage(false);
  co_await engine::Seconds(1);
  engine::Scene::Load(Const::Scenes::SCENE_LOGIN);
}

void SceneChanger::OnPointerDown(const engine::PointerEvent&) {
  if (goToScene == MAIN) engine::Scene::Load(Const::Scenes::SCENE_MAIN);
  if (goToScene == FISHING) engine::Scene::Load(Const::Scenes::SCENE_FISHING);
}

void ScaleAdjustment::OnFirstFrame() {
  originalSize = engine::Screen::Size();
  referenceScale = objectToScale->localScale().x;
  if (!(originalSize == referenceResolution)) Rescale();
}

void ScaleAdjustment::ChangeResolution() {
  if (originalSize == engine::Screen::Size()) return;
  originalSize = engine::Screen::Size();
  Rescale();
}

// The mean of the width and height ratios multiplies the first scale. With a reference of 800 ×
// 480 and a screen of 1600 × 480 it is (2 + 1) / 2 = 1.5, so a scale of 0.5 becomes 0.75.
void ScaleAdjustment::Rescale() {
  float scale =
      referenceScale * (originalSize.x / referenceResolution.x + originalSize.y / referenceResolution.y) / 2;
  objectToScale->SetLocalScale({scale, scale, 1});
}

}  // namespace stelmaran
