/*
 * Holds the word lists in folded form, next to a ready pattern and star text for each bad word.
 * Init rebuilds the lists, and the lookups fold their input the same way or, in allowWord, expect
 * it folded already.
 */
#include "core/FilterBook.h"

#include <unicode/uchar.h>
#include <unicode/utf8.h>

#include <stdexcept>

#include "core/D.h"

namespace stelmaran {

// folded has to be declared before plain and replacement, which are computed from it. The stars
// follow the word's length as written: four characters give four stars.
FilterRef::FilterRef(std::string_view word)
    : folded(FilterBook::Fold(word)),
      plain(std::all_of(folded.begin(), folded.end(), [](char32_t c) { return u_isalnum(c) || c == ' '; })),
      pattern(word),
      replacement(int(folded.size()), '*', int(folded.size())) {
  if (word.empty()) throw std::invalid_argument("an empty word");
}

void FilterBook::Init(const Texts& words, const Texts& allow, const Texts& forbiddenNames) {
  auto foldAll = [](const Texts& texts) {
    std::vector<std::u32string> folded;
    for (auto& text : texts) folded.push_back(Fold(text));
    return folded;
  };
  ALLOW = foldAll(allow);
  FORBIDDEN_NAMES = foldAll(forbiddenNames);
  WORDS.clear();
  // The try sits inside the loop, so one rejected word doesn't cost the rest of the list.
  for (auto& word : words) try {
      WORDS.emplace_back(word);
    } catch (const std::invalid_argument& e) {
      D::LogWarning(D::DATA, fmt::format("FilterBook: skipped a word: {}", e.what()));
    }
}

// Succeeds when an allowed word occurs anywhere inside the given one.
bool FilterBook::allowWord(std::u32string_view word) {
  return std::any_of(ALLOW.begin(), ALLOW.end(),
                     [&](auto& allowed) { return word.find(allowed) != word.npos; });
}

// Compares whole names, letter case aside.
bool FilterBook::allowName(std::string_view name) {
  return std::find(FORBIDDEN_NAMES.begin(), FORBIDDEN_NAMES.end(), Fold(name)) == FORBIDDEN_NAMES.end();
}

std::u32string FilterBook::Fold(std::string_view text) {
  std::u32string folded;
  for (int at = 0; at < int(text.size());) {
    UChar32 c;
    U8_NEXT_OR_FFFD(text.data(), at, int(text.size()), c);
    folded += char32_t(u_foldCase(c, U_FOLD_CASE_DEFAULT));
  }
  return folded;
}

}  // namespace stelmaran
