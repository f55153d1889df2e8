/*
 * Opens the enchants window in two ways, for the worn enchants and for those of a loadout, and
 * both end in LoadDetails. The first leaves isArmory false and sets no friend.
 */
#include "character/EnchantsWindow.h"

#include "ui/framework/WindowGenerator.h"

namespace stelmaran {

// What the window opens while it is set up finds it already.
void WindowGenerator::NewEnchantsWindow(std::shared_ptr<Enchants> enchants, bool changeable,
                                        Object* dialogParent, int layer) {
  OpenWith<EnchantsWindow>(ENCHANT, {dialogParent, {}, layer}, [&](auto& window) {
    enchantsWindow = &window;
    window.LoadDetails(enchants, changeable);
  });
}

void WindowGenerator::NewArmoryEnchantsWindow(std::shared_ptr<Enchants> enchants, bool changeable,
                                              Object* dialogParent, int layer,
                                              std::shared_ptr<CharacterData> friendCharData) {
  OpenWith<EnchantsWindow>(ENCHANT, {dialogParent, {}, layer}, [&](auto& window) {
    // The pointer is stored before LoadDetails runs, because CreateWindow is called from there.
    enchantsWindow = &window;
    window.LoadDetails(enchants, changeable, true, friendCharData);
  });
}

void EnchantsWindow::LoadDetails(std::shared_ptr<Enchants> set, bool canChange, bool ofLoadout,
                                 std::shared_ptr<CharacterData> owner) {
  // The window shares the set with its caller instead of copying it. All fields are filled before
  // CreateWindow, so that the set-up never meets those of an earlier state.
  enchants = std::move(set);
  changeable = canChange;
  isArmory = ofLoadout;
  friendCharData = std::move(owner);
  ListenForBack();
  CreateWindow();
}

}  // namespace stelmaran
