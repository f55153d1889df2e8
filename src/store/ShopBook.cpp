/*
 * Reads the raw sale and rotation records into two program-wide lists and finds the entry that
 * changes an item's price. Init refills both lists, so it must run before the lookups, and
 * pointers handed out earlier dangle once it runs again.
 */
#include "store/ShopBook.h"

#include "core/Util.h"
#include "items/ItemBook.h"
#include "items/ItemRef.h"

namespace stelmaran {

namespace {

std::deque<ShopSaleRef> sales, rotations;

void ReadSales(std::deque<ShopSaleRef>& list, const RawList<ShopBookData::Item>& records) {
  list.clear();
  for (const auto& raw : records) list.emplace_back(list.size(), raw);
}

}  // namespace

ShopSaleRef::ShopSaleRef(int id, const ShopBookData::Item& raw)
    : id(id), itemRef(ItemBook::Lookup(raw.id, raw.type)), mult(Util::GetFloatFromStringProperty(raw.mult)) {
  if (raw.startDate && raw.endDate) dateRef.emplace(raw.startDate, raw.endDate);
}

engine::Routine ShopBook::Init(XMLBook::Progress onUpdatedProgress) {
  ReadSales(sales, XMLBook::instance().shopBook->sales);
  ReadSales(rotations, XMLBook::instance().shopBook->rotations);
  co_await XMLBook::Converted(std::move(onUpdatedProgress));
}

const ShopSaleRef* ShopBook::GetItemSaleRef(const ItemRef* item, int rotation) {
  if (!item) return nullptr;
  // An index outside the list, such as -1, or a rotation for another item falls back to the first
  // active sale.
  if (rotation >= 0 && rotation < int(rotations.size()) && item->Equals(rotations[rotation].itemRef))
    return &rotations[rotation];
  auto found = std::ranges::find_if(
      sales, [&](const ShopSaleRef& sale) { return sale.getActive() && item->Equals(sale.itemRef); });
  return found == sales.end() ? nullptr : &*found;
}

}  // namespace stelmaran
