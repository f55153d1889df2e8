#include "store/services/ServicePanel.h"

#include "character/model/Character.h"
#include "core/Util.h"
#include "data/language/Language.h"
#include "data/language/LanguageLink.h"
#include "items/ItemScreens.h"
#include "items/model/goods/CurrencyBook.h"
#include "items/model/goods/ServiceRef.h"
#include "startup/Current.h"
#include "store/TransactionManager.h"
#include "ui/framework/WindowGenerator.h"

namespace stelmaran {

namespace {

// It is the hero's routine: the window may close meanwhile.
engine::Routine BuyServiceSoon(const ServiceRef* service, int currencyID, int cost) {
  co_await engine::RealSeconds(0.5);
  if (Character::Playing()) TransactionManager::instance().DoItemPurchase({service, currencyID, cost});
}

}  // namespace

ServicePanel::Rows ServicePanel::RowsOf(const std::vector<const ServiceRef*>& services,
                                        const ServiceRef* highlightedRef) {
  Rows rows;
  for (auto* service : services)
    rows.push_back(
        std::make_shared<ServiceListItemModel>(ServiceListItemModel{service, service == highlightedRef}));
  return rows;
}

void ServicePanel::LoadDetails(const Rows& rows) {
  if (auto* hero = Character::Playing(); Start() && hero)
    hero->AddListener(CharacterEvent::INVENTORY_CHANGE, this, &ServicePanel::UpdateButtons);
  SetItems(rows);
  if (auto shown = std::ranges::find_if(rows, &ServiceListItemModel::highlighted); shown != rows.end())
    ScrollTo(int(shown - rows.begin()), 0.5f, 0.5f);
  UpdateButtons();
}

void ServicePanel::UpdateViewsHolder(ServiceRow& row) {
  auto model = row.model = Data[row.itemIndex];
  const ServiceRef& service = *model->service;
  row.nameTxt->SetText(service.coloredName());
  row.descTxt->SetText(Util::ParseString(service.desc()));
  row.asset->sprite = service.GetSpriteIcon();
  row.price->ShowCurrency(service.GetPurchaseCurrencyRef()->id, std::to_string(service.GetServiceCost()));
  row.hover->ForceStart();
  row.hover->canGlow = model->highlighted;
  if (model->highlighted) row.hover->StartGlow();
}

void ServicePanel::OnBeforeRecycleOrDisableViewsHolder(ServiceRow& row, int) {
  row.model->highlighted = row.hover->canGlow;
  row.hover->StopGlowing();
}

void ServicePanel::OnItemClick(Object* row) {
  const ServiceRef* service = Data[HolderOf(row)->itemIndex]->service;
  const CurrencyRef& currency = *service->GetPurchaseCurrencyRef();
  int cost = service->GetServiceCost();
  Current::windows().NewPromptMessageWindow(
      {.title = Language::GetString(LanguageLink::UI_CONFIRM),
       .description =
           Language::GetString(LanguageLink::PURCHASE_CONFIRM,
                               {service->coloredName(), Util::NumberFormat(cost), currency.name()}),
       .okLabel = Language::GetString(LanguageLink::UI_YES),
       .cancelLabel = Language::GetString(LanguageLink::UI_NO),
       .onConfirm =
           [service, currencyID = currency.id, cost] {
             engine::Routines::Start(Character::Playing(), BuyServiceSoon(service, currencyID, cost));
           },
       .tiles = service->getCostClassesArray()});
}

int ServicePanel::GetServiceCurrency() const {
  auto refill = std::ranges::find_if(Data.rows, [](auto& row) { return row->service->getCurrencyID() > 0; });
  return refill == Data.rows.end() ? 0 : (*refill)->service->getCurrencyID();
}

void ServicePanel::UpdateButtons() {
  int currency = GetServiceCurrency();
  consumablesBtn->SetActive(currency && Character::Playing() && !ItemScreens::Refills(currency).empty());
}

void ServicePanel::OnConsumablesBtn() { ItemScreens::ShowRefills(GetServiceCurrency()); }

}  // namespace stelmaran
