/*
 * Plays one floating text at a time. Load ends whatever was running and starts Play, which waits
 * out the delay, shows the text through Display and adds the flash. Display builds the flight,
 * whose end calls OnCompletePositionTween, where the subclass decides what becomes of the text.
 */
#include "battle/text/FloatingText.h"

#include "battle/text/BattleText.h"
#include "core/util/Markup.h"
#include "core/util/Random.h"
#include "device/PersistentPlayerData.h"
#include "startup/Current.h"

namespace stelmaran {

void FloatingText::Load(Details shown, engine::Vector2 point) {
  Stop();
  details = std::move(shown);
  object()->SetPosition({point, object()->position().z});
  displayTxt->SetText(details.text);
  Paint(details.color);
  StartRoutine(Play());
}

void FloatingText::Stop() {
  StopRoutines();
  flight.Kill();
  if (!displayTxt) return;
  displayTxt->SetEnabled(false);
  // Stopped in mid-flash, the text would otherwise keep the flash's outline; the exchange also
  // empties the store, so this happens once.
  if (previousOutlineColor) displayTxt->outlineColor = *std::exchange(previousOutlineColor, {});
}

engine::Routine FloatingText::Play() {
  if (details.delay > 0) co_await engine::RealSeconds(details.delay);
  Display();
  if (!details.flash || Current::device().reducedEffects) co_return;

  previousOutlineColor = std::exchange(displayTxt->outlineColor, engine::Color());
  Paint(BattleText::COLOR_WHITE);
  co_await engine::RealSeconds(0.05);
  displayTxt->outlineColor = *std::exchange(previousOutlineColor, {});
  Paint(details.color);
}

void FloatingText::Display() {
  displayTxt->SetEnabled(true);
  object()->SetLocalScale(ScaleTimes(5));
  engine::Vector2 start = Util::spreadPoint(object()->position(), details.spread, details.spread);
  // Must come before the flight is built, as Drift reckons its end from where the object stands
  // now.
  object()->SetPosition({start, object()->position().z});

  // The last third: of 3 seconds, the fade takes the one that begins at 2.
  float fade = details.duration / 3;
  flight = engine::Sequence(this)
               .Insert(0, Shrink())
               .Insert(0, Drift())
               .Insert(details.duration - fade, Fade(fade))
               .Then(this, &FloatingText::OnCompletePositionTween);
}

engine::Tween FloatingText::Shrink() {
  return engine::Tween::Scale(object(), ScaleTimes(1.5f), 0.5f).Ease(engine::Easing::OutBack);
}

engine::Tween FloatingText::Drift() {
  engine::Vector3 end = object()->position() - engine::Vector3(0, details.distance);
  return engine::Tween::Position(object(), end, details.duration).Ease(engine::Easing::OutBack);
}

engine::Tween FloatingText::Fade(float seconds) {
  return engine::Tween::Alpha(displayTxt, 0, seconds).Ease(engine::Easing::OutBack);
}

// Its rim is light, so the colour stays pure.
void FloatingText::Paint(std::string_view color) { displayTxt->color = Util::GetColorFromHex(color); }

// At a scale of 0.8 the width shrinks from 0.8 * 5 * 0.9 = 3.6 to 0.8 * 1.5 * 0.9 = 1.08.
engine::Vector3 FloatingText::ScaleTimes(float factor) const {
  return {details.scale * factor * SCALEX, details.scale * factor * SCALEY, 1};
}

}  // namespace stelmaran
