/*
 * Runs a window along an animation clip whose moments arrive as the map's events. LoadDetails
 * connects them, starts the fade-in and locks the window. The clip is stopped and resumed through
 * the animator's speed: for a fixed time at the first zone, and at the second until OnClose lets
 * it go on. When the clip ends, the window fades out and is destroyed.
 */
#include "world/zones/map/ZoneCompletedWindow.h"

#include "assets/AssetLoader.h"
#include "assets/AssetURL.h"
#include "battle/results/VictoryAnimation.h"
#include "data/language/Language.h"
#include "data/language/LanguageLink.h"
#include "engine/draw/Canvas.h"
#include "engine/motion/Animator.h"
#include "ui/framework/WindowGenerator.h"
#include "world/model/ZoneBook.h"

namespace stelmaran {

ZoneCompletedWindow* ZoneCompletedWindow::New(WindowGenerator& windows, const ZoneRef& zone,
                                              WindowPlace place) {
  return windows.OpenWith<ZoneCompletedWindow>(windows.ZONE, place,
                                               [&](auto& window) { window.LoadDetails(zone); });
}

void ZoneCompletedWindow::LoadDetails(const ZoneRef& zone) {
  // Only the address is kept, and OnZoneChange reads it much later, so the zone must still exist
  // then.
  zoneRef = &zone;
  AddBG(0.9f);
  zoneNameTxt->SetText(zone.name());
  ShowPictureOf(zone);
  map->ON_VICTORY_SHOW.Add(this, &ZoneCompletedWindow::OnShieldAnimationShow);
  victory->ON_SHIELD_ANIMATION_END.Add(this, [this] { victory->ToggleAnimation(false); });
  map->ON_FIRST_ZONE_SHOW.Add(this, &ZoneCompletedWindow::OnFirstZoneShow);
  map->ON_ZONE_CHANGE.Add(this, &ZoneCompletedWindow::OnZoneChange);
  map->ON_SECOND_ZONE_SHOW.Add(this, &ZoneCompletedWindow::OnSecondZoneShow);
  map->ON_ANIMATION_END.Add(this, &ZoneCompletedWindow::OnAnimationEnd);
  ListenForForward([this] { OnClose(); });
  Get<engine::GroupAlpha>()->alpha = 0;
  DoAlpha(1).Delay(0.1f);
  CreateWindow(
      {.closeWord = true, .buttonWord = Language::GetString(LanguageLink::UI_DONE), .scroll = false});
  // Nothing can be pressed until OnSecondZoneShow brings the button back and enables the window.
  closeBtn->object()->SetActive(false);
  Disable();
}

engine::Tween ZoneCompletedWindow::DoAlpha(float alpha) {
  return engine::Tween::Alpha(Get<engine::GroupAlpha>(), alpha, 0.5f).Ease(engine::Easing::Linear);
}

// Speed 0 holds the clip where it stands, so that 1 carries on from there and the later events
// still come.
void ZoneCompletedWindow::ToggleAnimation(bool on) { map->Get<engine::Animator>()->speed = on ? 1 : 0; }

engine::Routine ZoneCompletedWindow::WaitAndContinueAnimation(float seconds) {
  co_await engine::Seconds(seconds);
  ToggleAnimation(true);
}

void ZoneCompletedWindow::ShowPictureOf(const ZoneRef& zone) {
  zoneBg->sprite = AssetLoader::GetSpriteAsset(AssetURL::ZONE, zone.asset);
}

// ---- the moments of the clip

void ZoneCompletedWindow::OnShieldAnimationShow() {
  victory->ShieldAnimation(object(), true, Language::GetString(LanguageLink::UI_ZONE_COMPLETED));
}

void ZoneCompletedWindow::OnFirstZoneShow() {
  ToggleAnimation(false);
  StartRoutine(WaitAndContinueAnimation(COMPLETED_DELAY));
}

void ZoneCompletedWindow::OnZoneChange() {
  auto* next = ZoneBook::Lookup(zoneRef->id + 1);
  if (!next) {
    // For the window to end by itself, the jump must land behind the moment that raises
    // OnSecondZoneShow, which would stop the clip and wait for the player.
    map->Get<engine::Animator>()->Play(ANIMATION_NAME, ANIMATION_SKIP_TIME);
    return;
  }
  ShowPictureOf(*next);
  nextZoneNameTxt->SetText(next->name());
  PlaySound("scrollin");
}

void ZoneCompletedWindow::OnSecondZoneShow() {
  ToggleAnimation(false);
  waitsForPlayer = true;
  closeBtn->object()->SetActive(true);
  Enable();
}

void ZoneCompletedWindow::OnClose() {
  // Closing only lets the clip run on to its end. The exchange makes one call count for each stop:
  // a call before the stop, or a second one after it, does nothing.
  if (!std::exchange(waitsForPlayer, false)) return;
  Disable();
  ToggleAnimation(true);
}

void ZoneCompletedWindow::OnAnimationEnd() {
  // The base class is called directly, since this window's own OnClose would return at its check
  // of waitsForPlayer. The window is destroyed only after the half second of fading.
  WindowsMain::OnClose();
  DoAlpha(0).Then(this, &WindowsMain::DoDestroy);
}

}  // namespace stelmaran
