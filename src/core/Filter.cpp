/*
 * Checks texts against three word lists that SetWords replaces together. Texts and words are
 * folded to one case-free code point per character, so that searches ignore case and positions
 * stay comparable. filter replaces matches of the patterns with stars, while the name checks
 * search for the words' folded text and may excuse a hit through the allowed words.
 */
#include "core/Filter.h"

#include <unicode/uchar.h>
#include <unicode/utf8.h>

#include <bitset>
#include <stdexcept>

#include "core/D.h"
#include "core/util/Pattern.h"

namespace stelmaran {

namespace {

// One character for each of the text's, upper and lower case alike.
std::u32string Fold(std::string_view text) {
  std::u32string folded;
  for (int at = 0; at < int(text.size());) {
    UChar32 c;
    // A broken UTF-8 sequence yields U+FFFD and moves on, so the loop ends on malformed input too.
    U8_NEXT_OR_FFFD(text.data(), at, int(text.size()), c);
    folded += char32_t(u_foldCase(c, U_FOLD_CASE_DEFAULT));
  }
  return folded;
}

// The members must stay in this order: plain and stars are computed from folded, and members are
// initialised as declared. There is one star per character of the word as written, so the
// expression "b.d" puts three stars whatever it matched.
struct BadWord {
  explicit BadWord(std::string_view word)
      : folded(Fold(word)),
        plain(std::ranges::all_of(folded, [](char32_t c) { return u_isalnum(c) || c == ' '; })),
        pattern(word),
        stars(int(folded.size()), '*', int(folded.size())) {
    // Throwing here keeps the entry out of the list, as SetWords catches it and goes on with the
    // next word.
    if (word.empty()) throw std::invalid_argument("it is empty");
  }

  std::u32string folded;
  bool plain;  // it has no special characters
  Pattern pattern;
  icu::UnicodeString stars;
};

std::vector<BadWord> badWords;
std::vector<std::u32string> allowedWords, forbiddenNames;

// Which pairs of letters a text holds: most words are ruled out by their first pair.
class Pairs {
 public:
  // A hashed set of neighbouring characters. "ab" sets bit (97 * 37 + 98) % 2048 = 1639. Two pairs
  // may share a bit, which costs a needless search but can't hide a word that is there.
  explicit Pairs(std::u32string_view text) {
    for (size_t i = 1; i < text.size(); ++i) bits.set(Index(text[i - 1], text[i]));
  }
  // A word of one character has no pair, so it can't be ruled out.
  bool MayHold(std::u32string_view word) const { return word.size() < 2 || bits[Index(word[0], word[1])]; }

 private:
  static size_t Index(char32_t a, char32_t b) { return (a * 37 + b) % 2048; }
  std::bitset<2048> bits;
};

// The word around a character, of the letters A to Z only; the text's first character is never looked at.
std::u32string_view getWord(std::u32string_view text, size_t index) {
  auto isLetter = [](char32_t c) { return c >= 'a' && c <= 'z'; };
  if (index >= text.size()) return {};
  size_t begin = index, end = index + 1;
  while (begin > 0 && isLetter(text[begin])) --begin;
  if (begin > 0) ++begin;
  while (end < text.size() && isLetter(text[end])) ++end;
  return text.substr(begin, end - begin);
}

// An allowed word need only be part of the given one. An empty entry in the list would excuse
// everything, since it is found in any text.
bool allowWord(std::u32string_view word) {
  return std::ranges::any_of(allowedWords, [&](auto& allowed) { return word.find(allowed) != word.npos; });
}

}  // namespace

void Filter::SetWords(const Texts& words, const Texts& allow, const Texts& names) {
  auto foldAll = [](const Texts& texts) {
    std::vector<std::u32string> folded;
    std::ranges::transform(texts, std::back_inserter(folded), Fold);
    return folded;
  };
  allowedWords = foldAll(allow);
  forbiddenNames = foldAll(names);
  badWords.clear();
  for (auto& word : words) {
    try {
      badWords.emplace_back(word);
    } catch (const std::invalid_argument& e) {
      D::LogWarning(fmt::format("The word filter leaves out \"{}\": {}", word, e.what()));
    }
  }
}

std::string Filter::filter(std::string_view text) {
  auto characters = icu::UnicodeString::fromUTF8(text);
  std::u32string folded = Fold(text);
  Pairs pairs(folded);  // stars only take some away
  std::string filtered(text);
  for (auto& word : badWords) {
    // Plain words get a cheap search before the pattern runs. An expression with special
    // characters can match text unlike its own spelling, so it goes straight to the pattern.
    if (word.plain && (!pairs.MayHold(word.folded) || folded.find(word.folded) == folded.npos)) continue;
    if (!word.pattern.Replace(characters, word.stars)) continue;
    // ICU's toUTF8String appends, so the old text must go first. Folding again lets later words
    // search the text with its stars.
    filtered.clear();
    folded = Fold(characters.toUTF8String(filtered));
  }
  return filtered;
}

// Only the first place of each bad word counts.
bool Filter::allow(std::string_view text) {
  std::u32string folded = Fold(text);
  return std::ranges::all_of(badWords, [&](const BadWord& word) {
    size_t at = folded.find(word.folded);
    return at == folded.npos || allowWord(getWord(folded, at));
  });
}

// Looks both ways: "as" is found inside a listed word "bass", which allow would let through.
bool Filter::allowArmory(std::string_view text) {
  std::u32string folded = Fold(text);
  return std::ranges::all_of(badWords, [&](const BadWord& word) {
    size_t inText = folded.find(word.folded), inWord = word.folded.find(folded);
    if (inText == folded.npos && inWord == folded.npos) return true;
    return allowWord(getWord(folded, inText)) && allowWord(getWord(folded, inWord));
  });
}

bool Filter::allowedName(std::string_view text) {
  // The whole name has to match, so a longer name that contains a forbidden one passes.
  return std::ranges::find(forbiddenNames, Fold(text)) == forbiddenNames.end();
}

}  // namespace stelmaran
