#pragma once
#include "character/CharacterHeroTagData.h"
#include "character/CharacterInfoData.h"
#include "ui/framework/WindowsMain.h"

namespace stelmaran {

// Sections of names and values about a hero.
class CharacterInfoListWindow : public WindowsMain {
 public:
  void LoadDetails(const std::vector<CharacterInfoData>& sections, const std::string& title = "");

  std::vector<CharacterInfoData> info;
  std::string name;

  COMPONENT(CharacterInfoListWindow, WindowsMain)
};

// The heroes who bear one name.
class CharactersSearchListWindow : public WindowsMain {
 public:
  using Select = std::function<void(const std::string& nameAndHerotag)>;
  void LoadDetails(const std::vector<CharacterHeroTagData>& found, int count, bool selects = false,
                   Select onSelect = {});

  std::vector<CharacterHeroTagData> list;
  int total = 0;  // of whom the list may hold a part
  bool showSelect = false;
  Select selectCallback;

  COMPONENT(CharactersSearchListWindow, WindowsMain)
};

}  // namespace stelmaran
