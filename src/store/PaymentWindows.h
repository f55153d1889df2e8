#pragma once
#include "ui/framework/WindowsMain.h"

namespace stelmaran {

class BoosterRef;
class PaymentRef;

// Offers for real money, one at a time: the bundle for new players, those of a zone, or the hero's boosters.
class PaymentNBPWindow : public WindowsMain {
 public:
  const PaymentRef* paymentRef = nullptr;
  std::vector<const PaymentRef*> paymentsNBPZ;
  std::vector<const BoosterRef*> boosters;
  int itemIndex = 0;  // in one of the two lists

  COMPONENT(PaymentNBPWindow, WindowsMain)
};

class PaymentNBPWindowDefault : public PaymentNBPWindow {
 public:
  void LoadPlatformDetails(const PaymentRef& payment, const std::vector<const PaymentRef*>& payments = {},
                           int index = 0);
  void LoadPlatformDetails(const std::vector<const BoosterRef*>& active, int index = 0);

  COMPONENT(PaymentNBPWindowDefault, PaymentNBPWindow)
};

// Any other offer for real money.
class PaymentCustomWindowDefault : public WindowsMain {
 public:
  void LoadPlatformDetails(const PaymentRef& payment);
  const PaymentRef* paymentRef = nullptr;

  COMPONENT(PaymentCustomWindowDefault, WindowsMain)
};

}  // namespace stelmaran
