#include "ui/hero/drawing/CharacterDisplay.h"

#include "engine/scene/Layout.h"
#include "ui/framework/WindowGenerator.h"

namespace stelmaran {

using namespace engine;

CharacterDisplay* WindowGenerator::GetCharacterDisplay(const CharacterPuppetInfo& info, int) {
  bool isNFT = dynamic_cast<const CharacterPuppetInfoIMXG0*>(&info);
  Object* made = Layout::Open(isNFT ? "ui/character/CharacterDisplayIMXG0" : "ui/character/CharacterDisplay");
  return made ? made->Get<CharacterDisplay>() : nullptr;
}

void CharacterDisplay::OnCreated() {
  for (auto& mask : iconMasks) mask->object()->SetActive(false);
}
void CharacterDisplay::OnDestroyed() {
  for (auto& mask : iconMasks)
    if (mask) mask->object()->Destroy();
}

void CharacterDisplay::SetCharacterDisplay(const CharacterPuppetInfo& info) {
  _characterPuppet->SetCharacterPuppet(info);
  _characterPuppet->ON_ENABLED.Add(this, [this] { BOUNDS_UPDATED.Raise(); });
  _characterPuppet->object()->SetLocalPosition(
      {0, info.scale == 2 ? Y_POS_DUNGEON_PUPPET : Y_POS_DEFAULT_PUPPET, 0});
  if (info.showMount && info.mounts) SetMount(info.mounts);
}

void CharacterDisplay::SetMount(std::shared_ptr<Mounts> mounts) { _mounts = std::move(mounts); }
void CharacterDisplay::UpdateMount() {}
void CharacterDisplay::ResetPosition() {}
Rect CharacterDisplay::GetChildRenderersBounds() const { return {}; }
void CharacterDisplay::ConvertToIcon(int, Object*) {}

}  // namespace stelmaran
