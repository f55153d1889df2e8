#pragma once
#include "engine/text/Text.h"
#include "engine/ui/Image.h"

namespace stelmaran {

// A framed text with an arrow that points at something. It shows once its text is laid out.
class TextTooltip : public engine::Component {
 public:
  enum Arrow {
    ARROW_POSITION_NONE,
    ARROW_POSITION_LEFT,
    ARROW_POSITION_RIGHT,
    ARROW_POSITION_UP,
    ARROW_POSITION_DOWN
  };
  // The arrow's tip lies on a point, or a little before an object's box.
  void LoadDetails(const std::string& text, int arrowPosition, engine::Vector2 target, float width);
  void LoadDetails(const std::string& text, int arrowPosition, engine::Object* target, float width);

 private:
  void Begin(const std::string& text, int arrowPosition, float width);
  engine::Routine WaitToFixText();
  void Place();

  engine::Ref<engine::Text> displayTxt;
  engine::Ref<engine::Image> border;
  engine::Ref<engine::Object> arrowLeft, arrowRight, arrowTop, arrowBottom;
  int arrowPosition = 0;
  std::optional<engine::Vector2> targetSize;
  COMPONENT(TextTooltip, Component, displayTxt, border, arrowLeft, arrowRight, arrowTop, arrowBottom)
};

}  // namespace stelmaran
