#pragma once
#include "session/ProjectContext.h"

namespace engine {
class Object;
}

namespace stelmaran {

class ZoneWindow;
struct LinkedAccount;
struct Feature;
class WindowsMain;

// Opens the windows of the game's features, the same way from everywhere: one of each, and the first time
// behind the dialog that introduces it. With a parent it opens as its child.
class ProjectWindows : public virtual ProjectContext {
 public:
  using Parent = engine::Object*;
  void Open(const Feature& feature, Parent parent = nullptr, int detail = -1);
  void OpenIfMet(const Feature& feature);  // else the player learns what it needs
  void ShowBrawlWindow(Parent parent = nullptr);
  void ShowFusionWindow(Parent parent = nullptr);
  void ShowFishingShop(Parent parent = nullptr);
  void ShowEventSalesShop(Parent parent = nullptr);
  void ShowFamiliarStableWindow(Parent parent = nullptr);
  void ShowAugmentsWindow(Parent parent = nullptr);
  void ShowMountWindow() {}  // mounts have no window of their own: the hero's leads to them
  void ShowGuildWindow();
  void ShowZoneWindow(bool defeated = false);
  void ShowFishingMode();  // not for whoever is about to fight

  // Two ways to play in a town-type scene without the rest of the interface.
  void ToggleFishingMode();
  void ToggleGuildHallEditMode();
  bool guildHallEditMode() const { return editsGuildHall; }

  void AddMenuInterface();
  void clearMenuInterface();
  void hideMenuContainer();
  void showMenuContainer();

  void doLogoutConfirm();
  void doPlatformLink(const LinkedAccount& account, int selectedCharID);

  // ---- The game's own interface names these too, but nobody in the game calls them.
  void ShowPvPWindow();
  void ShowGauntletWindow(Parent parent = nullptr);
  void ShowGvGWindow(Parent parent = nullptr);
  void ShowInvasionWindow(Parent parent = nullptr);
  void ShowRaidWindow(Parent parent = nullptr);
  void ShowRiftWindow(Parent parent = nullptr);
  void ShowGvEWindow(Parent parent = nullptr, int nodeID = -1);
  void ShowFishingWindow(Parent parent = nullptr);
  void ShowEnchantsWindow(Parent parent = nullptr);
  void ShowShopWindow();

 private:
  void OpenWindow(std::string_view window, Parent parent = nullptr, int detail = -1);  // the feature's
  void ShowInterface(bool show, std::string_view spared = {});  // all but the mode's own

  engine::Ref<ZoneWindow> zoneWindow;
  bool fishes = false, editsGuildHall = false;
};

}  // namespace stelmaran
