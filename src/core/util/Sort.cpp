/*
 * Orders UTF-8 texts by the rules of ICU's root locale, so the result does not depend on the
 * player's language. The collator is built on the first call and shared by later ones.
 */
#include "core/util/Sort.h"

#include <unicode/coll.h>

namespace stelmaran::Util {

int CompareTexts(std::string_view a, std::string_view b) {
  static const std::unique_ptr<icu::Collator> collator = [] {
    UErrorCode error = U_ZERO_ERROR;
    return std::unique_ptr<icu::Collator>(icu::Collator::createInstance(icu::Locale::getRoot(), error));
  }();
  UErrorCode error = U_ZERO_ERROR;
  return collator->compareUTF8(icu::StringPiece(a.data(), int(a.size())),
                               icu::StringPiece(b.data(), int(b.size())), error);
}

}  // namespace stelmaran::Util
