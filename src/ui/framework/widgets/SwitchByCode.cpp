/*
 * After the base class's own first frame, sets the material's switch and swaps the picture if
 * another is given; without a sprite renderer it does neither.
 */
#include "ui/framework/widgets/SwitchByCode.h"

#include "engine/draw/SpriteRenderer.h"

namespace stelmaran {

using namespace engine;

void SwitchByCode::OnFirstFrame() {
  SpritePlusSample::OnFirstFrame();
  auto* sprite = Get<SpriteRenderer>();
  if (!sprite) return;
  Material::Own(sprite->material).SetFloat("_Switch", 1);
  if (anotherTexture) sprite->sprite = anotherTexture;
}

}  // namespace stelmaran
