#pragma once
#include <functional>

namespace engine {

// The keyboard that phones and tablets draw on the screen. Elsewhere it never shows; text still arrives
// between Show and Hide.
class ScreenKeyboard {
 public:
  static void Show(
      const Rect& field);  // the text field that must stay in view, in window pixels from the top left
  static void Hide();
  static bool IsVisible();
  // How much of the window it covers, in pixels: where the platform can tell, it says how.
  static inline std::function<float()> Height = [] { return 0.f; };
};

}  // namespace engine
