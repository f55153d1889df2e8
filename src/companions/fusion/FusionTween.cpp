/*
 * Builds a figure for each of up to three ingredients and one for the result, then runs a timed
 * routine. While it brews, a tween feeds its progress from 0 to 1 into Circle, which works out
 * place, size and light of the ingredients from that number alone. Afterwards the result takes
 * their place, fades from glaring to normal, and COMPLETE is raised. The owner has to subscribe to
 * COMPLETE and can take over resultAsset.
 */
#include "companions/fusion/FusionTween.h"

#include <numbers>

#include "assets/SWFAsset.h"
#include "audio/PlaySoundLink.h"
#include "companions/model/FamiliarBook.h"
#include "companions/model/FusionBook.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/scene/Layout.h"

namespace stelmaran {

namespace {

// What has no figure shows its icon.
Object* FigureOf(const ItemRef& item, Object* parent) {
  auto* familiar = dynamic_cast<const FamiliarRef*>(&item);
  auto* look = familiar ? familiar->displayRef() : nullptr;
  if (Object* figure = look ? look->getAsset(true, 1, parent) : nullptr) {
    figure->GetOrAdd<SWFAsset>()->PlayAnimation(SWFAsset::ANIMATION_IDLE);
    return figure;
  }
  Object* icon = engine::Layout::Open("ui/fusion/IconFigure", parent);
  icon->GetBelow<engine::SpriteRenderer>()->sprite = item.GetSpriteIcon();
  return icon;
}

void LightFigure(Object& figure, float brightness) {
  for (auto* sprite : figure.GetAllBelow<engine::SpriteRenderer>(true))
    sprite->color = {brightness, brightness, brightness, sprite->color.a};
}

}  // namespace

void FusionTween::LoadDetails(const FusionRef& fusion) {
  constexpr int SLOTS = 3;
  // A stack gives one figure, however many copies it asks for.
  for (const auto& stack : fusion.tradeRef.requiredItems | std::views::take(SLOTS))
    requirementAssets.push_back(FigureOf(*stack.itemRef(), orbit.get()));
  resultAsset = FigureOf(*fusion.tradeRef.resultItem.itemRef(), placeholderResult.get());
  resultAsset->SetActive(false);
  // Puts the figures in their places at once, before the tween's first step.
  Circle(0);
  StartRoutine(Play());
}

void FusionTween::Circle(float part) {
  constexpr float FULL_TURN = 2 * std::numbers::pi_v<float>, WIDTH = 52, DEPTH = 9, RISE = 14;
  // The cube holds the effects back until late. Halfway, late is 0.125, so 1.25 turns are done and
  // the radius is still 0.98; at the end it is 7 turns and radius 0.
  float late = part * part * part;
  float turns = part + 6 * late, radius = 1 - late * late;
  for (float place = 0; auto& figure : requirementAssets) {
    // Spreads the figures evenly: three stand a third of a turn apart, two half a turn.
    float angle = FULL_TURN * (turns + place++ / float(requirementAssets.size()));
    // At full radius the size runs from 0.75, where the sine is 1, to 1.05, where it is -1, which
    // gives depth. The figure is mirrored on the half where it moves towards smaller x.
    float size = (0.9f - 0.15f * std::sin(angle)) * (0.4f + 0.6f * radius);
    figure->SetLocalPosition(
        {WIDTH * radius * std::cos(angle), DEPTH * radius * std::sin(angle) + RISE * part, 0});
    figure->SetLocalScale({std::sin(angle) > 0 ? -size : size, size, 1});
    LightFigure(*figure, 1.15f + 5 * late);
  }
}

engine::Routine FusionTween::Play() {
  PlaySoundLink("fusion");
  engine::Tween::Value(this, {.from = 0, .to = 1, .seconds = BREW_SECONDS}, [this](float part) {
    Circle(part);
  }).Ease(engine::Easing::Linear);
  co_await engine::Seconds(BREW_SECONDS);

  orbit->SetActive(false);
  resultAsset->SetActive(true);
  // Starts near the 6.15 that the ingredients reached, so the swap happens within the glare.
  engine::Tween::Value(this, {.from = 6, .to = 1, .seconds = 1.5f},
                       [this](float brightness) { LightFigure(*resultAsset, brightness); });
  co_await engine::Seconds(SHOW_SECONDS);
  COMPLETE.Raise();
}

}  // namespace stelmaran
