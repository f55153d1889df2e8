#pragma once
#include <unicode/regex.h>

#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace stelmaran {

// A regular expression, compiled once, for the main thread only. It ignores letter case, "^" and "$" fit at
// every line, and matching gives up (as if nothing fitted) when an expression would take forever.
class Pattern {
 public:
  explicit Pattern(std::string_view expression);  // throws std::invalid_argument

  // The groups of a text that fits as a whole, the text itself first; a group without a part is empty.
  std::optional<std::vector<std::string>> Match(std::string_view text) const;
  std::string Replace(std::string_view text, std::string_view replacement) const;  // "$1" is the first group
  bool Replace(icu::UnicodeString& text,
               const icu::UnicodeString& replacement) const;  // false: nothing fitted

 private:
  std::unique_ptr<icu::RegexMatcher> matcher;
};

}  // namespace stelmaran
