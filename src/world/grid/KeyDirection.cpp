/*
 * Turns held keys into a direction; A and Left count only while D and Right are up, and likewise
 * for up and down.
 */
#include "world/grid/KeyDirection.h"

#include "engine/input/Input.h"
#include "engine/text/InputField.h"

namespace stelmaran {

using namespace engine;

KeyDirection KeyDirection::Held() {
  if (InputField::Selected()) return {};
  auto held = [](auto letter, auto arrow) { return Input::IsKeyHeld(letter) || Input::IsKeyHeld(arrow); };
  return {held("D", "Right") ? 1 : -int(held("A", "Left")), held("S", "Down") ? 1 : -int(held("W", "Up"))};
}

}  // namespace stelmaran
