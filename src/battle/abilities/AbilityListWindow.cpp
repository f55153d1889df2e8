#include "battle/abilities/AbilityListWindow.h"

#include "battle/model/AbilityRef.h"
#include "ui/framework/WindowGenerator.h"

namespace stelmaran {

AbilityListWindow* AbilityListWindow::New(WindowGenerator& windows, const AbilityBook::Abilities& abilities,
                                          int power, float bonus, int layer) {
  return windows.Open<AbilityListWindow>(WindowGenerator::ABILITY, {.layer = layer}, abilities, power, bonus);
}

void AbilityListWindow::LoadDetails(AbilityBook::Abilities abilities, int power, float bonus) {
  std::ranges::stable_sort(abilities, {},
                           [](auto* ability) { return std::pair(ability->meterCost(), ability->id); });
  AbilityList::Rows rows;
  for (auto* ability : abilities)
    rows.push_back(std::make_shared<AbilityListModel>(ability, power, bonus, false));
  abilityList->InitList();
  abilityList->SetItems(std::move(rows));
  CreateWindow();
}

}  // namespace stelmaran
