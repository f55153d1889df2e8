#pragma once
#include "practice/Documents.h"
#include "practice/World.h"
#include "ui/menu/GameNotification.h"

namespace practice {

// A line for the banner at the top of a player's screen. Its type says what the name and the data mean.
struct Banner {
  using Type = stelmaran::GameNotification;

  int type;
  int hero = 0;  // whom it tells of
  std::string name = {}, data = {};

  static Banner About(const ServerObject& hero, int type, std::string data = {});
  void ShowTo(Session* player) const;  // none is nobody

  // Everybody else hears of what is rare enough.
  static void TellOfFinds(Session& finder, const Stacks& found);
};

}  // namespace practice
