/*
 * Opens the windows, pages and zone maps that other screens ask for. The window methods gather
 * what a window needs, from the static books or from the hero in play, and hand it to the window
 * generator that Current holds. No state is kept here between calls: where it matters whether a
 * window is open already, the generator is asked each time. Where there is nothing to show, the
 * methods return before they open anything.
 */
#include "ui/framework/WindowShortcuts.h"

#include "admin/AdminLoginWindow.h"
#include "admin/AdminWindow.h"
#include "assets/AssetLoader.h"
#include "character/model/Character.h"
#include "companions/familiars/FamiliarWindow.h"
#include "companions/model/FamiliarBook.h"
#include "core/Lookups.h"
#include "core/analytics/PembroltAnalytics.h"
#include "core/util/Interface.h"
#include "data/AppInfo.h"
#include "data/ServiceBook.h"
#include "data/VariableBook.h"
#include "data/language/Language.h"
#include "items/lists/ItemListWindow.h"
#include "items/model/goods/CurrencyBook.h"
#include "items/model/goods/ServiceRef.h"
#include "startup/Current.h"
#include "store/model/PaymentBook.h"
#include "store/payments/PaymentWindows.h"
#include "store/services/ServiceWindows.h"
#include "ui/framework/WindowGenerator.h"

namespace stelmaran {

namespace {

// Null means that no window of that class is open, so callers use the result both as a test and as
// the window to switch.
template <class Window>
Window* OpenOne() {
  return Current::windows().GetDialogByClass<Window>();
}

}  // namespace

// ---- items

ItemListWindow* WindowShortcuts::ShowItems(const ItemData::List& items, const ItemListing& how) {
  return Current::windows().NewItemListWindow(items, how);
}

void WindowShortcuts::ShowCreditsPurchased(int credits, std::string_view type, const std::string& name,
                                           bool sendAnalytics) {
  // One list feeds both the window and the analytics, so the two can't differ about what was
  // received.
  ItemData::List received{{CurrencyBook::Lookup(CurrencyRef::CURRENCY_CREDITS), credits}};
  ShowItems(received, {.name = name});
  if (sendAnalytics)
    PembroltAnalytics::trackEconomyTransaction({.type = type}, ItemData::parseSummary({}, received), credits,
                                               0);
}

void WindowShortcuts::ShowFamiliar(int familiarID, bool mine) {
  if (auto* familiar = FamiliarBook::Lookup(familiarID))
    Current::windows().NewFamiliarWindow(familiar, FamiliarOwner{.isMe = mine});
}

// ---- the store

void WindowShortcuts::ShowServices(int tab, const ServiceRef* highlightedRef) {
  // An open store window only changes its tab; highlightedRef has no effect then.
  if (auto* open = OpenOne<ServiceWindow>()) return open->SetTab(tab);
  Current::windows().NewServiceWindow(tab, highlightedRef, WindowPlace().Showing(CurrencyTiles::allTiles));
}

void WindowShortcuts::ShowServiceType(int type) {
  // An open list stays as it is, even if it was opened for another type.
  if (OpenOne<ServiceListWindow>()) return;
  auto services = ServiceBook::GetServicesByType(type);
  engine::Log::Info(fmt::format("{} services of type {}", services.size(), type));
  Current::windows().NewServiceListWindow(ServiceRef::GetServiceName(type), services,
                                          WindowPlace().Showing(CurrencyTiles::allTiles));
}

bool WindowShortcuts::ShowNBP() {
  auto* offer = PaymentBook::GetFirstPaymentByType(PaymentRef::PAYMENT_TYPE_NBP);
  // False can also mean that the offer exists but its window is open already.
  if (!offer || OpenOne<PaymentNBPWindow>()) return false;
  Current::windows().NewPaymentNBPWindow(*offer);
  return true;
}

bool WindowShortcuts::ShowNBPZ(int itemIndex) {
  auto* hero = Character::Playing();
  if (!hero) return false;
  auto offers = PaymentBook::GetAllPaymentsByTypeAndZone(PaymentRef::PAYMENT_TYPE_NBP, hero->zoneCompleted());
  // This has to come before the clamp: without offers the upper bound would be -1, below the lower
  // bound 0, which std::clamp doesn't allow.
  if (offers.empty()) return false;
  // With three offers an index of 5 becomes 2, and -1 becomes 0.
  itemIndex = std::clamp(itemIndex, 0, int(offers.size()) - 1);
  Current::windows().NewPaymentNBPWindow(*offers[itemIndex], offers, itemIndex);
  return true;
}

bool WindowShortcuts::ShowBoosters(int itemIndex) {
  auto* hero = Character::Playing();
  // No hero in play and a hero without active boosters both count as nothing to show.
  if (!hero || hero->activeBoosters.empty()) return false;
  Current::windows().NewPaymentBoostersWindow(hero->activeBoosters, itemIndex);
  return true;
}

// ---- the game itself

void WindowShortcuts::ShowAdminTools() {
  auto* hero = Character::Playing();
  if (!hero || !hero->admin) return;
  // The admin flag lets the hero in at all; this one only chooses between the tools and the login.
  // Either window is opened once at most.
  if (hero->adminLoggedIn) {
    if (!OpenOne<AdminWindow>()) Current::windows().NewAdminWindow();
  } else if (!OpenOne<AdminLoginWindow>()) {
    Current::windows().NewAdminLoginWindow();
  }
}

void WindowShortcuts::ShowPlatform() {
  constexpr std::pair<int, const char*> stores[] = {{AppInfo::PLATFORM_ANDROID, "android"},
                                                    {AppInfo::PLATFORM_IOS, "ios"}};
  // On Android the address is looked up under "stores/android". On a platform that isn't in the
  // table nothing matches, and no page opens.
  for (auto [platform, name] : stores)
    if (AppInfo::platform == platform)
      Util::OpenURL(Lookups::Get().configText(fmt::format("stores/{}", name)));
}
void WindowShortcuts::ShowForums() {
  Util::OpenURL(std::string(VariableBook::Get().gameForumsURL.value_or("")));
}

Object* WindowShortcuts::UpdateWindowZone(Object* theParent, int zoneID) {
  Object* map = AssetLoader::GetGameObjectAsset(AssetURL::GetZonePath(zoneID), theParent);
  if (!map) return nullptr;
  map->SetLocalScale(1);
  // A map with a box is placed by its anchors, one without by its plain local position.
  map->hasBox() ? map->SetAnchoredPosition({}) : map->SetLocalPosition({});
  return map;
}

}  // namespace stelmaran
