#pragma once
#include "ui/framework/ItemListing.h"
#include "ui/framework/WindowsMain.h"

namespace stelmaran {

class ItemData;
class ItemListWindow;
class ServiceRef;

// The ways to a window that many screens share. One that exists once is switched instead. Flags tell whether
// there was anything to show.
class WindowShortcuts {
 public:
  ItemListWindow* ShowItems(const std::vector<ItemData>& items, const ItemListing& how = {});
  void ShowCreditsPurchased(int credits, std::string_view type, const std::string& name = "",
                            bool sendAnalytics = true);
  void ShowFamiliar(int familiarID, bool mine = false);

  void ShowServices(int tab, const ServiceRef* highlightedRef = nullptr);
  void ShowServiceType(int type);
  bool ShowNBP();                    // the first offer for new players
  bool ShowNBPZ(int itemIndex = 0);  // those of the zone that the hero has completed last
  bool ShowBoosters(int itemIndex = 0);

  void ShowAdminTools();
  void ShowPlatform();  // the game's page in the store of this platform
  void ShowForums();
  Object* UpdateWindowZone(Object* theParent, int zoneID);  // puts the zone's map there, if it has one
};

}  // namespace stelmaran
