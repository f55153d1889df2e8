#pragma once
#include <string>
#include <string_view>
#include <vector>

#include "core/util/Pattern.h"

namespace stelmaran {

// A bad word: a regular expression, and the stars that stand for it.
struct FilterRef {
  explicit FilterRef(std::string_view word);  // throws std::invalid_argument

  std::u32string folded;  // the word without its letter case
  bool plain;             // it has no special characters
  Pattern pattern;
  icu::UnicodeString replacement;
};

// The words that nobody may write, those that hold one and are fine, and the names that nobody may take.
class FilterBook {
 public:
  using Texts = std::vector<std::string>;

  // Replaces all lists. A word that is empty or no regular expression is logged and left out.
  static void Init(const Texts& words, const Texts& allow, const Texts& forbiddenNames);

  static const std::vector<FilterRef>& words() { return WORDS; }
  static bool allowWord(std::u32string_view word);
  static bool allowName(std::string_view name);

  // One character for each of the text's, upper and lower case alike.
  static std::u32string Fold(std::string_view text);

 private:
  static inline std::vector<FilterRef> WORDS;
  static inline std::vector<std::u32string> ALLOW, FORBIDDEN_NAMES;
};

}  // namespace stelmaran
