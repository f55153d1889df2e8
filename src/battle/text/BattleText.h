#pragma once
#include "battle/text/FloatingText.h"

namespace stelmaran {

// A floating text in the world: over a fighter, a chest, a shrine. When it has faded, or is switched off on
// its way, it waits to be used again. The layout "ui/battle/BattleTextFix" is one.
class BattleText : public FloatingText {
 public:
  static constexpr const char *COLOR_WHITE = "#FFFFFF", *COLOR_BLACK = "#000000", *COLOR_RED = "#FF0000",
                              *COLOR_ORANGE = "#FF9900", *COLOR_BLUE = "#7979FF", *COLOR_CYAN = "#00CCFF",
                              *COLOR_GREEN = "#00FF00", *COLOR_YELLOW = "#FFFF00", *COLOR_PURPLE = "#FF77FF",
                              *COLOR_PINK = "#FF2FAA", *COLOR_TEAL = "#00FFFF", *COLOR_FIRE = "#FD5400",
                              *COLOR_WATER = "#1342EF", *COLOR_ELECTRIC = "#E7DA83", *COLOR_EARTH = "#5FC608",
                              *COLOR_AIR = "#B5D4F0";

  void LoadDetails(Details shown, engine::Vector2 point) {  // of the world
    ready = false;
    Load(std::move(shown), point);
  }
  bool readyForUse() const { return ready; }

 protected:
  void OnDisabled() override { PrepareForRecycle(); }

 private:
  void OnCompletePositionTween() override { PrepareForRecycle(); }
  void PrepareForRecycle() {
    Stop();
    ready = true;
  }

  bool ready = true;
  COMPONENT(BattleText, FloatingText)
};

// A floating text in a window, which destroys itself at its end: "ui/battle/BattleTextUIFix".
class BattleTextUI : public FloatingText {
 public:
  engine::Event<> destroyed;

  void LoadDetails(Details shown, engine::Vector2 point) { Load(std::move(shown), point); }

  // ---- The game's own interface names these too, but nobody in the game calls them.
  // Its movements one by one, for whoever wants no more than that.
  void AnimateScale() { Shrink(); }
  void AnimatePosition() { Drift().Then(this, &BattleTextUI::OnCompletePositionTween); }
  engine::Routine AnimateAlpha(float fadeOut) {  // at the end of its time
    co_await engine::Seconds(details.duration - fadeOut);
    Fade(fadeOut);
  }

 protected:
  void OnDestroyed() override { destroyed.Raise(); }

 private:
  void OnCompletePositionTween() override { object()->Destroy(); }

  COMPONENT(BattleTextUI, FloatingText)
};

}  // namespace stelmaran
