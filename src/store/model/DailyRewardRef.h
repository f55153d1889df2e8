#pragma once
#include "items/model/ItemData.h"

namespace stelmaran {

// What one day of a login calendar brings.
struct DailyRewardRef {
  int day;
  std::vector<ItemData> items;
};

}  // namespace stelmaran
