#pragma once
#include "data/records/BaseBookItem.h"

namespace stelmaran {

// "FilterBook.xml": the words that nobody may write, and words that hold one and are fine.
struct FilterBookData : BaseBook {
  RawList<RawText> lstWord, lstAllow;
  MEMBERS(FilterBookData, lstWord, lstAllow)
};

// "ForbiddenCharacterName.xml": names that nobody may take.
struct ForbiddenCharacterName : BaseBook {
  RawList<RawText> lstWord;
  MEMBERS(ForbiddenCharacterName, lstWord)
};

}  // namespace stelmaran
