// What stays on the screen while windows come and go, and the ways to a window that many screens share.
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
#include "items/model/goods/CurrencyBook.h"
#include "items/model/goods/ServiceRef.h"
#include "store/model/PaymentBook.h"
#include "store/payments/PaymentWindows.h"
#include "store/services/ServiceWindows.h"
#include "ui/framework/WindowGenerator.h"
#include "ui/framework/widgets/bars/CurrencyBarFill.h"

namespace stelmaran {

void WindowGenerator::SetCurrencyTiles(Object* credits, Object* gold, Object* energy, Object* tickets) {
  currencyTiles = {credits, gold, energy, tickets};
}

void WindowGenerator::ShowCurrencies(bool show) {
  bool services = show && VariableBook::GameRequirementMet(GameRequirement::TYPE_SERVICES);
  bool fights = VariableBook::GameRequirementMet(GameRequirement::TYPE_PVP);
  for (int i = 0; i < int(currencyTiles.size()); ++i)
    if (currencyTiles[i]) currencyTiles[i]->SetActive(services && (i != CURRENCY_TICKETS_TILE || fights));
  for (auto& tile : currencyTiles)
    if (auto* bar = tile && show ? tile->GetBelow<CurrencyBarFill>(true) : nullptr) bar->Init();
  RepositionCurrencyTiles();
}

// Around the middle of the screen: two and two, or gold in the middle of three.
void WindowGenerator::RepositionCurrencyTiles() {
  auto& [credits, gold, energy, tickets] = currencyTiles;
  if (!credits || !gold || !energy) return;
  auto half = [](auto& tile) { return tile->box().sizeDelta.x * tile->localScale().x / 2; };
  auto put = [](auto& tile, float x) { tile->SetAnchoredPosition({x, tile->box().anchoredPosition.y}); };
  float beside = half(gold) + half(credits) + 2;
  bool four = tickets && tickets->activeSelf();
  float middle = four ? -half(gold) - 1 : 0;
  put(gold, middle);
  put(credits, middle - beside);
  if (four) return put(energy, half(energy) + 1);
  energy->SetAnchoredPosition({beside, credits->box().anchoredPosition.y});
}

void WindowGenerator::ShowServices(int tab, const ServiceRef* highlightedRef) {
  if (auto* open = GetDialogByClass<ServiceWindow>()) return open->SetTab(tab);
  NewServiceWindow(tab, highlightedRef, allTiles);
}
void WindowGenerator::ShowServiceType(int type) {
  if (HasDialogByClass<ServiceListWindow>()) return;
  auto services = ServiceBook::GetServicesByType(type);
  engine::Log::Info(fmt::format("{} services of type {}", services.size(), type));
  NewServiceListWindow(
      ServiceRef::GetServiceName(type), services,
      {CURRENCY_GOLD_TILE, CURRENCY_CREDITS_TILE, CURRENCY_ENERGY_TILE, CURRENCY_TICKETS_TILE});
}

bool WindowGenerator::ShowNBP() {
  auto* offer = PaymentBook::GetFirstPaymentByType(PaymentRef::PAYMENT_TYPE_NBP);
  if (!offer || HasDialogByClass<PaymentNBPWindow>()) return false;
  NewPaymentNBPWindow(*offer);
  return true;
}

bool WindowGenerator::ShowNBPZ(int itemIndex) {
  auto* hero = Character::Playing();
  if (!hero) return false;
  auto offers = PaymentBook::GetAllPaymentsByTypeAndZone(PaymentRef::PAYMENT_TYPE_NBP, hero->zoneCompleted());
  if (offers.empty()) return false;
  itemIndex = std::clamp(itemIndex, 0, int(offers.size()) - 1);
  NewPaymentNBPWindow(*offers[itemIndex], offers, itemIndex);
  return true;
}

bool WindowGenerator::ShowBoosters(int itemIndex) {
  auto* hero = Character::Playing();
  if (!hero || hero->activeBoosters.empty()) return false;
  NewPaymentBoostersWindow(hero->activeBoosters, itemIndex);
  return true;
}

void WindowGenerator::ShowAdminTools() {
  auto* hero = Character::Playing();
  if (!hero || !hero->admin) return;
  if (hero->adminLoggedIn) {
    if (!HasDialogByClass("AdminWindow")) NewAdminWindow();
  } else if (!HasDialogByClass("AdminLoginWindow")) {
    NewAdminLoginWindow();
  }
}

void WindowGenerator::ShowFamiliar(int familiarID, bool mine) {
  if (auto* familiar = FamiliarBook::Lookup(familiarID))
    NewFamiliarWindow(familiar, FamiliarOwner{.isMe = mine});
}

void WindowGenerator::ShowCreditsPurchased(int credits, std::string_view type, const std::string& name,
                                           bool sendAnalytics) {
  constexpr int CURRENCY_CREDITS = 2;
  Items received{{CurrencyBook::Lookup(CURRENCY_CREDITS), credits}};
  ShowItems(received, {.name = name});
  if (sendAnalytics)
    PembroltAnalytics::trackEconomyTransaction({.type = type}, ItemData::parseSummary({}, received), credits,
                                               0);
}

Object* WindowGenerator::UpdateWindowZone(Object* theParent, int zoneID) {
  Object* map = AssetLoader::GetGameObjectAsset(AssetURL::GetZonePath(zoneID), theParent);
  if (!map) return nullptr;
  map->SetLocalScale(1);
  map->hasBox() ? map->SetAnchoredPosition({}) : map->SetLocalPosition({});
  return map;
}

void WindowGenerator::ShowPlatform() {
  constexpr std::pair<int, const char*> stores[] = {{AppInfo::PLATFORM_ANDROID, "android"},
                                                    {AppInfo::PLATFORM_IOS, "ios"}};
  for (auto [platform, name] : stores)
    if (AppInfo::platform == platform)
      Util::OpenURL(Lookups::Get().configText(fmt::format("stores/{}", name)));
}
void WindowGenerator::ShowForums() {
  Util::OpenURL(std::string(VariableBook::Get().gameForumsURL.value_or("")));
}

}  // namespace stelmaran
