#include "core/Filter.h"

#include "core/FilterBook.h"

namespace stelmaran {

std::string Filter::filter(std::string_view text) {
  std::string filtered(text);
  std::u32string folded = FilterBook::Fold(text);
  for (auto& ref : FilterBook::words()) {
    if (ref.plain && folded.find(ref.folded) == folded.npos) continue;
    filtered = ref.pattern.Replace(filtered, ref.replacement);
    folded = FilterBook::Fold(filtered);
  }
  return filtered;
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
