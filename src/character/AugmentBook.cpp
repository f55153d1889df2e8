#include "character/AugmentBook.h"

#include "data/AugmentBookData.h"

namespace stelmaran {

engine::Routine AugmentBook::Init(XMLBook::Progress onUpdatedProgress) {
  return Convert(XMLBook::instance().augmentBookData, &AugmentBookData::lstAugment,
                 std::move(onUpdatedProgress));
}

}  // namespace stelmaran
