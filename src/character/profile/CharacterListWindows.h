#pragma once
#include "character/info/CharacterInfoTile.h"
#include "character/model/others/CharacterHeroTagData.h"
#include "engine/ui/list/List.h"

namespace stelmaran {

// Any sections of names and values: former names, odds, contributions.
class CharacterInfoListWindow : public InfoSectionsWindow {
 public:
  static CharacterInfoListWindow* New(WindowGenerator& windows,
                                      const std::vector<CharacterInfoData>& sections,
                                      const std::string& title = "", WindowPlace place = {});
  void LoadDetails(const std::vector<CharacterInfoData>& sections, const std::string& title = "");

  std::vector<CharacterInfoData> info;

  COMPONENT(CharacterInfoListWindow, InfoSectionsWindow)
};

struct CharacterSearchRow : engine::ViewsHolder {
  Ref<Text> nameTxt;
  Ref<Object> selectBtn;
  MEMBERS(CharacterSearchRow, (nameTxt, "NameTxt"), (selectBtn, "SelectBtn"))
};

// Heroes by name, herotag and level. A row opens its hero's card.
class CharactersSearchList : public engine::List<CharacterHeroTagData, CharacterSearchRow> {
 public:
  ObjectEvent<const CharacterHeroTagData&> SELECT, SHOW;
  bool showSelect = false;

 private:
  void UpdateViewsHolder(CharacterSearchRow& row) override;
  void OnClickSelect(Object* button) { SELECT.Raise(*Data[HolderOf(button)->itemIndex]); }
  void OnClickBorder(Object* button) { SHOW.Raise(*Data[HolderOf(button)->itemIndex]); }

  COMPONENT(CharactersSearchList, List, OnClickSelect, OnClickBorder)
};

// The heroes who bear one name.
class CharactersSearchListWindow : public WindowsMain {
 public:
  using Select = std::function<void(const std::string& nameAndHerotag)>;
  // One of them can be chosen when somebody hears of it.
  static CharactersSearchListWindow* New(WindowGenerator& windows,
                                         const std::vector<CharacterHeroTagData>& found, Select onSelect = {},
                                         WindowPlace place = {});
  void LoadDetails(const std::vector<CharacterHeroTagData>& found, Select onSelect);

  std::vector<CharacterHeroTagData> list;
  Select selectCallback;

  // ---- The game's own interface names these too, but nobody in the game calls them.
  const std::string& GetSelectedName() const { return nameSelected; }

 private:
  void OnTileSelect(const CharacterHeroTagData& hero);
  void OnTileShow(const CharacterHeroTagData& hero);

  Ref<CharactersSearchList> charactersSearchList;
  std::string nameSelected;

  COMPONENT(CharactersSearchListWindow, WindowsMain, charactersSearchList)
};

}  // namespace stelmaran
