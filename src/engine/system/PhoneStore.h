#pragma once
#include "engine/core/Event.h"
#include "engine/system/Service.h"

namespace engine {

// The store of a phone, which sells consumable products. This class itself is the absent service. Where there
// is one, its events come on the main thread, and it tells a purchase again after each start until that is
// confirmed.
class PhoneStore : public Service<PhoneStore> {
 public:
  using Products = std::vector<std::string>;
  struct Purchase {
    std::string product;
    std::string transaction, signature;  // the receipt; not every store signs it
    bool restored = false;               // nobody has asked for it in this run
  };

  virtual void Start(const Products&) { startFailed.Raise("PurchasingUnavailable"); }
  virtual void Fetch(const Products&, std::function<void(bool success)> done) {
    done(false);
  }  // further ones
  virtual bool Knows(const std::string& /*product*/) const { return false; }
  virtual bool Sells(const std::string& product) const { return Knows(product); }
  virtual void Buy(const std::string& /*product*/) {}
  virtual void Confirm(const Purchase&) {}

  Event<> started;
  Event<const std::string&> startFailed;  // with the reason
  Event<const Purchase&> purchased;
  Event<const std::string&, const std::string&> purchaseFailed;  // the product, the reason
};

}  // namespace engine
