/*
 * Checks the TextEditor's keys, typing rules, hidden text and composing without any screen. Desk
 * turns a marked string into text and selection and back, so a case reads as before, action and
 * after. Positions in the editor are byte offsets in UTF-8, which is why the tests with other
 * scripts expect numbers larger than the count of letters.
 */
#include <gtest/gtest.h>

#include "engine/text/TextEditor.h"
#include "engine/text/TextLayout.h"

using namespace engine;

namespace {

// An editor before its screen. The text is written with "|" for the caret and "[" for the other end of a
// selection.
class Desk {
 public:
  // Declared before the editor, which is built with it. Tests change the rules afterwards and the
  // editor follows.
  TypingRules rules;
  TextEditor editor{rules};
  float width = 1000;

  void Write(std::string text) {
    size_t caret = text.find('|'), anchor = text.find('[');
    // Taking out one mark shifts the other if it stands further right. In "a[b|c" the caret goes
    // from 3 to 2 and the anchor stays 1; in "a|b[c" the caret stays 1 and the anchor goes from 3
    // to 2. The text must contain a "|".
    if (anchor != text.npos) text.erase(anchor, 1), caret -= anchor < caret, anchor -= caret < anchor;
    text.erase(caret, 1);
    editor.SetText(text);
    editor.Select(anchor == text.npos ? caret : anchor, caret);
  }
  std::string Read() const {
    std::string text = editor.text();
    text.insert(editor.caret(), "|");
    // The caret's mark is already in the text, so an end of the selection behind it has moved by
    // one.
    if (editor.hasSelection())
      text.insert(editor.caret() == editor.from() ? editor.to() + 1 : editor.from(), "[");
    return text;
  }
  // "^" selects, "*" goes by words
  void Press(std::string_view keys) {
    while (!keys.empty()) {
      auto key = keys.substr(0, keys.find(' '));
      keys.remove_prefix(std::min(keys.size(), key.size() + 1));
      bool select = key.starts_with('^');
      if (select) key.remove_prefix(1);
      bool byWord = key.starts_with('*');
      if (byWord) key.remove_prefix(1);
      // Made anew for each key, since the key before may have changed the text.
      TextLayout layout;
      layout.Set(editor.Shown(), {.richText = false, .align = Align::TopLeft}, {0, 0, width, 100});
      editor.Key(key, select, byWord, layout);
    }
  }
};

// With a selection, a plain arrow only drops it and goes to that end, and deleting removes just
// the selection. In a single line Up and Down go to its beginning and end.
TEST(TextEditor, KeysMoveSelectAndDelete) {
  for (auto [before, keys, after] : std::initializer_list<std::array<const char*, 3>>{
           {"ab|c", "Left", "a|bc"},
           {"ab|c", "Right Right", "abc|"},
           {"|abc", "Left", "|abc"},
           {"ab|c", "Home", "|abc"},
           {"ab|c", "^End", "ab[c|"},
           {"ab|c", "^Left ^Left Left", "|abc"},
           {"[ab|c", "Right", "ab|c"},
           {"[ab|c", "Left", "|abc"},
           {"one two| three", "*Left", "one |two three"},
           {"one two| three", "^*Right", "one two[ three|"},
           {"ab|c", "Backspace", "a|c"},
           {"ab|c", "Delete Delete", "ab|"},
           {"|a", "Backspace", "|a"},
           {"a[b|c", "Backspace", "a|c"},
           {"a|b[c", "Delete", "a|c"},
           {"one two|", "*Backspace", "one |"},
           {"|one two", "*Delete", "| two"},
           {"xกี่|", "Left", "x|กี่"},       // one letter for the caret,
           {"xกี่|", "Backspace", "xกี|"},  // but a wrong tone mark goes alone
           {"x|กี่y", "Delete", "x|y"},
           {"ab|c", "Up", "|abc"},
           {"ab|c", "Down", "abc|"},
           {"ab|c", "F1", "ab|c"},
       }) {
    Desk desk;
    desk.Write(before);
    desk.Press(keys);
    EXPECT_EQ(desk.Read(), after) << before << " " << keys;
  }
}

TEST(TextEditor, LinesBesideKeepTheColumn) {
  Desk desk;
  desk.rules.lines = InputLines::Many;
  desk.Write("aaaa|aa\nb\naaaaaa");
  // The line "b" is too short for column 4, so the caret stops at its end, but the wish for column
  // 4 is kept for the next Down.
  desk.Press("Down");
  EXPECT_EQ(desk.Read(), "aaaaaa\nb|\naaaaaa");
  desk.Press("Down");
  EXPECT_EQ(desk.Read(), "aaaaaa\nb\naaaa|aa");
  desk.Press("Home Up Up End");
  EXPECT_EQ(desk.Read(), "aaaaaa|\nb\naaaaaa");
  desk.Press("*End");
  EXPECT_EQ(desk.Read(), "aaaaaa\nb\naaaaaa|");
}

TEST(TextEditor, TakesOnlyWhatMayBeTyped) {
  // A filter returns the character to take, or 0 to drop it. Of several filters the last one's
  // answer holds: with noDigits before upperCase, "a1b" becomes "A1B" and keeps its digit.
  auto upperCase = [](const std::string&, size_t, char32_t c) { return c >= 'a' && c <= 'z' ? c - 32 : c; };
  auto noDigits = [](const std::string&, size_t, char32_t c) { return c >= '0' && c <= '9' ? 0 : c; };
  // The limit counts characters, not bytes, and a replaced selection makes room first: "abc" with
  // b selected has room for just the x of "xyz". In integers a minus is taken only at the front,
  // and no digit may go before it.
  struct {
    TypingRules rules;
    const char *before, *typed, *after;
  } cases[] = {
      {{}, "a|d", "bc", "abc|d"},
      {{}, "[abc|", "x", "x|"},
      {{}, "|", "a\r\nb\tc\x02", "a b c|"},
      {{.lines = InputLines::Many}, "|", "a\r\nb\nc", "a\nb\nc|"},
      {{.readOnly = true}, "a|", "b", "a|"},
      {{.characterLimit = 3}, "|", "你好世界", "你好世|"},
      {{.characterLimit = 3}, "a[b|c", "xyz", "ax|c"},
      {{.integersOnly = true}, "|", "-1a2.-3", "-123|"},
      {{.integersOnly = true}, "|-5", "4", "|-5"},
      {{.filters = {noDigits}}, "|", "a1b", "ab|"},
      {{.filters = {noDigits, upperCase}}, "|", "a1b", "A1B|"},
      {{}, "|", "\xff", "\uFFFD|"},
  };
  for (auto& [rules, before, typed, after] : cases) {
    Desk desk;
    desk.Write(before);
    desk.rules = rules;
    // Insert tells whether it changed anything; the string_view makes this compare contents and
    // not pointers.
    EXPECT_EQ(desk.editor.Insert(typed), std::string_view(before) != after) << typed;
    EXPECT_EQ(desk.Read(), after) << typed;
  }
}

TEST(TextEditor, SecretsAreShownAsDots) {
  Desk desk;
  desk.rules.secret = true;
  desk.Write("пар|оль");
  EXPECT_EQ(desk.editor.Shown(), "••••••");
  // Three Cyrillic letters take 6 bytes, but three dots take 9, so positions have to be translated
  // both ways.
  EXPECT_EQ(desk.editor.ToShown(desk.editor.caret()), 9u);
  EXPECT_EQ(desk.editor.FromShown(9), desk.editor.caret());
  desk.Press("End ^Home");
  EXPECT_EQ(desk.Read(), "|пароль[");
}

TEST(TextEditor, ShowsWhatIsBeingComposedAtTheCaret) {
  Desk desk;
  desk.Write("a|b");
  desk.editor.Compose("ni");
  EXPECT_EQ(desk.editor.Shown(), "anib");
  EXPECT_EQ(desk.editor.ToShown(1), 3u);
  // The composed "ni" is shown but is not part of the text yet, so the places 1 to 3 all mean the
  // real caret at 1, and 4 means 2.
  for (auto [shown, real] : {std::pair{0, 0}, {1, 1}, {2, 1}, {3, 1}, {4, 2}})
    EXPECT_EQ(desk.editor.FromShown(size_t(shown)), size_t(real)) << shown;
  // What is finally typed takes the place of the composed letters.
  desk.editor.Insert("你");
  EXPECT_EQ(desk.editor.Shown(), "a你b");
}

TEST(TextEditor, ChangedTextKeepsTheCaretInIt) {
  Desk desk;
  desk.Write("abc|");
  EXPECT_FALSE(desk.editor.SetText("abc"));
  // The caret stood at 3 and must be drawn back to the end of the shorter text.
  EXPECT_TRUE(desk.editor.SetText("a"));
  EXPECT_EQ(desk.Read(), "a|");
  desk.editor.SelectWord(0);
  EXPECT_EQ(desk.Read(), "[a|");
  desk.editor.SetText("one two");
  // Place 5 is inside "two", so the selection runs from 4 to 7 with the caret at its end.
  desk.editor.SelectWord(5);
  EXPECT_EQ(desk.Read(), "one [two|");
}

}  // namespace
