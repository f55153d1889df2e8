#pragma once
#include "battle/abilities/MeterPips.h"
#include "engine/motion/Animator.h"
#include "engine/motion/Tween.h"
#include "engine/text/Text.h"
#include "ui/framework/widgets/hover/HoverImages.h"
#include "ui/menu/widgets/GameTextSprite.h"

namespace stelmaran {

class AbilityRef;

// The button of one ability: its icon, its cost and its key. It shimmers while it can be used.
class AbilityTile : public GameTextSprite {
 public:
  // The tooltip tells what the ability does at that power. The index is the tile's place in its row.
  void LoadDetails(const AbilityRef& ability, int power = 0, int index = 0, const std::string& key = "");
  void SetClickable(bool clickable);
  void SetDisabled(bool disabled);  // used up, which shows red; after SetClickable
  void SetKey(const std::string& label);
  void RefreshAsset();

  // Comes up into its place by the offset, or goes away by it and is switched off.
  void TweenAbility(bool inward, float delay, float duration, float offset);
  void RemoveTweenKeys() { slide.Complete(); }

  const AbilityRef* abilityRef() const { return ability; }
  bool clickable() const { return usable; }
  const std::string& key() const { return keyLabel; }

  std::function<void(const AbilityRef&)> onClicked;
  std::function<void()> onOverrideClick, onOverridePointerEnter, onOverridePointerExit;  // instead of its own

  int Takes() const override { return GameTextSprite::Takes() | Hover | Click; }
  void OnPointerEnter(const engine::PointerEvent& event) override;
  void OnPointerExit(const engine::PointerEvent& event) override;
  void OnPointerClick(const engine::PointerEvent& event) override;

  // ---- The game's own interface names these too, but nobody in the game calls them.
  void StopTween() { slide.Kill(); }

 private:
  void Tint(engine::Color frame, engine::Color icon);

  const AbilityRef* ability = nullptr;
  int index = 0;
  std::string keyLabel;
  bool usable = false;
  engine::Tween slide;

  engine::Ref<engine::Animator> shimmer;
  engine::Ref<engine::Image> border, placeholderIcon, keyBG;
  engine::Ref<engine::Text> keyTxt;
  engine::Ref<AbilityTileOverlay> abilityTileOverlay;
  engine::Ref<HoverImages> hoverImages;
  COMPONENT(AbilityTile, GameTextSprite, shimmer, border, placeholderIcon, keyBG, keyTxt, abilityTileOverlay,
            hoverImages)
};

}  // namespace stelmaran
