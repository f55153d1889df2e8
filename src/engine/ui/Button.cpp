#include "engine/ui/Button.h"

#include "engine/input/Pointers.h"

namespace engine {

void Button::Click() {
  float number;
  if (with.empty()) {
    click(object());
  } else if (ReadValue(with, number)) {
    click(number);
  } else {
    click(with);
  }
  clicked.Raise();  // after its own handler, even if that has ended it
}

void Button::OnPointerClick(const PointerEvent& event) {
  if (event.button != PointerButton::Left || !usable()) return;
  bool awaited = click || clicked.HasListeners();
  Click();
  if (awaited) Pointers::Used().Raise();  // one that acts on the press says so itself
}

}  // namespace engine
