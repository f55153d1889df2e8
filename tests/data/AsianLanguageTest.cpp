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
    texts->SetAsianFontsIfNeeded();
    EXPECT_EQ(label->font->name, c.font);
    EXPECT_EQ(label->fontSize, c.size) << c.language;
    EXPECT_EQ(label->characterSpacing, c.spacing) << c.language;
    EXPECT_EQ(label->bold, c.size == 12) << c.language;
  }
  AsianLanguageManager::Use("en");
}
