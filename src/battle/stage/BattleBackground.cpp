#include "battle/stage/BattleBackground.h"

#include "assets/AssetLoader.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/motion/Animator.h"
#include "engine/motion/Clock.h"

namespace stelmaran {

void BattleBackground::LoadDetails(const std::string& asset) {
  object()->SetLocalPosition({0, RAISED_BY});
  if (!asset.empty()) scenery = AssetLoader::GetTransformAsset(AssetURL::BATTLE, asset, object());
  if (auto* sprite = scenery ? scenery->GetBelow<engine::SpriteRenderer>(true) : nullptr)
    picture = object()->toWorld().Inverse().Bounds(sprite->bounds()).Size();
}

void BattleBackground::ResizeSpriteToScreen(engine::Vector2 view) {
  if (picture.x <= 0 || picture.y <= 0) return;
  float scale = std::max(view.x / picture.x, (view.y + 2 * RAISED_BY) / picture.y);
  object()->SetLocalScale({scale, scale, 1});
}

void BattleBackground::PlayAssetAnimation(std::string_view label, float speed) {
  auto* animator = scenery ? scenery->GetBelow<engine::Animator>() : nullptr;
  if (animator && animator->Play(label)) animator->speed = speed;
}

// With a copy on either side, it can go back by its own width unseen whenever it has come half as far.
engine::Routine BattleBackground::Scroll(float distance, float seconds) {
  if (picture.x <= 0) co_return;
  if (!std::exchange(repeated, true))
    for (float side : {-1.f, 1.f}) scenery->Copy(object())->SetLocalPosition({side * picture.x, 0});

  float start = object()->localPosition().x;
  for (float passed = 0; passed < seconds;) {
    co_await engine::NextFrame();
    passed = std::min(passed + engine::Clock::RealDelta(), seconds);
    float x = std::remainder(start - distance * passed / seconds, picture.x * object()->localScale().x);
    object()->SetLocalPosition({x, RAISED_BY});
  }
}

}  // namespace stelmaran
