#pragma once
#include "core/analytics/PembroltAnalytics.h"
#include "items/model/ItemData.h"

namespace stelmaran {

// What the publisher's events tell of items that changed hands.
TradedStacks Traded(const ItemData::List& removed, const ItemData::List& added);
OriginItem AsOrigin(const ItemRef* item);

}  // namespace stelmaran
