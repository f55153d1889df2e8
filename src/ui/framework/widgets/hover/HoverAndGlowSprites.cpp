/*
 * Gives the sprites a brightness shader and drives both hover and pulse through its one number,
 * where 0 is the resting value. GetTargetAssets has to run first, as the rest works on targets. A
 * hover ends the pulse and bars a new one until the pointer leaves.
 */
#include "ui/framework/widgets/hover/HoverAndGlowSprites.h"

#include "core/D.h"

namespace stelmaran {

using namespace engine;

void HoverAndGlowSprites::OnFirstFrame() { D::Log("Initializing"); }

void HoverAndGlowSprites::GetTargetAssets() {
  // First, so that a second collection notes the materials that the sprites came with and not the
  // brightened ones.
  GiveBack();
  for (auto* sprite : object()->GetAllBelow<SpriteRenderer>()) {
    auto before = sprite->material;
    Material::Own(sprite->material).SetShader("Shader/SpriteBrightness");
    targets.push_back({sprite, before, sprite->material});
  }
}

void HoverAndGlowSprites::GiveBack() {
  for (auto& target : std::exchange(targets, {}))
    if (target.sprite) target.sprite->material = target.before;
}

void HoverAndGlowSprites::Brighten(float value) {
  for (auto& target : targets) target.own->SetFloat("_BrightnessAmount", value);
}

void HoverAndGlowSprites::StartGlow() {
  if (targets.empty() || glow.isRunning() || !active || !canGlow) return;
  // Base stays at its default, so the value swings between 0 and 0.3.
  glow.Start(this, {.top = GLOW_VALUE_MAX}, [this](float value, bool) { Brighten(value); });
}

void HoverAndGlowSprites::StopGlowing() {
  // Without a pulse, the brightness may be that of a hover and has to stay.
  if (!glow.isRunning()) return;
  glow.Stop();
  Brighten(0);
}

void HoverAndGlowSprites::OnPointerEnter(const PointerEvent&) {
  if (!reacts()) return;
  StopGlowing();
  canGlow = false;
  Brighten(BRIGHT_VALUE_SPRITES);
}
void HoverAndGlowSprites::OnPointerExit(const PointerEvent&) {
  if (!reacts()) return;
  canGlow = true;
  Brighten(0);
}

void HoverAndGlowSprites::MakeGray() {
  for (auto& target : targets) target.own->SetShader("Sprites/GrayscaleSprites");
}

}  // namespace stelmaran
