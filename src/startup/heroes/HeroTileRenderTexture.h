#pragma once
#include "engine/draw/Camera.h"
#include "engine/text/Text.h"
#include "engine/ui/Button.h"

namespace stelmaran {

class CharacterData;
class CharacterDisplay;

// A hero of the account, or a free place. The hero stands off the screen, where a camera of his own takes his
// picture.
class HeroTileRenderTexture : public engine::Component {
 public:
  engine::Event<HeroTileRenderTexture*> OnSelect;

  void LoadDetails(std::shared_ptr<CharacterData> hero, engine::Object* figures, int place);
  void Select() { OnSelect.Raise(this); }
  void ShowSelected(bool isSelected) { frameSelected->SetActive(isSelected); }
  CharacterData* characterData() const { return _characterData.get(); }

 protected:
  void OnDestroyed() override;

 private:
  void OnClickTile();
  void SetDisplay(engine::Object* figures, int place);
  void CheckAndUpdatePuppetSize();
  void SetFrozen(bool isFrozen);

  std::shared_ptr<CharacterData> _characterData;
  engine::Ref<CharacterDisplay> _display;
  engine::Ref<engine::Object> stage;  // he and his camera
  engine::Ref<engine::Object> placeholderDisplay, frameSelected, freeze;
  engine::Ref<engine::Text> label;
  engine::Ref<engine::RawImage> heroRawImage;

  COMPONENT(HeroTileRenderTexture, Component, placeholderDisplay, frameSelected, freeze, label, heroRawImage,
            OnClickTile)
};

}  // namespace stelmaran
