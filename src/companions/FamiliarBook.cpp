#include "companions/FamiliarBook.h"

#include "data/FamiliarBookData.h"

namespace stelmaran {

engine::Routine FamiliarBook::Init(XMLBook::Progress onUpdatedProgress) {
  return Convert(XMLBook::instance().familiarBook, &FamiliarBookData::lstFamiliar,
                 std::move(onUpdatedProgress));
}

}  // namespace stelmaran
