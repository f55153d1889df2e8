#pragma once
#include "data/BaseRef.h"
#include "data/XMLBook.h"
#include "data/records/PaymentBookData.h"
#include "items/model/ItemData.h"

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

  static constexpr std::string_view OFFERWALL_MEDIATOR = "offerwall_mediator",
                                    OFFERWALL_REVU = "offerwall_revu";

  std::string productID()
      const;  // to ask the store for: unless the build is live, phones have one for everything
  std::string getPaymentStatType() const;
  std::string paymentName() const;
  std::shared_ptr<const engine::Sprite> GetSpriteIcon() const override;
  std::shared_ptr<const engine::Sprite> GetOfferwallLogo() const;

  int type, credits;
  std::string typeName, paymentID, cost;
  std::optional<ItemData> itemData;
};

// The offer with the price that the platform's store asks.
struct PaymentData {
  std::string localizedPrice() const;

  const PaymentRef* paymentRef;
  std::string price;
};

// The offers of the platform that the game runs on.
class PaymentBook {
 public:
  static engine::Routine Init(XMLBook::Progress onUpdatedProgress);
  static void Clear();
  static const PaymentRef* GetFirstPaymentByType(int type);
  static const PaymentRef* GetFirstPaymentByItem(const ItemRef* item);            // that sells just this item
  static const PaymentRef* GetFirstPaymentByItemForBooster(const ItemRef* item);  // of any type
  // Those of a zone, and from the first completed zone on also those of the whole game.
  static std::vector<const PaymentRef*> GetAllPaymentsByTypeAndZone(int type, int zone);
  static std::vector<std::string> GetBoostersIdInZone();  // of the zone that the hero has completed last
  static std::vector<const PaymentData*> GetPaymentData(int type);  // below 0: all
  static const PaymentData* GetPaymentRefData(const PaymentRef* payment);
};

}  // namespace stelmaran
