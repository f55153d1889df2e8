/*
 * Swaps the materials of the collected sprites for the shared glowing one and later puts back
 * those noted in targets. Entering only sets isOver; the light follows in the next frame if the
 * figure reacts, while leaving or being disabled ends it at once.
 */
#include "ui/framework/widgets/hover/HoverAndGlowEntity.h"

namespace stelmaran {

using namespace engine;

namespace {

const std::shared_ptr<Material>& Glowing() {
  static const auto material = std::make_shared<Material>("Shader/SpriteGlowBrightness");
  return material;
}

}  // namespace

void HoverAndGlowEntity::GetTargetAssets(std::vector<SpriteRenderer*> sprites) {
  if (sprites.empty()) sprites = object()->GetAllBelow<SpriteRenderer>(true);
  std::erase_if(targets, [](auto& target) { return !target.sprite; });
  // A sprite known already keeps its entry: collected again while lit, it would note the glowing
  // material as its former one.
  for (auto* sprite : sprites)
    if (std::ranges::none_of(targets, [&](auto& target) { return target.sprite == sprite; }))
      targets.push_back({sprite, sprite->material});
}

void HoverAndGlowEntity::Light(bool on) {
  // Off twice does nothing, but on is applied in every frame, so that sprites collected meanwhile
  // light up too.
  if (!std::exchange(lit, on) && !on) return;
  for (auto& target : targets)
    if (target.sprite) target.sprite->material = on ? Glowing() : target.before;
}

void HoverAndGlowEntity::Leave() {
  isOver = false;
  Light(false);
}

void HoverAndGlowEntity::Brightness(float value) {
  for (auto& target : targets) {
    if (!target.sprite) continue;
    Material& own = Material::Own(target.sprite->material);
    own.SetShader("Shader/SpriteGlowBrightness");
    own.SetFloat("Brightness", value);
  }
}

void HoverAndGlowEntity::MakeGray() {
  active = false;
  for (auto& [sprite, before] : targets) {
    if (!sprite) continue;
    // Noted in before as well, or the end of a hover would bring the colours back.
    sprite->material = before = std::make_shared<Material>("Sprites/GrayscaleSprites");
    Color& tint = sprite->color;  // of hair, which would colour the grey again
    // The sum is worked out before a channel changes: pure red (1, 0, 0) becomes 0.3 in all three.
    tint.r = tint.g = tint.b = 0.3f * tint.r + 0.59f * tint.g + 0.11f * tint.b;
  }
}

}  // namespace stelmaran
