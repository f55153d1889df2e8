#pragma once
#include "engine/scene/Component.h"

namespace stelmaran {

// Buys in the store of a phone. The way to the store itself is still to come.
class TransactionIAPMobile : public engine::Component {
 public:
  void InitializePurchasing(int /*attempts*/) {}
  COMPONENT(TransactionIAPMobile, Component)
};

}  // namespace stelmaran
