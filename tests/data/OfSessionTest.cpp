#include "data/OfSession.h"

#include <gmock/gmock.h>

#include <filesystem>
#include <fstream>
#include <regex>

using namespace stelmaran;

namespace {

TEST(OfSessionTest, TheNextSessionFindsTheFirstValue) {
  OfSession<std::vector<int>> wares({1, 2});
  OfSession<int> left{-1};
  for (int session = 0; session < 2; ++session) {
    EXPECT_EQ(std::pair(wares(), left()), std::pair(std::vector{1, 2}, -1));
    wares.Now().push_back(3);
    left = 0;
    EXPECT_EQ(std::pair(wares(), left()), std::pair(std::vector{1, 2, 3}, 0));
    Sessions::Begin();
  }
}

// The records of the books outlive a login, and only their mutable members can change. So each of those is of
// its session, unless it follows from the documents alone.
TEST(OfSessionTest, RecordsKeepNothingElseOfAHero) {
  const std::set<std::string> exempt{
      "clip",     "loaded",       "effectGO",  "fusionResults",
      "ranks",    "trades",       "armoryRef", "nameText, descText",
      "typeName", "overrideType", "offer",  // end with their ItemRole and their window
      "snapshot", "totals",                 // of a teammate, who is no record
  };
  std::vector<std::string> others;
  for (const auto& entry : std::filesystem::recursive_directory_iterator("src")) {
    std::string path = entry.path().string();
    if (!path.ends_with(".h") || path.starts_with("src/engine/")) continue;
    std::ifstream file(path);
    for (std::string line; std::getline(file, line);) {
      static const std::regex mutableMember(R"(^ +mutable (\S.*?) ([a-zA-Z, ]+)( = [^;]*|\{[^;]*\})?;)");
      std::smatch member;
      if (line.find("mutable") == line.npos || !std::regex_search(line, member, mutableMember)) continue;
      if (!member.str(1).starts_with("OfSession<") && !exempt.contains(member[2]))
        others.push_back(path + ": " + member.str(2));
    }
  }
  EXPECT_THAT(others, testing::IsEmpty());
}

}  // namespace
