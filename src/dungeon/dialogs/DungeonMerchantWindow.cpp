/*
 * Shows a merchant's single offer and takes the player through buying it. LoadDetails derives a
 * service from the offer's rarity, and that service gives both the displayed cost and the later
 * payment. The cost is worked out again at each shop rotation while the window is open. A
 * confirmed purchase goes back to the dungeon through the base class, with the payment the player
 * agreed to.
 */
#include "dungeon/dialogs/DungeonMerchantWindow.h"

#include "core/Util.h"
#include "data/language/Language.h"
#include "data/language/LanguageLink.h"
#include "dungeon/map/DungeonObject.h"
#include "items/model/RarityRef.h"
#include "items/model/goods/CurrencyBook.h"
#include "items/model/goods/ServiceRef.h"
#include "store/TransactionManager.h"
#include "store/widgets/ServiceCost.h"
#include "ui/framework/WindowGenerator.h"

namespace stelmaran {

DungeonMerchantWindow* DungeonMerchantWindow::New(WindowGenerator& windows, Dungeon& dungeon,
                                                  DungeonObject& merchant) {
  // The offer must have a service here: its cost classes are read before the window exists, to
  // choose the currencies shown.
  auto place = WindowPlace().Showing(ServiceOf(merchant)->getCostClassesArray());
  return windows.OpenWith<DungeonMerchantWindow>(
      windows.DUNGEON, place, [&](auto& window) { window.LoadDetails(dungeon, merchant); });
}

// Follows the first item to its rarity and on to the service, giving null as soon as a link is
// missing.
const ServiceRef* DungeonMerchantWindow::ServiceOf(const DungeonObject& merchant) {
  const ItemRef* item = merchant.GetFirstItem() ? merchant.GetFirstItem()->itemRef() : nullptr;
  return item && item->rarityRef() ? item->rarityRef()->merchantServiceRef() : nullptr;
}

void DungeonMerchantWindow::LoadDetails(Dungeon& dungeon, DungeonObject& merchant) {
  offer = merchant.GetFirstItem()->itemRef();
  serviceRef = ServiceOf(merchant);
  costNameTxt->SetText(Language::GetString(LanguageLink::UI_COST) + ":");
  dialogTxt->SetText(Language::GetString(LanguageLink::DUNGEON_MERCHANT_DESC, {offer->coloredName()}));
  itemIcon->SetItemData(*merchant.GetFirstItem());
  itemIcon->SetupItemComparision(true);
  itemIcon->SetItemActionType(ItemActionBase::TYPE_NONE);
  Character::Playing()->AddListener(CharacterEvent::SHOP_ROTATION_ID_CHANGE, this,
                                    &DungeonMerchantWindow::UpdateCost);
  UpdateCost();
  windows().ShowCurrencies(true);
  ListenForForward([this] { DoPurchase(); });
  LoadObject(dungeon, merchant);
}

// Credits win whenever the service has a credit cost: 5 credits is charged in credits, while 0
// falls back to gold.
Dungeon::Payment DungeonMerchantWindow::price() const {
  int currency = serviceRef->costCredits() < 1 ? CurrencyRef::CURRENCY_GOLD : CurrencyRef::CURRENCY_CREDITS;
  return {currency, serviceRef->getCost(currency, 1)};
}

void DungeonMerchantWindow::UpdateCost() {
  ShowServiceCost(*serviceRef, price().currencyID, {*costTxt, *goldIcon, *creditsIcon});
}

void DungeonMerchantWindow::OnPurchaseBtn() { DoPurchase(); }

void DungeonMerchantWindow::DoPurchase() {
  // Taken once and copied into the callback, so a rotation during the question can't make the
  // payment differ from the price in the text.
  Dungeon::Payment payment = price();
  std::string question = Language::GetString(LanguageLink::PURCHASE_CONFIRM,
                                             {offer->coloredName(), Util::NumberFormat(payment.currencyCost),
                                              CurrencyBook::Lookup(payment.currencyID)->name()});
  auto buy = WhileAlive(this, [this, payment](const TransactionManager::PurchaseObject&) {
    PlaySound("purchase");
    ActivateBehindLoading(false, payment);
  });
  TransactionManager::instance().ConfirmItemPurchase(
      *serviceRef, {.context = "Dungeon",
                    .text = question,
                    .onConfirm = buy,
                    .purchaseObject = {{.name = offer->name(), .serviceRef = serviceRef}}});
}

void DungeonMerchantWindow::DoDestroy() {
  // LoadObject sets dungeon as the last step of LoadDetails, after the currencies were shown, so a
  // window that never got that far hides nothing.
  if (dungeon) windows().ShowCurrencies(false);
  DungeonObjectWindow::DoDestroy();
}

}  // namespace stelmaran
