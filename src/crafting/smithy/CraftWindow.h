#pragma once
#include "crafting/smithy/CraftPanels.h"
#include "ui/menu/tiles/TileBadge.h"

namespace stelmaran {

class MenuInterfaceCraftTile;

// The smithy: four tabs to melt down, craft, upgrade and reforge, and the choice of the items that none of
// them may touch.
class CraftWindow : public WindowsMain {
 public:
  enum : int { TAB_EXCHANGE, TAB_TRADE, TAB_UPGRADE, TAB_REFORGE };

  static CraftWindow* New(WindowGenerator& windows, MenuInterfaceCraftTile* craftTile = nullptr,
                          WindowPlace place = {});
  void LoadDetails(MenuInterfaceCraftTile* tile);
  void SetTab(int tab);

 private:
  void OnLeaving() override;
  std::array<CraftPanel*, 4> panels() const;
  void DoUpdate();
  void UpdateTradeNotifications();
  void OnTabBtn(int tab);
  void OnLockBtn();

  // CraftTutorial.cpp
  void CheckTutorial();
  engine::Routine CheckTutorialSoon();
  bool CheckExchangeTutorial();  // false: it has no step that is due
  void PointAt(int step, Object* target);

  Ref<Button> exchangeTab, tradeBtn, upgradeBtn, reforgeBtn;
  Ref<TileBadge> tradeNotification;
  Ref<CraftExchangePanel> craftExchangePanel;
  Ref<CraftTradePanel> craftTradePanel;
  Ref<CraftUpgradePanel> craftUpgradePanel;
  Ref<CraftReforgePanel> craftReforgePanel;
  Ref<MenuInterfaceCraftTile> craftTile;
  int currentTab = -1;

  COMPONENT(CraftWindow, WindowsMain, exchangeTab, tradeBtn, upgradeBtn, reforgeBtn, tradeNotification,
            craftExchangePanel, craftTradePanel, craftUpgradePanel, craftReforgePanel, OnTabBtn, OnLockBtn)
};

}  // namespace stelmaran
