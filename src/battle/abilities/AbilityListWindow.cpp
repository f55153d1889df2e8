/*
 * Builds a window that lists abilities by cost: the sorted abilities become row models carrying
 * the user's power and bonus, which fill the list before the window is created.
 */
#include "battle/abilities/AbilityListWindow.h"

#include "battle/model/AbilityRef.h"
#include "ui/framework/WindowGenerator.h"

namespace stelmaran {

AbilityListWindow* AbilityListWindow::New(WindowGenerator& windows, const AbilityBook::Abilities& abilities,
                                          AbilityPower user, WindowPlace place) {
  return windows.Open<AbilityListWindow>(WindowGenerator::ABILITY, place, abilities, user);
}

void AbilityListWindow::LoadDetails(AbilityBook::Abilities abilities, AbilityPower user) {
  // Abilities of equal cost go by id: cost 20 with id 7, cost 10, and cost 20 with id 3 come out
  // as the 10, then id 3, then id 7.
  std::ranges::stable_sort(abilities, {},
                           [](auto* ability) { return std::pair(ability->meterCost(), ability->id); });
  AbilityList::Rows rows;
  for (auto* ability : abilities)
    rows.push_back(std::make_shared<AbilityListModel>(ability, user.power, user.bonus, false));
  abilityList->InitList();
  abilityList->SetItems(std::move(rows));
  CreateWindow();
}

}  // namespace stelmaran
