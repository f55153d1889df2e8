/*
 * Runs the button of an ability. Loading binds the ability and sets tooltip, pips, usability, key
 * and icon; from then on the usable flag decides tint, shimmer and key badge, and whether the
 * tile's own hover and click do anything. LoadDetails has to come first, since the icon and the
 * click both read the ability it stores.
 */
#include "battle/abilities/AbilityTile.h"

#include "battle/abilities/MeterPips.h"
#include "battle/model/AbilityRef.h"
#include "data/AppInfo.h"
#include "engine/draw/Canvas.h"
#include "engine/input/Pointers.h"
#include "engine/motion/Animator.h"
#include "engine/text/Text.h"
#include "ui/framework/widgets/TextTooltip.h"
#include "ui/framework/widgets/hover/HoverImages.h"

namespace stelmaran {

void AbilityTile::LoadDetails(const AbilityRef& ability, int power, int index, const std::string& key) {
  this->ability = &ability;
  this->index = index;
  LoadGameTextSprite(ability.getTooltipText(power), false, TextTooltip::ARROW_POSITION_DOWN, object());
  abilityTileOverlay->SetTile(MeterPips::CountFor(ability));
  SetClickable(true);
  SetKey(key);
  RefreshAsset();
}

void AbilityTile::SetClickable(bool clickable) {
  usable = clickable;
  abilityTileOverlay->SetColor(usable);
  hoverImages->active = usable;
  shimmer->object()->SetActive(usable);
  keyBG->object()->SetActive(usable && !keyLabel.empty());
  if (usable) {
    Tint({}, {});
    // Index 13 gives 0.3, the same as index 3, so the value stays between 0 and 0.9 however long
    // the row is.
    shimmer->Play("UI_ShimmerMask_Animation", float(index % 10) * 0.1f);  // neighbours are out of step
    return;
  }
  hoverImages->ClearBrightness();
  Tint({0.5f, 0.5f, 0.5f}, {1, 1, 1, 0.5f});
  SetActive(false);
}

// Has an effect only while the tile isn't usable. SetClickable paints its own tint in both cases,
// so a shade set before it would be lost.
void AbilityTile::SetDisabled(bool disabled) {
  engine::Color shade = disabled ? engine::Color{1, 0, 0} : engine::Color{0.5f, 0.5f, 0.5f};
  if (!usable) Tint(shade, shade.WithAlpha(0.5f));
}

void AbilityTile::Tint(engine::Color frame, engine::Color icon) {
  border->color = frame;
  placeholderIcon->color = icon;
}

void AbilityTile::SetKey(const std::string& label) {
  keyLabel = label;
  keyTxt->SetText(label);
  // The same condition as in SetClickable, so the badge is right whichever of the two ran last.
  keyBG->object()->SetActive(usable && !keyLabel.empty());
}

void AbilityTile::RefreshAsset() { placeholderIcon->sprite = ability->GetSpriteIcon(); }

// An inactive tile is left alone, so it has to be switched on before it can come in. With its
// place at y 100 and an offset of 30, coming in runs from 70 to 100 and going away from 100 to
// 130.
void AbilityTile::TweenAbility(bool inward, float delay, float duration, float offset) {
  using Move = engine::Tween;
  if (!object()->active()) return;
  slide.Kill();
  auto* group = object()->GetOrAdd<engine::GroupAlpha>();
  engine::Vector2 place = object()->box().anchoredPosition, step{0, offset};
  if (inward) {
    group->alpha = 0;
    object()->SetAnchoredPosition(place - step);
  }
  constexpr auto steady = engine::Easing::Linear;
  slide = engine::Sequence(this)
              .Insert(delay,
                      Move::AnchoredPosition(object(), inward ? place : place + step, duration).Ease(steady))
              .Insert(delay, Move::Alpha(group, inward ? 1 : 0, duration).Ease(steady))
              .Then(this, [this, inward] { object()->SetActive(inward); });
}

void AbilityTile::OnPointerEnter(const engine::PointerEvent& event) {
  if (onOverridePointerEnter) return onOverridePointerEnter();
  if (usable) GameTextSprite::OnPointerEnter(event);
}

void AbilityTile::OnPointerExit(const engine::PointerEvent& event) {
  if (onOverridePointerExit) return onOverridePointerExit();
  // Not tied to usable, unlike entering: the tile may have become unusable while the pointer was
  // over it.
  GameTextSprite::OnPointerExit(event);
}

void AbilityTile::OnPointerClick(const engine::PointerEvent&) {
  if (onOverrideClick) return onOverrideClick();
  if (!usable || (AppInfo::IsMobile() && active())) return;  // that press was for the tooltip
  // The call goes through a copy, so the handler may replace or clear onClicked while it runs.
  auto choose = onClicked;
  if (!choose) return;
  choose(*ability);
  engine::Pointers::Used().Raise();
}

}  // namespace stelmaran
