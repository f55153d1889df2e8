#pragma once
#include "items/icon/ItemGrid.h"
#include "items/model/ItemData.h"
#include "store/widgets/PriceTag.h"
#include "ui/framework/WindowsMain.h"
#include "ui/framework/widgets/bars/TimeBarColor.h"

namespace stelmaran {

class BoosterRef;
class CharacterDisplay;
class ConsumableRef;

class NBPItemsList : public ItemGrid<ItemData> {
  void Bind(ItemIcon& icon, const Row& stack) override;
  COMPONENT(NBPItemsList, ItemGrid)
};
class PaymentRef;

// An offer for real money: what it holds, as the server tells it, a hero who wears that, and its price. It
// closes when the inventory changes and nothing more may be bought. A purchase goes on without it.
class OfferWindow : public WindowsMain {
 public:
  virtual bool allowPurchase() const;

  const PaymentRef* paymentRef = nullptr;

 protected:
  void ShowOffer(const PaymentRef& payment);  // the end of a set-up
  virtual void SetCost() = 0;
  const ItemRef* item() const;
  virtual const ConsumableRef* companion() const { return nullptr; }  // used after it

  Ref<Text> topperTxt, descTxt;
  Ref<PriceTag> price;

 private:
  void OnItemContents(const ServerObject& reply);
  void CreateAssets(const ItemData::List& contents);
  void FitFigure(CharacterDisplay& figure);
  void DoUpdate();
  void OnInventoryChange();
  void OnBuyBtn();

  Ref<Button> buyBtn;
  Ref<Object> placeholderDisplay, placeholderStats;
  Ref<NBPItemsList> itemsList;
  bool loaded = false, purchasing = false;

  COMPONENT(OfferWindow, WindowsMain, topperTxt, descTxt, price, buyBtn, placeholderDisplay, placeholderStats,
            itemsList, OnBuyBtn)
};

// Bundles, one at a time: that for new players with its countdown, those of a zone, or those of the hero's
// boosters.
class PaymentNBPWindow : public OfferWindow {
 public:
  std::vector<const PaymentRef*> paymentsNBPZ;  // empty for new players
  std::vector<const BoosterRef*> boosters;      // of each of those, if they are offers of boosters
  int itemIndex = 0;

 protected:
  void SetPaymentRef(const PaymentRef& payment);
  void Reopen(int index);  // as things stand now

 private:
  void SetCost() override;
  void ShowTime(const PaymentRef& payment);
  void OnArrowBtn(int step);

  Ref<Text> timeTxt, starsTxt;
  Ref<TimeBarColor> timeBar;
  Ref<Object> pages;
  Ref<Button> arrowLeftBtn, arrowRightBtn;

  COMPONENT(PaymentNBPWindow, OfferWindow, timeTxt, starsTxt, (timeBar, "rest"), pages, arrowLeftBtn,
            arrowRightBtn, OnArrowBtn)
};

class PaymentNBPWindowDefault : public PaymentNBPWindow {
 public:
  static PaymentNBPWindowDefault* New(WindowGenerator& windows, const PaymentRef& payment,
                                      const std::vector<const PaymentRef*>& payments = {}, int index = 0);
  static PaymentNBPWindowDefault* NewForBoosters(WindowGenerator& windows,
                                                 const std::vector<const BoosterRef*>& active, int index = 0);
  void LoadPlatformDetails(const PaymentRef& payment, const std::vector<const PaymentRef*>& payments = {},
                           int index = 0);
  void LoadPlatformDetails(const std::vector<const BoosterRef*>& active, int index = 0);

  COMPONENT(PaymentNBPWindowDefault, PaymentNBPWindow)
};

// The offer of a VIP booster.
class PaymentCustomWindowDefault : public OfferWindow {
 public:
  static PaymentCustomWindowDefault* New(WindowGenerator& windows, const PaymentRef* payment);  // or none
  void LoadPlatformDetails(const PaymentRef& payment);
  bool allowPurchase() const override;

 private:
  void SetCost() override;
  const ConsumableRef* companion() const override;

  Ref<Text> descTxtR;

  COMPONENT(PaymentCustomWindowDefault, OfferWindow, descTxtR)
};

}  // namespace stelmaran
