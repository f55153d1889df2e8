#pragma once
#include "ui/framework/WindowsMain.h"

namespace stelmaran {

class ServiceRef;

// Sells currencies and refills, a tab for each.
class ServiceWindow : public WindowsMain {
 public:
  enum : int { TAB_CREDITS, TAB_GOLD, TAB_ENERGY, TAB_TICKETS, TAB_OTHER };

  void LoadDetails(int tab = TAB_CREDITS, const ServiceRef* highlighted = nullptr);
  void SetTab(int tab, const ServiceRef* highlighted = nullptr);

  int currentTab = TAB_CREDITS;
  const ServiceRef* highlightedRef = nullptr;

  COMPONENT(ServiceWindow, WindowsMain)
};

// Sells the services of one type.
class ServiceListWindow : public WindowsMain {
 public:
  void LoadDetails(const std::string& title, const std::vector<const ServiceRef*>& offered);

  std::string name;
  std::vector<const ServiceRef*> services;

  COMPONENT(ServiceListWindow, WindowsMain)
};

}  // namespace stelmaran
