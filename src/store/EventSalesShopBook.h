#pragma once
#include <algorithm>
#include <vector>

#include "data/DateRef.h"

namespace stelmaran {

// Sales that last as long as an event.
class EventSalesShopBook {
 public:
  static bool HasEventActive() {
    return std::any_of(events.begin(), events.end(), [](auto& event) { return event.getActive(); });
  }
  static inline std::vector<DateRef> events;
};

}  // namespace stelmaran
