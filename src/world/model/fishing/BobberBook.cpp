#include "world/model/fishing/BobberBook.h"

#include "data/records/FishingBookData.h"

namespace stelmaran {

engine::Routine BobberBook::Init(XMLBook::Progress onUpdatedProgress) {
  return Convert(XMLBook::instance().bobberBook, &BobberBookData::lstBobber, std::move(onUpdatedProgress));
}

}  // namespace stelmaran
