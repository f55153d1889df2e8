/*
 * Shows what a box can hold and, where it is for sale, sells it. LoadDetails sets up the item, the
 * offer and the price, opens the window and asks the server for the contents, which ShowContents
 * puts into the list when they arrive. A purchase goes one of three ways: barter, a payment, or
 * the shop's own currencies. The buy button is recomputed from soldOut, paying and the offer
 * whenever one of them may have changed, and the purchase itself asks the button first.
 */
#include "items/lists/ItemContentsWindow.h"

#include "character/model/Character.h"
#include "character/model/others/CharacterInfoData.h"
#include "character/profile/CharacterListWindows.h"
#include "core/Util.h"
#include "core/util/Interface.h"
#include "data/ProbabilityBook.h"
#include "data/language/Language.h"
#include "data/language/LanguageLink.h"
#include "items/actions/BarterOffer.h"
#include "items/model/RarityRef.h"
#include "items/model/goods/ConsumableRef.h"
#include "items/model/goods/CurrencyBook.h"
#include "net/areas/MerchantDALC.h"
#include "session/Project.h"
#include "startup/Current.h"
#include "store/TransactionManager.h"
#include "store/model/PaymentBook.h"
#include "store/payments/Checkout.h"
#include "store/widgets/ServiceCost.h"
#include "ui/framework/WindowGenerator.h"

