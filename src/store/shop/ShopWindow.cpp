#include "store/shop/ShopWindow.h"

#include "data/AppInfo.h"
#include "data/VariableBook.h"
#include "data/language/Language.h"
#include "data/language/LanguageLink.h"
#include "items/model/goods/BoosterBook.h"
#include "items/model/goods/ConsumableRef.h"
#include "session/Project.h"
#include "startup/GameData.h"
#include "store/model/ShopBook.h"
#include "ui/framework/widgets/lists/DropdownList.h"
#include "ui/menu/tutorial/TutorialManager.h"

namespace stelmaran {

namespace {

std::string ShopDayTitle(int day) {
  std::chrono::year_month_day date(std::chrono::floor<std::chrono::days>(DateRef::Now()) +
                                   std::chrono::days(day));
  return fmt::format("{}/{}/{}", unsigned(date.month()), unsigned(date.day()), int(date.year()));
}

std::function<void()> PromoAction(const ItemRef* item) {
  if (!item) return {};
  return [item] { ShopItemTile::BuyOrView(*item); };
}

}  // namespace

ShopWindow* ShopWindow::New(WindowGenerator& windows, int defaultTab) {
  return windows.Open<ShopWindow>(windows.SHOP_WINDOW, WindowPlace().Showing(windows.allTiles), defaultTab);
}

void ShopWindow::LoadDetails(int defaultTab) {
  Character& hero = *Character::Playing();
  hero.AddListener(CharacterEvent::SHOP_ROTATION_ID_CHANGE, this, &ShopWindow::DoUpdate);
  multiplierDropdown->CHANGE.Add(this, &ShopWindow::DoUpdate);
  promoPager->TURNED_BY_HAND.Add(this, [this] {
    promosTurn = false;
    promoTimer.Stop();
  });
  tabBar->CHOSEN.Add(this, &ShopWindow::SetTab);
  tabBar->Add(Language::GetString(LanguageLink::SHOP_TAB_PRIMARY_NAME));
  for (const auto& tab : ShopBook::tabs()) tabBar->Add(Language::GetString(tab.name));
  debugDateDropdown->SetActive(hero.admin);
  SetDebugDay(0);
  SetTab(TutorialTab() >= 0 ? TutorialTab() : defaultTab);
  StartRoutine(AwaitSaleChange());

  SCROLL_IN_COMPLETE.Add(this, &ShopWindow::CheckTutorial);
  PauseDungeon();
  windows().ShowCurrencies(true);
  CreateWindow();
}

void ShopWindow::DoDestroy() {
  if (auto& project = GameData::instance().PROJECT; project && project->dungeon)
    windows().ShowCurrencies(false);
  WindowsMain::DoDestroy();
}

void ShopWindow::SetTab(int index) {
  bool ofBook = index > TAB_FEATURED && index < tabBar->count();
  tabBar->Select(index);
  featured->SetActive(index == TAB_FEATURED);
  shopList->object()->SetActive(ofBook);
  if (ofBook) {
    const ShopTabRef& tab = ShopBook::tabs()[index - 1];
    if (index == TAB_OTHER) AddEarnedItems(tab);
    tabBar->Select(index, *shopList, [&] { shopList->Show(tab.items); });
  }
  RestartPromos();
  DoUpdate();
}

void ShopWindow::DoUpdate() {
  int qty = multiplierDropdown->qty();
  shopRotationTile->DoUpdate(qty);
  for (auto& list : {saleList, shopList}) list->SetQty(qty);
}

// The offers for winners of events, and the looks of boosters that have ended.
void ShopWindow::AddEarnedItems(const ShopTabRef& tab) {
  const Character& hero = *Character::Playing();
  auto add = [&](const ItemRef* item) {
    if (item && !ItemRef::listHasItem(tab.items, item)) tab.items.Now().push_back(item);
  };
  for (const auto& offer : ShopBook::progressionOffers())
    if (auto* prize = dynamic_cast<const ConsumableRef*>(offer.itemRef))
      if (prize->eventRequired != 0 && std::ranges::count(hero.eventsWon, prize->eventRequired)) add(prize);
  for (auto* booster : hero.passiveBoosters)
    for (const auto& look : booster->cosmetics) add(look.itemRef());
}

// ---- the first tab

void ShopWindow::CreateFeatured() {
  auto date = debugDate().value_or(DateRef::Now());
  std::vector<PromoPager::Page> pages;
  for (const auto& promo : ShopBook::promos())
    if (promo.getActive(date) || AppInfo::TESTING) pages.push_back({&promo, PromoAction(promo.itemRef)});
  promoPager->SetPages(std::move(pages), PromoObject::SHOP, debugDate());
  promosTurn = true;
  RestartPromos();

  std::vector<const ItemRef*> items;
  for (const auto& sale : ShopBook::sales())
    if (sale.getActive(date) || AppInfo::TESTING) items.push_back(sale.itemRef);
  saleList->Show(items);
}

void ShopWindow::OnSaleChange() {
  CreateFeatured();
  DoUpdate();
}

// A sale counts from the millisecond after its start.
engine::Routine ShopWindow::AwaitSaleChange() {
  while (int64_t milliseconds = ShopBook::GetSaleChangeMilliseconds()) {
    co_await engine::RealSeconds(double(milliseconds + 1) / 1000);
    OnSaleChange();
  }
}

void ShopWindow::RestartPromos() {
  promoTimer.Stop();
  if (promosTurn && featured->activeSelf() && promoPager->pageCount() > 1)
    promoTimer = StartRoutine(TurnPromos());
}

engine::Routine ShopWindow::TurnPromos() {
  while (int64_t delay = VariableBook::Get().shopPromoScrollDelay) {
    co_await engine::RealSeconds(double(delay) / 1000);
    promoPager->ScrollToPage(1, false);
  }
}

// ---- the tutorial

int ShopWindow::TutorialTab() const {
  if (!TutorialManager::CanShow() || Character::Playing()->tutorial.GetState(Tutorial::SHOP_ITEM_TILE))
    return -1;
  auto found = std::ranges::find_if(ShopBook::tabs(), &ShopTabRef::getTutorialShopItem);
  return found == ShopBook::tabs().end() ? -1 : found->id + 1;
}

void ShopWindow::CheckTutorial() {
  if (TutorialTab() < 0) return;
  SetTab(TutorialTab());
  auto* tile = shopList->Reveal(VariableBook::Get().tutorialShopItem);
  if (!tile) return;
  tile->setShine(false);
  TutorialManager::ShowStep(Tutorial::SHOP_ITEM_TILE, tile->object(), {.funcSameAsTargetFunc = true});
}

// ---- the staff's date

PromoObject::Date ShopWindow::debugDate() const {
  if (debugDay == 0) return {};
  return DateRef::Now() + std::chrono::days(debugDay);
}

void ShopWindow::SetDebugDay(int day) {
  debugDay = day;
  debugDateDropdown->GetBelow<Text>(true)->SetText(ShopDayTitle(day));
  OnSaleChange();
}

void ShopWindow::OnDebugDateDropdown() {
  constexpr int DEBUG_DATE_DROPDOWN_LENGTH = 14;
  std::vector<MyDropdownItemModel> days;
  for (int day = 0; day < DEBUG_DATE_DROPDOWN_LENGTH; ++day) days.push_back({day, ShopDayTitle(day)});
  Choose("Debug Date", days, debugDay, [this](const MyDropdownItemModel& day) { SetDebugDay(day.id); });
}

}  // namespace stelmaran
