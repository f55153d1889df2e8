/*
 * Runs a meter between the hero's shortest and longest cast until the player acts, then hands the
 * distance to the fishing interface. LoadDetails sets the range, each frame advances the meter
 * while the screen is ready, and UpdateBar shows its value as length, colour and number.
 */
#include "world/fishing/session/InstanceFishingCastingScreen.h"

#include "core/util/Format.h"
#include "engine/motion/Clock.h"
#include "ui/model/Tutorial.h"
#include "world/fishing/session/InstanceFishingInterface.h"
#include "world/town/InstancePlayer.h"

namespace stelmaran {

using engine::Color;

namespace {

// From a calm green through yellow to red.
Color CastingColor(float perc) {
  constexpr Color calm(0.38f, 0.82f, 0.31f), warm(0.98f, 0.8f, 0.2f), hot(0.92f, 0.3f, 0.22f);
  // Each half of the range has its own blend: 0.25 is midway between calm and warm, 0.75 midway
  // between warm and hot.
  return perc < 0.5f ? engine::Lerp(calm, warm, perc * 2) : engine::Lerp(warm, hot, perc * 2 - 1);
}

}  // namespace

void InstanceFishingCastingScreen::LoadDetails(InstanceFishingInterface& owner) {
  Begin(owner, Tutorial::FISHING_CASTING);
  auto& player = *owner.GetPlayer();
  meter = {player.GetFishingDistanceMin(), player.GetFishingDistanceMax()};
  // Read before the first UpdateBar, which shortens the bar; later lengths are shares of this
  // size.
  fullSize = colorBar->object()->box().sizeDelta;
  minTxt->text = Util::NumberFormat(meter.min);
  maxTxt->text = Util::NumberFormat(meter.max);
  UpdateBar();
}

void InstanceFishingCastingScreen::OnFrame() {
  if (!ready()) return;
  // Time is counted in thirtieths of a second, so the meter's pace does not hang on the frame
  // rate.
  meter.Advance(engine::Clock::Delta() * 30);
  UpdateBar();
}

void InstanceFishingCastingScreen::UpdateBar() {
  colorBar->object()->SetSizeDelta({fullSize.x * meter.GetPerc(), fullSize.y});
  colorBar->color = CastingColor(meter.GetPerc());
  distanceTxt->text = Util::NumberFormat(meter.GetDistance());
}

void InstanceFishingCastingScreen::Act() {
  // Stops the meter first, so the bar stays at the distance that is cast.
  SetReady(false);
  fishingInterface->DoCast(meter.GetDistance());
}

}  // namespace stelmaran
