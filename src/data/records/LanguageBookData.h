#pragma once
#include "data/records/BaseBookItem.h"

namespace stelmaran {

// "LanguageBook.xml": the languages that a player can choose.
struct LanguageBookData : BaseBook {
  struct Language : BaseBookItem {
    RawText lang;
    MEMBERS_OF(Language, BaseBookItem, lang)
  };

  RawList<Language> languages;
  MEMBERS(LanguageBookData, (languages, "languages/language"))
};

// "AsianLanguagesBook.xml" is read like every book, but the fonts that it names are fixed in the program.
struct AsianLanguageBookData : BaseBook {
  struct Language : BaseBookItem {
    RawText lang, fontClassName, fontName;
    MEMBERS_OF(Language, BaseBookItem, lang, (fontClassName, "fontClassName/"), (fontName, "fontName/"))
  };

  RawList<Language> lstLanguage;
  MEMBERS(AsianLanguageBookData, lstLanguage)
};

}  // namespace stelmaran
