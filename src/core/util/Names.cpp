/*
 * Cleans typed names and checks e-mail texts. Both filters hand Keep a test, and it walks the
 * UTF-8 text one character at a time, copying the bytes of those that pass. The category masks
 * suit the extraCategories of FilterUnicodeCharacters, which adds its own to them.
 */
#include "core/util/Names.h"

#include <unicode/uchar.h>
#include <unicode/uscript.h>
#include <unicode/utf8.h>

#include "core/util/Pattern.h"

namespace stelmaran::Util {

const uint32_t FORBIDDEN_NAME_CHAR_CATEGORIES =
    U_GC_ZS_MASK | U_GC_PO_MASK | U_GC_SM_MASK | U_GC_PS_MASK | U_GC_PE_MASK | U_GC_SK_MASK | U_GC_SC_MASK;
const uint32_t FORBIDDEN_EMAIL_CHAR_CATEGORIES = FORBIDDEN_NAME_CHAR_CATEGORIES;
const uint32_t FORBIDDEN_HERO_CHAR_CATEGORIES = FORBIDDEN_NAME_CHAR_CATEGORIES;
const uint32_t FORBIDDEN_GUILDINITIALS_CHAR_CATEGORIES =
    FORBIDDEN_NAME_CHAR_CATEGORIES | U_GC_PD_MASK | U_GC_PC_MASK;
// Taking the space separators out again lets a guild's name have spaces where its initials may
// not.
const uint32_t FORBIDDEN_GUILDNAME_CHAR_CATEGORIES = FORBIDDEN_GUILDINITIALS_CHAR_CATEGORIES & ~U_GC_ZS_MASK;

namespace {

template <class Test>
std::string Keep(std::string_view text, Test test) {
  std::string kept;
  for (int at = 0, next = 0; next < int(text.size()); at = next) {
    UChar32 c;
    U8_NEXT(text.data(), next, int(text.size()), c);
    // Malformed bytes decode to a negative value and are dropped.
    if (c >= 0 && test(char32_t(c))) kept.append(text, at, next - at);
  }
  return kept;
}

// An accent that may stand on any letter. The vowels and tones of Thai and its like belong to their script:
// without them a word is another.
bool IsLooseMark(char32_t c) {
  UErrorCode error = U_ZERO_ERROR;
  return u_charType(UChar32(c)) == U_NON_SPACING_MARK &&
         uscript_getScript(UChar32(c), &error) <= USCRIPT_INHERITED;
}

}  // namespace

std::string FilterUnicodeCharacters(std::string_view input, std::u32string_view extraChars,
                                    uint32_t extraCategories) {
  extraCategories |= U_GC_SO_MASK | U_GC_CS_MASK;
  return Keep(input, [&](char32_t c) {
    // The bound drops emoji beyond 0xFFFF, such as U+1F600; the symbol category catches lower
    // ones, such as U+2600.
    return c <= 0xFFFF && !IsLooseMark(c) && !(U_GET_GC_MASK(c) & extraCategories) &&
           extraChars.find(c) == extraChars.npos;
  });
}

std::string getStrippedNameString(std::string_view text) {
  return Keep(text, [](char32_t c) {
    if (c < 0x80) return isalnum(int(c)) || c == '\\' || c == '-' || c == '_';
    if (c <= 0xFF) return c >= 0xC0 && c != U'×' && c != U'÷';
    // Ё and ё lie outside the run from А to я.
    return (c >= U'А' && c <= U'я') || c == U'Ё' || c == U'ё';
  });
}

bool emailIsValid(std::string_view email) {
  // The ending takes two to four letters: ".info" fits, ".museum" doesn't.
  static const Pattern pattern(R"([A-Z0-9._%+-]+@(?:[A-Z0-9-]+\.)+[A-Z]{2,4})");
  return pattern.Match(email).has_value();
}

}  // namespace stelmaran::Util
