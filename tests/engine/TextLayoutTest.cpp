/*
 * Checks how text becomes lines and glyphs in a box, and how byte places in the source match
 * points where a caret is drawn or a click lands. Lay makes a fresh layout, and Lines and WidthOf
 * read it back, so that boxes can be sized by measured text and not by widths known of some font.
 * Places count bytes of the source with its tags, which is why one Thai letter of three characters
 * spans nine.
 */
#include <gtest/gtest.h>

#include "engine/text/TextLayout.h"
#include "engine/text/Unicode.h"

using namespace engine;

namespace {

TextLayout Lay(std::string_view text, Rect box = {0, 0, 100, 100}, TextStyle style = {}) {
  TextLayout layout;
  layout.Set(text, style, box);
  return layout;
}

// As a reader sees them, by what a click at either end of each line hits.
std::vector<std::string> Lines(const TextLayout& layout, std::string_view text) {
  std::vector<std::string> lines;
  for (auto& line : layout.lines()) {
    float y = (line.Top() + line.Bottom()) / 2;
    // Points far to the left and right of a line hit its first and last caret place; the bytes
    // between them are the line.
    size_t from = layout.PlaceAt({-1e6f, y}), to = layout.PlaceAt({1e6f, y});
    lines.emplace_back(text.substr(from, to - from));
  }
  return lines;
}

// The empty box does not narrow the result: Measure without a width tells how wide the text is
// when nothing wraps it.
float WidthOf(std::string_view text, TextStyle style = {}) { return Lay(text, {}, style).Measure().x; }

TEST(TextLayout, WrapsByTheRulesOfEachScript) {
  using Lines_ = std::vector<std::string>;
  // The box is exactly as wide as the measured second text. For "one tw" the word "two" does not
  // fit whole and moves down. In the Chinese case five characters would fit, but the comma would
  // then begin the second line, so the character before it goes down too.
  struct {
    std::string_view text, widest;  // the box is as wide as this
    Lines_ lines;
  } cases[] = {
      {"", "a", {""}},
      {"one two three", "one two", {"one two", "three"}},
      {"one two three", "one tw", {"one", "two", "three"}},
      {"one   two", "one", {"one  ", "two"}},  // blanks never begin a line; the caret stands before the last
      {"a\n\nb\n", "abc", {"a", "", "b", ""}},
      {"unbreakable", "unbrea", {"unbrea", "kable"}},
      {"сильный меч", "сильный", {"сильный", "меч"}},
      {"勇敢的英雄，前进。", "勇敢的英雄", {"勇敢的英", "雄，前进。"}},  // a comma never begins a line
      {"สวัสดีชาวโลก", "สวัสดีชา", {"สวัสดี", "ชาวโลก"}},  // between words, though no blank parts them
  };
  for (auto& [text, widest, lines] : cases)
    EXPECT_EQ(Lines(Lay(text, {0, 0, WidthOf(widest), 100}), text), lines) << text;

  EXPECT_EQ(Lay("one two three", {0, 0, 10, 10}, {.wrap = false}).lines().size(), 1u);
}

TEST(TextLayout, EveryScriptHasItsLetters) {
  for (std::string_view text : {"Sword", "Меч", "ดาบ", "剑", "つるぎ", "검", "★"}) {
    auto layout = Lay(text);
    // Glyph 0 is what a font draws for a character it lacks.
    for (auto& glyph : layout.glyphs()) EXPECT_NE(glyph.id, 0u) << text;
  }
  EXPECT_EQ(Lay("กี่").glyphs().size(), 3u);  // one letter, three shapes
}

// Emoji that no font has vanish without leaving a gap, so the width stays that of "Mara", even for
// two of them tied by a joiner. Characters of rare scripts are kept, one glyph for each, as a
// reader would miss them.
TEST(TextLayout, LeavesOutSignsThatNoFontHasButNoLetters) {
  for (std::string_view text : {"Mara🐉", "Ma🐉ra", "🐉Mara", "Mara👩‍👧"}) {
    auto layout = Lay(text);
    for (auto& glyph : layout.glyphs()) EXPECT_NE(glyph.id, 0u) << text;
    EXPECT_FLOAT_EQ(layout.Measure().x, WidthOf("Mara")) << text;
  }
  for (std::string_view text : {"𓂀𓃭", "𞤀𞥑"}) EXPECT_EQ(Lay(text).glyphs().size(), 2u) << text;
}

TEST(TextLayout, AlignsInItsBox) {
  Rect box{10, 20, 200, 100};
  for (auto align : {Align::TopLeft, Align::Center, Align::BottomRight}) {
    Rect bounds = Lay("Hi ", box, {.align = align}).bounds();
    float free = box.width - bounds.width, above = box.height - bounds.height;
    // The share of the free room that lies before the text. With 20 of 200 units taken, centring
    // leaves 180 free and moves the left edge by 90, from 10 to 100.
    float side = align == Align::TopLeft ? 0 : align == Align::Center ? 0.5f : 1;
    EXPECT_NEAR(bounds.x, box.x + free * side, 0.01f);
    EXPECT_NEAR(bounds.Top(), box.Top() - above * side, 0.01f);
  }
  EXPECT_EQ(Lay("", box).bounds().height, 0);
  EXPECT_EQ(Lay("<color=red></color> ", box).bounds().height, 0);
}

TEST(TextLayout, MeasuresAtOnce) {
  Vector2 one = Lay("Hello").Measure(), two = Lay("Hello<br>Hello").Measure();
  EXPECT_GT(one.x, 0);
  EXPECT_FLOAT_EQ(two.x, one.x);
  EXPECT_FLOAT_EQ(two.y, 2 * one.y);
  // Spacing counts in hundredths of the font size, here 12: -18 takes 2.16 from the one step
  // between two lines, and a character spacing of 10 adds 1.2 after each of five letters.
  EXPECT_FLOAT_EQ(Lay("Hello<br>Hello", {}, {.lineSpacing = -18}).Measure().y, two.y - 0.18f * 12);
  EXPECT_NEAR(WidthOf("<size=24>Hello</size>"), 2 * one.x, 0.01f);
  EXPECT_NEAR(WidthOf("Hello", {.characterSpacing = 10}), one.x + 5 * 1.2f, 0.01f);
  EXPECT_GT(WidthOf("Hello", {.bold = true}), one.x);
  EXPECT_GT(Lay("many words to wrap").Measure(30).y, 2 * one.y);
}

TEST(TextLayout, ChoosesTheLargestSizeThatFits) {
  TextStyle style{.fontSize = 20, .autoSize = true, .minSize = 8};
  Vector2 full = Lay("Some words", {}, style).Measure();
  EXPECT_EQ(Lay("Some words", {0, 0, full.x, full.y}, style).fontSize(), 20);
  // Two lines in half the height would need a quarter of the size, so one line at half of 20 is
  // the best fit.
  auto half = Lay("Some words", {0, 0, full.x / 2, full.y / 2}, style);
  EXPECT_NEAR(half.fontSize(), 10, 0.5f);
  EXPECT_LE(half.bounds().width, full.x / 2 + 0.1f);
  EXPECT_FALSE(half.overflows());
  auto tiny = Lay("Some words", {0, 0, 5, 5}, style);
  EXPECT_EQ(tiny.fontSize(), 8);
  EXPECT_TRUE(tiny.overflows());
  // Without it the largest size was fontSize; with it the text may grow beyond 20.
  style.maxSize = 30;
  EXPECT_EQ(Lay("Some words", {0, 0, 1000, 1000}, style).fontSize(), 30);
}

TEST(TextLayout, DotsStandForWhatDoesNotFit) {
  float width = WidthOf("A long na…");
  TextStyle style{.wrap = false, .ellipsis = true};
  auto layout = Lay("A long name", {0, 0, width, 20}, style);
  // Seven letters and the dots. The text still counts as overflowing, although what is drawn fits.
  EXPECT_EQ(layout.glyphs().size(), 8u);  // blanks draw nothing
  EXPECT_LE(layout.bounds().width, width + 0.01f);
  EXPECT_TRUE(layout.overflows());
  EXPECT_EQ(Lay("A long name", {0, 0, 200, 20}, style).glyphs().size(), 9u);

  style.wrap = true;
  auto lines = Lay("one two three four five six", {0, 0, WidthOf("one two "), 30}, style);
  EXPECT_EQ(lines.lines().size(), 2u);
  EXPECT_LE(lines.bounds().height, 30);
}

TEST(TextLayout, CaretsSelectionsAndLinks) {
  std::string source = "ab <link=\"7,Mara\">Mara</link><br>กี่ d";
  auto layout = Lay(source, {0, 0, 200, 100}, {.align = Align::TopLeft});
  size_t thai = source.find("กี่");
  // Every place where a caret may stand is found again where it is drawn; none lies within a letter.
  for (size_t place :
       {size_t(0), size_t(1), size_t(2), size_t(3), source.find("ara<"), thai, thai + 9, source.size()}) {
    Rect caret = layout.CaretAt(place);
    // Place 3 is where the link's tag begins. Nothing is drawn for the tag, so a click there finds
    // the M behind it.
    EXPECT_EQ(layout.PlaceAt({caret.x + 0.1f, caret.Center().y}), place == 3 ? source.find("Mara<") : place);
  }
  EXPECT_EQ(layout.LineStart(source.size()), thai);
  EXPECT_EQ(layout.LineEnd(1), source.find("<br>"));
  EXPECT_EQ(layout.PlaceAt({-10, 1000}), 0u);
  EXPECT_EQ(layout.PlaceAt({1000, -1000}), source.size());

  // One box for each line touched: from b to the end of the first, then over the Thai letter.
  auto boxes = layout.Selection(1, thai + 9);
  ASSERT_EQ(boxes.size(), 2u);
  EXPECT_FLOAT_EQ(boxes[0].x, layout.CaretAt(1).x);
  EXPECT_FLOAT_EQ(boxes[1].Right(), layout.CaretAt(thai + 9).x);
  EXPECT_TRUE(layout.Selection(2, 2).empty());

  Rect mara = layout.CaretAt(source.find("ara<"));
  ASSERT_TRUE(layout.LinkAt({mara.x, mara.Center().y}));
  EXPECT_EQ(*layout.LinkAt({mara.x, mara.Center().y}), "7,Mara");
  EXPECT_FALSE(layout.LinkAt({0.5f, mara.Center().y}));
  EXPECT_FALSE(layout.LinkAt({mara.x, 500}));
}

TEST(TextLayout, SetsAnewOnlyWhatChanged) {
  TextLayout layout;
  auto set = [&](std::string_view text, TextStyle style, Rect box) {
    layout.Set(text, style, box);
    return layout.revision();
  };
  // The revision moves only when text, style or box differ from the last call; setting the same
  // again must leave it as it was.
  int first = set("a", {}, {0, 0, 10, 10});
  EXPECT_EQ(set("a", {}, {0, 0, 10, 10}), first);
  EXPECT_GT(set("a", {}, {0, 0, 20, 10}), first);
}

TEST(Unicode, StepsOverLettersAndWords) {
  std::string text = "กี่a 你好";
  EXPECT_EQ(CountCharacters(text), 7);
  EXPECT_EQ(NextLetter(text, 0), 9u);
  EXPECT_EQ(PreviousLetter(text, 9), 0u);
  EXPECT_EQ(NextLetter(text, text.size()), text.size());
  EXPECT_EQ(PreviousWord("one  two ", 9), 5u);
  // From the blanks after "one" it passes them and the next word, and stops at that word's end, 8,
  // while PreviousWord stops at a word's start.
  EXPECT_EQ(NextWord("one  two ", 3), 8u);
  EXPECT_EQ(CountCharacters("a\xff\xc3"), 3);  // broken bytes are one character each
}

}  // namespace
