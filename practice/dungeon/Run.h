#pragma once
#include <set>

#include "dungeon/DungeonExtension.h"
#include "practice/dungeon/Maze.h"
#include "practice/dungeon/Runs.h"
#include "practice/dungeon/Spoils.h"

namespace practice {

// One hero's way through one dungeon: its rooms, what still stands in them, and how the party fares. It
// outlasts a lost connection.
class Run {
 public:
  using Action = stelmaran::DungeonExtension::Action;
  struct Thing {
    int type = 0, id = 0;
    pugi::xml_node record;  // its definition, or what names its encounter
    Stacks items;           // what it holds, or has for sale
  };

  Run(World& world, int hero, RunPlan plan, unsigned seed);
  static std::shared_ptr<Run> Of(const Session& session);

  ServerObject EnterPush() const;
  void WalkTo(Cell room);  // it and those beside it are seen
  std::vector<Fighter> EnemiesOf(const Thing& thing) const;

  // To its hero, if he is there.
  void Say(Action action, ServerObject keys = {}) const;
  void SayValues(bool display) const;
  void Remove(Cell room, bool used);
  void WakeGuard();  // in a haunted dungeon: it takes its stand in the first room
  static ServerObject Where(Cell room);
  ServerObject Member(int index) const;

  World& world;
  const int hero;
  RunPlan plan;  // its party is by index, and as it fares now
  pugi::xml_node record;
  int dungeonID = 0;
  float strength = 0;  // stat points of an enemy whose multipliers are 1
  Dice random;
  Spoils spoils;

  Maze maze;
  std::map<Cell, Thing> things;
  std::set<Cell> seen;
  Cell at;
  std::vector<int> order;  // of the party's indexes
  int room = 0;            // of the link
  std::string instance;    // of the server
  bool defeated = false;

 private:
  pugi::xml_node Linked(const char* element, const char* attribute) const;
  Maze::Plan MazePlan() const;
  void Furnish();
  ServerObject Describe(Cell room) const;
  Thing Draw(int type, const char* kind, int number);
};

}  // namespace practice
