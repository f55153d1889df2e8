#include "core/util/Literal.h"

#include "engine/text/Unicode.h"

namespace stelmaran::Util {

std::string Literal(std::string_view text, size_t most) {
  constexpr std::u32string_view signs = U"<>^{}~¬´!*#@", breaks = U"\n\r\t\v\f\u0085\u2028\u2029";
  std::string literal;
  for (size_t at = 0, count = 0; at < text.size(); ++count) {
    if (count == most) return literal + "…";
    char32_t character = engine::ReadCharacter(text, at);
    if (signs.find(character) != signs.npos) {
      literal += fmt::format("<char={}>", int(character));
    } else {
      engine::Append(literal, breaks.find(character) == breaks.npos ? character : U' ');
    }
  }
  return literal;
}

}  // namespace stelmaran::Util
