#pragma once
#include <string>
#include <string_view>

namespace stelmaran {

// Keeps the bad words of the filter book out of chats and names.
class Filter {
 public:
  static std::string filter(std::string_view text);  // with stars for every bad word
  static bool allow(std::string_view text);          // as a name, herotag, guild name or initials
  static bool allowArmory(std::string_view text);    // as a loadout's name, which may not even be part of one
  static bool allowedName(std::string_view text);    // nobody may take some names

  // The word around a character, of the letters A to Z only; the first character is never looked at.
  static std::u32string_view getWord(std::u32string_view text, size_t index);
};

}  // namespace stelmaran
