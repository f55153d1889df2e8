#include <gtest/gtest.h>

#include "world/grid/prototypes/FreeMapWalkers.h"

using namespace stelmaran;
using engine::Vector2;

namespace {

TEST(PrototypesTest, AWandererNeverCutsTheCornerOfAnL) {
  struct Case {
    Vector2 place;
    bool mirrored;
    std::set<bool> second;
  };
  const Case cases[] = {{{5, 1}, false, {false}},        {{5, 1}, true, {false}},
                        {{0, 0}, false, {true}},         {{-1, 0}, true, {true}},
                        {{-1, 0}, false, {false, true}}, {{0, 0}, true, {false, true}}};
  for (const auto& [place, mirrored, second] : cases) {
    std::set<bool> chosen;
    for (int i = 0; i < 60; ++i) chosen.insert(Wandering{.L = true}.ChoosesSecond(place, {}, mirrored));
    EXPECT_EQ(chosen, second) << place.x << " " << place.y << " " << mirrored;
  }
  EXPECT_FALSE(Wandering().ChoosesSecond({1, -1}, {}, false)) << "a rectangle has no second part";
}

}  // namespace
