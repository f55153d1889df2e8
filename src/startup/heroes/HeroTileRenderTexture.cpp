/*
 * Shows a hero or a free place on a card, and has a camera draw the hero into a texture that the
 * card displays. LoadDetails fills the card, then builds the stage with figure and camera, then
 * sets selection and frost. From then on each late frame keeps the texture at the right size. The
 * stage hangs below the shared figures object and not below the card, so the card has to destroy
 * it itself.
 */
#include "startup/heroes/HeroTileRenderTexture.h"

#include "character/drawing/CharacterDisplay.h"
#include "character/model/others/CharacterData.h"
#include "core/util/Interface.h"
#include "core/util/Literal.h"
#include "data/language/Language.h"
#include "data/language/LanguageLink.h"
#include "engine/motion/Animator.h"
#include "engine/system/Screen.h"

namespace stelmaran {

using namespace engine;

namespace {

// The stages stand in a row along x: place 0 at 0, place 1 at 100, place 2 at 200.
constexpr float STAGE_DISTANCE = 100;  // no camera sees the neighbour
constexpr float PUPPET_HEIGHT = 40;    // of the rig in its display
constexpr float PICTURE_SCALE = 4;     // units of the card for one of the place where the heroes stand

}  // namespace

void HeroTileRenderTexture::LoadDetails(std::shared_ptr<CharacterData> hero, bool selected, Object* figures,
                                        int place) {
  // The data comes first because the steps below read it, and the frost last because it stops the
  // animators of the display that SetDisplay makes.
  SetCharacterData(std::move(hero));
  if (hasData()) SetDisplay(figures, place);
  SetSelected(selected);
  SetFrozen(hasData() && _characterData->nftState == NFTState::dravolumHeroFrozen);
}

void HeroTileRenderTexture::SetSelected(bool selected) {
  frameSelected->SetActive(selected);
  // Raised even if the tile was selected already, while deselecting is silent. A tile knows only
  // its own frame and leaves those of the others alone.
  if (selected) OnSelect.Raise(this);
}

void HeroTileRenderTexture::OnDestroyed() {
  if (stage) stage->Destroy();
}

// ---- the card

void HeroTileRenderTexture::SetCharacterData(std::shared_ptr<CharacterData> hero) {
  _characterData = std::move(hero);
  placeholderDisplay->SetActive(!hasData());
  if (!hasData()) return label->SetText(Language::GetString(LanguageLink::UI_NEW_HERO));
  label->SetText(_characterData->name.empty() ? _characterData->nftName()
                                              : Util::Literal(_characterData->name));
  if (_characterData->isIMXG0()) LoadIMXDetails();
}

void HeroTileRenderTexture::LoadIMXDetails() {
  auto& looks = *_characterData->imxG0();
  nftBackground->LoadDetails(looks.GetBackgroundAsset(), looks.GetFrameAsset());
  baseBackground->SetActive(!nftBackground->frameGameObject());
  nftGenBanner->object()->SetActive(true);
  nftGenBanner->LoadDetails(_characterData->nftGeneration(), _characterData->nftRarity(), false);
}

void HeroTileRenderTexture::SetFrozen(bool isFrozen) {
  freeze->SetActive(isFrozen);
  freezeOverlay->SetActive(isFrozen && nftBackground->frameGameObject());
  SetAllAnimators(!isFrozen);
}

void HeroTileRenderTexture::SetAllAnimators(bool enabled) {
  // Either may be null, the display for instance on a free place.
  for (Object* moving : {_display ? _display->object() : nullptr, nftBackground->backgroundGameObject()})
    if (moving)
      for (auto* animator : moving->GetAllBelow<Animator>(true)) animator->SetEnabled(enabled);
}

// ---- the hero's picture

void HeroTileRenderTexture::SetDisplay(Object* figures, int place) {
  // A tile that is loaded again drops its former stage, or the old figure would stay below
  // `figures`.
  if (stage) stage->Destroy();
  _display = _characterData->toCharacterDisplay({.displayMount = false});
  if (!_display) return;
  stage = figures->child("stage")->Copy(figures);
  stage->SetLocalPosition({place * STAGE_DISTANCE, 0, 0});
  _heroRenderCamera = stage->GetBelow<Camera>(true);
  stage->SetActive(true);
  _display->object()->SetParent(stage.get());
  _display->BOUNDS_UPDATED.Add(this, &HeroTileRenderTexture::CheckAndUpdatePuppetSize);
  Util::ChangeLayer(_display->object(), "UI");
  UpdateCharacterDisplayPosition();
  FitPicture();
}

void HeroTileRenderTexture::UpdateCharacterDisplayPosition() {
  bool rides = _display->hasMountEquipped();
  _display->SetLocalPosition({0, rides ? DISPLAY_MOUNT_OFFSET : DISPLAY_OFFSET, 0});
  // On foot the display lies at -14 and the puppet at 40 within it, which makes 26 at scale 1.
  // With a mount the display lies at 8 and the puppet is not moved.
  if (!rides) _display->characterPuppet()->object()->SetLocalPosition({0, PUPPET_HEIGHT, 0});
}

void HeroTileRenderTexture::CheckAndUpdatePuppetSize() {
  float height = _display->GetChildRenderersBounds().height / stage->parent()->toWorld().d;
  if (height <= PUPPET_MAX_WORLD_Y_SIZE) return;
  // The measured height already contains the present scale, so the new one builds on it: 50 high
  // at scale 1 gives 0.8, and thus 40. This only shrinks; a smaller figure is left as it is.
  float scale = _display->object()->localScale().y * PUPPET_MAX_WORLD_Y_SIZE / height;
  _display->object()->SetLocalScale({scale, scale, 1});
}

// A pixel of the picture is one of the screen, whose size may change at any time.
void HeroTileRenderTexture::FitPicture() {
  if (!_heroRenderCamera) return;
  Vector2 size = heroRawImage->object()->size();
  // A picture 160 high gives 160 / 2 / 4 = 20 as half the height, so the camera sees 40 units of
  // the stage.
  _heroRenderCamera->halfHeight = size.y / 2 / PICTURE_SCALE * stage->parent()->toWorld().d;
  int width = int(std::ceil(size.x * Screen::StageScale())),
      height = int(std::ceil(size.y * Screen::StageScale()));
  auto& picture = _heroRenderCamera->target;
  // This runs every frame, so a new texture is made only when the size in pixels has changed. Card
  // and camera share the one texture.
  if (picture && picture->width() == width && picture->height() == height) return;
  heroRawImage->texture = picture = std::make_shared<Texture>(width, height);
}

}  // namespace stelmaran
