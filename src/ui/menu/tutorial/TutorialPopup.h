#pragma once
#include <variant>

#include "engine/text/Text.h"
#include "engine/ui/Button.h"

namespace stelmaran {

class GlowNoOver;
struct TutorialPopUpSettings;

// The speech box of a tutorial step. It stays with its target and on the screen: where there is no room on
// the side that it was asked for, it takes the opposite one.
class TutorialPopup : public engine::Component {
 public:
  // The side of the box that has the arrow.
  enum Arrow {
    ARROW_POSITION_NONE,
    ARROW_POSITION_LEFT,
    ARROW_POSITION_RIGHT,
    ARROW_POSITION_UP,
    ARROW_POSITION_DOWN
  };
  // A control, an object of the world, or a point of the world.
  using Target = std::variant<engine::Ref<engine::Object>, engine::Vector2>;

  void LoadDetails(const TutorialPopUpSettings& settings);  // below an object that fills the screen

  engine::Ref<engine::Button> closeBtn;

 protected:
  void OnLateFrame() override { Place(); }
  void OnDestroyed() override;

 private:
  void SetText(const std::string& text, float width);
  void StartGlow(engine::Object& control);
  std::optional<engine::Rect> TargetBox() const;  // in the parent's space
  float PastCard(const engine::Rect& box, const engine::Rect& room) const;
  void Place();
  void ShowArrow(int side, engine::Vector2 tip);
  void ShowIndicator();

  engine::Ref<engine::Text> displayTxt;
  engine::Ref<engine::Object> border, arrowLeft, arrowRight, arrowTop, arrowBottom, clickIndicator;
  Target target;
  int arrowPosition = ARROW_POSITION_NONE;
  engine::Vector2 shift;
  engine::Ref<GlowNoOver> glowComponent;

  COMPONENT(TutorialPopup, Component, displayTxt, border, arrowLeft, arrowRight, arrowTop, arrowBottom,
            clickIndicator, closeBtn)
};

// What a screen asks of the box. The defaults are those of most steps.
struct TutorialPopUpSettings {
  std::string text;
  int arrowPosition = TutorialPopup::ARROW_POSITION_DOWN;
  TutorialPopup::Target target;  // else the control of the step
  bool indicator = false;        // a mark that shows where to click
  bool button = false;           // "Got It!" ends the step
  bool glow = true;              // of the target
  int width = 300;               // of the text, at most
  engine::Vector2 position;      // a last shift
};

}  // namespace stelmaran
