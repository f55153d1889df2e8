/*
 * Switches the language for the whole process, sets the fonts of a window's texts and checks font,
 * size and weight. Both tests go back to English at the end, since the language outlives them.
 */
#include <gtest/gtest.h>

#include "data/language/AsianLanguageFontManager.h"
#include "engine/scene/Object.h"
#include "engine/text/Text.h"

using namespace stelmaran;

TEST(AsianLanguageFontManagerTest, SetsTheFontOfTheLanguageOnce) {
  struct Case {
    const char *language, *font;
    float size, spacing;
  };
  for (const Case& c : {Case{"de", "text", 12, 0}, Case{"th", "fonts/tahomaSDF", 15, 0},
                        Case{"ru", "fonts/editundoRussianSDF", 15, 0}, Case{"ja", "fonts/jackeySDF", 9, 3}}) {
    AsianLanguageManager::Use(c.language);
    auto window = engine::Object::NewTemplate("window");
    auto* texts = window->Add<AsianLanguageFontManager>();
    auto* label = window->Add<engine::Text>();
    label->bold = true;
    texts->SetAsianFontsIfNeeded();
    // The second call must change nothing: Thai turns 12 into 15, and a repeat would give 18.75.
    texts->SetAsianFontsIfNeeded();
    EXPECT_EQ(label->font->name, c.font);
    EXPECT_EQ(label->fontSize, c.size) << c.language;
    EXPECT_EQ(label->characterSpacing, c.spacing) << c.language;
    // 12 is the German case, the only one here that keeps its font and stays bold.
    EXPECT_EQ(label->bold, c.size == 12) << c.language;
  }
  AsianLanguageManager::Use("en");
}

// Whatever decides the size of a text: its own, the bounds of an automatic one, or the markup. Also that of
// one that came later, and in a part of the window that has been given its font by itself.
TEST(AsianLanguageFontManagerTest, EveryLanguageIsSetAsLarge) {
  for (auto language : {"en", "zh", "ja", "ko", "th", "ru"}) {
    AsianLanguageManager::Use(language);
    auto window = engine::Object::NewTemplate("window");
    auto* row = engine::Object::New("row", window.get());
    auto add = [&](engine::TextStyle style, std::string words = "1,250") {
      auto* text = engine::Object::New("text", row)->Add<engine::Text>();
      text->object()->SetSize({300, 40});
      static_cast<engine::TextStyle&>(*text) = style;
      text->text = words;
      return text;
    };
    // 900 letters can't fit 300 by 40 and shrink to the minimum of 10, while the short bounded
    // text reaches its maximum of 19. The markup's 20 beats fontSize 14.
    auto *plain = add({.fontSize = 22}), *bounded = add({.autoSize = true, .maxSize = 19}),
         *least = add({.autoSize = true, .minSize = 10, .maxSize = 19}, std::string(900, 'W')),
         *marked = add({.fontSize = 14}, "<size=20>1,250</size>");
    row->Add<AsianLanguageFontManager>()->SetAsianFontsIfNeeded();
    auto* late = add({.fontSize = 14});
    // Covers the row again: late still needs its font, the other four mustn't be scaled twice.
    window->Add<AsianLanguageFontManager>()->SetAsianFontsIfNeeded();
    // The size of the laid-out glyph counts here, not fontSize, which varies with the font.
    for (auto [text, size] : {std::pair{plain, 22}, {bounded, 19}, {least, 10}, {marked, 20}, {late, 14}})
      EXPECT_FLOAT_EQ(text->layout().glyphs().front().size, float(size)) << language;
    EXPECT_EQ(late->font != engine::Font::Default(), language != std::string_view("en"));
  }
  AsianLanguageManager::Use("en");
}
