#pragma once
#include "data/records/BaseBookItem.h"

namespace stelmaran {

// "PaymentBook.xml": what costs real money, by the platforms that sell it.
struct PaymentBookData : BaseBook {
  struct Payment : BaseBookItem {
    int credits = 0, amount = 0;
    RawText paymentID, cost;
    const RawItem* item = nullptr;
    MEMBERS_OF(Payment, BaseBookItem, credits, amount, paymentID, cost, item)
  };

  struct Platform {
    RawText types;
    RawList<Payment> lstPayment;
    MEMBERS(Platform, types, lstPayment)
  };

  RawList<Platform> lstPlatform;
  MEMBERS(PaymentBookData, lstPlatform)
};

}  // namespace stelmaran
