#pragma once
#include <fstream>

#include "engine/motion/Routine.h"
#include "tests/samples/driver/Curiosity.h"

namespace driver {

// A player without a plan, who likes best what is new to him. All that he does is a step of a walk, written
// down before he takes it: without a display, that walk goes exactly the same way again.
class Roamer {
 public:
  static engine::Routine Roam(unsigned seed, int steps);

 private:
  // His stay in a window that is open.
  struct Stay {
    engine::Ref<stelmaran::WindowsMain> window;
    std::string openedBy;
    int turns = 0;
  };

  explicit Roamer(unsigned seed);
  engine::Routine Do(std::string step);
  engine::Routine Begin();
  engine::Routine TakeTurn();
  engine::Routine Act(bool isHomesick);
  engine::Routine AwaitSomethingToDo();
  engine::Routine Use(Reachable thing);
  engine::Routine FillIn(std::string field);
  engine::Routine PressAnyKey();
  engine::Routine LoseServer();
  engine::Routine GiveUp(std::string why);

  Stay* CurrentStay();  // none without a window
  bool Chance(unsigned percent) { return luck() % 100 < percent; }
  template <class List>
  const auto& AnyOf(const List& list) {
    return list[luck() % std::size(list)];
  }
  std::string LastSteps() const;
  void TellWindows() const;

  const unsigned seed;
  std::mt19937 luck;
  std::string name;  // of its walk and its pictures
  std::ofstream diary;
  std::vector<std::string> taken;

  Curiosity curiosity;
  std::vector<Reachable> atHand;
  std::string lastUsed;
  std::vector<Stay> stays;
  std::set<std::string> windowsSeen;
  std::string account = "Mara";
  int turnsWithoutHero = 0;
  int turnsOfOuting = 0;  // that are left, until he makes for the town again
  bool isGoingHome = false;
};

}  // namespace driver
