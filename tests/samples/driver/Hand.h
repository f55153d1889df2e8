#pragma once
#include "engine/motion/Routine.h"

namespace driver {

// A player's hand: on the mouse, or on the glass of a phone. The game feels each move with the next frame.
class Hand {
 public:
  static inline bool touches = false;

  // A phone has keys only for a text field that is being written in, and none of them leads anywhere else.
  static bool HasKey(std::string_view key);
  static void RequireKey(std::string_view key);  // else the walk fails
  static void RequireMouse();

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
