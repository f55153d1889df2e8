/*
 * Opens the window of services with tabs and the one with a plain list, both under SERVICE, and
 * stores what they show before CreateWindow runs. The arguments after the braces stand in the
 * order of each window's LoadDetails.
 */
#include "store/ServiceWindows.h"

#include "ui/framework/WindowGenerator.h"

namespace stelmaran {

ServiceWindow* WindowGenerator::NewServiceWindow(int tab, const ServiceRef* highlightedRef,
                                                 const Tiles& classes, int layer) {
  return Open<ServiceWindow>(SERVICE, {nullptr, classes, layer}, tab, highlightedRef);
}
ServiceListWindow* WindowGenerator::NewServiceListWindow(const std::string& name,
                                                         const std::vector<const ServiceRef*>& services,
                                                         const Tiles& classes, int layer) {
  return Open<ServiceListWindow>(SERVICE, {nullptr, classes, layer}, name, services);
}

void ServiceWindow::LoadDetails(int tab, const ServiceRef* highlighted) {
  // The tab has to be chosen before CreateWindow, so that the window is built with it.
  SetTab(tab, highlighted);
  ListenForBack();
  CreateWindow();
}

// Sets the two fields and builds nothing itself.
void ServiceWindow::SetTab(int tab, const ServiceRef* highlighted) {
  currentTab = tab;
  highlightedRef = highlighted;
}

void ServiceListWindow::LoadDetails(const std::string& title, const std::vector<const ServiceRef*>& offered) {
  name = title;
  services = offered;
  ListenForBack();
  CreateWindow();
}

}  // namespace stelmaran
