#include "store/services/ServiceOfferwallSelectWindow.h"

#include "character/model/Character.h"
#include "data/AppInfo.h"
#include "device/PersistentPlayerData.h"
#include "net/areas/CharacterDALC.h"
#include "startup/Current.h"
#include "store/payments/PaymentCreditsPanel.h"
#include "ui/framework/WindowGenerator.h"

namespace stelmaran {

ServiceOfferwallSelectWindow* ServiceOfferwallSelectWindow::New(WindowGenerator& windows,
                                                                const Offerwalls& offerwalls,
                                                                WindowPlace place) {
  if (offerwalls.empty()) return nullptr;
  return windows.Open<ServiceOfferwallSelectWindow>(windows.SERVICE, place, offerwalls);
}

void ServiceOfferwallSelectWindow::LoadDetails(const Offerwalls& offerwalls) {
  for (auto* offerwall : offerwalls) {
    if (offerwall->paymentRef->link == PaymentRef::OFFERWALL_MEDIATOR) Bind(*mediatorPaymentTile, *offerwall);
    if (offerwall->paymentRef->link == PaymentRef::OFFERWALL_REVU) Bind(*revUPaymentTile, *offerwall);
  }
  CreateWindow();
}

void ServiceOfferwallSelectWindow::Bind(Button& tile, const PaymentData& offerwall) {
  Object& views = *tile.object();
  views.SetActive(true);
  views.child("logo")->Get<Image>()->sprite = offerwall.paymentRef->GetOfferwallLogo();
  views.child("descTxt")->Get<Text>()->SetText(offerwall.paymentRef->desc());
  views.child("price")->Get<PriceTag>()->ShowMoney(offerwall.localizedPrice());
  tile.clicked.Add(this, [&offerwall] { ShowOfferwall(offerwall); });
}

void ServiceOfferwallSelectWindow::ShowOfferwall(const PaymentData& offerwall) {
  CharacterDALC::instance().doExtraPlatformLink(Current::device().uid()).Forget();
  PaymentCreditsPanel::ExplainOfferwall(*offerwall.paymentRef);
}

}  // namespace stelmaran
