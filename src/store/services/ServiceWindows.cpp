#include "store/services/ServiceWindows.h"

#include "data/ServiceBook.h"
#include "data/VariableBook.h"
#include "data/language/Language.h"
#include "data/language/LanguageLink.h"
#include "items/model/goods/CurrencyBook.h"
#include "session/Project.h"
#include "startup/GameData.h"
#include "store/payments/PaymentCreditsPanel.h"
#include "store/services/ServicePanel.h"
#include "store/widgets/TabBar.h"
#include "ui/framework/WindowGenerator.h"

namespace stelmaran {

namespace {

struct ServiceTab {
  int currencyID, serviceType;  // 0: none
  std::string_view emblem;
};
constexpr ServiceTab SERVICE_TABS[] = {
    {CurrencyRef::CURRENCY_CREDITS, 0, "assets/currency_icon/credits"},
    {CurrencyRef::CURRENCY_GOLD, ServiceRef::SERVICE_TYPE_GOLD, "assets/currency_icon/gold"},
    {CurrencyRef::CURRENCY_ENERGY, ServiceRef::SERVICE_TYPE_ENERGY, "assets/currency_icon/energy"},
    {CurrencyRef::CURRENCY_TICKETS, ServiceRef::SERVICE_TYPE_TICKETS, "assets/currency_icon/ticket"},
    {0, 0, "assets/menu/heroes"},
};

}  // namespace

ServiceWindow* ServiceWindow::New(WindowGenerator& windows, int tab, const ServiceRef* highlighted,
                                  WindowPlace place) {
  return windows.Open<ServiceWindow>(windows.SERVICE, place, tab, highlighted);
}

ServiceListWindow* ServiceListWindow::New(WindowGenerator& windows, const std::string& title,
                                          const std::vector<const ServiceRef*>& offered, WindowPlace place) {
  return windows.Open<ServiceListWindow>(windows.SERVICE, place, title, offered);
}

void ServiceWindow::LoadDetails(int tab, const ServiceRef* highlighted) {
  for (const auto& each : SERVICE_TABS)
    tabBar->Add(each.currencyID ? CurrencyRef::GetCurrencyName(each.currencyID)
                                : Language::GetString(LanguageLink::UI_OTHER));
  if (Character::Playing() && !VariableBook::GameRequirementMet(GameRequirement::TYPE_PVP))
    tabBar->Hide(TAB_TICKETS);
  tabBar->CHOSEN.Add(this, [this](int chosen) { SetTab(chosen); });
  SetTab(tab, highlighted);
  CreateWindow();
}

void ServiceWindow::SetTab(int tab, const ServiceRef* highlighted) {
  currentTab = std::clamp<int>(tab, TAB_CREDITS, TAB_OTHER);
  highlightedRef = highlighted;
  const ServiceTab& shown = SERVICE_TABS[currentTab];
  tabBar->Select(currentTab);
  emblem->sprite = engine::FindSprite(shown.emblem);
  paymentCreditsPanel->object()->SetActive(currentTab == TAB_CREDITS);
  servicePanel->object()->SetActive(currentTab != TAB_CREDITS);
  if (currentTab == TAB_CREDITS) return paymentCreditsPanel->LoadDetails();

  auto services =
      shown.serviceType ? ServiceBook::GetServicesByType(shown.serviceType) : ServiceBook::GetOtherServices();
  const auto& rows =
      rowsOfTab.try_emplace(currentTab, ServicePanel::RowsOf(services, highlighted)).first->second;
  tabBar->Select(currentTab, *servicePanel, [&] { servicePanel->LoadDetails(rows); });
}

void ServiceWindow::DoDestroy() {
  auto& project = GameData::instance().PROJECT;
  if (project && project->dungeon) windows().ShowCurrencies(false);
  WindowsMain::DoDestroy();
}

void ServiceListWindow::LoadDetails(const std::string& title, const std::vector<const ServiceRef*>& offered) {
  name = title;
  services = offered;
  topperTxt->SetText(name);
  servicePanel->LoadDetails(ServicePanel::RowsOf(services));
  CreateWindow();
}

}  // namespace stelmaran
