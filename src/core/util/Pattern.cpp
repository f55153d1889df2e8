/*
 * Wraps ICU's regular expressions for UTF-8 text. The constructor compiles the expression into one
 * matcher, which each call resets to its own text, so even the const methods change shared state.
 * The matcher refers to that text without copying it, so the text must live until the groups are
 * read.
 */
#include "core/util/Pattern.h"

#include <stdexcept>

namespace stelmaran {

Pattern::Pattern(std::string_view expression) {
  UErrorCode error = U_ZERO_ERROR;
  matcher = std::make_unique<icu::RegexMatcher>(icu::UnicodeString::fromUTF8(expression),
                                                UREGEX_CASE_INSENSITIVE | UREGEX_MULTILINE, error);
  if (U_FAILURE(error))
    throw std::invalid_argument(fmt::format("{} in \"{}\"", u_errorName(error), expression));
  matcher->setTimeLimit(10, error);
}

std::optional<std::vector<std::string>> Pattern::Match(std::string_view text) const {
  UErrorCode error = U_ZERO_ERROR;
  auto characters = icu::UnicodeString::fromUTF8(text);
  if (!matcher->reset(characters).matches(error)) return {};
  std::vector<std::string> groups(matcher->groupCount() + 1);
  for (size_t i = 0; i < groups.size(); ++i) matcher->group(int(i), error).toUTF8String(groups[i]);
  return groups;
}

std::string Pattern::Replace(std::string_view text, std::string_view replacement) const {
  auto characters = icu::UnicodeString::fromUTF8(text);
  // Without a hit the original bytes come back, untouched by the conversion to UTF-16.
  if (!Replace(characters, icu::UnicodeString::fromUTF8(replacement))) return std::string(text);
  std::string result;
  return characters.toUTF8String(result);
}

bool Pattern::Replace(icu::UnicodeString& text, const icu::UnicodeString& replacement) const {
  UErrorCode error = U_ZERO_ERROR;
  if (!matcher->reset(text).find(error)) return false;
  auto result = matcher->replaceAll(replacement, error);
  // A replacement that fails, as by naming a group that isn't there, leaves the text unchanged.
  if (U_FAILURE(error)) return false;
  text = result;
  return true;
}

}  // namespace stelmaran
