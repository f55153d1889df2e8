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
  Hook<bool()> isAway;  // in a battle or a dungeon
  struct Dungeon {
    int type, id;
  };
  Hook<std::optional<Dungeon>()> dungeon;  // in which the hero is

  static HeroFacts& Get() {
    static HeroFacts facts;
    return facts;
  }
};

}  // namespace stelmaran