namespace stelmaran {

void ItemContentsList::Bind(ItemIcon& icon, const Row& row) {
  ItemData shown(row->itemData.itemRef(), displayQty ? row->itemData.qty() : 1);
  icon.SetItemData(shown);
  icon.SetupItemComparision(displayCompare);
  // The contents are only for looking at, so their icons carry no action.
  icon.SetItemActionType(ItemActionBase::TYPE_NONE);
  icon.SetSelected(IsTaken(shown));
}

// Ticks off a gacha prize with none left, a unique item that the hero owns, and, unless
// displayUnlocked is set, an owned item or one whose assetsSource is owned. Without a hero nothing
// counts as owned.
bool ItemContentsList::IsTaken(const ItemData& shown) const {
  const ItemRef& item = *shown.itemRef();
  auto owns = [hero = Character::Playing()](const ItemRef* wanted) {
    return hero && wanted && hero->inventory.hasOwnedItem(wanted);
  };
  return (gacha && shown.qty() == 0) || (item.unique && owns(&item)) ||
         (!displayUnlocked && (owns(&item) || owns(item.assetsSource)));
}

ItemContentsWindow* ItemContentsWindow::New(WindowGenerator& windows, const ItemRef* item,
                                            const BoxOffer& offered) {
  return windows.Open<ItemContentsWindow>(windows.ITEM, WindowPlace(), item, offered);
}

void ItemContentsWindow::LoadDetails(const ItemRef* item, const BoxOffer& offered) {
  container = item;
  // The price is multiplied by this, so an offer of 0 or less counts as one.
  qty = std::max(1, offered.qty);
  eventModel = offered.eventModel;
  guildOffer = offered.guildOffer;
  itemIcon->SetItemData(ItemData(item, qty));
  itemIcon->SetItemActionType(ItemActionBase::TYPE_NONE);
  nameTxt->SetText(item->coloredName());
  if (auto* consumable = dynamic_cast<const ConsumableRef*>(item)) {
    descTxt->SetText(Util::ParseString(consumable->localizedSummary()));
    itemContentsList->displayQty = consumable->displayQty;
    itemContentsList->displayCompare = consumable->displayCompare;
    itemContentsList->displayUnlocked = consumable->displayUnlocked;
  }
  itemContentsList->gacha = item->gacha;
  probabilityBtn->object()->SetActive(item->probabilityRef || !item->rawBox.empty());

  // A barter offer shows the price area whatever the item says of itself; otherwise both the offer
  // and the item must allow a purchase.
  offer->SetActive(eventModel || (offered.purchasable && item->getPurchasable()));
  if (offer->activeSelf()) {
    UpdateCost();
    ListenForForward([this] { DoPurchase(); });
    // The sale multiplier depends on the shop rotation, so a new rotation can change the price
    // while the window is open.
    Character::Playing()->AddListener(CharacterEvent::SHOP_ROTATION_ID_CHANGE, this,
                                      &ItemContentsWindow::UpdateCost);
  }
  CreateWindow();

  Ask(MerchantDALC::instance().doItemContents(item->id, item->itemType()),
      [this](auto& reply) { ShowContents(ItemData::listFromServerObject(reply)); });
}

void ItemContentsWindow::ShowContents(const ItemData::List& stacks) {
  ItemContentsList::Rows rows;
  // Stacks without an item are left out, as Bind and IsTaken dereference it.
  for (const auto& stack : stacks)
    if (stack.itemRef()) rows.push_back(std::make_shared<ItemContentsListItem>(stack));
  // A gacha box is sold out when no row has a quantity above 0, which also holds for an empty
  // list.
  soldOut = container->gacha && std::ranges::none_of(rows, [](auto& row) { return row->itemData.qty() > 0; });
  itemContentsList->StartList();
  itemContentsList->SetItems(std::move(rows));
  UpdateBuyBtn();
}

void ItemContentsWindow::UpdateCost() {
  constexpr int64_t LONGEST_IN_FULL = 9999;
  UpdateBuyBtn();
  // Barter goes before a payment. A payment brings its price as finished text, so the currency
  // icon is hidden and the sums below are skipped.
  auto* payment = eventModel ? nullptr : container->getPaymentData();
  costIcon->object()->SetActive(!payment);
  if (payment) return costTxt->SetText(payment->price);

  // A box that costs no credits is priced in gold.
  int currency = container->costCredits() < 1 ? CurrencyRef::CURRENCY_GOLD : CurrencyRef::CURRENCY_CREDITS;
  const ItemRef* paidIn = eventModel ? eventModel->priceItem() : CurrencyBook::Lookup(currency);
  // Widened before the multiplication, so that a high price times the quantity can't overflow an
  // int. A price of 4000 for 3 makes 12000, which is above LONGEST_IN_FULL and is shortened; 9999
  // is still written in full.
  int64_t price = int64_t(eventModel ? eventModel->cost() : container->getCost(currency, 1)) * qty;
  std::string text = Util::NumberFormat(price, true, price > LONGEST_IN_FULL);
  bool onSale = !eventModel && container->getCostMult(Character::Playing()->shopRotationID) < 1;
  costTxt->SetText(PriceText(text, onSale));
  costIcon->sprite = paidIn ? paidIn->GetSpriteIcon() : nullptr;
}

void ItemContentsWindow::UpdateBuyBtn() {
  Util::SetButton(buyBtn.get(), !soldOut && !paying && (eventModel || container->allowPurchase()));
}

void ItemContentsWindow::OnProbabilityBtn() {
  // The box's own text wins over the table of odds. The button is shown only if one of the two
  // exists, so past this branch probabilityRef is set.
  if (!container->rawBox.empty()) {
    windows().NewConfirmMessageWindow({.title = Language::GetString(LanguageLink::UI_HELP),
                                       .description = container->box(),
                                       .layer = GameContainer::LAYER_ERROR});
    return;
  }
  CharacterInfoData odds{
      .name = Language::GetString(LanguageLink::UI_ODDS), .offset = 60, .colorName = "#FFFFFF"};
  // The chance is a share of one: 0.125 becomes 1250, is rounded there, and ends as 12.5 percent.
  // Entries without a rarity are left out.
  for (const auto& chance : container->probabilityRef->rarities) {
    // Hundredths of a percent: in floats 0.19 is a little less than that.
    double percent = std::round(double(chance.perc) * 10000) / 100;
    if (chance.rarityRef)
      odds.addValue(chance.rarityRef->coloredName(), Util::NumberFormat(percent) + "%", "#FFFFFF");
  }
  windows().NewCharacterInfoListWindow(std::vector{odds}, container->name());
}

void ItemContentsWindow::OnBuyBtn() { DoPurchase(); }

void ItemContentsWindow::DoPurchase() {
  // The forward input comes here without passing through the button, so its state has to be asked.
  if (!buyBtn->enabled()) return;
  if (eventModel) return eventModel->ConfirmPurchase(qty, WhileAlive(this, [this] { OnClose(); }));
  auto& shop = TransactionManager::instance();
  if (auto* payment = container->getPaymentData()) {
    if (!Checkout::CheckAvailable()) return;
    // Blocks a second purchase until the outcome is known. The listener is added before the
    // payment starts, so an outcome that comes at once isn't missed.
    paying = true;
    UpdateBuyBtn();
    AwaitOutcome();
    return shop.DoPaymentPurchase(*payment);
  }
  // After a no, the next purchase that completes is another one.
  auto buy = [self = Ref(this), &shop](const TransactionManager::PurchaseObject& purchase) {
    if (self) self->AwaitOutcome();
    shop.DoItemPurchase(purchase);
  };
  shop.ConfirmItemPurchase(*container,
                           {.context = "Shop", .qty = qty, .onConfirm = buy, .guildOffer = guildOffer});
  Current::project().CheckTutorialChanges();
}

void ItemContentsWindow::AwaitOutcome() {
  TransactionManager::instance().onTransactionComplete.Once(this, &ItemContentsWindow::OnTransactionComplete);
}

// A failed purchase turns the button on again and leaves the window open for another try.
void ItemContentsWindow::OnTransactionComplete(bool success) {
  paying = false;
  UpdateBuyBtn();
  if (success) OnClose();
}

}  // namespace stelmaran
