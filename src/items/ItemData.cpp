#include "items/ItemData.h"

#include "core/Util.h"
#include "items/ItemBook.h"

namespace stelmaran {

std::vector<ItemData> ItemData::FromRecords(const RawList<RawItem>& records) {
  std::vector<ItemData> stacks;
  for (const auto& raw : records)
    if (auto* item = ItemBook::Lookup(raw.id, raw.type))
      stacks.emplace_back(item, Util::GetIntFromStringProperty(raw.qty));
  return stacks;
}

}  // namespace stelmaran
