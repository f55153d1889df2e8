/*
 * Swaps sprites to one shared white material and back. DoFlash remembers each sprite's own
 * material in flashing, and EndFlash restores it, after a delay or when the component is disabled.
 * SpriteFlash changes only which sprites are chosen.
 */
#include "ui/framework/widgets/effects/SpritesFlash.h"

namespace stelmaran {

using namespace engine;

std::vector<SpriteRenderer*> SpritesFlash::Sprites() const { return object()->GetAllBelow<SpriteRenderer>(); }

std::vector<SpriteRenderer*> SpriteFlash::Sprites() const {
  auto* sprite = Get<SpriteRenderer>();
  return sprite ? std::vector{sprite} : std::vector<SpriteRenderer*>();
}

void SpritesFlash::DoFlash(float speed) {
  if (!running() || speed <= 0) return;
  // Before the swap, else white itself would be remembered as a sprite's own material.
  EndFlash();
  if (!white) {
    white = std::make_shared<Material>("Shader/SpriteBrightness");
    white->SetFloat("_BrightnessAmount", 1);
  }
  for (auto* sprite : Sprites()) flashing.push_back({sprite, std::exchange(sprite->material, white)});
  CallLater("EndFlash", 0.05f / speed);
}

// Whoever changed a sprite's material meanwhile keeps that.
void SpritesFlash::EndFlash() {
  CancelCalls("EndFlash");
  for (auto& [sprite, before] : std::exchange(flashing, {}))
    if (sprite && sprite->material == white) sprite->material = before;
}

}  // namespace stelmaran
