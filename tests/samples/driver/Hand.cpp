#include "tests/samples/driver/Hand.h"

#include "engine/input/Input.h"
#include "engine/input/Pointers.h"
#include "engine/text/InputField.h"
#include "tests/samples/driver/WalkPlayer.h"

using namespace engine;

namespace driver {

bool Hand::HasKey(std::string_view key) {
  bool writes = Pointers::Selected() && Pointers::Selected()->Get<InputField>();
  return !touches || (writes && (key == "Return" || key == "Backspace"));
}

void Hand::RequireKey(std::string_view key) {
  if (!HasKey(key)) throw WalkPlayer::Failure(fmt::format("a phone has no key {}", key));
}

void Hand::RequireMouse() {
  if (touches) throw WalkPlayer::Failure("a phone has no mouse");
}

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
