/*
 * Places a fixed noon inside a window from 11:00 to 13:00 and checks the distances to its ends,
 * then tries windows whose dates are missing or unreadable.
 */
#include "data/DateRef.h"

#include <gtest/gtest.h>

using namespace stelmaran;

TEST(DateRefTest, CountsByTheServersClock) {
  auto now = *Util::GetDateFromString("01/02/2024 12:00:00");
  DateRef window("01/02/2024 11:00:00", "01/02/2024 13:00:00");
  // Negative once the start has passed: an hour is 3,600,000 ms.
  EXPECT_EQ(window.getMillisecondsUntilStart(now), -3'600'000);
  EXPECT_EQ(window.getMillisecondsUntilEnd(now), 3'600'000);
  EXPECT_EQ(window.getMillisecondsDuration(), 7'200'000);
  EXPECT_TRUE(window.getActive(now));
  // Both ends lie outside the window.
  EXPECT_FALSE(window.getActive(window.startDate));
  EXPECT_FALSE(window.getActive(window.endDate));
  // Without both dates a window is never active, even with a start that has passed.
  for (const auto& never :
       {DateRef("01/02/2024 11:00:00", std::nullopt), DateRef("soon", "later"), DateRef()}) {
    EXPECT_FALSE(never.getActive(now));
    EXPECT_LT(never.getMillisecondsUntilStart(now), 0);
  }
}
