#pragma once
#include "engine/draw/SpriteRenderer.h"

namespace stelmaran {

// Flashes every sprite below its object white for a moment. A new flash starts the moment anew.
class SpritesFlash : public engine::Component {
 public:
  void DoFlash(float speed = 1);  // of the battle: twice as fast, half as long

 protected:
  void OnDisabled() override { EndFlash(); }
  virtual std::vector<engine::SpriteRenderer*> Sprites() const;

 private:
  struct Target {
    engine::Ref<engine::SpriteRenderer> sprite;
    std::shared_ptr<engine::Material> before;
  };
  void EndFlash();
  std::vector<Target> flashing;
  std::shared_ptr<engine::Material> white;
  COMPONENT(SpritesFlash, Component, EndFlash)
};

// Only the sprite on the same object.
class SpriteFlash : public SpritesFlash {
 public:
  void DoFlash() { SpritesFlash::DoFlash(); }

 private:
  std::vector<engine::SpriteRenderer*> Sprites() const override;
  COMPONENT(SpriteFlash, SpritesFlash, DoFlash)
};

}  // namespace stelmaran
