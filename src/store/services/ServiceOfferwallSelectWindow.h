#pragma once
#include "ui/framework/WindowsMain.h"

namespace stelmaran {

struct PaymentData;

// Lets the player choose between the two offerwalls.
class ServiceOfferwallSelectWindow : public WindowsMain {
 public:
  using Offerwalls = std::vector<const PaymentData*>;
  static ServiceOfferwallSelectWindow* New(WindowGenerator& windows, const Offerwalls& offerwalls,
                                           WindowPlace place = {});
  void LoadDetails(const Offerwalls& offerwalls);

 private:
  void Bind(Button& tile, const PaymentData& offerwall);
  static void ShowOfferwall(const PaymentData& offerwall);

  Ref<Button> mediatorPaymentTile, revUPaymentTile;

  COMPONENT(ServiceOfferwallSelectWindow, WindowsMain, mediatorPaymentTile, revUPaymentTile)
};

}  // namespace stelmaran
