#include "store/videos/VipGorWindows.h"

#include "core/Util.h"
#include "data/AppInfo.h"
#include "data/language/Language.h"
#include "data/language/LanguageLink.h"
#include "engine/ui/list/List.h"
#include "items/icon/ItemIcon.h"
#include "items/model/goods/ConsumableRef.h"
#include "session/Project.h"
#include "startup/Current.h"
#include "store/model/AdGor.h"
#include "store/model/ShopBook.h"
#include "store/payments/PaymentWindows.h"
#include "store/widgets/PriceTag.h"
#include "ui/framework/WindowGenerator.h"

namespace stelmaran {

namespace {

const bool vipThanked = [] {
  AdGor::thankForPurchase = [](const ConsumableRef* booster) {
    Current::windows().NewVipGorSuccessWindow(booster);
  };
  return true;
}();

}  // namespace

void VipGorList::UpdateViewsHolder(VipGorRow& row) {
  const ShopSaleRef& offer = **Data[row.itemIndex];
  const ItemRef& item = *offer.itemRef;
  bool onSale = !item.getPaymentData() && offer.mult != 1;
  row.nameTxt->SetText(item.coloredName());
  row.descTxt->SetText(Util::ParseString(item.desc()));
  row.asset->sprite = item.GetSpriteIcon();
  row.price->ShowItem(item, 1, onSale);
  row.ribbon->SetActive(onSale || !item.box().empty());
  row.ribbonTxt->SetText(Util::ToUpper(Language::GetString(LanguageLink::UI_BEST)));
}

void VipGorList::OnRowClick(Object* row) {
  Current::windows().ShowCustomPayment((*Data[HolderOf(row)->itemIndex])->itemRef->getPaymentRef());
}

VipGorWindow* VipGorWindow::New(WindowGenerator& windows, const ItemRef*, WindowPlace place) {
  return windows.Open<VipGorWindow>(windows.VIPGOR, place);
}

void VipGorWindow::LoadDetails() {
  topperTxt->SetText(Util::ToUpper(Language::GetString(LanguageLink::UI_VIPGOR)));
  VipGorList::Rows rows;
  for (const auto& offer : ShopBook::vipgor())
    if (offer.itemRef && (offer.getActive() || AppInfo::TESTING))
      rows.push_back(std::make_shared<const ShopSaleRef*>(&offer));
  vipGorList->Start();
  vipGorList->SetItems(std::move(rows));
  PauseDungeon();
  CreateWindow();
}

void VipGorWindow::OnHelpBtn() {
  windows().NewTextWindow(Language::GetString(LanguageLink::VIPGOR_HELP_TITLE),
                          Util::parseMultiLine(Language::GetString(LanguageLink::VIPGOR_HELP_DESC)));
}

// ---- the thanks

VipGorSuccessWindow* VipGorSuccessWindow::New(WindowGenerator& windows, const ConsumableRef* item,
                                              WindowPlace place) {
  return windows.Open<VipGorSuccessWindow>(windows.VIPGOR, place, item);
}

void VipGorSuccessWindow::LoadDetails(const ConsumableRef* item) {
  itemTxt->SetText(item->coloredName());
  icon->SetItemData(ItemData(item, 1));
  icon->SetItemActionType(ItemActionBase::TYPE_NONE);
  AddBG(0.9f);
  ListenForForward([this] { OnClose(); });
  Get<engine::GroupAlpha>()->alpha = 0;
  engine::Tween::Alpha(Get<engine::GroupAlpha>(), 1, 0.5f).Delay(0.1f).Ease(engine::Easing::Linear);
  CreateWindow({.scroll = false});
  Enable();
  PlaySound("levelup");
}

void VipGorSuccessWindow::OnClose() {
  if (std::exchange(fading, true)) return;
  WindowsMain::OnClose();
  engine::Tween::Alpha(Get<engine::GroupAlpha>(), 0, 0.5f).Then(this, [this] { DoDestroy(); });
}

}  // namespace stelmaran
