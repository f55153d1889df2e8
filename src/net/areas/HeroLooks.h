#pragma once
#include "net/ServerObject.h"

namespace stelmaran {

// What the player chooses for a hero.
struct HeroLooks {
  std::string name;
  bool genderMale = true;
  int hairID = 0, hairColorID = 0, skinColorID = 0;

  ServerObject toServerObject() const;
};

}  // namespace stelmaran
