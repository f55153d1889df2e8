#include "world/model/fishing/FishingShopBook.h"

#include "data/records/FishingBookData.h"
#include "items/model/ItemBook.h"

namespace stelmaran {

void FishingShopBook::Clear() { allTabs.clear(); }

engine::Routine FishingShopBook::Init(XMLBook::Progress onUpdatedProgress) {
  Clear();
  int shopNumber = 0;
  for (const auto& raw : XMLBook::instance().fishingShopBook->lstTab) {
    FishingShopTabRef tab{raw.id, std::string(raw.name.value_or("")), {}};
    for (const auto& ware : raw.lstItem)
      if (auto* item = ItemBook::Lookup(ware.id, ware.type))
        tab.items.push_back({shopNumber++, {item, ware.qty}, ware.cost});
    allTabs.push_back(std::move(tab));
  }
  co_await XMLBook::Converted(std::move(onUpdatedProgress));
}

bool FishingShopBook::hasItem(const ItemRef* item) {
  for (const auto& tab : allTabs)
    for (const auto& ware : tab.items)
      if (ware.itemData.itemRef()->Equals(item)) return true;
  return false;
}

}  // namespace stelmaran
