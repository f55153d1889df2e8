#pragma once
#include <array>

#include "engine/system/WallClock.h"
#include "practice/World.h"

namespace practice {

inline constexpr std::array firstGear{25, 40};  // the dagger and the clothes of a fresh hero

// A fresh hero's record, with every key that the client reads. `look` is the request that creates it.
ServerObject NewHero(World& world, int account, const ServerObject& look);

inline std::string HeroName(int id) { return "hero/" + std::to_string(id); }  // of its record
ServerObject WithoutOwnKeys(ServerObject hero);                               // those that begin with "_"

// The points that a hero has spent on its stats are free again; the reply tells so.
void ReturnPoints(ServerObject& hero, ServerObject& reply);

// A feature's share in a hero's record, in the feature's own file:
//   const HeroHook quests{HeroHook::EachLogin, [](World& world, ServerObject& hero) { … }};
struct HeroHook {
  enum When { NewHero, EachLogin };
  HeroHook(When when, std::function<void(World&, ServerObject& hero)> change);
  static void Run(When when, World& world, ServerObject& hero);
};

// What a hero has done, for whoever counts it: quests and achievements.
//   Deed::Tell(world, hero, "dungeon");
struct Deed {
  using Counter = std::function<void(World&, ServerObject& hero, std::string_view deed, int amount)>;
  explicit Deed(Counter counter);
  static void Tell(World& world, ServerObject& hero, std::string_view deed, int amount = 1);
};

std::string Date(std::chrono::system_clock::time_point time = engine::WallClock::Now());

}  // namespace practice
