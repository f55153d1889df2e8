#pragma once
#include "engine/draw/Sprite.h"
#include "ui/framework/widgets/FigureTrials.h"

namespace stelmaran {

// Shows another picture in place of the sprite on its object, with its colours turned.
class SwitchByCode : public SpritePlusSample {
 protected:
  void OnFirstFrame() override;

 private:
  engine::SpriteRef anotherTexture;
  COMPONENT(SwitchByCode, SpritePlusSample, anotherTexture)
};

}  // namespace stelmaran
