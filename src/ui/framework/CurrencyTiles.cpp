#include "ui/framework/CurrencyTiles.h"

#include "data/VariableBook.h"
#include "ui/framework/widgets/bars/CurrencyBarFill.h"

namespace stelmaran {

void CurrencyTiles::SetCurrencyTiles(engine::Object* credits, engine::Object* gold, engine::Object* energy,
                                     engine::Object* tickets) {
  currencyTiles = {credits, gold, energy, tickets};
}

void CurrencyTiles::ShowCurrencies(bool show) {
  bool services = show && VariableBook::GameRequirementMet(GameRequirement::TYPE_SERVICES);
  bool fights = VariableBook::GameRequirementMet(GameRequirement::TYPE_PVP);
  for (int i = 0; i < int(currencyTiles.size()); ++i)
    if (currencyTiles[i]) currencyTiles[i]->SetActive(services && (i != CURRENCY_TICKETS_TILE || fights));
  for (auto& tile : currencyTiles)
    if (auto* bar = tile && show ? tile->GetBelow<CurrencyBarFill>(true) : nullptr) bar->Init();
  RepositionCurrencyTiles();
}

// Around the middle of the screen: two and two, or gold in the middle of three.
void CurrencyTiles::RepositionCurrencyTiles() {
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

}  // namespace stelmaran
