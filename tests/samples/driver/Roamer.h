#pragma once
#include <fstream>

#include "engine/motion/Routine.h"
#include "tests/samples/driver/Reach.h"

namespace driver {

// A player without a plan, who likes best what is new to him. All that he does is a step of a walk, written
// down before he takes it: without a display, that walk goes exactly the same way again.
class Roamer {
 public:
  static engine::Routine Roam(unsigned seed, int steps);

 private:
  explicit Roamer(unsigned seed);
  engine::Routine Do(std::string step);
  engine::Routine LogIn();
  engine::Routine TakeTurn();
  engine::Routine AwaitSomethingToDo();
  engine::Routine Use(Reachable thing);
  engine::Routine PressAnyKey();
  engine::Routine LoseServer();

  const Reachable& Choose();
  double Appeal(const Reachable& thing) const;
  bool Chance(unsigned percent) { return luck() % 100 < percent; }
  template <class List>
  const auto& AnyOf(const List& list) {
    return list[luck() % std::size(list)];
  }
  std::string LastSteps() const;

  std::mt19937 luck;
  std::string name;  // of its walk and its pictures
  std::ofstream diary;
  std::vector<std::string> taken;

  std::vector<Reachable> atHand;
  std::map<std::string, int> tries;            // by thing
  std::map<std::string, std::string> leadsTo;  // from a thing to the window that came up after it
  std::map<std::string, int> untriedIn;        // by window, when he was last there
  std::set<std::string> windowsSeen;
  int turnsWithoutHero = 0;
};

}  // namespace driver
