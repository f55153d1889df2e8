#include <gmock/gmock.h>

#include "core/Filter.h"
#include "tests/core/LogRecord.h"

using namespace stelmaran;

namespace {

struct FilterTest : testing::Test {
  FilterTest() { Filter::SetWords({"bad", "w[o0]rse", "", "(", "(a+)+b"}, {"badge"}, {"Server"}); }
  ~FilterTest() override { Filter::SetWords({}, {}, {}); }
  LogRecord log;
};

TEST_F(FilterTest, StarsCountThePattern) {
  EXPECT_EQ(Filter::filter("BAD idea, W0RSE é badly"), "*** idea, ******** é ***ly");
  EXPECT_EQ(Filter::filter("Наверно badge"), "Наверно ***ge");
  EXPECT_EQ(Filter::filter(std::string(500, 'a')), std::string(500, 'a'));  // ends in time
}

TEST_F(FilterTest, Names) {
  struct {
    const char* text;
    bool allow, armory;
  } cases[] = {{"badge holder", true, false}, {"my badge", true, false},  {"bad", false, false},
               {"so BAD", false, false},      {"badge bad", true, false}, {"2badge", true, false},
               {"x1badge", true, false},      {"ba", true, false},        {"good", true, true}};
  for (auto& c : cases) {
    EXPECT_EQ(Filter::allow(c.text), c.allow) << c.text;
    EXPECT_EQ(Filter::allowArmory(c.text), c.armory) << c.text;
  }
  EXPECT_FALSE(Filter::allowedName("SERVER"));
  EXPECT_TRUE(Filter::allowedName("Servers"));
}

TEST_F(FilterTest, EmptyListsAcceptEverything) {
  Filter::SetWords({}, {}, {});
  EXPECT_EQ(Filter::filter("bad"), "bad");
  EXPECT_TRUE(Filter::allow("bad") && Filter::allowArmory("") && Filter::allowedName(""));
}

}  // namespace
