#pragma once
#include <pugixml.hpp>

#include "practice/World.h"

// The rules of the campaign: which node a hero may enter with whom, and what a win changes in its record.
namespace practice::Campaign {

// A node at one difficulty.
struct Entry {
  int zone = 0, node = 0, difficulty = 0;
  pugi::xml_node record;  // its <difficulty>, with the modifiers

  std::string dungeon() const { return record.attribute("dungeon").value(); }  // a link
  int energy() const { return record.attribute("energy").as_int(); }
  bool statBalance() const { return record.attribute("statBalance").as_bool(); }
  Stacks rewards() const;  // for the first win
};

int ModeOf(World& world, const std::string& link);  // the id of "normal", "hard" and so on, or -1
// Whether the team that a request names keeps to the rules of that <difficulty>.
bool TeamFits(const ServerObject& request, const ServerObject& hero, pugi::xml_node rules);
std::optional<Entry> Find(World& world, int zone, int node, int difficulty);
// What a request to enter names; none when that is locked to the hero or the team breaks its rules. Energy is
// the caller's matter.
std::optional<Entry> EntryFor(World& world, const ServerObject& hero, const ServerObject& request);
// What can be won in its dungeon each time: what the boss leaves, and familiars.
Stacks PossibleLoot(World& world, const Entry& entry);
bool HasWon(const ServerObject& hero, const Entry& entry);
// Counts a win; whether it was the first at that difficulty.
bool Complete(ServerObject& hero, const Entry& entry);
// A node that can be won only once, and that the hero has won.
bool IsOver(const ServerObject& hero, int zone, pugi::xml_node node);
// For sample heroes: so many whole zones and so many nodes of the next, with no more stars than that takes.
void Advance(World& world, ServerObject& hero, int zones, int nodes = 0);

}  // namespace practice::Campaign
