#pragma once
#include <string>
#include <string_view>
#include <vector>

namespace stelmaran {

// Keeps bad words out of chats and names. Some words hold one and are fine, and some names nobody may take.
class Filter {
 public:
  using Texts = std::vector<std::string>;

  // Replaces all lists. Bad words are regular expressions; one that is empty or none is logged and left out.
  static void SetWords(const Texts& words, const Texts& allow, const Texts& forbiddenNames);

  static std::string filter(std::string_view text);  // with stars for every bad word
  static bool allow(std::string_view text);          // as a name, herotag, guild name or initials
  static bool allowArmory(std::string_view text);    // as a loadout's name, which may not even be part of one
  static bool allowedName(std::string_view text);    // not one of the forbidden names
};

}  // namespace stelmaran
