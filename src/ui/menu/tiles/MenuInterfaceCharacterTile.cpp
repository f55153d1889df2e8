#include "ui/menu/tiles/MenuInterfaceCharacterTile.h"

#include "character/drawing/AvatarBackground.h"
#include "character/drawing/AvatarGenerationBanner.h"
#include "character/drawing/CharacterDisplay.h"
#include "character/model/Character.h"
#include "character/model/others/CharacterData.h"
#include "core/util/Interface.h"
#include "items/model/equipment/Equipment.h"
#include "ui/framework/widgets/bars/RegularBarFill.h"

namespace stelmaran {

using namespace engine;

void MenuInterfaceCharacterTile::Create() {
  using E = CharacterEvent;
  FeatureTile::Create();
  UpdateOn({E::APPEARANCE_CHANGE, E::POINTS_CHANGE, E::STATS_CHANGE, E::INVENTORY_CHANGE});
  hero().equipment->OnChange.Add(this, &MenuInterfaceCharacterTile::DoUpdate);
  hero().AddListener(E::EXP_CHANGE, this, &MenuInterfaceCharacterTile::UpdateExp);
  hero().AddListener(E::LEVEL_CHANGE, this, &MenuInterfaceCharacterTile::UpdateLevel);
  ShowExp(ExpShare());
  UpdateLevel();
}

void MenuInterfaceCharacterTile::OnLateFrame() {
  if (!std::exchange(stale, false) || !Character::Playing()) return;
  statsIcon->Show(hero().points > 0);
  upgradeIcon->Show(hero().GetUpgradeEquipment());
  UpdatePortrait();
}

void MenuInterfaceCharacterTile::UpdatePortrait() {
  if (_display) _display->object()->Destroy();
  auto looks = hero().toCharacterData();
  bool isCard = looks->isIMXG0();
  baseBackground->SetActive(!isCard);
  avatarBackground->object()->SetActive(isCard);
  avatarGenerationBanner->object()->SetActive(isCard);
  if (isCard) {
    avatarBackground->LoadDetails(looks->nftBackground(), looks->nftFrameMenuInterface());
    avatarGenerationBanner->LoadDetails(looks->nftGeneration(), looks->nftRarity(), false);
  }

  _display = looks->toCharacterDisplay({.scale = 1.5f, .displayMount = false, .enableLoading = false});
  if (!_display) return;
  _display->object()->SetParent(placeholderAsset.get());
  _display->SetLocalPosition({0, -45, 0});
  _display->HideMaskedElements();
  _display->characterPuppet()->StopAllAnimations();
  Util::ChangeLayer(_display->object(), "UI");
}

float MenuInterfaceCharacterTile::ExpShare() const {
  int64_t base = Character::getLevelExp(hero().level), next = Character::getLevelExp(hero().level + 1);
  return BarWidth(double(hero().exp - base), double(next - base), 1);
}

// After a new level it sets out from the left again.
void MenuInterfaceCharacterTile::UpdateExp() {
  float share = ExpShare();
  glide.Kill();
  float from = share < shownShare ? 0 : shownShare;
  glide =
      Tween::Value(this, {.from = from, .to = share, .seconds = 0.6f}, [this](float now) { ShowExp(now); });
}

void MenuInterfaceCharacterTile::ShowExp(float share) {
  shownShare = share;
  expBar->UpdateBarByPerc(share);
}

void MenuInterfaceCharacterTile::UpdateLevel() { levelBadge->SetCount(hero().level); }

}  // namespace stelmaran
