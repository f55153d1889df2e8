/*
 * Lists the ways to get credits: one row for the offerwalls, then the credit packs of the
 * platform. A click on a pack starts a Checkout, whose outcome OnCreditsPaid books and shows,
 * while the offerwall row leads to a choice or an explanation. The rows point into PaymentBook, so
 * they must be loaded anew after it is cleared.
 */
#include "store/payments/PaymentCreditsPanel.h"

#include "audio/PlaySoundLink.h"
#include "character/model/Character.h"
#include "core/Util.h"
#include "core/analytics/AnalyticsTerms.h"
#include "data/AppInfo.h"
#include "data/VariableBook.h"
#include "data/language/Language.h"
#include "data/language/LanguageLink.h"
#include "startup/Current.h"
#include "store/payments/Checkout.h"
#include "store/services/ServiceOfferwallSelectWindow.h"
#include "ui/framework/WindowGenerator.h"

namespace stelmaran {

namespace {

// Uses nothing of the panel, which may be closed before the purchase ends. A failure without a
// reason shows nothing here.
void OnCreditsPaid(const Checkout::Outcome& outcome) {
  auto& windows = Current::windows();
  if (outcome.success) {
    Character& hero = *Character::Playing();
    hero.credits = hero.credits + outcome.credits;
    PlaySoundLink("credits");
    windows.ShowCreditsPurchased(outcome.credits, AnalyticsTerms::ECONOMY_TYPE_IAP);
  } else if (!outcome.reason.empty()) {
    windows.ShowError(outcome.reason);
  }
}

}  // namespace

void PaymentCreditsPanel::LoadDetails() {
  Rows rows;
  auto offerwalls = PaymentBook::GetPaymentData(PaymentRef::PAYMENT_TYPE_OFFERWALL);
  // However many offerwalls there are, they share this one row, which takes its icon and
  // description from the first.
  if (AppInfo::offerwallAvailable && !offerwalls.empty())
    rows.push_back(std::make_shared<const PaymentData*>(offerwalls[0]));
  if (Checkout::IsAvailable())
    for (auto* pack : PaymentBook::GetPaymentData(PaymentRef::PAYMENT_TYPE_CREDITS))
      rows.push_back(std::make_shared<const PaymentData*>(pack));
  Start();
  SetItems(std::move(rows));
}

void PaymentCreditsPanel::UpdateViewsHolder(PaymentRow& row) {
  // A row's data is a shared pointer to a plain pointer, hence the two dereferences.
  const PaymentData& payment = **Data[row.itemIndex];
  const PaymentRef& offer = *payment.paymentRef;
  bool isOfferwall = offer.type == PaymentRef::PAYMENT_TYPE_OFFERWALL;
  row.nameTxt->SetText(isOfferwall ? Language::GetString(LanguageLink::UI_OFFERWALL_SELECT_TITLE)
                                   : offer.name());
  row.descTxt->SetText(Util::ParseString(offer.desc()));
  row.price->ShowMoney(payment.localizedPrice());
  row.asset->sprite = offer.GetSpriteIcon();
}

void PaymentCreditsPanel::OnPaymentTileClick(Object* row) {
  const PaymentRef& offer = *(*Data[HolderOf(row)->itemIndex])->paymentRef;
  if (offer.type == PaymentRef::PAYMENT_TYPE_OFFERWALL) return ChooseOfferwall();
  Checkout::Start(offer, OnCreditsPaid);
}

void PaymentCreditsPanel::ChooseOfferwall() {
  // Reached from the offerwall row, which LoadDetails adds only when there is an offerwall, so
  // front() below has an element.
  auto offerwalls = PaymentBook::GetPaymentData(PaymentRef::PAYMENT_TYPE_OFFERWALL);
  // The choice needs several offerwalls, the setting or a testing build, and an address to open.
  // Otherwise the first one is explained, even if there are more.
  if (offerwalls.size() > 1 && (VariableBook::Get().revUEnabled || AppInfo::TESTING) &&
      AppInfo::GetForRevUOfferwallURL(false))
    Current::windows().NewServiceOfferwallSelectWindow(offerwalls);
  else
    ExplainOfferwall(*offerwalls.front()->paymentRef);
}

// The link is copied into the callback, which runs after this method has returned; an empty link
// opens nothing.
void PaymentCreditsPanel::ExplainOfferwall(const PaymentRef& offerwall) {
  Current::windows().NewConfirmMessageWindow(
      Language::GetString(LanguageLink::UI_OFFERWALL), Language::GetString(LanguageLink::UI_OFFERWALL_DESC),
      Language::GetString(LanguageLink::UI_GOT_IT), [link = offerwall.link] {
        if (!link.empty()) AppInfo::ShowOfferwall(link);
      });
}

}  // namespace stelmaran
