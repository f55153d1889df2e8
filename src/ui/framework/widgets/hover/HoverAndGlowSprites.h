#pragma once
#include "engine/draw/SpriteRenderer.h"
#include "ui/framework/widgets/MapPointer.h"
#include "ui/framework/widgets/hover/Glow.h"

namespace stelmaran {

// Brightens and pulses the sprites of an object of the world. Its owner collects them first, and switches the
// hover on if it wants one.
class HoverAndGlowSprites : public MapPointer {
 public:
  static constexpr float GLOW_VALUE_MAX = 0.3f, BRIGHT_VALUE_SPRITES = 0.3f;
  HoverAndGlowSprites() { clickable = false; }

  void GetTargetAssets();
  void StartGlow();
  void StopGlowing();

  void OnPointerEnter(const engine::PointerEvent&) override;
  void OnPointerExit(const engine::PointerEvent&) override;

  // ---- The game's own interface names these too, but nobody in the game calls them.
  void MakeGray();

 protected:
  void OnFirstFrame() override;
  void OnDestroyed() override { GiveBack(); }

 private:
  struct Target {
    engine::Ref<engine::SpriteRenderer> sprite;
    std::shared_ptr<engine::Material> before, own;
  };
  void Brighten(float value);
  void GiveBack();  // the materials that the sprites came with

  std::vector<Target> targets;
  bool canGlow = true;
  Glow glow;
  COMPONENT(HoverAndGlowSprites, MapPointer)
};

}  // namespace stelmaran
