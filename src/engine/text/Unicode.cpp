/*
 * Walks through UTF-8 text by code points, by letters as readers see them, by words and by the
 * places where a line may end. Single code points are decoded with ICU's macros, while the larger
 * units come from ICU break iterators. Each iterator is opened on first use, kept in a static and
 * laid over the text of every call. The calls therefore share state: what Over returns serves only
 * until the same rules are laid over another text, and two threads must not be in here at once.
 */
#include "engine/text/Unicode.h"

#include <unicode/ubrk.h>
#include <unicode/uchar.h>
#include <unicode/utext.h>
#include <unicode/utf8.h>

#include <stdexcept>

namespace engine {

namespace {

// Rules of one kind, laid over one text after another: opening them is what takes long.
class Breaks {
 public:
  explicit Breaks(UBreakIteratorType type) {
    UErrorCode error = U_ZERO_ERROR;
    rules = ubrk_open(type, "", nullptr, 0, &error);
    if (U_FAILURE(error))
      throw std::runtime_error(std::string("no rules to break texts: ") + u_errorName(error));
  }
  ~Breaks() {
    utext_close(&view);
    ubrk_close(rules);
  }
  UBreakIterator* Over(std::string_view text) {
    UErrorCode error = U_ZERO_ERROR;
    // The view is reused and points into the caller's bytes without copying them, so the text has
    // to outlive the use of the iterator.
    utext_openUTF8(&view, text.data() ? text.data() : "", int64_t(text.size()), &error);
    ubrk_setUText(rules, &view, &error);
    return rules;
  }

 private:
  UBreakIterator* rules;
  UText view = UTEXT_INITIALIZER;
};

Breaks& Letters() {
  static Breaks breaks(UBRK_CHARACTER);
  return breaks;
}
Breaks& Words() {
  static Breaks breaks(UBRK_WORD);
  return breaks;
}

// Takes `at` by value: ReadCharacter moves this copy, and the caller's place stays.
bool IsBlank(std::string_view text, size_t at) { return u_isUWhiteSpace(UChar32(ReadCharacter(text, at))); }

}  // namespace

// Needs `at` below the size, since the macro reads the first byte before it compares anything.
char32_t ReadCharacter(std::string_view text, size_t& at) {
  UChar32 character;
  U8_NEXT_OR_FFFD(text.data(), at, text.size(), character);
  return char32_t(character);
}

size_t PreviousCharacter(std::string_view text, size_t at) {
  if (at > 0) U8_BACK_1(reinterpret_cast<const uint8_t*>(text.data()), 0, at);
  return at;
}

// A surrogate or a value above 0x10FFFF sets `broken`, and the text stays as it was.
void Append(std::string& text, char32_t character) {
  char bytes[U8_MAX_LENGTH];
  int size = 0;
  UBool broken = false;
  U8_APPEND(bytes, size, U8_MAX_LENGTH, UChar32(character), broken);
  if (!broken) text.append(bytes, size);
}

int CountCharacters(std::string_view text) {
  int count = 0;
  for (size_t at = 0; at < text.size(); ++count) ReadCharacter(text, at);
  return count;
}

size_t NextLetter(std::string_view text, size_t at) {
  // At the end ICU would answer UBRK_DONE, which is -1 and would turn into a huge size_t.
  if (at >= text.size()) return text.size();
  return size_t(ubrk_following(Letters().Over(text), int(at)));
}
size_t PreviousLetter(std::string_view text, size_t at) {
  if (at == 0) return 0;
  return size_t(ubrk_preceding(Letters().Over(text), int(std::min(at, text.size()))));
}

// Skips blanks first, then goes behind the word: in "ab  cd", place 2 leads to 6.
size_t NextWord(std::string_view text, size_t at) {
  auto* words = Words().Over(text);
  while (at < text.size() && IsBlank(text, at)) at = size_t(ubrk_following(words, int(at)));
  return at < text.size() ? size_t(ubrk_following(words, int(at))) : text.size();
}
// Goes back over blanks to the start of a word: in "ab  cd", place 4 leads to 0.
size_t PreviousWord(std::string_view text, size_t at) {
  auto* words = Words().Over(text);
  do {
    if (at == 0) return 0;
    at = size_t(ubrk_preceding(words, int(at)));
  } while (IsBlank(text, at));
  return at;
}

std::pair<size_t, size_t> WordAt(std::string_view text, size_t at) {
  if (text.empty()) return {};
  auto* words = Words().Over(text);
  // Behind the last byte there is no next break, so the end itself closes the last word.
  size_t end = at < text.size() ? size_t(ubrk_following(words, int(at))) : text.size();
  return {size_t(ubrk_preceding(words, int(end))), end};
}

std::vector<size_t> FindLineBreaks(std::string_view text) {
  static Breaks breaks(UBRK_LINE);
  std::vector<size_t> places;
  auto* rules = breaks.Over(text);
  // The list starts with 0 and ends with the text's size; an empty text gives just 0.
  for (int at = ubrk_first(rules); at != UBRK_DONE; at = ubrk_next(rules)) places.push_back(size_t(at));
  return places;
}

}  // namespace engine
