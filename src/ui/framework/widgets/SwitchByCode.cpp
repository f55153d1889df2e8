#include "ui/framework/widgets/SwitchByCode.h"

#include "engine/draw/SpriteRenderer.h"

namespace stelmaran {

using namespace engine;

void SwitchByCode::OnFirstFrame() {
  SpritePlusSample::OnFirstFrame();
  auto* sprite = Get<SpriteRenderer>();
  if (!sprite) return;
  Material& own = Material::Own(sprite->material);
  own.SetTexture("_SwitchTex", anotherTexture ? anotherTexture->texture : nullptr);
  own.SetFloat("_Switch", 1);
}

}  // namespace stelmaran
