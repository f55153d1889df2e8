#include "ui/menu/MenuInterfaceAutoPilotTile.h"

#include "data/Language.h"
#include "data/VariableBook.h"
#include "net/CharacterDALC.h"
#include "net/Project.h"
#include "startup/GameData.h"

namespace stelmaran {

void MenuInterfaceAutoPilotTile::Create() {
  LoadDetails(Language::GetString("ui_auto_pilot"),
              VariableBook::GetGameRequirement(GameRequirement::TYPE_AUTO_PILOT));
}

void MenuInterfaceAutoPilotTile::DoClick() {
  auto& hero = *GameData::instance().PROJECT->character;
  hero.autoPilot = !hero.autoPilot;
  CharacterDALC::instance().doSaveConfig(hero);
}

}  // namespace stelmaran
