#pragma once
#include "engine/input/PointerHandler.h"

namespace engine {

// Turns what mouse and fingers do into events of the objects under them. What is drawn on top is what gets
// hit; a finger also hits what is small and close beside it.
class Pointers {
 public:
  static constexpr float fingertip = 40;  // units of the stage; nothing is smaller to a finger

  static void Handle(const PointerAction& action);
  static void Refresh();  // objects move under a resting pointer, too
  // For who takes a cover away: the presses of this frame wait for the next, which shows what is there now.
  static void PostponePresses();
  static bool ArePressesPostponed();

  // A control has done what the player wanted of it; the game answers with a sound.
  static Event<>& Used();

  static Object* Selected();
  static void Select(Object* object);

  // Now, not only when the pointer has moved a little.
  static void BeginDrag(int pointer);
  // Ends every drag as if it had not been; the player asks for it with Escape.
  static void CancelDrags();
  static void Reset();
};

}  // namespace engine
