/*
 * Edits a UTF-8 text by byte places and translates these to and from the text as shown, which
 * holds the composed letters at the caret or, for a secret, one dot per character. Keys end in a
 * deletion or a caret move, and the layout passed in must be that of Shown().
 */
#include "engine/text/TextEditor.h"

#include "engine/text/TextLayout.h"
#include "engine/text/Unicode.h"

namespace engine {

namespace {

constexpr std::string_view DOT = "•";

}  // namespace

bool TextEditor::SetText(std::string text) {
  if (text == written) return false;
  written = std::move(text);
  // Brings the caret back inside a text that may be shorter, and drops the selection.
  MoveTo(at);
  return true;
}

void TextEditor::MoveTo(size_t place, bool select) {
  at = std::min(place, written.size());
  // One letter back and forth again: a place inside a letter moves to its end.
  if (at > 0) at = NextLetter(written, PreviousLetter(written, at));
  if (!select) anchor = at;
  column.reset();
}

void TextEditor::Select(size_t from, size_t to) {
  MoveTo(from);
  MoveTo(to, true);
}

void TextEditor::SelectWord(size_t place) {
  auto [from, to] = WordAt(written, place);
  Select(from, to);
}

char32_t TextEditor::Accept(char32_t typed) const {
  if (typed == '\t' || (typed == '\n' && rules.lines != InputLines::Many)) typed = ' ';
  if (typed < ' ' && typed != '\n') return 0;
  if (rules.integersOnly) {
    // With the caret at 0 in "-5" even digits are refused, as they would land before the sign.
    bool behindSign = at > 0 || !written.starts_with('-');
    bool isDigit = typed >= '0' && typed <= '9', isSign = typed == '-' && at == 0;
    if (!behindSign || !(isDigit || isSign)) return 0;
  }
  char32_t accepted = typed;
  // Each filter gets the typed character, not the answer of the one before.
  for (auto& filter : rules.filters) accepted = filter(written, at, typed);
  return accepted;
}

bool TextEditor::Insert(std::string_view typed) {
  if (rules.readOnly || typed.empty()) return false;
  composed.clear();
  // Goes before the count, so that a replaced selection makes room: at a limit of 5, "hello" with
  // two letters selected takes two new ones.
  bool changed = Delete(from(), to());
  int count = CountCharacters(written);
  for (size_t next = 0; next < typed.size();) {
    char32_t character = ReadCharacter(typed, next);
    if (character == '\r') {
      // Of "\r\n" only the second is kept; a lone "\r" becomes a line break.
      if (typed.substr(next).starts_with('\n')) continue;
      character = '\n';
    }
    if (rules.characterLimit > 0 && count >= rules.characterLimit) break;
    character = Accept(character);
    if (character == 0) continue;
    std::string letter;
    Append(letter, character);
    written.insert(at, letter);
    at = anchor = at + letter.size();
    ++count;
    changed = true;
  }
  column.reset();
  return changed;
}

bool TextEditor::Delete(size_t from, size_t to) {
  if (rules.readOnly || from >= to) return false;
  written.erase(from, to - from);
  MoveTo(from);
  return true;
}

bool TextEditor::DeleteBeside(bool right, bool byWord) {
  if (hasSelection()) return Delete(from(), to());
  if (right) return Delete(at, byWord ? NextWord(written, at) : NextLetter(written, at));
  // A wrong tone mark goes alone: the letter that carries it was right.
  return Delete(byWord ? PreviousWord(written, at) : PreviousCharacter(written, at), at);
}

void TextEditor::MoveToLine(bool down, bool select, const TextLayout& layout) {
  Rect caret = layout.CaretAt(ToShown(at));
  // One unit past the caret's edge is already in the neighbouring line, as y grows upwards.
  float x = column.value_or(caret.x), y = down ? caret.y - 1 : caret.Top() + 1;
  bool noMore = down ? y < layout.lines().back().Bottom() : y > layout.lines().front().Top();
  MoveTo(noMore ? (down ? written.size() : 0) : FromShown(layout.PlaceAt({x, y})), select);
  // Set again because MoveTo has just cleared it; a short line in between thus doesn't shift the
  // caret for good.
  column = x;
}

bool TextEditor::Key(std::string_view key, bool select, bool byWord, const TextLayout& layout) {
  bool right = key == "Right" || key == "Delete" || key == "Down" || key == "End";
  if (key == "Backspace" || key == "Delete") return DeleteBeside(right, byWord);
  if (key == "Left" || key == "Right") {
    // An arrow only collapses the selection to its edge, without a further step.
    if (hasSelection() && !select) {
      MoveTo(right ? to() : from());
    } else if (byWord) {
      MoveTo(right ? NextWord(written, at) : PreviousWord(written, at), select);
    } else {
      MoveTo(right ? NextLetter(written, at) : PreviousLetter(written, at), select);
    }
  }
  if (key == "Up" || key == "Down") MoveToLine(right, select, layout);
  if (key == "Home" || key == "End") {
    size_t shown = ToShown(at);
    size_t end = FromShown(right ? layout.LineEnd(shown) : layout.LineStart(shown));
    MoveTo(byWord ? (right ? written.size() : 0) : end, select);
  }
  return false;
}

bool TextEditor::Compose(std::string letters) {
  if (rules.readOnly || letters == composed) return false;
  composed = std::move(letters);
  return true;
}

std::string TextEditor::Shown() const {
  if (!rules.secret) return std::string(written).insert(at, composed);
  std::string dots;
  for (int count = CountCharacters(written); count > 0; --count) dots += DOT;
  return dots;
}

size_t TextEditor::ToShown(size_t place) const {
  // A dot takes three bytes, so the place behind two characters is 6.
  if (rules.secret) return DOT.size() * size_t(CountCharacters(std::string_view(written).substr(0, place)));
  // The caret itself is shown behind the composed letters: place 3 with two composed bytes becomes
  // 5.
  return place < at ? place : place + composed.size();
}

size_t TextEditor::FromShown(size_t place) const {
  // Places within the composed letters fall back to the caret. With the caret at 3 and two
  // composed bytes, 4 gives 3 and 6 gives 4; the inner minimum keeps the subtraction from wrapping
  // below zero.
  if (!rules.secret) return place <= at ? place : std::max(at, place - std::min(place, composed.size()));
  size_t real = 0;
  for (size_t dots = place / DOT.size(); dots > 0 && real < written.size(); --dots)
    ReadCharacter(written, real);
  return real;
}

}  // namespace engine
