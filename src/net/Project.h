#pragma once
#include "character/Character.h"

namespace stelmaran {

// The game state of the logged-in player.
class Project : public engine::Mortal {
 public:
  void clear() { Perish(); }  // from now on it hears nothing
  void doDayChange();         // the server's next day has begun

  std::unique_ptr<Character> character;  // none until a hero has entered
  int lastZone = -1;                     // the highest completed zone when the player last entered a node
};

}  // namespace stelmaran
