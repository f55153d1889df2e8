#pragma once
#include "character/Character.h"

namespace stelmaran {

// The game state of the logged-in player.
class Project : public engine::Mortal {
 public:
  std::unique_ptr<Character> character;  // none until a hero has entered
  int lastZone = -1;                     // the highest completed zone when the player last entered a node
};

}  // namespace stelmaran
