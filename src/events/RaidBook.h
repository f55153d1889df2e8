#pragma once
#include <deque>
#include <vector>

#include "events/RaidDifficultyRef.h"

namespace stelmaran {

struct RaidRef {
  std::vector<RaidDifficultyRef> difficulties;
};

class RaidBook {
 public:
  static const std::deque<RaidRef>& GetAllRaids() { return raids; }  // in the order of the document
  static inline std::deque<RaidRef> raids;
};

}  // namespace stelmaran
