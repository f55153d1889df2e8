// The shared pictures, frames, a photograph, a cut-out and a path search.
#include "ui/framework/widgets/CameraScreenshotPlayer.h"
#include "ui/framework/widgets/PathGrid.h"
#include "ui/framework/widgets/SpriteLibraries.h"
#include "ui/framework/widgets/lists/FrameNavigator.h"
#include "world/grid/GridMap.h"

using namespace engine;
using namespace stelmaran;

namespace {

class PictureWidgets : public Component {
  static constexpr int CELL = 30, COLUMNS = 7, ROWS = 10;
  Ref<Object> trophies, stars, dots, augments, ranks, map;
  Ref<FrameNavigator> frames;
  Ref<CameraScreenshotPlayer> photo;
  Ref<GridMap> grid;
  std::optional<PathGrid> search;

  void OnFirstFrame() override {
    auto fill = [](const Ref<Object>& row, auto show) {
      for (Object* child : row->children()) show(child->Get<Image>(), child->siblingIndex());
    };
    fill(trophies, [](Image* image, int i) { TrophyHandler::ReplaceTrophy(image->object(), i + 1); });
    fill(stars, [](Image* image, int i) { StarHandler::ReplaceStar(image, i < 2); });
    fill(dots, DotsHandler::ReplaceDot);
    fill(augments, [](Image* image, int slot) {
      AugmentsHandler::ReplaceAugmentColor(image->object()->child(0)->Get<Image>(), slot);
      image->object()->child(0)->SetLocalScale(1);  // its parent is mirrored already
      AugmentsHandler::ReplaceAugmentBG(image, slot);
    });
    fill(ranks, [](Image* image, int i) { image->sprite = RankComponent::Rank(i + 1); });
    auto* camera = photo->object()->GetBelow<Camera>(true);
    camera->target = std::make_shared<Texture>(256, 256);
    camera->halfHeight = photo->object()->child("PlayerCameraView")->worldBox().height / 2;
    LoadMap();
  }

  void OnFrameBtn() { frames->GoToAndStop(frames->currentFrame() % frames->totalFrames() + 1); }
  void OnPhotoBtn() { photo->ChangingViewPlayer(); }

  void LoadMap() {
    grid = map->Add<GridMap>();
    grid->SetEnabled(false);  // the camera stays where it is
    grid->LoadDetails({COLUMNS * CELL, ROWS * CELL, CELL}, false, nullptr);
    for (auto [x, y] : {std::pair{2, 3}, {3, 3}, {4, 3}, {0, 6}, {1, 6}, {5, 6}, {6, 6}})
      grid->getTileByPosition(x, y)->walkable = false;
    for (const Tile& tile : grid->tiles) {
      auto* floor = Object::New("tile", map.get())->Add<SpriteRenderer>();
      floor->sprite = FindSprite(tile.walkable ? "assets/backdrop/marble" : "assets/backdrop/stone");
      floor->color = tile.walkable ? Color{0.7f, 0.7f, 0.8f, 1} : Color{0.5f, 0.4f, 0.4f, 1};
      floor->object()->SetLocalPosition(tile.GetPosition());
      floor->object()->SetLocalScale(CELL / floor->localBounds().width);
    }
    OnAnewBtn();
  }
  void OnAnewBtn() {
    search.emplace(grid.get());
    search->GetPath(*grid->getTileByPosition(0, 0));
    OnStepBtn();
  }
  void OnStepBtn() { search->GetPath(*grid->getTileByPosition(COLUMNS - 2, ROWS - 1)); }

  COMPONENT(PictureWidgets, Component, trophies, stars, dots, augments, ranks, map, frames, photo, OnFrameBtn,
            OnPhotoBtn, OnStepBtn, OnAnewBtn)
};

}  // namespace
