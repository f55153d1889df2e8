#include "tests/samples/driver/Hand.h"

#include "engine/input/Input.h"

using namespace engine;

namespace driver {

void Hand::MoveTo(Vector2 point) {
  at = point;
  if (!touches) return Input::MoveTo(at);
  if (down) Input::Touch(1, Finger::Moved, at);
}

void Hand::Press(Vector2 point) {
  MoveTo(point);
  down = true;
  touches ? Input::Touch(1, Finger::Began, at) : Input::Press();
}

void Hand::Lift() {
  down = false;
  touches ? Input::Touch(1, Finger::Ended, at) : Input::Release();
}

Routine Hand::Stroke(Vector2 from, Vector2 to, double rest) {
  constexpr int moves = 5;
  MoveTo(from);
  co_await NextFrame();
  Press(from);
  co_await RealSeconds(rest);
  for (int i = 1; i <= moves && from != to; ++i) {
    MoveTo(Lerp(from, to, float(i) / moves));
    co_await NextFrame();
  }
  Lift();
  co_await NextFrame();
}

}  // namespace driver
