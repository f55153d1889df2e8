#pragma once
#include "core/util/Format.h"
#include "engine/text/Text.h"
#include "engine/ui/Image.h"

namespace stelmaran {

// A bar that runs out, a second at a time, and changes its colour on the way. Counts real time, also while it
// is hidden. Without ticking it shows the progress of anything else.
class TimeBarColor : public engine::Component {
 public:
  static constexpr std::string_view BLANK = "-";
  float currentValue = 0, totalMaxValue = 60;
  float multiply = 1.4f;  // the hue in the middle of the way
  engine::Event<> COMPLETE;

  void SetText(const std::string& text);
  void ShowColorBar(bool show) { imageChild->object()->SetActive(show); }
  void SetShowDescription(bool show) { showDescription = show; }  // words, else the bare number

  void SetMaxValueMilliseconds(int64_t value) { totalMaxValue = float(value / 1000); }
  void SetCurrentValueMilliseconds(int64_t value) { currentValue = float(value / 1000); }
  void SetMaxValueSeconds(float value) { totalMaxValue = value; }
  void SetCurrentValueSeconds(float value) { currentValue = value; }
  void SetByRealEndTime(Util::DateTime end, Util::DateTime start);  // counts by the server's clock
  float GetRealTimeSpanLeft() const;

  // Before its first frame, with a tick at once: set the values first. Only the first call counts.
  void ForceStart(bool tick = true, bool showColorBar = true, std::function<void()> timerUpdate = {});
  void ShowColorWithoutTimer();  // once, for progress that isn't time
  void StartTicking();           // with a tick at once, unless it ticks already
  void StopTicking() { ticking = false; }
  void CompleteTime();

  // ---- The game's own interface names these too, but nobody in the game calls them.
  std::string text() const { return label ? label->text : std::string(); }
  void ShowText(bool show);
  float GetCurrentValueSeconds() const { return currentValue; }
  float GetCurrentValueMilliseconds() const { return currentValue * 1000; }

 protected:
  void OnFirstFrame() override { ForceStart(); }
  void OnFrame() override;
  void OnDestroyed() override { ticking = false; }

 private:
  void SetWidth(float percent);
  void Tick();
  void ShowCurrentPercent(float value);

  engine::Ref<engine::Text> label;
  engine::Ref<engine::Image> imageChild;
  std::optional<float> widthTotal;  // as it was laid out
  bool showDescription = true, forcedStart = false, ticking = false;
  double nextTick = 0;
  std::function<void()> timerUpdate;
  std::optional<Util::DateTime> endDate;
  COMPONENT(TimeBarColor, Component, (label, "_text?"), imageChild, currentValue, totalMaxValue, multiply,
            showDescription)
};

}  // namespace stelmaran
