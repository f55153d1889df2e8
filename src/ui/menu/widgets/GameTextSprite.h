#pragma once
#include "engine/input/PointerHandler.h"

namespace stelmaran {

// Gives its object a text tooltip: under the mouse, and on phones after a long press or a tap.
class GameTextSprite : public engine::Component, public engine::PointerHandler {
 public:
  static constexpr int WEB_DELAY = 100, MOBILE_DELAY = 500;  // milliseconds

  // With `click` a tap shows it. The arrow is one of TextTooltip's.
  void LoadGameTextSprite(const std::string& text, bool click, int arrowPosition, engine::Object* target);
  void SetActive(bool show);
  bool active() const { return tooltip && tooltip->activeSelf(); }

  int Takes() const override { return shownBy; }
  void OnPointerEnter(const engine::PointerEvent&) override;
  void OnPointerExit(const engine::PointerEvent&) override;
  void OnPointerDown(const engine::PointerEvent&) override;
  void OnPointerUp(const engine::PointerEvent&) override;
  void OnPointerClick(const engine::PointerEvent&) override;

  // ---- The game's own interface names these too, but nobody in the game calls them.
  void SetTooltipText(const std::string& value) { tooltipText = value; }

 protected:
  void OnFrame() override;
  void OnDisabled() override { Dismiss(); }
  void OnDestroyed() override;

 private:
  void ShowAfter(int milliseconds);
  void ShowTooltip();
  void Dismiss();

  std::string tooltipText;
  int shownBy = 0;  // a kind of pointer event
  int tooltipArrow = 0;
  engine::Ref<engine::Object> tooltipTarget, tooltip;
  COMPONENT(GameTextSprite, Component, ShowTooltip, Dismiss)
};

}  // namespace stelmaran
