#include "ui/menu/MenuInterfaceAutoPilotTile.h"

#include "net/CharacterDALC.h"
#include "net/Project.h"
#include "startup/GameData.h"

namespace stelmaran {

void MenuInterfaceAutoPilotTile::ForceClick() {
  auto& hero = *GameData::instance().PROJECT->character;
  hero.autoPilot = !hero.autoPilot;
  CharacterDALC::instance().doSaveConfig(hero);
}

}  // namespace stelmaran
