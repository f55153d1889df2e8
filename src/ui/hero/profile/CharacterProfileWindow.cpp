/*
 * Opens a hero's profile window and stores the shared hero and the online flag before CreateWindow
 * runs, so that both are in place while it is built; the window shares ownership of the hero.
 */
#include "ui/hero/profile/CharacterProfileWindow.h"

#include "ui/framework/WindowGenerator.h"

namespace stelmaran {

CharacterProfileWindow* WindowGenerator::NewCharacterProfileWindow(
    std::shared_ptr<CharacterData> characterData, bool online, int layer, Object* dialogParent) {
  return Open<CharacterProfileWindow>(CHARACTER, {dialogParent, {}, layer}, characterData, online);
}

void CharacterProfileWindow::LoadDetails(std::shared_ptr<CharacterData> hero, bool isOnline) {
  characterData = std::move(hero);
  online = isOnline;
  ListenForBack();
  CreateWindow();
}

}  // namespace stelmaran
