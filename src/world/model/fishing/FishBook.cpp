#include "world/model/fishing/FishBook.h"

#include "data/records/MaterialBookData.h"

namespace stelmaran {

engine::Routine FishBook::Init(XMLBook::Progress onUpdatedProgress) {
  return Convert(XMLBook::instance().fishBook, &FishBookData::lstFish, std::move(onUpdatedProgress));
}

}  // namespace stelmaran
