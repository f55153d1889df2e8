#pragma once
#include "engine/draw/Sprite.h"
#include "ui/framework/widgets/FigureTrials.h"

namespace stelmaran {

// Turns the colours of the sprite on its object, and asks its shader for another texture, which none of the
// packed ones takes.
class SwitchByCode : public SpritePlusSample {
 protected:
  void OnFirstFrame() override;

 private:
  engine::SpriteRef anotherTexture;
  COMPONENT(SwitchByCode, SpritePlusSample, anotherTexture)
};

}  // namespace stelmaran
