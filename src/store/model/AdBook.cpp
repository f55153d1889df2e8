/*
 * Turns the ad records into two lists of odds at Init and answers tier lookups from them. The
 * pointers returned lead into those lists, so they hold until Clear or another Init.
 */
#include "store/model/AdBook.h"

#include "core/Util.h"

namespace stelmaran {

namespace {

std::vector<AdItemRef> adItems, adChestItems;

const AdItemRef* FirstOfTier(const std::vector<AdItemRef>& odds, int tier) {
  // Where ranges overlap, the first in the record's order wins; a tier outside them all gives
  // null.
  auto found = std::ranges::find_if(odds, [tier](auto& entry) { return entry.Holds(tier); });
  return found == odds.end() ? nullptr : &*found;
}

}  // namespace

// The fallback of -1 for maxTier leaves the range open above: minTier 3 then holds 3, 4 and on.
AdItemRef::AdItemRef(const AdBookData::AdItem& raw)
    : minTier(Util::GetIntFromStringProperty(raw.minTier)),
      maxTier(Util::GetIntFromStringProperty(raw.maxTier, -1)) {
  for (const auto& line : raw.lstItem) items.push_back({line.perc, std::string(line.link.value_or(""))});
}

void AdBook::Clear() {
  adItems.clear();
  adChestItems.clear();
}

engine::Routine AdBook::Init(XMLBook::Progress onUpdatedProgress) {
  const auto& raw = *XMLBook::instance().adBook;
  adItems = std::vector<AdItemRef>(raw.lstAdItem.begin(), raw.lstAdItem.end());
  adChestItems = std::vector<AdItemRef>(raw.lstAdChestItem.begin(), raw.lstAdChestItem.end());
  co_await XMLBook::Converted(std::move(onUpdatedProgress));
}

const AdItemRef* AdBook::lookupTier(int tier) { return FirstOfTier(adItems, tier); }
const AdItemRef* AdBook::lookupChestTier(int tier) { return FirstOfTier(adChestItems, tier); }

}  // namespace stelmaran
