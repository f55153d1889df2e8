/*
 * Keeps a parade of familiars going on the title: a delayed call queues itself again, picks a
 * random familiar that the device knows, and sends it across until it is destroyed at the far
 * side. The figures hang below a holder at the main camera. It isn't part of this object, so
 * LoadDetails must have made it before the parade starts, and OnDestroyed has to remove it.
 */
#include "ui/menu/title/GameBackground.h"

#include "assets/AssetLoader.h"
#include "assets/SWFAsset.h"
#include "core/Tween.h"
#include "core/util/Random.h"
#include "device/PersistentPlayerData.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Canvas.h"
#include "startup/Current.h"
#include "ui/framework/WindowGenerator.h"

namespace stelmaran {

void GameBackground::LoadDetails() {
  Current::windows().CHANGE.Add(this, &GameBackground::CheckTitle);
  auto* camera = engine::Camera::Main();
  if (!camera) return;
  _holder = engine::Object::New("FamiliarsHolder", camera->object());
  // Just beyond the near plane, or the camera would cut the figures off.
  _holder->SetLocalPosition({0, 0, camera->nearClip + 1});
  _holder->SetLocalScale(Current::windows().canvas->localScale());
}

// The list of heroes reaches into the game's name, and further the wider the screen is.
void GameBackground::CheckTitle() {
  title->SetActive(!Current::windows().GetDialogByClass("HeroSelectWindow"));
}

void GameBackground::StartFamiliarsParade() { CallLater("DoCheckFamiliar", 1); }

// Three at most, one after another.
void GameBackground::DoCheckFamiliar() {
  constexpr size_t ASSET_MAX = 3;
  constexpr float DELAY_MIN = 1, DELAY_MAX = 6, DELAY_CHECK = 1;
  // Returning without another CallLater ends the parade.
  if (!running() || !_holder) return;
  // Those who have arrived were destroyed and left null references. They must go before the size
  // is compared, or the parade would stop for good after three.
  std::erase_if(_assets, [](auto& walking) { return !walking; });
  auto known = Current::device().familiarAssets();
  if (known.empty() || _assets.size() >= ASSET_MAX) return CallLater("DoCheckFamiliar", DELAY_CHECK);
  const auto& path = known[Util::randomInt(0, int(known.size()) - 1)];
  if (path.empty()) return;
  if (auto* familiar = AssetLoader::GetGameObjectAsset(path, _holder.get()))
    Walk(*familiar->GetOrAdd<SWFAsset>());
  CallLater("DoCheckFamiliar", Util::RandomNumber(DELAY_MIN, DELAY_MAX));
}

// From one side to the other; who is lower is in front.
void GameBackground::Walk(SWFAsset& familiar) {
  constexpr float begin = 500, height = -200, spread = 20, depth = 50, scale = 2, seconds = 10;
  bool right = Util::randomBoolean();
  float lower = Util::RandomNumber(-spread, spread);
  auto* object = familiar.object();
  // A negative width mirrors the one who walks left.
  object->SetLocalScale({right ? scale : -scale, scale, 1});
  object->SetLocalPosition({right ? -begin : begin, height - lower, object->localPosition().z + depth});
  object->GetOrAdd<GameBackgroundFamiliar>()->index = ++index;
  auto* group = object->GetOrAdd<engine::SortingGroup>();
  group->sortingLayer = "UI";
  // Runs from -40 to 0: one who walks 20 lower gets 0 and covers one who walks 20 higher, with
  // -40.
  group->sortingOrder = int(std::floor(lower - spread));
  familiar.PlayAnimation("walk");
  _assets.push_back(&familiar);
  Tween::StartLocalMovement(
      object, {{right ? begin : -begin, height - lower}, seconds, [object] { object->Destroy(); }});
}

void GameBackground::OnDestroyed() {
  if (_holder) _holder->Destroy();
}

}  // namespace stelmaran
