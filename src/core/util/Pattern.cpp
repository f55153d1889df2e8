#include "core/util/Pattern.h"

#include <stdexcept>

namespace stelmaran {

Pattern::Pattern(std::string_view expression) {
  UErrorCode error = U_ZERO_ERROR;
  compiled.reset(icu::RegexPattern::compile(icu::UnicodeString::fromUTF8(expression),
                                            UREGEX_CASE_INSENSITIVE | UREGEX_MULTILINE, error));
  if (U_FAILURE(error))
    throw std::invalid_argument(fmt::format("{} in \"{}\"", u_errorName(error), expression));
}

std::unique_ptr<icu::RegexMatcher> Pattern::MatcherFor(const icu::UnicodeString& text) const {
  UErrorCode error = U_ZERO_ERROR;
  std::unique_ptr<icu::RegexMatcher> matcher(compiled->matcher(text, error));
  matcher->setTimeLimit(10, error);
  return matcher;
}

std::optional<std::vector<std::string>> Pattern::Match(std::string_view text) const {
  UErrorCode error = U_ZERO_ERROR;
  auto characters = icu::UnicodeString::fromUTF8(text);
  auto matcher = MatcherFor(characters);
  if (!matcher->matches(error)) return {};
  std::vector<std::string> groups(matcher->groupCount() + 1);
  for (size_t i = 0; i < groups.size(); ++i) matcher->group(i, error).toUTF8String(groups[i]);
  return groups;
}

std::string Pattern::Replace(std::string_view text, std::string_view replacement) const {
  auto characters = icu::UnicodeString::fromUTF8(text);
  Replace(characters, icu::UnicodeString::fromUTF8(replacement));
  std::string result;
  return characters.toUTF8String(result);
}

void Pattern::Replace(icu::UnicodeString& text, const icu::UnicodeString& replacement) const {
  UErrorCode error = U_ZERO_ERROR;
  auto result = MatcherFor(text)->replaceAll(replacement, error);
  if (U_SUCCESS(error)) text = result;
}

}  // namespace stelmaran
