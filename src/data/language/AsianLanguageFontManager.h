#pragma once
#include <string_view>

#include "engine/scene/Component.h"

namespace engine {
class Font;
}

namespace stelmaran {

// Chinese, Japanese, Korean, Thai and Russian have a font of their own, chosen once at the start.
struct AsianLanguageManager {
  static void Use(std::string_view language);

  static inline const engine::Font* useFont = nullptr;  // none for all other languages
  static inline float sizeChange = 0, characterSpacing = 0;
};

// Sets the texts of a window or list row in that font.
class AsianLanguageFontManager : public engine::Component {
 public:
  void SetAsianFontsIfNeeded();  // again for texts that came later; each changes its size only once

  COMPONENT(AsianLanguageFontManager, engine::Component)
};

}  // namespace stelmaran
