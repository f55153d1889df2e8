#pragma once
#include "character/CharacterData.h"
#include "character/CharacterStats.h"
#include "ui/framework/WindowsMain.h"

namespace stelmaran {

// A player's hero, as others see it.
class CharacterProfileWindow : public WindowsMain {
 public:
  void LoadDetails(std::shared_ptr<CharacterData> hero, bool isOnline = false);
  void OverrideCharacterStats(int power, int stamina, int agility) { stats = {power, stamina, agility}; }

  std::shared_ptr<CharacterData> characterData;
  bool online = false;
  std::optional<CharacterStats> stats;  // shown in place of its own

  COMPONENT(CharacterProfileWindow, WindowsMain)
};

}  // namespace stelmaran
