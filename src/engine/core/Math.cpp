/*
 * Turns a colour name or hexadecimal digits into a Color, and gives nothing for text that is
 * neither.
 */
#include "engine/core/Math.h"

#include <charconv>
#include <utility>

namespace engine {

std::optional<Color> Color::Parse(std::string_view text) {
  static constexpr std::pair<std::string_view, uint32_t> names[] = {
      {"white", 0xffffffff},  {"black", 0x000000ff},  {"red", 0xff0000ff},   {"green", 0x00ff00ff},
      {"blue", 0x0000ffff},   {"yellow", 0xffff00ff}, {"cyan", 0x00ffffff},  {"magenta", 0xff00ffff},
      {"orange", 0xffa500ff}, {"purple", 0x800080ff}, {"grey", 0x808080ff},  {"gray", 0x808080ff},
      {"lime", 0x00ff00ff},   {"silver", 0xc0c0c0ff}, {"brown", 0xa52a2aff}, {"clear", 0x00000000}};
  for (auto [name, rgba] : names)
    if (text == name) return FromBytes(rgba);
  if (text.starts_with('#')) text.remove_prefix(1);
  uint32_t value = 0;
  auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), value, 16);
  // Refuses empty text, a number too large for 32 bits and leftovers such as the g in "12g".
  if (error != std::errc() || end != text.data() + text.size()) return {};
  switch (text.size()) {
    // Multiplying by 0x11 in its byte doubles each digit: "f80" becomes 0xff8800ff, with full
    // alpha.
    case 3:
      return FromBytes((value >> 8 & 15) * 0x11000000 | (value >> 4 & 15) * 0x110000 | (value & 15) * 0x1100 |
                       255);
    // Makes room for full alpha: "ffa500" becomes 0xffa500ff.
    case 6:
      return FromBytes(value << 8 | 255);
    case 8:
      return FromBytes(value);
    default:
      return {};
  }
}

}  // namespace engine
