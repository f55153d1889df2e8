#pragma once
#include "character/drawing/AvatarBackground.h"
#include "character/drawing/AvatarGenerationBanner.h"
#include "engine/draw/Camera.h"
#include "engine/text/Text.h"
#include "engine/ui/Button.h"

namespace stelmaran {

class CharacterData;
class CharacterDisplay;

// A hero of the account on its card, or a free place. The hero stands off the screen, where a camera of its
// own takes its picture.
class HeroTileRenderTexture : public engine::Component {
 public:
  static constexpr float DISPLAY_OFFSET = -14, DISPLAY_MOUNT_OFFSET = 8, PUPPET_MAX_WORLD_Y_SIZE = 40;

  engine::Event<HeroTileRenderTexture*> OnSelect;

  // The heroes of a row stand below `figures`, each at its place.
  void LoadDetails(std::shared_ptr<CharacterData> hero, bool selected, engine::Object* figures, int place);
  CharacterData* characterData() const { return _characterData.get(); }
  bool hasData() const { return bool(_characterData); }
  void SetSelected(bool selected);
  void SetFrozen(bool isFrozen);

  // ---- The game's own interface names these too, but nobody in the game calls them.
  bool isSelected() const { return frameSelected->activeSelf(); }

 protected:
  void OnLateFrame() override { FitPicture(); }
  void OnDestroyed() override;

 private:
  void OnClickTile() { SetSelected(true); }
  void SetCharacterData(std::shared_ptr<CharacterData> hero);
  void LoadIMXDetails();
  void SetDisplay(engine::Object* figures, int place);
  void UpdateCharacterDisplayPosition();
  void CheckAndUpdatePuppetSize();
  void FitPicture();
  void SetAllAnimators(bool enabled);

  std::shared_ptr<CharacterData> _characterData;
  engine::Ref<CharacterDisplay> _display;
  engine::Ref<engine::Object> stage;  // the hero and its camera
  engine::Ref<engine::Camera> _heroRenderCamera;

  engine::Ref<engine::Object> placeholderDisplay, frameSelected, baseBackground;
  engine::Ref<engine::Object> freeze, freezeOverlay;  // a sign, and ice on the card
  engine::Ref<engine::Text> label;
  engine::Ref<engine::RawImage> heroRawImage;
  engine::Ref<AvatarBackground> nftBackground;
  engine::Ref<AvatarGenerationBanner> nftGenBanner;

  COMPONENT(HeroTileRenderTexture, Component, placeholderDisplay, frameSelected, baseBackground, freeze,
            freezeOverlay, label, heroRawImage, nftBackground, nftGenBanner, OnClickTile)
};

}  // namespace stelmaran
