#include <gmock/gmock.h>

#include "core/util/Parse.h"
#include "tests/core/LogRecord.h"
#include "tests/core/SampleTexts.h"

using namespace stelmaran;
using engine::Vector2;
using testing::ElementsAre;

namespace {

TEST(ParseTest, IntsAndFloats) {
  LogRecord log;
  struct {
    Util::MaybeText text;
    int whole;
    float decimal;
    int warnings;
  } cases[] = {{{}, 7, 7, 0},       {"", 0, 0, 0},      {"12", 12, 12, 0},         {" -3 ", -3, -3, 0},
               {"1.5", 0, 1.5f, 1}, {"x", 0, 0, 2},     {"1,5", 0, 0, 2},          {"+4", 4, 4, 0},
               {"--4", 0, 0, 2},    {"1e2", 0, 100, 1}, {"3000000000", 0, 3e9f, 1}};
  for (auto& c : cases) {
    log.entries.clear();
    EXPECT_EQ(Util::GetIntFromStringProperty(c.text, 7), c.whole) << *c.text;
    EXPECT_EQ(Util::GetFloatFromStringProperty(c.text, 7), c.decimal) << *c.text;
    EXPECT_EQ(log.entries.size(), c.warnings) << *c.text;
  }
  Util::GetIntFromStringProperty("x");
  EXPECT_TRUE(log.entries.back().text.starts_with("::ALL::Error Parsing int from string: x - "));
  EXPECT_THROW(Util::ParseFloat("x"), std::invalid_argument);
}

TEST(ParseTest, FlagsHaveTheirOwnRules) {
  struct {
    Util::MaybeText text;
    bool property, propertyTrue, parse, parseTrue;
  } cases[] = {{{}, false, true, false, true},        {"", false, false, false, true},
               {"TRUE", true, true, true, true},      {"1", false, false, true, true},
               {"yes", false, false, false, true},    {"0", false, false, false, false},
               {"False", false, false, false, false}, {" true", false, false, false, true}};
  for (auto& c : cases) {
    EXPECT_EQ(Util::GetBoolFromStringProperty(c.text, false), c.property);
    EXPECT_EQ(Util::GetBoolFromStringProperty(c.text, true), c.propertyTrue);
    EXPECT_EQ(Util::parseBoolean(c.text, false), c.parse);
    EXPECT_EQ(Util::parseBoolean(c.text, true), c.parseTrue);
  }
}

TEST(ParseTest, Lists) {
  SampleTexts texts;
  EXPECT_THAT(Util::GetIntListFromStringProperty("1,x,3"), ElementsAre(1, 0, 3));
  EXPECT_THAT(Util::GetIntListFromStringProperty(""), ElementsAre());
  EXPECT_THROW(Util::GetIntArrayFromStringProperty("1,x,3"), std::invalid_argument);
  EXPECT_THAT(Util::GetStringArrayFromStringProperty("1,,2"), ElementsAre("1", "", "2"));
  EXPECT_THAT(Util::GetStringArrayFromStringProperty({}), ElementsAre());
  Lookups::Get().getString = [](auto link, auto&, bool) { return fmt::format("<{}>", link); };
  EXPECT_THAT(Util::GetStringListFromStringProperty("a|b", '|', true), ElementsAre("<a>", "<b>"));
}

TEST(ParseTest, Points) {
  EXPECT_EQ(Util::GetVector2FromStringProperty("1.5,2"), (Vector2{1.5f, 2}));
  EXPECT_EQ(Util::GetVector2FromStringProperty("1,2,3"), Vector2());
  EXPECT_EQ(Util::pointFromString("4"), (Vector2{4, 0}));
  EXPECT_EQ(Util::pointFromString("4,5,6"), (Vector2{4, 5}));
  EXPECT_EQ(Util::pointFromString({}), Vector2());
  EXPECT_EQ(Util::numberPointFromString("4"), (Vector2{4, 4}));
  EXPECT_EQ(Util::numberPointFromString("1.5,2.5"), (Vector2{1.5f, 2.5f}));
  EXPECT_THAT(Util::StringToVector2List("1:2;3;4:5:6", ';', ':'), ElementsAre(Vector2{1, 2}, Vector2{4, 5}));
  EXPECT_THAT(Util::stringToPoints("1:2,,3"), ElementsAre(Vector2{1, 2}, Vector2(), Vector2()));
  EXPECT_EQ(Util::getRectangleFromString("1,2,3,4,5"), (engine::Rect{1, 2, 3, 4}));
  EXPECT_FALSE(Util::getRectangleFromString("1,2,3"));
  EXPECT_EQ(Util::pointVectorsToString({{{1, 2.5f}, {3, 4}}, {}}), "[1:2.5,3:4] []");
}

TEST(ParseTest, Texts) {
  EXPECT_EQ(Util::parseMultiLine(" a \n\n b "), "a\nb\n");
  EXPECT_EQ(Util::removeExtraWhiteSpace("  two   words \t"), "two words");
  EXPECT_EQ(Util::RemoveWhiteSpace(" two  words "), "twowords");
  EXPECT_EQ(Util::getWordCount("  two   words "), 2);
  EXPECT_EQ(Util::FirstCharToUpper("élan vital"), "Élan vital");
  EXPECT_EQ(Util::FormatStrings({"a", "b"}), "a, b");
  EXPECT_EQ(Util::getStringShift("a_b", '_'), std::nullopt);
  EXPECT_EQ(Util::getStringShift("a_b_c", '_'), "bc");
  EXPECT_EQ(Util::getStringBreak("a-b-c"), "bc");
  EXPECT_EQ(Util::getStringBreak("a-b"), "a-b");
  EXPECT_EQ(Util::getAddressableNameFromURL("ui.icons.png"), "uiicons");
  EXPECT_TRUE(Util::IsEmptyString(" \n"));
  for (auto [a, b, order] : {std::tuple{"1.10", "1.9", 1}, {"1.0", "1", 0}, {"1.2", "1.2.1", -1}})
    EXPECT_EQ(Util::versionCompare(a, b), order);
}

}  // namespace
