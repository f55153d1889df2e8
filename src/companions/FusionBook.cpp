/*
 * Fills the catalogue of fusion recipes from the raw book, passing the progress callback along.
 */
#include "companions/FusionBook.h"

#include "data/FamiliarBookData.h"

namespace stelmaran {

engine::Routine FusionBook::Init(XMLBook::Progress onUpdatedProgress) {
  return Convert(XMLBook::instance().fusionBook, &FusionBookData::lstFusion, std::move(onUpdatedProgress));
}

}  // namespace stelmaran
