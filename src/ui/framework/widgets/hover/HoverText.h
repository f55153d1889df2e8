#pragma once
#include "engine/input/PointerHandler.h"
#include "engine/text/Text.h"

namespace stelmaran {

// A single text, its own or the first below, that gets paler under the pointer.
class HoverText : public engine::Component, public engine::PointerHandler {
 public:
  void ForceInit();
  void OnEnter() {}  // only the pointer itself counts
  void OnExit() {}

  int Takes() const override { return Hover; }
  void OnPointerEnter(const engine::PointerEvent&) override;
  void OnPointerExit(const engine::PointerEvent&) override;

 protected:
  void OnFirstFrame() override { ForceInit(); }
  void OnDisabled() override { Restore(); }

 private:
  struct Colors {
    engine::Color letters, outline;
  };
  void Restore();

  engine::Ref<engine::Text> image;
  std::optional<Colors> before;  // a colour that is almost grey can't be reckoned back
  COMPONENT(HoverText, Component, OnEnter, OnExit)
};

}  // namespace stelmaran
