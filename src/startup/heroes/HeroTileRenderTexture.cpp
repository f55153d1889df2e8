#include "startup/heroes/HeroTileRenderTexture.h"

#include "character/CharacterData.h"
#include "core/util/Interface.h"
#include "data/Language.h"
#include "engine/motion/Animator.h"
#include "engine/system/Screen.h"
#include "ui/framework/WindowsMain.h"
#include "ui/hero/drawing/CharacterDisplay.h"

namespace stelmaran {

using namespace engine;

namespace {

constexpr float DISPLAY_OFFSET = -14, DISPLAY_MOUNT_OFFSET = 8, PUPPET_MAX_WORLD_Y_SIZE = 40;
constexpr float STAGE_DISTANCE = 100;  // no camera sees the neighbour

}  // namespace

void HeroTileRenderTexture::LoadDetails(std::shared_ptr<CharacterData> hero, Object* figures, int place) {
  _characterData = std::move(hero);
  placeholderDisplay->SetActive(!_characterData);
  heroRawImage->object()->SetActive(bool(_characterData));
  if (!_characterData) return label->SetText(Language::GetString("ui_new_hero"));
  label->SetText(_characterData->name.empty() ? _characterData->nftName() : _characterData->name);
  SetDisplay(figures, place);
  SetFrozen(_characterData->nftState == NFTState::dravolumHeroFrozen);
}

void HeroTileRenderTexture::SetDisplay(Object* figures, int place) {
  _display = _characterData->toCharacterDisplay(1, false);
  if (!_display) return;
  stage = figures->child("stage")->Copy(figures);
  stage->SetLocalPosition({place * STAGE_DISTANCE, 0, 0});
  stage->SetActive(true);
  _display->object()->SetParent(stage.get());
  Util::ChangeLayer(_display->object(), "UI");
  _display->SetLocalPosition({0, _display->hasMountEquipped() ? DISPLAY_MOUNT_OFFSET : DISPLAY_OFFSET, 0});
  _display->BOUNDS_UPDATED.Add(this, &HeroTileRenderTexture::CheckAndUpdatePuppetSize);

  // A pixel of the picture is one of the screen.
  Vector2 size = heroRawImage->object()->size() * Screen::StageScale();
  auto* camera = stage->GetBelow<Camera>();
  camera->halfHeight *= stage->toWorld().d;
  camera->target = std::make_shared<Texture>(int(std::round(size.x)), int(std::round(size.y)));
  heroRawImage->texture = camera->target;
}

void HeroTileRenderTexture::CheckAndUpdatePuppetSize() {
  float height = _display->bounds().height / stage->toWorld().d;
  if (height <= PUPPET_MAX_WORLD_Y_SIZE) return;
  float scale = PUPPET_MAX_WORLD_Y_SIZE / height;
  _display->object()->SetLocalScale({scale, scale, 1});
}

void HeroTileRenderTexture::SetFrozen(bool isFrozen) {
  freeze->SetActive(isFrozen);
  if (!_display) return;
  for (auto* animator : _display->object()->GetAllBelow<Animator>(true)) animator->SetEnabled(!isFrozen);
}

void HeroTileRenderTexture::OnClickTile() { Select(); }

void HeroTileRenderTexture::OnDestroyed() {
  if (stage) stage->Destroy();
}

}  // namespace stelmaran
