#include "battle/abilities/AbilityTile.h"
#include "battle/hud/BattleControls.h"
#include "battle/hud/BattleEntitySelectWindow.h"
#include "battle/hud/BattleUI.h"
#include "battle/model/BattleRecord.h"
#include "character/model/Character.h"
#include "data/language/Language.h"
#include "data/language/LanguageLink.h"
#include "engine/input/Input.h"
#include "engine/text/InputField.h"
#include "net/areas/BattleDALC.h"
#include "ui/framework/WindowGenerator.h"
#include "ui/menu/MenuInterfaceAutoPilotTile.h"
#include "ui/menu/tutorial/TutorialManager.h"

namespace stelmaran {

bool BattleControls::TakesKeys() const {
  return !TutorialManager::IsShowing() && battleUI && !battleUI->disabled();
}

void BattleControls::ReadKeys() {
  using engine::Input;
  if (GetLocked() || !TakesKeys() || engine::InputField::Selected()) return;
  for (int digit = 9; digit >= 1; --digit)
    if (Input::IsKeyReleased(std::to_string(digit)) || Input::IsKeyReleased(fmt::format("Keypad {}", digit)))
      return DoDigit(digit);
  if (Input::IsKeyReleased("E")) DoUseDamageGain();
}

void BattleControls::DoDigit(int digit) {
  if (noTargets || windows().HasDialogByClass("FamiliarWindow") ||
      windows().HasDialogByClass("CharacterProfileWindow"))
    return;
  if (auto* picker = windows().GetDialogByClass<BattleEntitySelectWindow>())
    return picker->DoSelectIndex(digit - 1);
  auto tile = std::ranges::find(abilityTiles, std::to_string(digit), [](auto& tile) { return tile->key(); });
  if (tile != abilityTiles.end() && (*tile)->clickable()) DoAbilitySelect(*(*tile)->abilityRef());
}

bool BattleControls::DoBack() {
  if (!TakesKeys()) return false;
  DoExitConfirm(false);
  return true;
}

bool BattleControls::DoForward() {
  if (!TakesKeys() || windows().HasDialogByClass("VictoryWindow")) return false;
  auto* tile = windows().GetBattleUI<MenuInterfaceAutoPilotTile>();
  auto& autoPilot = Character::Playing()->autoPilot;
  if (tile && tile->available() && !tile->grayscale()) autoPilot = !autoPilot;
  return true;
}

bool BattleControls::DoExitConfirm(bool clicked) {
  if (!clicked && Character::Playing()->autoPilot) MenuInterfaceAutoPilotTile::ForceClick();
  if (!battleUI->CanQuit()) return false;
  exitQuestion =
      windows().NewPromptMessageWindow({.title = Language::GetString(LanguageLink::UI_EXIT),
                                        .description = Language::GetString(LanguageLink::BATTLE_EXIT_CONFIRM),
                                        .onConfirm =
                                            [this] {
                                              if (record->completed) return;  // while he made up his mind
                                              BattleDALC::instance().doQuit().Forget();
                                              quits.Raise();
                                            },
                                        .asker = this});
  return true;
}

}  // namespace stelmaran
