#pragma once
#include <string>
#include <string_view>

namespace stelmaran::Util {

// What a player wrote (a name, a message) as a piece of rich text that shows just as it stands: no mark, tag
// or placeholder in it works, however often the text around it is expanded.
std::string Literal(std::string_view text);

}  // namespace stelmaran::Util
