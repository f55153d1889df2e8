#pragma once
#include "net/ServerObject.h"

namespace stelmaran {

// An owned augment of a familiar.
struct AugmentData {
  int64_t uid = 0;
};

class Augments : public engine::Mortal {
 public:
  static std::shared_ptr<Augments> fromServerObject(const ServerObject& params);

  std::vector<std::shared_ptr<AugmentData>> augments;
};

}  // namespace stelmaran
