/*
 * Pins the experience table of Levels in both directions: the points that a level takes and the
 * level that given points reach.
 */
#include "character/model/Levels.h"

#include <gtest/gtest.h>

using stelmaran::Levels;

namespace {

// The server's own figures; with exact arithmetic level 149 would take 10 points less.
TEST(LevelsTest, TakeAsMuchExperienceAsTheServerSays) {
  // Level 1 takes no points, and neither do zero and negative levels.
  for (auto [level, exp] : {std::pair{-3, 0},
                            {0, 0},
                            {1, 0},
                            {2, 220},
                            {3, 520},
                            {4, 970},
                            {5, 1600},
                            {6, 2420},
                            {10, 8000},
                            {20, 44'800},
                            {30, 129'600},
                            {50, 520'000},
                            {75, 1'620'000},
                            {100, 3'680'000},
                            {148, 11'425'130},
                            {149, 11'651'090},
                            {150, 11'880'000},
                            {200, 27'520'000},
                            {250, 53'000'000}})
    EXPECT_EQ(Levels::getLevelExp(level), exp) << "level " << level;
}

// Here a processor that fuses a multiplication with an addition would come out otherwise.
TEST(LevelsTest, AreRoundedAtEveryStep) { EXPECT_EQ(Levels::getLevelExp(172), 17'703'060); }

// A threshold belongs to the higher level: 219 points are still level 1, 220 are level 2. Negative
// experience gives level 0, one below that of no points. The largest 64-bit value must still find
// its level, far beyond the table above.
TEST(LevelsTest, AreReachedWithTheirLastPoint) {
  for (auto [exp, level] : {std::pair{-5, 0}, {0, 1}, {219, 1}, {220, 2}, {519, 2}, {520, 3}})
    EXPECT_EQ(Levels::getExpLevel(exp), level) << exp;
  EXPECT_GT(Levels::getExpLevel(std::numeric_limits<int64_t>::max()), 1'000'000);
}

}  // namespace
