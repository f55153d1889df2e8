// What stays on the screen while windows come and go, and the ways to a window that many screens share.
#include "core/Lookups.h"
#include "core/util/Interface.h"
#include "data/AppInfo.h"
#include "data/VariableBook.h"
#include "ui/framework/WindowGenerator.h"
#include "ui/framework/widgets/CurrencyBarFill.h"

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

void WindowGenerator::ShowServices(int tab) {
  auto* open = GetDialogByClass("ServiceWindow");
  if (!open || !open->Call("SetTab", tab)) NewServiceWindow(tab, nullptr, allTiles);
}
void WindowGenerator::ShowServiceType(int type) {
  if (!HasDialogByClass("ServiceListWindow")) NewServiceListWindow(type, Tiles{1, 0, 2, 3});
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
