#pragma once
#include "store/promo/PromoPager.h"
#include "store/shop/ShopItemTile.h"
#include "store/widgets/QuantityField.h"
#include "store/widgets/TabBar.h"
#include "ui/framework/WindowGenerator.h"

namespace stelmaran {

struct ShopTabRef;

// Sells items for gold, gems and real money. The first tab has the promotions and what is on sale; the others
// are those of the shop's book. A dungeon pauses while it is open.
class ShopWindow : public WindowsMain {
 public:
  enum : int { TAB_FEATURED, TAB_GEAR, TAB_BOOSTS, TAB_OTHER };

  static ShopWindow* New(WindowGenerator& windows, int defaultTab = TAB_FEATURED);
  void LoadDetails(int defaultTab);
  void SetTab(int index);
  void DoUpdate();
  void DoDestroy() override;

 private:
  static void AddEarnedItems(const ShopTabRef& tab);
  void CreateFeatured();
  void OnSaleChange();
  engine::Routine AwaitSaleChange();
  engine::Routine TurnPromos();
  void RestartPromos();
  int TutorialTab() const;  // -1 when no step is due
  void CheckTutorial();

  // The staff may look at the shop of the next two weeks.
  void OnDebugDateDropdown();
  void SetDebugDay(int day);
  PromoObject::Date debugDate() const;

  Ref<TabBar> tabBar;
  Ref<QuantityField> multiplierDropdown;
  Ref<Object> featured, debugDateDropdown;
  Ref<PromoPager> promoPager;
  Ref<ShopRotationTile> shopRotationTile;
  Ref<ShopList> saleList, shopList;
  engine::RoutineHandle promoTimer;
  bool promosTurn = true;  // until the player turns one
  int debugDay = 0;

  COMPONENT(ShopWindow, WindowsMain, tabBar, multiplierDropdown, featured, debugDateDropdown, promoPager,
            shopRotationTile, saleList, shopList, OnDebugDateDropdown)
};

}  // namespace stelmaran
