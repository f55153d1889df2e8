/*
 * Drives the collected pictures through the steps of the pulse, while texts are told only when it
 * starts and when it stops. The glowing flag covers both.
 */
#include "ui/framework/widgets/hover/GlowBase.h"

#include "ui/framework/widgets/effects/TextBrightness.h"

namespace stelmaran {

using namespace engine;

void GlowBase::StartGlow(float top, Easing easing) {
  if (glowing || !active || !canGlow) return;
  glowing = true;
  glow.Start(this, {1, top, easing}, [this](float value, bool) { Brighten(value); });
  TellTexts(&TextBrightness::StartGlow);
}

void GlowBase::StopGlowing() {
  // Without a glow it leaves the brightness alone, so that a call during a hover doesn't darken
  // the pictures.
  if (!std::exchange(glowing, false)) return;
  glow.Stop();
  Brighten(1);
  TellTexts(&TextBrightness::StopGlow);
}

// Those that show; of a control that is still hidden itself, all.
void GlowBase::CollectImages() {
  auto found = object()->GetAllBelow<Image>(!object()->active());
  image.assign(found.begin(), found.end());
}
void GlowBase::CollectTexts() {
  auto found = object()->GetAllBelow<Text>(!object()->active());
  texts.assign(found.begin(), found.end());
}

}  // namespace stelmaran
