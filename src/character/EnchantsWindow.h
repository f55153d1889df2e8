#pragma once
#include "ui/framework/WindowsMain.h"

namespace stelmaran {

class CharacterData;
class Enchants;

// The enchants of the hero, of one of its loadouts, or of a friend's.
class EnchantsWindow : public WindowsMain {
 public:
  void LoadDetails(std::shared_ptr<Enchants> set, bool canChange = false, bool ofLoadout = false,
                   std::shared_ptr<CharacterData> owner = {});

  std::shared_ptr<Enchants> enchants;
  bool changeable = false, isArmory = false;
  std::shared_ptr<CharacterData> friendCharData;

  COMPONENT(EnchantsWindow, WindowsMain)
};

}  // namespace stelmaran
