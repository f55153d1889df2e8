#pragma once
#include "engine/input/PointerHandler.h"
#include "engine/text/Text.h"
#include "engine/ui/Image.h"

namespace stelmaran {

class TextBrightness;

// What controls that react to the pointer share: pictures that brighten and texts with a TextBrightness that
// get paler. Layouts and lists may call OnEnter and OnExit themselves.
class HoverBase : public engine::Component, public engine::PointerHandler {
 public:
  static constexpr float BRIGHT_VALUE = 1.5f;
  bool active = true;  // otherwise the pointer changes nothing

  virtual void OnEnter();
  virtual void OnExit();
  void ClearBrightness() { ShowHover(false); }  // also when it isn't active

  int Takes() const override { return Hover; }
  void OnPointerEnter(const engine::PointerEvent&) override { OnEnter(); }
  void OnPointerExit(const engine::PointerEvent&) override { OnExit(); }

 protected:
  void OnDisabled() override;  // hidden under the pointer, it never hears the pointer leave
  void Brighten(float value);
  void ShowHover(bool hover);  // on pictures and texts
  void TellTexts(void (TextBrightness::*look)());

  std::vector<engine::Ref<engine::Image>> image;
  std::vector<engine::Ref<engine::Text>> texts;

 private:
  bool lit = false;
  COMPONENT(HoverBase, Component, active, OnEnter, OnExit)
};

}  // namespace stelmaran
