#pragma once
#include "engine/draw/SpriteRenderer.h"
#include "ui/framework/widgets/MapPointer.h"

namespace stelmaran {

// A figure of the world glows while the pointer is over it. All share one glowing material.
class HoverAndGlowEntity : public MapPointer {
 public:
  // Once, by whoever adds it: these, else all below the object.
  void GetTargetAssets(std::vector<engine::SpriteRenderer*> sprites = {});
  void Brightness(float value);
  void MakeGray();  // for good

  void OnPointerEnter(const engine::PointerEvent&) override { isOver = true; }
  void OnPointerExit(const engine::PointerEvent&) override;

 protected:
  void OnFrame() override;

 private:
  struct Target {
    engine::Ref<engine::SpriteRenderer> sprite;
    std::shared_ptr<engine::Material> before;
  };
  std::vector<Target> targets;
  bool isOver = false;
  COMPONENT(HoverAndGlowEntity, MapPointer)
};

}  // namespace stelmaran
