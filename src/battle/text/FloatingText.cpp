#include "battle/text/FloatingText.h"

#include "battle/text/BattleText.h"
#include "core/util/Random.h"
#include "net/store/PersistentPlayerData.h"
#include "startup/GameData.h"

namespace stelmaran {

void FloatingText::Load(Details shown, engine::Vector2 point, float delay) {
  Stop();
  details = std::move(shown);
  object()->SetPosition({point, object()->position().z});
  Paint(details.color);
  displayTxt->color.a = 1;
  StartRoutine(Play(delay));
}

void FloatingText::Stop() {
  StopRoutines();
  flight.Kill();
  if (!displayTxt) return;
  displayTxt->SetEnabled(false);
  if (previousOutlineColor) displayTxt->outlineColor = *std::exchange(previousOutlineColor, {});
}

engine::Routine FloatingText::Play(float delay) {
  if (delay > 0) co_await engine::RealSeconds(delay);
  Display();
  if (!details.flash || GameData::instance().SAVE_STATE->reducedEffects) co_return;

  previousOutlineColor = std::exchange(displayTxt->outlineColor, engine::Color());
  Paint(BattleText::COLOR_WHITE);
  co_await engine::RealSeconds(0.05);
  displayTxt->outlineColor = *std::exchange(previousOutlineColor, {});
  Paint(details.color);
}

void FloatingText::Display() {
  using Move = engine::Tween;
  constexpr auto ease = engine::Easing::OutBack;
  displayTxt->SetEnabled(true);
  object()->SetLocalScale(ScaleTimes(5));
  engine::Vector3 start(Util::spreadPoint(object()->position(), details.spread, details.spread),
                        object()->position().z);
  object()->SetPosition(start);

  float fade = details.duration / 3;
  engine::Vector3 end = start - engine::Vector3(0, details.distance);
  flight = engine::Sequence(this)
               .Insert(0, Move::Scale(object(), ScaleTimes(1.5f), 0.5f).Ease(ease))
               .Insert(0, Move::Position(object(), end, details.duration).Ease(ease))
               .Insert(details.duration - fade, Move::Alpha(displayTxt, 0, fade).Ease(ease))
               .Then(this, &FloatingText::OnCompletePositionTween);
}

void FloatingText::Paint(std::string_view color) {
  displayTxt->SetText(fmt::format("<color={}>{}</color>", color, details.text));
}

engine::Vector3 FloatingText::ScaleTimes(float factor) const {
  return {details.scale * factor * SCALEX, details.scale * factor * SCALEY, 1};
}

}  // namespace stelmaran
