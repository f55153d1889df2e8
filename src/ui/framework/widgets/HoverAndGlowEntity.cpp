/*
 * Swaps the materials of a figure's sprites for a glowing one under the pointer and puts the old
 * ones back when it leaves. GetTargetAssets must come first, as the other methods work on the
 * sprites and materials it records. Entering only sets a flag, which OnFrame acts on.
 */
#include "ui/framework/widgets/HoverAndGlowEntity.h"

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
  // The present material is what a later exit restores, so this must not run during a glow.
  for (auto* sprite : sprites) targets.push_back({sprite, sprite->material});
}

// Not only when the pointer comes: the figure may become clickable under it.
void HoverAndGlowEntity::OnFrame() {
  if (!isOver || !reacts()) return;
  for (auto& target : targets)
    if (target.sprite) target.sprite->material = Glowing();
}

void HoverAndGlowEntity::OnPointerExit(const PointerEvent&) {
  isOver = false;
  if (!reacts()) return;
  for (auto& target : targets)
    if (target.sprite) target.sprite->material = target.before;
}

void HoverAndGlowEntity::Brightness(float value) {
  for (auto& target : targets) {
    if (!target.sprite) continue;
    auto& material = target.sprite->material;
    // A copy, since the sprite may hold the shared glowing material and the brightness would reach
    // other figures.
    material = material ? std::make_shared<Material>(*material) : std::make_shared<Material>();
    material->SetShader("Shader/SpriteGlowBrightness");
    material->SetFloat("Brightness", value);
  }
}

void HoverAndGlowEntity::MakeGray() {
  active = false;
  // The remembered material turns gray too, or an exit could bring the colours back.
  for (auto& target : targets)
    if (target.sprite)
      target.sprite->material = target.before = std::make_shared<Material>("Sprites/GrayscaleSprites");
}

}  // namespace stelmaran
