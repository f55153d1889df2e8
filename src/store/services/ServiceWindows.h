#pragma once
#include "store/payments/PaymentCreditsPanel.h"
#include "store/services/ServicePanel.h"
#include "store/widgets/TabBar.h"
#include "ui/framework/WindowsMain.h"

namespace stelmaran {

class ServiceRef;

// Sells currencies and refills, a tab for each.
class ServiceWindow : public WindowsMain {
 public:
  enum : int { TAB_CREDITS, TAB_GOLD, TAB_ENERGY, TAB_TICKETS, TAB_OTHER };

  static ServiceWindow* New(WindowGenerator& windows, int tab, const ServiceRef* highlighted = nullptr,
                            WindowPlace place = {});
  void LoadDetails(int tab = TAB_CREDITS, const ServiceRef* highlighted = nullptr);
  void SetTab(int tab, const ServiceRef* highlighted = nullptr);
  void DoDestroy() override;

  int currentTab = -1;
  const ServiceRef* highlightedRef = nullptr;

 private:
  Ref<TabBar> tabBar;
  Ref<ServicePanel> servicePanel;
  Ref<PaymentCreditsPanel> paymentCreditsPanel;
  Ref<Image> emblem;
  std::map<int, ServicePanel::Rows> rowsOfTab;  // as at its first showing, with that highlight

  COMPONENT(ServiceWindow, WindowsMain, tabBar, servicePanel, paymentCreditsPanel, emblem)
};

// Sells the services of one type.
class ServiceListWindow : public WindowsMain {
 public:
  static ServiceListWindow* New(WindowGenerator& windows, const std::string& title,
                                const std::vector<const ServiceRef*>& offered, WindowPlace place = {});
  void LoadDetails(const std::string& title, const std::vector<const ServiceRef*>& offered);

  std::string name;
  std::vector<const ServiceRef*> services;

 private:
  Ref<Text> topperTxt;
  Ref<ServicePanel> servicePanel;

  COMPONENT(ServiceListWindow, WindowsMain, topperTxt, servicePanel)
};

}  // namespace stelmaran
