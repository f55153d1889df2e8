/*
 * Runs the small scenes around the free map: a timed splash, a switch to other scenes, the
 * assembly of the map and the scaling of an object with the screen. GameController moves the
 * pieces under the map first and then has MapChildSetter search the map for what needs the game's
 * objects.
 */
#include "world/grid/prototypes/PrototypeScenes.h"

#include "core/Const.h"
#include "core/D.h"
#include "engine/system/Screen.h"
#include "startup/GameData.h"
#include "startup/LoadingWindow.h"
#include "world/grid/prototypes/FreeMap.h"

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

void GameController::OnFirstFrame() {
  auto* layerAdjustment = mapParent->Get<LayerAdjustment>();
  // A copy, because SetParent changes the list of children during the loop.
  auto pieces = adressables->childList();
  for (engine::Object* piece : std::views::reverse(pieces)) {
    piece->SetParent(mapParent.get());
    // The piece must be in place before its layer is chosen, which goes by height.
    piece->SetLocalPosition({});
    if (auto* foot = piece->child("ObstacleBottom")) {
      layerAdjustment->AdressableChangeLayer(*foot);
      continue;
    }
    D::LogError(
        fmt::format("<color=red><b> {} does not have an ObstacleBottom or it's name is different from "
                    "'ObstacleBottom'. (It will not be added to the game) </b></color>",
                    piece->name));
    piece->Destroy();
  }
  // Comes after the loop, since it finds just what already hangs below the map.
  mapParent->Get<MapChildSetter>()->SetChildren();
}

void MapChildSetter::SetChildren() {
  auto& root = GameData::instance();
  for (auto* menu : object()->GetAllBelow<MapMenu>()) menu->windowGenerator = root.windowGenerator;
  for (auto* decoration : object()->GetAllBelow<MapDecoration>()) decoration->SetLayer(*root.layerAdjustment);
}

void ScaleAdjustment::OnFirstFrame() {
  originalSize = engine::Screen::Size();
  referenceScale = objectToScale->localScale().x;
  if (!(originalSize == referenceResolution)) Rescale();
}

void ScaleAdjustment::ChangeResolution() {
  // Called each frame, so an unchanged size must cost nothing.
  if (originalSize == engine::Screen::Size()) return;
  originalSize = engine::Screen::Size();
  Rescale();
}

void ScaleAdjustment::Rescale() {
  // Takes the mean of both ratios: 1600 by 480 against 800 by 480 gives (2 + 1) / 2 = 1.5.
  // Starting from `referenceScale` keeps repeated changes from piling up.
  float scale =
      referenceScale * (originalSize.x / referenceResolution.x + originalSize.y / referenceResolution.y) / 2;
  objectToScale->SetLocalScale({scale, scale, 1});
  D::Log(D::UI, fmt::format("{} is scaled to {}", objectToScale->name, scale));
}

}  // namespace stelmaran
