#pragma once
#include "engine/scene/Component.h"

namespace stelmaran {

// Where the publisher's web platform reports how a purchase ended.
class PaymentUtilityBehaviour : public engine::Component {
 public:
  engine::Event<bool> onPembroltPaymentComplete;

  // ---- The game's own interface names these too, but nobody in the game calls them.
  void OnPurchaseProductResult(const std::string& status) {
    onPembroltPaymentComplete.Raise(status == "SUCCESS");
  }

  COMPONENT(PaymentUtilityBehaviour, Component)
};

}  // namespace stelmaran
