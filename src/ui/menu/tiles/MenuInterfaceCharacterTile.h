#pragma once
#include "character/drawing/AvatarBackground.h"
#include "character/drawing/AvatarGenerationBanner.h"
#include "engine/motion/Tween.h"
#include "ui/framework/widgets/bars/RegularBarFill.h"
#include "ui/menu/tiles/FeatureTile.h"
#include "ui/menu/tiles/TileBadge.h"

namespace stelmaran {

class CharacterDisplay;

// The hero's portrait with level and experience. However much changes in a frame, it is drawn anew once.
class MenuInterfaceCharacterTile : public FeatureTile {
 public:
  void Create() override;
  void DoUpdate() override { stale = true; }
  const CharacterDisplay* display() const { return _display.get(); }

 protected:
  void OnLateFrame() override;

 private:
  void UpdatePortrait();
  void UpdateExp();
  void UpdateLevel();
  float ExpShare() const;  // of the way to the next level
  void ShowExp(float share);

  engine::Ref<RegularBarFill> expBar;
  engine::Ref<TileBadge> upgradeIcon, statsIcon, levelBadge;
  engine::Ref<engine::Object> placeholderAsset, baseBackground;
  engine::Ref<AvatarBackground> avatarBackground;
  engine::Ref<AvatarGenerationBanner> avatarGenerationBanner;
  engine::Ref<CharacterDisplay> _display;
  engine::Tween glide;
  float shownShare = 0;
  bool stale = false;

  COMPONENT(MenuInterfaceCharacterTile, FeatureTile, expBar, upgradeIcon, statsIcon, levelBadge,
            placeholderAsset, baseBackground, avatarBackground, avatarGenerationBanner)
};

}  // namespace stelmaran
