#pragma once
#include <functional>
#include <memory>

#include "data/records/BaseModelData.h"

namespace stelmaran {

// A row of a shop that takes an item in place of money: the fishing shop's and that of an event's sales.
class BarterOffer : public BaseModelData, public std::enable_shared_from_this<BarterOffer> {
 public:
  virtual int cost() const = 0;  // of one
  virtual const ItemRef* priceItem() const = 0;
  virtual void Purchase(int quantity) const = 0;

  void ConfirmPurchase(int quantity, std::function<void()> onBought = {}) const;  // asks the player first
};

}  // namespace stelmaran
