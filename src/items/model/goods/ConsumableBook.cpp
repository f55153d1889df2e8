/*
 * Fills the catalogue of consumables from its book and searches it by type or for missing icons.
 */
#include "items/model/goods/ConsumableBook.h"

#include "items/model/AssetAudit.h"

namespace stelmaran {

engine::Routine ConsumableBook::Init(XMLBook::Progress onUpdatedProgress) {
  return Convert(XMLBook::instance().consumableBook, &ConsumableBookData::lstConsumable,
                 std::move(onUpdatedProgress));
}

// An item is taken if its type is among those given, so an empty list of types selects nothing.
ConsumableBook::Consumables ConsumableBook::GetConsumablesByTypes(const std::vector<int>& types) {
  return Select([&](const ConsumableRef& item) { return std::ranges::count(types, item.consumableType); });
}

const ConsumableRef* ConsumableBook::GetFirstConsumableByType(int type) {
  auto found = std::ranges::find(items, type, &ConsumableRef::consumableType);
  // Points into the catalogue itself, so the caller doesn't own the item; null if none has that
  // type.
  return found == items.end() ? nullptr : &*found;
}

std::vector<std::string> ConsumableBook::CheckAsset() {
  AssetAudit icons;
  for (const ConsumableRef& item : items)
    icons.Check(AssetURL::CONSUMABLE_ICON, item.icon(), "Missing Consumable Icon {}  ({})", item);
  return icons.missing;
}

}  // namespace stelmaran
