#pragma once
#include "core/ObjectEvent.h"
#include "engine/draw/Canvas.h"
#include "engine/text/Text.h"
#include "engine/ui/Button.h"

namespace stelmaran {

class CharacterData;

// One of the two heroes of which the player keeps one. A click on the hero shows its profile.
class CharacterPlatformLinkTile : public engine::Component {
 public:
  ObjectEvent<CharacterPlatformLinkTile*> SELECT;

  void LoadDetails(std::shared_ptr<CharacterData> hero);
  const CharacterData& characterData() const { return *_characterData; }
  void SetSortingOrder(int order);  // of the hero, who isn't part of the window's canvas
  void DoEnable() { selectBtn->SetInteractable(true); }
  void DoDisable() { selectBtn->SetInteractable(false); }

 private:
  void OnSelectBtn();
  void OnAssetClick();

  std::shared_ptr<CharacterData> _characterData;
  engine::Ref<engine::SortingGroup> figure;
  engine::Ref<engine::Text> nameTxt, levelTxt;
  engine::Ref<engine::Object> placeholderDisplay;
  engine::Ref<engine::Button> selectBtn;

  COMPONENT(CharacterPlatformLinkTile, Component, nameTxt, levelTxt, placeholderDisplay, selectBtn,
            OnSelectBtn, OnAssetClick)
};

}  // namespace stelmaran
