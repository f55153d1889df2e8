#pragma once
#include "engine/system/Service.h"

namespace engine {

// Payments on a platform that needs no receipt from us: it asks the player, and tells whether they have
// agreed. This class itself is the absent service. It answers once, on the main thread.
class PlatformWallet : public Service<PlatformWallet> {
 public:
  virtual void Pay(const std::string& /*product*/, std::function<void(bool paid)> result) { result(false); }
};

}  // namespace engine
