#include "core/util/Literal.h"

#include <unicode/uchar.h>

#include "engine/text/Unicode.h"

namespace stelmaran::Util {

std::string Literal(std::string_view text, size_t most) {
  constexpr std::u32string_view signs = U"<>^{}~¬´!*#@", breaks = U"\n\r\t\v\f\u0085\u2028\u2029";
  constexpr size_t marksOnLetter = 3;
  std::string literal;
  for (size_t at = 0, count = 0, marks = 0; at < text.size();) {
    char32_t character = engine::ReadCharacter(text, at);
    auto category = U_GET_GC_MASK(UChar32(character));
    if (category & (U_GC_MN_MASK | U_GC_ME_MASK)) {
      if (++marks > marksOnLetter) continue;
    } else if (!(category & U_GC_C_MASK)) {  // what is unseen parts no marks
      marks = 0;
    }
    if (count++ == most) return literal + "…";
    if (signs.find(character) != signs.npos) {
      literal += fmt::format("<char={}>", int(character));
    } else {
      engine::Append(literal, breaks.find(character) == breaks.npos ? character : U' ');
    }
  }
  return literal;
}

}  // namespace stelmaran::Util
