#pragma once
#include "data/BaseRef.h"
#include "data/PaymentBookData.h"
#include "data/XMLBook.h"
#include "items/ItemData.h"

namespace stelmaran {

// What is sold for real money.
class PaymentRef : public BaseRef {
 public:
  enum : int {
    PAYMENT_TYPE_NONE,
    PAYMENT_TYPE_CREDITS,
    PAYMENT_TYPE_ITEM,
    PAYMENT_TYPE_NBP,
    PAYMENT_TYPE_PREREG,
    PAYMENT_TYPE_OFFERWALL,
  };

  PaymentRef(int id, const PaymentBookData::Payment& raw);
  static int GetPaymentType(std::string_view name);  // in any letter case

  int type, credits;
  std::string paymentID, cost;
  std::optional<ItemData> itemData;
};

// The offer with the price that the platform's store asks.
struct PaymentData {
  const PaymentRef* paymentRef;
  std::string price;
};

// The offers of the platform that the game runs on.
class PaymentBook {
 public:
  static engine::Routine Init(XMLBook::Progress onUpdatedProgress);
  static const PaymentRef* GetFirstPaymentByType(int type);
  static const PaymentRef* GetFirstPaymentByItem(const ItemRef* item);            // that sells just this item
  static const PaymentRef* GetFirstPaymentByItemForBooster(const ItemRef* item);  // of any type
  // Those of a zone, and from the first completed zone on also those of the whole game.
  static std::vector<const PaymentRef*> GetAllPaymentsByTypeAndZone(int type, int zone);
  static std::vector<std::string> GetBoostersIdInZone();  // of the zone that the hero has completed last
  static const PaymentData* GetPaymentRefData(const PaymentRef* payment);
};

}  // namespace stelmaran
