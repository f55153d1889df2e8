#pragma once
#include <set>
#include <string>

namespace driver {

// What is wrong with the screen as it was drawn last: texts that leave their box, are cut, too small, a bare
// link or unfilled; the question-mark picture; controls off the screen, or under something that takes their
// clicks; a lesson whose control can't end it. What is meant to be so says tag="uninspected" in its layout,
// for all below it.
std::set<std::string> Inspect();

}  // namespace driver
