#pragma once
#include "battle/abilities/AbilityList.h"
#include "battle/model/AbilityBook.h"
#include "ui/framework/WindowsMain.h"

namespace stelmaran {

// What the numbers in an ability's text come from.
struct AbilityPower {
  int power = 0;
  float bonus = 0;
};

// What a hero's gear or a mount lets him do, the cheapest first.
class AbilityListWindow : public WindowsMain {
 public:
  static AbilityListWindow* New(WindowGenerator& windows, const AbilityBook::Abilities& abilities,
                                AbilityPower user, WindowPlace place = {});
  void LoadDetails(AbilityBook::Abilities abilities, AbilityPower user);

 private:
  Ref<AbilityList> abilityList;
  COMPONENT(AbilityListWindow, WindowsMain, abilityList)
};

}  // namespace stelmaran
