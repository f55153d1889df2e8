#pragma once
#include <optional>
#include <string>
#include "core/Hook.h"

namespace stelmaran {

// What the rules of the game data ask of the logged-in hero. Whoever owns an answer sets it once, beside its
// code.
struct HeroFacts {
  struct Place {
    std::string name;
    bool unlocked, completed;
  };

  Hook<bool()> exists;
  Hook<int()> level;
  Hook<bool()> isNFT;
  Hook<int(int itemType)> itemQty;
  Hook<std::optional<Place>(int zone)> zone;
  Hook<std::optional<Place>(int zone, int node)> node;

  static HeroFacts& Get() {
    static HeroFacts facts;
    return facts;
  }
};

}  // namespace stelmaran
