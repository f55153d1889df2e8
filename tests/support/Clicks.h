#pragma once
#include <functional>

#include "engine/input/Pointers.h"

// How often the game answers with its click.
inline int ClicksIn(const std::function<void()>& use) {
  int clicks = 0;
  engine::Mortal listener;
  engine::Pointers::Used().Add(&listener, [&] { ++clicks; });
  use();
  return clicks;
}
