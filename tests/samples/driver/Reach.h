#pragma once
#include <random>

#include "tests/samples/driver/Sight.h"

namespace stelmaran {
class WindowsMain;
}

namespace driver {

// Something on the screen that would answer the pointer now.
struct Reachable {
  std::string name;  // the same whenever it is met again, and for all rows of a list
  Vector2 point;
  int takes = 0;  // kinds of PointerHandler
  bool isField = false, isWayOut = false;
  bool isAside = false;  // it lies beside the window on top, as the currencies do
  std::string kind;      // which of its namesakes it is: the item or the words that it shows
};

int KindsTakenBy(const Object& object);  // of PointerHandler, as it is now
stelmaran::WindowsMain* WindowOnTop();
std::vector<Reachable> WithinReach(std::mt19937& luck);

}  // namespace driver
