#pragma once
#include <string>

namespace engine {

// The system's clipboard, as far as it holds text.
class Clipboard {
 public:
  static std::string Text();
  static void SetText(const std::string& text);  // "" clears it
};

}  // namespace engine
