#pragma once
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/Math.h"

union SDL_Event;

namespace engine {

enum class PointerButton { Left, Right, Middle };

// One thing that a mouse or finger did. Points are pixels of the screen from its lower left corner.
struct PointerAction {
  enum Kind { Move, Press, Release, Wheel } kind = Move;
  int pointer = 0;  // 0 is the mouse, fingers follow
  PointerButton button = PointerButton::Left;
  Vector2 point;
  Vector2 wheel;  // steps, up and right
};

// Something typed, in order: a key that went down or repeats, or the text that came of it.
struct Stroke {
  std::string key, text;
  bool shift = false, control = false;
  bool repeated = false;  // by a key that is held
};

struct Finger {
  enum Phase { Began, Moved, Still, Ended } phase = Began;
  int pointer = 1;
  int64_t systemId = 0;
  Vector2 point, delta;
};

// What the player did since the last frame. Keys go by their usual names: "W", "Up", "Return", "Keypad
// Enter", "Left Ctrl".
class Input {
 public:
  static bool IsKeyHeld(std::string_view key);
  static bool IsKeyPressed(std::string_view key);
  static bool IsKeyReleased(std::string_view key);
  static bool IsControlHeld();  // or Command
  static std::span<const Stroke> Strokes();

  static Vector2 Point();  // of the mouse, else the last finger
  static bool IsButtonHeld(PointerButton button = PointerButton::Left);
  static std::span<const Finger> Fingers();

  // A player by script, for tests and walks. It goes through the same events as a real one, with the next
  // frame.
  static void MoveTo(Vector2 point);
  static void Press(PointerButton button = PointerButton::Left);
  static void Release(PointerButton button = PointerButton::Left);
  static void Wheel(Vector2 steps);
  static void Touch(int finger, Finger::Phase phase, Vector2 point);
  static void KeyDown(std::string_view key);
  static void KeyUp(std::string_view key);
  static void Key(std::string_view key);  // down and up
  static void Type(std::string_view text);

  // Every event of the system that is not input: the window's size and focus, quitting.
  static Event<const SDL_Event&>& Others();
  static void Reset();  // between tests
};

}  // namespace engine
