/*
 * Fills the catalogue of materials from the material records of the XML book and hands the
 * progress callback on.
 */
#include "items/model/goods/MaterialBook.h"

#include "data/records/MaterialBookData.h"

namespace stelmaran {

engine::Routine MaterialBook::Init(XMLBook::Progress onUpdatedProgress) {
  return Convert(XMLBook::instance().materialBook, &MaterialBookData::lstMaterial,
                 std::move(onUpdatedProgress));
}

}  // namespace stelmaran
