#pragma once
#include "core/util/Saturating.h"
#include "practice/World.h"
#include "practice/battle/Modifiers.h"

namespace practice {

using stelmaran::Util::Saturated;

// One who fights, and how it fares. A dungeon keeps its party from fight to fight. No number of a fight grows
// beyond the largest that the protocol has.
struct Fighter {
  enum Type : int { HERO = 1, NPC, FAMILIAR };
  static constexpr int METER_TOTAL = 200;

  // Each is unhurt. The controller is the id of the hero whose player commands it; 0: the server.
  // A hero wears the saved set with that id, if it has one.
  static Fighter OfHero(World& world, const ServerObject& hero, int controller, int loadout = 0);
  static std::optional<Fighter> OfFamiliar(World& world, int familiar, const Fighter& owner);
  // Its enemies, whose stats are their multipliers times so many points. None for an unknown link.
  static std::vector<Fighter> OfEncounter(World& world, std::string_view link, float strength);

  bool alive() const { return health > 0; }
  int total() const { return Saturated(int64_t{power} + stamina + agility); }
  int healthTotal() const { return Saturated(int64_t(10 * float(stamina) * (1 + modifiers["staminamult"]))); }
  bool Needs(pugi::xml_node potion) const;

  int type = NPC, id = 0, controller = 0, loadout = 0;
  ServerObject hero;  // as everybody may see it
  int power = 1, stamina = 1, agility = 1;
  std::vector<int> abilities;
  Modifiers modifiers;  // of its gear, sets and runes; Combat::Strike knows the plainest of them
  int familiar = 0;     // that an enemy can become
  bool guaranteeCapture = false;

  int health = 0, shield = 0, shieldTotal = 0, meter = 0,
      potions = 0;  // potions: how many it may still drink
};

}  // namespace practice
