#pragma once
#include <cstdint>
#include <string>
#include <string_view>

// What players may call themselves and their guilds.
namespace stelmaran::Util {

inline constexpr std::u32string_view FORBIDDEN_NAME_CHARS = U" .@#',:;<>[]()|&*?!/+$%~{}=^\"`\\´¿¡¨€";
inline constexpr std::u32string_view FORBIDDEN_HEROTAG = U" .@',:;<>[]()|&*?!/+$%~{}=^\"`\\´¿¡¨€";
inline constexpr std::u32string_view FORBIDDEN_GUILDNAME_CHARS = U".@#-_',:;<>[]()|&*?!/+$%~{}=^\"`\\´¿¡¨€";
inline constexpr std::u32string_view FORBIDDEN_GUILDINITIALS_CHARS =
    U" .@#-_',:;<>[]()|&*?!/+$%~{}=^\"`\\´¿¡¨€";
inline constexpr std::u32string_view FORBIDDEN_EMAIL_CHARS = U" #',:;<>[]()|&*?!/+$%~{}=^\"`\\´¿¡¨€";

// Tells of a character whether a text field may take it.
struct CharacterRule {
  std::u32string_view forbidden;
  constexpr bool operator()(char32_t c) const { return forbidden.find(c) == forbidden.npos; }
};
inline constexpr CharacterRule CharacterNameAllowed{FORBIDDEN_NAME_CHARS};
inline constexpr CharacterRule CharacterNameAllowedWithHashtag{FORBIDDEN_HEROTAG};
inline constexpr CharacterRule GuildNameAllowed{FORBIDDEN_GUILDNAME_CHARS};
inline constexpr CharacterRule GuildInitialsAllowed{FORBIDDEN_GUILDINITIALS_CHARS};
inline constexpr CharacterRule EmailAllowed{FORBIDDEN_EMAIL_CHARS};

// Sets of Unicode's general categories.
extern const uint32_t FORBIDDEN_NAME_CHAR_CATEGORIES, FORBIDDEN_EMAIL_CHAR_CATEGORIES,
    FORBIDDEN_HERO_CHAR_CATEGORIES, FORBIDDEN_GUILDINITIALS_CHAR_CATEGORIES,
    FORBIDDEN_GUILDNAME_CHAR_CATEGORIES;

// Always drops emoji and combining marks, beside the characters and categories given.
std::string FilterUnicodeCharacters(std::string_view input, std::u32string_view extraChars = {},
                                    uint32_t extraCategories = 0);
std::string getStrippedNameString(std::string_view text);  // letters of Latin and Russian, digits, "-_\"
bool emailIsValid(std::string_view email);

}  // namespace stelmaran::Util
