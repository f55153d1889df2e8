#pragma once
#include "character/model/others/CharacterInfoData.h"
#include "ui/framework/WindowsMain.h"

namespace stelmaran {

// One name with its value. A long value wraps, and the row grows with it.
class CharacterInfoStat : public engine::Component, public engine::Sized {
 public:
  void LoadDetails(const CharacterInfoData& section, const CharacterInfoData::Value& row);
  float Preferred(engine::Axis axis) const override;

 private:
  Ref<Text> statNameTxt, statValueTxt;
  COMPONENT(CharacterInfoStat, Component, statNameTxt, statValueTxt)
};

// A titled section of names and values, as high as they need. It belongs into a vertical group.
class CharacterInfoTile : public engine::Component {
 public:
  static CharacterInfoTile* New(Object* parent, const CharacterInfoData& section);
  void LoadDetails(const CharacterInfoData& section);  // in place of the former rows
  void ClearTiles();

 private:
  Ref<Text> nameTxt;
  Ref<Object> statsPlaceholder, outlineRow, plainRow;
  COMPONENT(CharacterInfoTile, Component, nameTxt, statsPlaceholder, outlineRow, plainRow)
};

// A window of such sections, one below the other. Its layout is based on "ui/character/InfoSectionsViews".
class InfoSectionsWindow : public WindowsMain {
 protected:
  void CreateTiles(const std::vector<CharacterInfoData>& sections);

  Ref<Text> topperTxt;
  Ref<Object> infoListContent, loadingIcon;
  COMPONENT(InfoSectionsWindow, WindowsMain, topperTxt, (infoListContent, "content"), loadingIcon)
};

}  // namespace stelmaran
