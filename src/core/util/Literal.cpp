#include "core/util/Literal.h"

namespace stelmaran::Util {

std::string Literal(std::string_view text) {
  constexpr std::string_view signs[] = {"<", ">", "^", "{", "}", "~", "¬", "´", "!", "*", "#"};
  std::string literal;
  while (!text.empty()) {
    auto sign = std::ranges::find_if(signs, [text](auto sign) { return text.starts_with(sign); });
    if (sign == std::end(signs)) {
      literal += text.front();
      text.remove_prefix(1);
      continue;
    }
    literal += fmt::format("<char={}>", uint8_t(sign->back()));  // below 0xC0, a code is its last byte
    text.remove_prefix(sign->size());
  }
  return literal;
}

}  // namespace stelmaran::Util
