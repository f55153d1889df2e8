#pragma once
#include "engine/motion/Routine.h"

namespace driver {

// A player's hand: on the mouse, or on the glass of a phone. The game feels each move with the next frame.
class Hand {
 public:
  static inline bool touches = false;

  static void MoveTo(engine::Vector2 point);
  static void Press(engine::Vector2 point);
  static void Lift();
  static bool IsDown() { return down; }

  // Down, a rest of that many seconds, along and up again.
  static engine::Routine Stroke(engine::Vector2 from, engine::Vector2 to, double rest = 0);

 private:
  static inline engine::Vector2 at;
  static inline bool down = false;
};

}  // namespace driver
