/*
 * Opens two list windows through WindowGenerator and fills them. The arguments after the window
 * options match LoadDetails in number and order, so a change to one signature needs the same
 * change in the other.
 */
#include "ui/hero/profile/CharacterListWindows.h"

#include "ui/framework/WindowGenerator.h"

namespace stelmaran {

CharacterInfoListWindow* WindowGenerator::NewCharacterInfoListWindow(
    const std::vector<CharacterInfoData>& info, const std::string& name, Object* dialogParent, int layer) {
  return Open<CharacterInfoListWindow>(CHARACTER, {dialogParent, {}, layer}, info, name);
}
CharactersSearchListWindow* WindowGenerator::NewCharactersSearchListWindow(
    const std::vector<CharacterHeroTagData>& list, int total, bool showSelect,
    std::function<void(const std::string&)> selectCallback, Object* dialogParent, int layer) {
  return Open<CharactersSearchListWindow>(CHARACTER, {dialogParent, {}, layer}, list, total, showSelect,
                                          selectCallback);
}

void CharacterInfoListWindow::LoadDetails(const std::vector<CharacterInfoData>& sections,
                                          const std::string& title) {
  // The fields are set before CreateWindow, so that they hold the new data while the window is
  // built.
  info = sections;
  name = title;
  ListenForBack();
  CreateWindow();
}

void CharactersSearchListWindow::LoadDetails(const std::vector<CharacterHeroTagData>& found, int count,
                                             bool selects, Select onSelect) {
  list = found;
  total = count;
  showSelect = selects;
  // The callback came by value and can be moved; the list came by reference and is copied, so the
  // caller's own stays untouched.
  selectCallback = std::move(onSelect);
  ListenForBack();
  CreateWindow();
}

}  // namespace stelmaran
