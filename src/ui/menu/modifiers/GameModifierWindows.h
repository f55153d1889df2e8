/*
 * Declares two windows around the same kind of bonus list, the second with a name, a time bar and
 * what it needs to count down.
 */
#pragma once
#include "data/GameModifier.h"
#include "ui/framework/WindowsMain.h"
#include "ui/framework/widgets/bars/TimeBarColor.h"
#include "ui/menu/modifiers/GameModifierList.h"

namespace stelmaran {

// The bonuses of something.
class GameModifierListWindow : public WindowsMain {
 public:
  static GameModifierListWindow* New(WindowGenerator& windows, const GameModifiers& modifiers,
                                     WindowPlace place = {});
  void LoadDetails(const GameModifiers& modifiers);

 private:
  Ref<GameModifierList> gameModifierList;
  COMPONENT(GameModifierListWindow, WindowsMain, gameModifierList)
};

// What a timed window starts from. The total sets the full length of the bar and the remainder
// where it stands; onComplete may stay empty.
struct RunningBonus {
  std::string name;
  int64_t millisecondsRemaining = 0, millisecondsTotal = 0;
  GameModifiers modifiers;
  std::function<void()> onComplete = {};
};

// Bonuses that run out. A dungeon pauses while it is open, and it closes when the time is up.
class GameModifierTimeWindow : public WindowsMain {
 public:
  static GameModifierTimeWindow* New(WindowGenerator& windows, const RunningBonus& bonus,
                                     WindowPlace place = {});
  void LoadDetails(const RunningBonus& bonus);
  // Worked out at each call from remaining and openedAt, so it falls while the window is open and
  // can drop below zero.
  int64_t GetMillisecondsRemaining() const;
  void DoDestroy() override;

 private:
  Ref<Text> sourceNameTxt, timeNameTxt, bonusesNameTxt;
  Ref<TimeBarColor> timeBar;
  Ref<GameModifierList> gameModifierTimeList;
  int64_t remaining = 0;  // when it opened
  // In seconds of real time, unlike remaining, which is in milliseconds. LoadDetails sets the two
  // together, and neither means anything without the other.
  double openedAt = 0;
  COMPONENT(GameModifierTimeWindow, WindowsMain, sourceNameTxt, timeNameTxt, bonusesNameTxt, timeBar,
            gameModifierTimeList)
};

}  // namespace stelmaran
