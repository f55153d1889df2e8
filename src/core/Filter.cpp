#include "core/Filter.h"

#include <bitset>

#include "core/FilterBook.h"

namespace stelmaran {

namespace {

// Which pairs of letters a text holds: most words are ruled out by their first pair.
class Pairs {
 public:
  explicit Pairs(std::u32string_view text) {
    for (size_t i = 1; i < text.size(); ++i) bits.set(Index(text[i - 1], text[i]));
  }
  bool MayHold(std::u32string_view word) const { return word.size() < 2 || bits[Index(word[0], word[1])]; }

 private:
  static size_t Index(char32_t a, char32_t b) { return (a * 37 + b) % 2048; }
  std::bitset<2048> bits;
};

}  // namespace

std::string Filter::filter(std::string_view text) {
  auto characters = icu::UnicodeString::fromUTF8(text);
  std::u32string folded = FilterBook::Fold(text);
  Pairs pairs(folded);  // stars only take some away
  std::string filtered;
  for (auto& ref : FilterBook::words()) {
    if (ref.plain && (!pairs.MayHold(ref.folded) || folded.find(ref.folded) == folded.npos)) continue;
    if (!ref.pattern.Replace(characters, ref.replacement)) continue;
    filtered.clear();
    folded = FilterBook::Fold(characters.toUTF8String(filtered));
  }
  return filtered.empty() ? std::string(text) : filtered;
}

// Only the first place of each bad word counts.
bool Filter::allow(std::string_view text) {
  std::u32string folded = FilterBook::Fold(text);
  return std::all_of(FilterBook::words().begin(), FilterBook::words().end(), [&](const FilterRef& ref) {
    size_t at = folded.find(ref.folded);
    return at == folded.npos || FilterBook::allowWord(getWord(folded, at));
  });
}

bool Filter::allowArmory(std::string_view text) {
  std::u32string folded = FilterBook::Fold(text);
  return std::all_of(FilterBook::words().begin(), FilterBook::words().end(), [&](const FilterRef& ref) {
    size_t inText = folded.find(ref.folded), inWord = ref.folded.find(folded);
    if (inText == folded.npos && inWord == folded.npos) return true;
    return FilterBook::allowWord(getWord(folded, inText)) && FilterBook::allowWord(getWord(folded, inWord));
  });
}

bool Filter::allowedName(std::string_view text) { return FilterBook::allowName(text); }

std::u32string_view Filter::getWord(std::u32string_view text, size_t index) {
  auto isLetter = [](char32_t c) { return (c >= 'a' && c <= 'z') || (c >= 'A' && c <= 'Z'); };
  if (index >= text.size()) return {};
  size_t begin = index, end = index + 1;
  while (begin > 0 && isLetter(text[begin])) --begin;
  if (begin > 0) ++begin;
  while (end < text.size() && isLetter(text[end])) ++end;
  return text.substr(begin, end - begin);
}

}  // namespace stelmaran
