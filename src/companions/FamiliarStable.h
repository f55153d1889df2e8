#pragma once
#include <map>

#include "core/util/Json.h"
#include "items/ItemData.h"

namespace stelmaran {

// The familiars that the hero boards; copies of one make it stronger.
class FamiliarStable {
 public:
  static std::shared_ptr<FamiliarStable> fromServerObject(const ServerObject& params);
  Json familiarToStat(const ItemData& stack) const;  // for the publisher's events
  int getFamiliarQty(int familiarID) const {
    auto found = familiars.find(familiarID);
    return found == familiars.end() ? 0 : found->second;
  }

  std::map<int, int> familiars;  // quantities by id
};

}  // namespace stelmaran
