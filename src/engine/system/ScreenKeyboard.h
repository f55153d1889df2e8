#pragma once

namespace engine {

// The keyboard that phones and tablets draw on the screen. Elsewhere it never shows; text still arrives
// between Show and Hide.
class ScreenKeyboard {
 public:
  static void Show(
      const Rect& field);  // the text field that must stay in view, in window pixels from the top left
  static void Hide();
  static bool IsVisible();
};

}  // namespace engine
