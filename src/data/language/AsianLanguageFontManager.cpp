#include "data/language/AsianLanguageFontManager.h"

#include "engine/scene/Object.h"
#include "engine/text/Text.h"

namespace stelmaran {

namespace {

struct LanguageFont {
  std::string_view language, font;
  float sizeChange = 3, characterSpacing = 0;
};
constexpr LanguageFont fonts[] = {
    {"zh", "fonts/yaheiSDF"},  {"ja", "fonts/jackeySDF", -3, 3},   {"ko", "fonts/blackHanSans", -3, 3},
    {"th", "fonts/tahomaSDF"}, {"ru", "fonts/editundoRussianSDF"},
};

}  // namespace

void AsianLanguageManager::Use(std::string_view language) {
  auto found = std::ranges::find(fonts, language, &LanguageFont::language);
  useFont = found == std::end(fonts) ? nullptr : engine::Font::Find(found->font);
  if (useFont) sizeChange = found->sizeChange, characterSpacing = found->characterSpacing;
}

void AsianLanguageFontManager::SetAsianFontsIfNeeded() {
  using Fonts = AsianLanguageManager;
  if (!Fonts::useFont) return;
  for (auto* text : object()->GetAllBelow<engine::Text>(true)) {
    if (text->font == Fonts::useFont) continue;
    // The game's pixel font is as large as it looks best.
    bool pixelFont = text->font && text->font->name.find("amiga4ever") != std::string::npos;
    if (!pixelFont) {
      text->fontSize += Fonts::sizeChange;
      if (Fonts::characterSpacing) text->characterSpacing = Fonts::characterSpacing;
    }
    text->font = Fonts::useFont;
    text->bold = text->italic = false;
  }
}

}  // namespace stelmaran
