#include "engine/ui/Button.h"

namespace engine {

void Button::Click() {
  Ref<Button> self = this;  // a listener may end it
  clicked.Raise();
  if (!self) return;
  float number;
  if (with.empty()) {
    click(object());
  } else if (ReadValue(with, number)) {
    click(number);
  } else {
    click(with);
  }
}

void Button::OnPointerClick(const PointerEvent& event) {
  if (event.button == PointerButton::Left && usable()) Click();
}

}  // namespace engine
