#pragma once
#include <vector>

#include "data/records/BaseBookItem.h"

namespace stelmaran {

// The consumables that rewarded videos ("adgor") and the VIP offer ("vipgor") activate, step by step.
class AdgorRef {
 public:
  AdgorRef() = default;
  explicit AdgorRef(const RawList<RawItem>& items) {
    for (const auto& item : items) {
      if (item.type == "adgor") adgorIDs.push_back(item.id);
      if (item.type == "vipgor") vipgorIDs.push_back(item.id);
      if (item.type == "adgor" || item.type == "vipgor" || item.type == "") ids.push_back(item.id);
    }
  }
  bool IsAdgorConsumable(int id) const { return std::ranges::find(ids, id) != ids.end(); }

  std::vector<int> adgorIDs, vipgorIDs;

 private:
  std::vector<int> ids;
};

}  // namespace stelmaran
