#include "world/model/fishing/BaitBook.h"

#include "data/records/FishingBookData.h"

namespace stelmaran {

engine::Routine BaitBook::Init(XMLBook::Progress onUpdatedProgress) {
  return Convert(XMLBook::instance().baitBook, &BaitBookData::lstBait, std::move(onUpdatedProgress));
}

}  // namespace stelmaran
