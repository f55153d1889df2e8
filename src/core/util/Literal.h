#pragma once
#include <string>
#include <string_view>

namespace stelmaran::Util {

constexpr size_t LONGEST_NAME = 40, WHOLE_TEXT = std::string_view::npos;  // in characters

// What a player wrote as a piece of rich text that shows just as it stands, on one line: no mark, tag or
// placeholder in it works, however often the text around it is expanded. Beyond `most` it ends with "…", so
// that no name pushes its sentence out of sight; a letter keeps three of its marks, so that no tower of them
// covers other lines.
std::string Literal(std::string_view text, size_t most = LONGEST_NAME);

}  // namespace stelmaran::Util
