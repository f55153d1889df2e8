#include <gmock/gmock.h>

#include "core/util/Descriptions.h"
#include "tests/core/SampleTexts.h"

using namespace stelmaran;

namespace {

TEST(DescriptionsTest, Abilities) {
  SampleTexts texts;
  Lookups::Get().heroModifierTotal = [](int type) { return type == 84 ? 3.7f : 100.f; };
  struct {
    Util::ActionValues action;
    const char* range;
  } cases[] = {{{.type = 1, .min = 12, .max = 18}, "12-18"},
               {{.min = 15, .max = 15}, "15"},
               {{}, "?"},
               {{.type = 11, .min = 12, .max = 1800}, "15-1,803"}};
  for (auto& c : cases) EXPECT_EQ(Util::ParseAbilityString("#value1#", {c.action}, false), c.range);

  EXPECT_EQ(Util::ParseAbilityString("#PIERCE1# #random2# #bounces2# #value3#",
                                     {{.pierce = 2}, {.random = 4, .bounces = 5}}),
            "<COLOR=green>3</COLOR> <COLOR=green>4</COLOR> <COLOR=green>5</COLOR> #value3#");
}

TEST(DescriptionsTest, ItemsAndQuests) {
  EXPECT_EQ(
      Util::ParseItemString("{a} #value1# #perc1# #value2#", {{{"x"}}, {12.5f}, {{}, {.min = 1, .max = 1}}}),
      "<COLOR=yellow>a</COLOR> <COLOR=green>x</COLOR> <COLOR=green>12.5</COLOR> <COLOR=green>1</COLOR>");
  EXPECT_EQ(Util::ParseModifierString("^5^ #value1#"), "<COLOR=green>5</COLOR> #value1#");
  EXPECT_EQ(Util::parseDailyQuestString("Win [value]", 1500, true), "Win <COLOR=green>1,500</COLOR>");
}

}  // namespace
