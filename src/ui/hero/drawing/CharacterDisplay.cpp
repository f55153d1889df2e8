/*
 * Puts a hero on show, on foot or on a mount. GetCharacterDisplay opens the layout, and
 * SetCharacterDisplay then dresses the puppet and, if wanted, seats it. A change of the mounts
 * runs UpdateMount, which stands the rig up, loads the new beast and sits the rig on it, so the
 * rig's parent is now this object, now the beast's seat. The bounds are measured once the puppet
 * is revealed and again shortly after it sits down, and BOUNDS_UPDATED tells of both.
 * ConvertToIcon makes a masked picture of the display for a window.
 */
#include "ui/hero/drawing/CharacterDisplay.h"

#include "companions/Mounts.h"
#include "core/util/Interface.h"
#include "engine/scene/Layout.h"
#include "startup/assets/AssetLoader.h"
#include "startup/assets/SWFAsset.h"
#include "ui/framework/WindowGenerator.h"

namespace stelmaran {

using namespace engine;

namespace {

constexpr Vector3 SADDLE{0, 0.069f, 0};  // of the rig, above the seat

// What a beast has before its rider makes room for it.
void MakeRoom(Object* beast, const SpriteRenderer& seat) {
  // Leaves the seat's order to the rider: with the seat at 10, sprites at 10 and 12 go to 15 and
  // 17, and one at 9 stays behind.
  for (auto* sprite : beast->GetAllBelow<SpriteRenderer>(true))
    if (sprite != &seat && sprite->enabled() && sprite->sortingOrder >= seat.sortingOrder)
      sprite->sortingOrder += 5;
}

}  // namespace

CharacterDisplay* WindowGenerator::GetCharacterDisplay(const CharacterPuppetInfo& info, int) {
  bool isNFT = dynamic_cast<const CharacterPuppetInfoIMXG0*>(&info);
  Object* made = Layout::Open(isNFT ? "ui/character/CharacterDisplayIMXG0" : "ui/character/CharacterDisplay");
  return made ? made->Get<CharacterDisplay>() : nullptr;
}

void CharacterDisplay::OnCreated() {
  for (auto& mask : iconMasks) mask->object()->SetActive(false);
}
void CharacterDisplay::OnDestroyed() {  // an icon's masks lie outside
  for (auto& mask : iconMasks)
    if (mask) mask->object()->Destroy();
}

void CharacterDisplay::SetCharacterDisplay(const CharacterPuppetInfo& info) {
  _characterPuppet->SetCharacterPuppet(info);
  _characterPuppet->ON_ENABLED.Add(this, [this] {
    _bounds = GetChildRenderersBounds();
    BOUNDS_UPDATED.Raise();
  });
  standing = {0, info.scale == 2 ? Y_POS_DUNGEON_PUPPET : Y_POS_DEFAULT_PUPPET, 0};
  _characterPuppet->object()->SetLocalPosition(standing);
  if (info.showMount) SetMount(info.mounts);
}

// ---- the mount

void CharacterDisplay::SetMount(std::shared_ptr<Mounts> mounts) {
  if (!mounts) return;
  _mounts = std::move(mounts);
  // Kept for both sides: the beast takes this scale, and StandUp gives it back to the rig.
  cPuppetScale = _characterPuppet->object()->localScale();
  _mounts->OnChange.Add(this, &CharacterDisplay::UpdateMount);
  UpdateMount();
}

void CharacterDisplay::UpdateMount() {
  StandUp();
  auto* equipped = _mounts->getMountEquipped();
  if (!equipped) return;
  // A cosmetic only changes the look: with no mount equipped the hero stays on foot, cosmetic or
  // not.
  auto* shown = _mounts->cosmetic() ? _mounts->cosmetic() : equipped->mountRef;
  Object* beast = AssetLoader::GetGameObjectAsset(AssetURL::MOUNT, shown->asset, object());
  if (!beast) return;
  Object* seat = beast->FindBelow("character");
  if (!seat) return beast->Destroy();

  beast->SetRenderLayer(_characterPuppet->object()->renderLayer);
  beast->SetLocalPosition({});
  beast->SetLocalScale(cPuppetScale);
  beast->GetOrAdd<SWFAsset>()->PlayAnimation("idle");
  CharacterPuppet::ScaleParticles(beast, cPuppetScale.x);
  _mount = beast;
  SitDown(seat);
  _characterPuppet->ShowLeg(!shown->hideFoot);
}

void CharacterDisplay::StandUp() {
  // A call still pending from SitDown would put the standing rig at SADDLE.
  CancelCalls("ResetPosition");
  if (_mount) {
    Object* rig = _characterPuppet->object();
    // Has to come before the beast is destroyed, as the rig sits below it and would go with it.
    rig->SetParent(object());
    rig->SetLocalPosition(standing);
    rig->SetLocalScale(cPuppetScale);
    _mount->Destroy();
    _mount = nullptr;
  }
  _characterPuppet->ShowShadow(true);
  _characterPuppet->ShowLeg(true);
}

void CharacterDisplay::SitDown(Object* seat) {
  Object* rig = _characterPuppet->object();
  if (auto* place = seat->Get<SpriteRenderer>()) {
    MakeRoom(_mount.get(), *place);
    // The seat's sprite marks where the rider belongs in the drawing order. The group takes over
    // its layer and order, so the whole rig is drawn as one at that place, and the sprite itself
    // is hidden.
    auto* group = seat->GetOrAdd<SortingGroup>();
    group->sortingLayer = place->sortingLayer;
    group->sortingOrder = place->sortingOrder;
    place->SetEnabled(false);
  }
  rig->SetParent(seat, true);
  rig->SetLocalPosition(SADDLE);
  _characterPuppet->ShowShadow(false);
  CallLater("ResetPosition", 0.1f);
}

void CharacterDisplay::ResetPosition() {
  _characterPuppet->object()->SetLocalPosition(SADDLE);
  _characterPuppet->object()->SetLocalRotation({});
  _bounds = GetChildRenderersBounds();
  BOUNDS_UPDATED.Raise();
}

// The first sprite is the shadow, which doesn't count.
Rect CharacterDisplay::GetChildRenderersBounds() const {
  auto sprites = (_mount ? _mount.get() : _characterPuppet->object())->GetAllBelow<SpriteRenderer>();
  float low = std::numeric_limits<float>::max(), high = -low;
  for (size_t i = 1; i < sprites.size(); ++i) {
    if (!sprites[i]->sprite) continue;
    Rect drawn = sprites[i]->bounds();
    low = std::min(low, drawn.y);
    high = std::max(high, drawn.Top());
  }
  // low is still above high only if no sprite counted, which gives an empty Rect. Sprites from 0
  // to 1 and from 0.5 to 2 give a y of 0 and a height of 2; the width is always 0.
  return low > high ? Rect{} : Rect{object()->position().x, low, 0, high - low};
}

// ---- the icon

void CharacterDisplay::ConvertToIcon(int sortingLayer, Object* parent) {
  _characterPuppet->StopAllAnimations();
  object()->SetParent(parent);
  // Cancels the default standing height, so such a puppet has its origin at that of parent.
  object()->SetLocalPosition({0, -Y_POS_DEFAULT_PUPPET, 0});
  Util::ChangeLayer(object(), "UI");
  Util::ChangeChildrenSpriteRendererMaskInteraction(object(), MaskMode::Outside);
  for (auto& mask : iconMasks) {
    mask->object()->SetActive(true);
    mask->customRange = true;
    mask->frontSortingLayer = mask->backSortingLayer = "UI";
    // With a sortingLayer of 10 the masks range from 10 to 11, and the group below is put at 11 to
    // match.
    mask->frontSortingOrder = sortingLayer + 1;
    mask->backSortingOrder = sortingLayer;
    mask->object()->SetParent(parent, true);
  }
  auto* group = object()->GetOrAdd<SortingGroup>();
  group->sortingLayer = "UI";
  group->sortingOrder = sortingLayer + 1;
}

}  // namespace stelmaran
