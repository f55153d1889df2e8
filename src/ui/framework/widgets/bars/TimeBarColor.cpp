/*
 * Runs a countdown that redraws a label, a fill width and a hue once a second. The time left comes
 * from endDate once SetByRealEndTime has set it, otherwise from currentValue, which each tick
 * lowers by one. ForceStart leads to StartTicking, OnFrame repeats Tick as seconds pass, and
 * CompleteTime ends the run and raises COMPLETE.
 */
#include "ui/framework/widgets/bars/TimeBarColor.h"

#include "data/DateRef.h"
#include "engine/motion/Clock.h"
#include "ui/framework/widgets/bars/RegularBarFill.h"

namespace stelmaran {

using namespace engine;

void TimeBarColor::SetText(const std::string& text) {
  if (label) label->SetText(text);
}
void TimeBarColor::ShowText(bool show) {
  if (label) label->object()->SetActive(show);
}

void TimeBarColor::SetByRealEndTime(Util::DateTime end, Util::DateTime start) {
  endDate = end;
  SetMaxValueMilliseconds((end - start).count());
}
float TimeBarColor::GetRealTimeSpanLeft() const {
  return endDate ? float((*endDate - DateRef::Now()).count()) / 1000 : 0;
}

void TimeBarColor::ForceStart(bool tick, bool showColorBar, std::function<void()> update) {
  if (std::exchange(forcedStart, true)) return;
  ShowColorBar(showColorBar);
  timerUpdate = std::move(update);
  if (tick) StartTicking();
}

void TimeBarColor::StartTicking() {
  if (std::exchange(ticking, true)) return;
  nextTick = Clock::RealNow() + 1;
  Tick();
}

void TimeBarColor::OnFrame() {
  // Makes up for slow frames: one that comes 3 seconds late ticks 3 times, so a count of 10 still
  // falls to 7.
  for (; ticking && Clock::RealNow() >= nextTick; ++nextTick) Tick();
}

void TimeBarColor::Tick() {
  float left = endDate ? GetRealTimeSpanLeft() : currentValue;
  if (left <= 0) return CompleteTime();
  // A count of 10 shows 9 at the first tick. It shows 0 for one tick before the next one completes
  // it.
  if (!endDate) left = --currentValue;
  if (timerUpdate) timerUpdate();
  if (!ticking) return;  // the callback has ended it
  SetText(showDescription ? Util::TimeFormatClean(left) : fmt::format("{}", left));
  ShowCurrentPercent(left);
}

void TimeBarColor::CompleteTime() {
  ticking = false;
  SetWidth(0);
  SetText(std::string(BLANK));
  COMPLETE.Raise();
}

void TimeBarColor::ShowColorWithoutTimer() { ShowCurrentPercent(currentValue); }

void TimeBarColor::ShowCurrentPercent(float value) {
  // 30 of 60 gives 50, and so a hue of 50 / 150 + 1.4 = 1.73. With that multiply the middle range
  // reaches 2 at 90, where the last colour takes over without a jump.
  float percent = BarWidth(value, totalMaxValue, 100);
  // Turns the hue of the fill: red at the end, its own colour at the start.
  Color adjust = percent < 20   ? Color{1.61f, 0, 0.14f, 0}
                 : percent < 90 ? Color{percent / 150 + multiply, 0, 0.16f, 0}
                                : Color{2, 0, 0, 0};
  if (percent != 20 && percent != 90) Material::Own(imageChild->material).SetVector("_HSLAAdjust", adjust);
  SetWidth(percent);
}

void TimeBarColor::SetWidth(float percent) {
  // Measured before the first resize, as later the object's own width is the shortened one.
  if (!widthTotal) widthTotal = object()->size().x;
  object()->SetSize({*widthTotal * percent / 100, object()->size().y});
}

}  // namespace stelmaran
