#include <gtest/gtest.h>

#include "core/util/Format.h"
#include "tests/core/SampleTexts.h"

using namespace stelmaran;

namespace {

TEST(FormatTest, Numbers) {
  SampleTexts texts;
  struct {
    double number;
    bool abbreviate, shortbool;
    double divide;
    const char* text;
  } cases[] = {
      {999999, true, false, 100, "999,999"},
      {1234567, true, false, 100, "number_abbreviation_million(1.23)"},
      {1999999, true, false, 100, "number_abbreviation_million(1.99)"},
      {1050000, true, false, 100, "number_abbreviation_million(1.05)"},
      {1150000, true, false, 100, "number_abbreviation_million(1.15)"},
      {2e9, true, false, 100, "number_abbreviation_billion(2)"},
      {1500, true, true, 100, "number_abbreviation_thousand(1.5)"},
      {1590, true, true, 10, "number_abbreviation_thousand(1.5)"},
      {1500, true, false, 100, "1,500"},
      {1234567, false, false, 100, "1,234,567"},
      {1234.567, false, false, 100, "1,234.57"},
      {12.5, true, false, 100, "12.5"},
      {-0.001, true, false, 100, "0"},
      {-2500000, true, false, 100, "-2,500,000"},
      {-100, true, false, 100, "-100"},
  };
  for (auto& c : cases) EXPECT_EQ(Util::NumberFormat(c.number, c.abbreviate, c.shortbool, c.divide), c.text);
  EXPECT_EQ(Util::NumberFormat(9007199254740993, false), "9,007,199,254,740,993");
}

TEST(FormatTest, Durations) {
  SampleTexts texts;
  struct {
    int seconds;
    const char *clock, *words, *unit, *clean;
  } cases[] = {
      {-5, "0:00", "0:00", "time_format_seconds(0)", ""},
      {0, "0:00", "0:00", "time_format_seconds(0)", ""},
      {1, "0:01", "time_format_second(1) ", "time_format_second(1)", "time_format_second(1)"},
      {59, "0:59", "time_format_seconds(59) ", "time_format_seconds(59)", "time_format_seconds(59)"},
      {65, "1:05", "time_format_minute(1) 05", "time_format_minute(1)",
       "time_format_minute_short(1) time_format_seconds_short(5)"},
      {3600, "1:00:00", "time_format_hour(1) 00:00", "time_format_hour(1)", "time_format_hour(1)"},
      {3609, "1:00:09", "time_format_hour(1) 00:09", "time_format_hour(1)",
       "time_format_hour(1) time_format_seconds_short(9)"},
      {3725, "1:02:05", "time_format_hour(1) 02:05", "time_format_hour(1)",
       "time_format_hour(1) time_format_minutes_short(2)"},
      {86400, "1:00:00", "time_format_day(1) 00:00", "time_format_day(1)", "time_format_day(1)"},
      {2 * 86400 + 5 * 3600 + 187, "2:5:03:07", "time_format_days(2) 5:03:07", "time_format_days(2)",
       "time_format_days(2) time_format_hours(5)"},
      {13 * 86400, "13:00:00", "time_format_days(13) 00:00", "time_format_week(1)", "time_format_days(13)"},
      {45 * 86400, "45:00:00", "time_format_days(45) 00:00", "time_format_month(1)", "time_format_days(45)"},
      {400 * 86400, "400:00:00", "time_format_days(400) 00:00", "time_format_year(1)",
       "time_format_days(400)"},
  };
  for (auto& c : cases) {
    EXPECT_EQ(Util::TimeFormat(c.seconds, false), c.clock);
    EXPECT_EQ(Util::TimeFormat(c.seconds, true), c.words);
    EXPECT_EQ(Util::TimeFormatShort(c.seconds), c.unit);
    EXPECT_EQ(Util::TimeFormatClean(float(c.seconds)), c.clean);
  }
  EXPECT_EQ(Util::TimeFormatClean(59.6f), "time_format_minute_short(1)");
}

TEST(FormatTest, Dates) {
  for (auto [text, shown] : std::initializer_list<std::pair<const char*, const char*>>{
           {"2024-03-07 21:05:00", "03/07/2024 09:05 PM"},
           {"2024-03-07T21:05:00.250Z", "03/07/2024 09:05 PM"},
           {"2024-03-07T21:05:00+02:30", "03/07/2024 06:35 PM"},
           {" 3/7/2024 12:05:59 AM ", "03/07/2024 12:05 AM"},
           {"2024/12/31", "12/31/2024 12:00 AM"}}) {
    auto date = Util::GetDateFromString(text);
    ASSERT_TRUE(date) << text;
    EXPECT_EQ(Util::dateFormat(*date), shown);
  }
  auto evening = *Util::GetDateFromString("2024-03-07 21:05:00");
  EXPECT_EQ(Util::dateFormat(Util::localizeDate(evening)), "03/08/2024 02:50 AM");  // in the zone of main.cpp
  for (auto text : {"", "soon", "2024-02-30", "7.3.2024", "2024-03-07 24:00", "2024-03-07 later"})
    EXPECT_FALSE(Util::GetDateFromString(text)) << text;
}

TEST(FormatTest, RoundsHalvesToEven) {
  EXPECT_EQ(Util::roundToNearest(5, 12.5f), 10);
  EXPECT_EQ(Util::roundToNearest(5, 17.5f), 20);
  EXPECT_EQ(Util::roundedValue(0.125, 100), 0.12);
  EXPECT_TRUE(Util::multiple(7.5f, 2.5f));
  EXPECT_FALSE(Util::multiple(7, 0));
  EXPECT_FALSE(Util::isOdd(-3));
}

}  // namespace
