#pragma once
#include <map>

#include "net/ServerObject.h"

namespace stelmaran {

// The familiars that the hero boards; copies of one make it stronger.
class FamiliarStable {
 public:
  static std::shared_ptr<FamiliarStable> fromServerObject(const ServerObject& params);
  int getFamiliarQty(int familiarID) const {
    auto found = familiars.find(familiarID);
    return found == familiars.end() ? 0 : found->second;
  }

  std::map<int, int> familiars;  // quantities by id
};

}  // namespace stelmaran
