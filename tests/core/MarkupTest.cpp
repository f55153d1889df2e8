#include <gtest/gtest.h>

#include "core/util/Markup.h"
#include "tests/core/SampleTexts.h"

using namespace stelmaran;

namespace {

TEST(MarkupTest, BecomesRichText) {
  SampleTexts texts;
  struct {
    const char *text, *colored, *plain;
  } cases[] = {
      {"a^b^c", "a<COLOR=green>b</COLOR>c", "abc"},
      {"^x", "^x", "^x"},
      {"^a\nb^ ^c^", "^a\nb<COLOR=green> </COLOR>c^", "^a\nb c^"},
      {"{Guild}", "<COLOR=yellow>Guild</COLOR>", "Guild"},
      {"^{x}^", "<COLOR=green><COLOR=yellow>x</COLOR></COLOR>", "x"},
      {"~no~ ´pink´", "<COLOR=#FF0000>no</COLOR> <COLOR=#FE33FF>pink</COLOR>", "no pink"},
      {"¬gold¬", "<COLOR=#D6A71C>gold</COLOR>", "gold"},
      {"Line1!BREAK!Line2", "Line1\nLine2", "Line1\nLine2"},
      {"!rune!12!rune!, !rune!13!rune!", "<color=#a0f>Ember</color>, !rune!13!rune!",
       "<color=#a0f>Ember</color>, !rune!13!rune!"},
      {"!rune!abc!rune! !!oh!! !bait!12!bait!", "!rune!abc!rune! !!oh!! !bait!12!bait!",
       "!rune!abc!rune! !!oh!! !bait!12!bait!"},
      {"*Legendary* and *nope*", "<color=#f80>Legendary</color> and *nope*",
       "<color=#f80>Legendary</color> and *nope*"},
      {"*nope* and *legendary*", "*nope* and *legendary*", "*nope* and *legendary*"},
  };
  for (auto& c : cases) {
    EXPECT_EQ(Util::ParseString(c.text, true), c.colored);
    EXPECT_EQ(Util::ParseString(c.text, false), c.plain);
  }
}

TEST(MarkupTest, AnItemNamedInItsOwnNameEnds) {
  SampleTexts texts;
  Lookups::Get().itemName = [](int, int) { return Util::ParseString("x !rune!1!rune! !rune!1!rune!"); };
  EXPECT_LT(Util::ParseString("!rune!1!rune!").size(), 500u);
}

TEST(MarkupTest, FillsPlaceholders) {
  EXPECT_EQ(Util::ParseStringValues("#value1# of #VALUE2#, #value10#, #value3#", {"5", "gold"}, false),
            "5 of gold, #value10#, #value3#");
  EXPECT_EQ(Util::ParseStringValues("#value1#", {"#value2#", "x"}, true),
            "<COLOR=green></COLOR>x<COLOR=green></COLOR>");
  EXPECT_EQ(Util::ReplaceStringsWithString("AbcABC", "abc", "x"), "xx");
  EXPECT_EQ(Util::ReplaceStringsWithString("a", "a", "aa").size(), 501u);
}

TEST(MarkupTest, NamesAndTags) {
  EXPECT_EQ(Util::ParseName("Bob", "XY", true), "<COLOR=yellow>[XY]</COLOR> Bob");
  EXPECT_EQ(Util::ParseName("^Bob^", "", true), "^Bob^");
  EXPECT_EQ(Util::colorString("Hi", "ff0000"), "<color=#ff0000>Hi</color>");
  EXPECT_EQ(Util::colorString("Hi", ""), "<color=white>Hi</color>");
  EXPECT_EQ(Util::parseStringSize("Hi", 12), "<size='12'>Hi</size>");
}

TEST(MarkupTest, Colors) {
  EXPECT_EQ(Util::GetNumberColor(5, 3, 4), "#00FF00");
  EXPECT_EQ(Util::GetNumberColor(3, 5, 4), "#FF0000");
  EXPECT_EQ(Util::GetNumberColor(4, 3, 5), "#FFFFFF");
  EXPECT_EQ(Util::getCurrentColor(10, 10, 0), "#00FF00");
  EXPECT_EQ(Util::getCurrentColor(10, 0, 0), "#FF0000");
  EXPECT_EQ(Util::getCurrentColor(10, 5, 0), "#FFFFFF");
  EXPECT_EQ(Util::colorUint("FF8000"), 16744448u);
  EXPECT_EQ(Util::UIntToColor(0xFF102030), (engine::Color{16, 32, 48, 255}));
  EXPECT_EQ(Util::InterpolateColor(0xFF00FF00, 0xFFFF0000, 0.5f), 0xFF7F7F00);
  EXPECT_EQ(Util::GetColorFromHex("00f"), (engine::Color{0, 0, 1, 1}));
  EXPECT_EQ(Util::GetColorFromHex("blue sky"), engine::Color());
}

TEST(MarkupTest, FormerClientsHtml) {
  EXPECT_EQ(Util::ConvertFlashHTML(
                "<TEXTFORMAT LEADING=\"2\"><P ALIGN=\"LEFT\"><FONT SIZE=\"12\" COLOR=\"#ff0000\" "
                "KERNING=\"0\">x</FONT></P></TEXTFORMAT><A HREF=\"event:open\">go</A>"),
            "<COLOR=#ff0000>x</color>\n<link=\"open\">go</link>");
  EXPECT_EQ(Util::GetRawString("a<b>c</b> < d"), "ac < d");
  EXPECT_EQ(Util::HTMLSpecialChars("a & & b &amp; c&d"), "a &amp; &amp; b &amp; c&d");
}

}  // namespace
