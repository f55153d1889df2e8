#pragma once
#include "battle/abilities/AbilityList.h"
#include "battle/model/AbilityBook.h"
#include "ui/framework/WindowsMain.h"

namespace stelmaran {

// What a hero's gear or a mount lets him do, the cheapest first.
class AbilityListWindow : public WindowsMain {
 public:
  static AbilityListWindow* New(WindowGenerator& windows, const AbilityBook::Abilities& abilities, int power,
                                float bonus = 0, int layer = -1);
  void LoadDetails(AbilityBook::Abilities abilities, int power, float bonus);

 private:
  Ref<AbilityList> abilityList;
  COMPONENT(AbilityListWindow, WindowsMain, abilityList)
};

}  // namespace stelmaran
