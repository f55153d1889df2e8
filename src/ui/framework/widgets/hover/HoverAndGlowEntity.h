#pragma once
#include "engine/draw/SpriteRenderer.h"
#include "ui/framework/widgets/MapPointer.h"

namespace stelmaran {

// A figure of the world glows while the pointer is over it. All share one glowing material.
class HoverAndGlowEntity : public MapPointer {
 public:
  // By whoever adds it: these, else all below the object.
  void GetTargetAssets(std::vector<engine::SpriteRenderer*> sprites = {});
  void MakeGray();  // for good

  void OnPointerEnter(const engine::PointerEvent&) override { isOver = true; }
  void OnPointerExit(const engine::PointerEvent&) override { Leave(); }

  // ---- The game's own interface names these too, but nobody in the game calls them.
  void Brightness(float value);

 protected:
  void OnFrame() override { Light(isOver && reacts()); }  // it may become clickable under the pointer
  void OnDisabled() override { Leave(); }

 private:
  struct Target {
    engine::Ref<engine::SpriteRenderer> sprite;
    std::shared_ptr<engine::Material> before;
  };
  void Light(bool on);
  void Leave();

  std::vector<Target> targets;
  bool isOver = false, lit = false;
  COMPONENT(HoverAndGlowEntity, MapPointer)
};

}  // namespace stelmaran
