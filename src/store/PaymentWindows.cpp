/*
 * Opens the windows for offers that cost real money and hands each its content. The opening
 * functions pass OpenWith a lambda that calls LoadPlatformDetails, which stores the offer first
 * and calls CreateWindow last, so the fields are set by the time the window is built.
 */
#include "store/PaymentWindows.h"

#include "ui/framework/WindowGenerator.h"

namespace stelmaran {

void WindowGenerator::NewPaymentNBPWindow(const PaymentRef& paymentRef,
                                          const std::vector<const PaymentRef*>& paymentsNBPZ, int itemIndex,
                                          int layer) {
  // Offers of a zone and boosters share this window class and the PAYMENT_NBP layout; they differ
  // in the overload that fills the window.
  OpenWith<PaymentNBPWindowDefault>(PAYMENT_NBP, {nullptr, {}, layer}, [&](auto& window) {
    window.LoadPlatformDetails(paymentRef, paymentsNBPZ, itemIndex);
  });
}

void WindowGenerator::NewPaymentBoostersWindow(const std::vector<const BoosterRef*>& boosters, int itemIndex,
                                               int layer) {
  OpenWith<PaymentNBPWindowDefault>(PAYMENT_NBP, {nullptr, {}, layer},
                                    [&](auto& window) { window.LoadPlatformDetails(boosters, itemIndex); });
}

bool WindowGenerator::ShowCustomPayment(const PaymentRef* paymentRef, int layer) {
  // Without an offer nothing is opened and the result is false.
  return paymentRef &&
         OpenWith<PaymentCustomWindowDefault>(PAYMENT_CUSTOM, {nullptr, {}, layer},
                                              [&](auto& window) { window.LoadPlatformDetails(*paymentRef); });
}

void PaymentNBPWindowDefault::LoadPlatformDetails(const PaymentRef& payment,
                                                  const std::vector<const PaymentRef*>& payments, int index) {
  // Only the address is kept, so the offer has to outlive the window. The list below is copied,
  // but its elements are still pointers.
  paymentRef = &payment;
  paymentsNBPZ = payments;
  itemIndex = index;
  ListenForBack();
  CreateWindow();
}

void PaymentNBPWindowDefault::LoadPlatformDetails(const std::vector<const BoosterRef*>& active, int index) {
  // paymentRef and paymentsNBPZ are left alone here, so on a new window they stay null and empty,
  // and itemIndex counts in boosters.
  boosters = active;
  itemIndex = index;
  ListenForBack();
  CreateWindow();
}

void PaymentCustomWindowDefault::LoadPlatformDetails(const PaymentRef& payment) {
  paymentRef = &payment;
  ListenForBack();
  CreateWindow();
}

}  // namespace stelmaran
