/*
 * Makes a mark pop up with a flash, shrink into place, linger and fade away. Show drives the
 * sequence, each tween starting the next when it ends, and the last one calls Show again to hide
 * the object.
 */
#include "dungeon/map/DungeonExclamationPoint.h"

#include "data/AppInfo.h"
#include "engine/draw/SpriteRenderer.h"

namespace stelmaran {

using namespace engine;

void DungeonExclamationPoint::Show(bool shown) {
  // Ends an earlier run first, or its fade could hide the mark just shown.
  zoom.Kill();
  fade.Kill();
  object()->SetActive(shown);
  if (!shown) return;
  DoFlash();
  ZoomIn([this] { FadeOut(); });
}

void DungeonExclamationPoint::FadeOut() {
  // After the half second of zooming, the mark waits and fades for a second each, so it is gone
  // after 2.5 seconds.
  float seconds = AppInfo::TESTING ? 1 / 3.f : 1;
  ChangeAlpha({.to = 0, .seconds = seconds, .delay = seconds}, [this] { Show(false); });
}

void DungeonExclamationPoint::DoFlash() {
  flash.Stop();
  flash = StartRoutine(Flash());
}

Routine DungeonExclamationPoint::Flash() {
  auto& material = Get<SpriteRenderer>()->material;
  Material::Own(material).SetShader("Shader/SpriteBrightness");
  material->SetFloat("_BrightnessAmount", 1);
  co_await Seconds(0.05);
  material->SetFloat("_BrightnessAmount", 0);
}

void DungeonExclamationPoint::ZoomIn(std::function<void()> then) {
  constexpr float seconds = 0.5f;
  // Remembered once, since a zoom cut short at double size would otherwise make the next one start
  // at six times.
  if (!restScale) restScale = object()->localScale();
  object()->SetLocalScale({restScale->x * 3, restScale->y * 3, 1});
  zoom.Kill();
  zoom = engine::Tween::Scale(object(), *restScale, seconds).Ease(Easing::InOutBack);
  ChangeAlpha({.from = 0, .to = 1, .seconds = seconds, .ease = Easing::InOutBack}, std::move(then));
}

void DungeonExclamationPoint::ChangeAlpha(const Fade& how, std::function<void()> then) {
  fade.Kill();
  // When not running, the callback is dropped as well.
  if (!running()) return;
  auto* sprite = Get<SpriteRenderer>();
  if (how.from) sprite->color.a = *how.from;
  fade = engine::Tween::Alpha(sprite, how.to, how.seconds).Ease(how.ease).Delay(how.delay);
  if (then) fade.Then(this, std::move(then));
}

}  // namespace stelmaran
