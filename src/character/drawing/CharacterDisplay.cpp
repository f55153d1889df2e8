/*
 * Puts a hero on its own feet or on a mount. SetCharacterDisplay dresses the rig, fixes its
 * standing place and, if asked, hands the mounts to SetMount, which listens for changes and runs
 * UpdateMount on each. UpdateMount first undoes the last ride through StandUp, then makes the
 * beast and lets placeholderExists move the rig onto its seat. The rig thus hangs below either the
 * display or the mount, and standing and cPuppetScale hold what is needed to bring it back.
 */
#include "character/drawing/CharacterDisplay.h"

#include "assets/AssetLoader.h"
#include "assets/SWFAsset.h"
#include "companions/model/Mounts.h"
#include "core/D.h"
#include "core/util/Interface.h"
#include "engine/scene/Layout.h"
#include "ui/framework/WindowGenerator.h"

namespace stelmaran {

using namespace engine;

namespace {

constexpr Vector3 SADDLE{0, 0.069f, 0};  // of the rig, above the seat

// What a beast has before its rider makes room for it.
void MakeRoom(Object* beast, const SpriteRenderer& seat) {
  // With the seat at 10, sprites at 9, 10 and 12 end at 9, 15 and 17, so the rider's group at 10
  // comes between them.
  for (auto* sprite : beast->GetAllBelow<SpriteRenderer>(true))
    if (sprite != &seat && sprite->enabled() && sprite->sortingOrder >= seat.sortingOrder)
      sprite->sortingOrder += 5;
}

}  // namespace

CharacterDisplay* CharacterDisplay::New(WindowGenerator&, const CharacterPuppetInfo& info) {
  bool isNFT = dynamic_cast<const CharacterPuppetInfoIMXG0*>(&info);
  Object* made = Layout::Open(isNFT ? "ui/character/CharacterDisplayIMXG0" : "ui/character/CharacterDisplay");
  return made ? made->Get<CharacterDisplay>() : nullptr;
}

void CharacterDisplay::OnCreated() {
  if (!_characterPuppet) D::LogError("CharacterDisplay.OnCreated() :: _characterPuppet is not set.");
  for (auto& mask : iconMasks) mask->object()->SetActive(false);
}
void CharacterDisplay::OnDestroyed() {  // an icon's masks lie outside
  for (auto& mask : iconMasks)
    if (mask) mask->object()->Destroy();
}

void CharacterDisplay::SetCharacterDisplay(const CharacterPuppetInfo& info) {
  if (_loading) _loading->SetActive(false);
  _characterPuppet->SetCharacterPuppet(info);
  // Measured only now because the parts may be hidden until the puppet reveals them.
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
  // Getting off first restores the rig's own scale, which is read into cPuppetScale below; on a
  // seat it would be the compensated one.
  StandUp();
  if (_mounts) {
    _mounts->OnChange.RemoveAll(this);
    _mounts->OnCosmeticChange.RemoveAll(this);
  }
  _mounts = std::move(mounts);
  cPuppetScale = _characterPuppet->object()->localScale();
  _mounts->OnChange.Add(this, &CharacterDisplay::UpdateMount);
  _mounts->OnCosmeticChange.Add(this, &CharacterDisplay::UpdateMount);
  UpdateMount();
}

void CharacterDisplay::UpdateMount() {
  StandUp();
  auto* equipped = _mounts ? _mounts->getMountEquipped() : nullptr;
  if (!equipped) return;
  auto* shown = _mounts->cosmetic() ? _mounts->cosmetic() : equipped->mountRef;
  _mount = AssetLoader::GetGameObjectAsset(AssetURL::MOUNT, shown->asset, object());
  if (!_mount) return;

  _mount->SetRenderLayer(_characterPuppet->object()->renderLayer);
  _mount->SetLocalPosition({});
  _mount->SetLocalScale(cPuppetScale);
  _mount->GetOrAdd<SWFAsset>()->PlayAnimation("idle");
  CharacterPuppet::ScaleParticles(_mount.get(), cPuppetScale.x);
  // Without a seat the rig has not been moved yet, so the beast goes and the hero stays standing,
  // with leg and shadow on.
  if (!placeholderExists()) return _mount->Destroy();
  _characterPuppet->ShowLeg(!shown->hideFoot);
  _characterPuppet->ShowShadow(false);
}

void CharacterDisplay::StandUp() {
  // A pending ResetPosition would put the standing rig at the saddle's offset.
  CancelCalls("ResetPosition");
  if (_mount) {
    Object* rig = _characterPuppet->object();
    // The rig has to leave before the beast is destroyed, or it would go with it as its child.
    rig->SetParent(object());
    rig->SetLocalPosition(standing);
    rig->SetLocalRotation({});
    rig->SetLocalScale(cPuppetScale);
    if (auto* group = rig->Get<SortingGroup>()) group->sortingOrder = 0;
    _mount->Destroy();
    _mount = nullptr;
  }
  _characterPuppet->ShowShadow(true);
  _characterPuppet->ShowLeg(true);
}

bool CharacterDisplay::placeholderExists() {
  Object* seat = _mount->FindBelow("character");
  if (!seat) return false;
  Object* rig = _characterPuppet->object();
  if (auto* place = seat->Get<SpriteRenderer>()) {
    MakeRoom(_mount.get(), *place);
    rig->GetOrAdd<SortingGroup>()->sortingOrder = place->sortingOrder;
    auto* group = seat->GetOrAdd<SortingGroup>();
    group->sortingLayer = place->sortingLayer;
    group->sortingOrder = place->sortingOrder;
    place->SetEnabled(false);
  }
  // The rider keeps its size. The world's numbers wouldn't do: they are 0 while a display grows from nothing.
  Vector3 scale = cPuppetScale;
  // Dividing by each scale on the way up cancels them. A puppet scale of 2, a seat of 0.5 and a
  // beast of 2 give 2 / 0.5 / 2 = 2, and 2 * 0.5 * 2 is 2 again. None of these scales may be 0.
  for (Object* node = seat; node != object(); node = node->parent())
    scale = {scale.x / node->localScale().x, scale.y / node->localScale().y, 1};
  rig->SetParent(seat);
  rig->SetLocalScale(scale);
  rig->SetLocalPosition(SADDLE);
  CallLater("ResetPosition", 0.1f);
  return true;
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
  // Sprites from 10 to 30 and from 5 to 25 give y 5 and height 25; the width stays 0. With nothing
  // drawn, low is still above high and the result is empty.
  return low > high ? Rect{} : Rect{object()->position().x, low, 0, high - low};
}

// ---- the icon

void CharacterDisplay::ConvertToIcon(int sortingLayer, Object* parent) {
  _characterPuppet->StopAllAnimations();
  object()->SetParent(parent);
  object()->SetLocalPosition({0, -Y_POS_DEFAULT_PUPPET, 0});
  Util::ChangeLayer(object(), "UI");
  Log::Info("Log: <color=yellow>CONVERT TO ICON</color>");
  Util::ChangeChildrenSpriteRendererMaskInteraction(object(), MaskMode::Outside);
  for (auto& mask : iconMasks) {
    mask->object()->SetActive(true);
    mask->customRange = true;
    mask->frontSortingLayer = mask->backSortingLayer = "UI";
    // For a layer of 10 the masks span 10 to 11, and the group below sorts at 11, the front end of
    // that range.
    mask->frontSortingOrder = sortingLayer + 1;
    mask->backSortingOrder = sortingLayer;
    mask->object()->SetParent(parent, true);
  }
  auto* group = object()->GetOrAdd<SortingGroup>();
  group->sortingLayer = "UI";
  group->sortingOrder = sortingLayer + 1;
}

void CharacterDisplay::convertToIcon(bool, float) { throw std::logic_error("Error --> CONTROL"); }
void CharacterDisplay::remove() { throw std::logic_error("CharacterDisplay.remove() :: Not implemented."); }

}  // namespace stelmaran
