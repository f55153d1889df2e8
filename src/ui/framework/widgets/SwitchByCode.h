#pragma once
#include "engine/draw/Sprite.h"
#include "engine/scene/Component.h"

namespace stelmaran {

// Asks the shader of the sprite on its object for another texture, in turned colours. None of the packed
// shaders reads these values.
class SwitchByCode : public engine::Component {
 protected:
  void OnFirstFrame() override;

 private:
  engine::SpriteRef anotherTexture;
  COMPONENT(SwitchByCode, Component, anotherTexture)
};

}  // namespace stelmaran
