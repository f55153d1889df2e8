#pragma once
#include "engine/ui/list/List.h"
#include "store/model/PaymentBook.h"
#include "store/widgets/PriceTag.h"

namespace stelmaran {

struct PaymentRow : engine::ViewsHolder {
  Ref<Text> nameTxt, descTxt;
  Ref<Image> asset;
  Ref<PriceTag> price;
  MEMBERS(PaymentRow, nameTxt, descTxt, asset, price)
};

// The packs of gems that the platform sells, below the way to free ones.
class PaymentCreditsPanel : public engine::List<const PaymentData*, PaymentRow> {
 public:
  void LoadDetails();
  static void ExplainOfferwall(const PaymentRef& offerwall);  // and then open it

 private:
  void UpdateViewsHolder(PaymentRow& row) override;
  void OnPaymentTileClick(Object* row);
  static void ChooseOfferwall();

  COMPONENT(PaymentCreditsPanel, List, OnPaymentTileClick)
};

}  // namespace stelmaran
