#include "practice/Campaign.h"

#include <gtest/gtest.h>

#include "character/model/teams/TeammateData.h"

using namespace practice;
using stelmaran::TeammateData;

TEST(CampaignTest, LetsAHeroInWhereItsProgressAndItsTeamAllow) {
  World world("", "practice/world", 1);
  const ServerObject hog{{"ite0", 1}, {"ite1", 6}, {"ite2", 1}}, known{{"cha1", 8}};
  struct {
    int nodesWon, zone, node, difficulty;
    const char* team;
    bool allowed;
  } cases[] = {
      {0, 1, 1, 0, "7:1", true},         {0, 1, 2, 0, "7:1", false},     {1, 1, 1, 0, "7:1", false},
      {0, 2, 1, 0, "7:1", false},        {0, 1, 1, 0, "7:1,1:2", false}, {2, 1, 3, 0, "1:2,7:1", true},
      {2, 1, 3, 0, "7:1,8:1", false},    {2, 1, 3, 0, "1:2", false},     {3, 1, 4, 1, "7:1", false},
      {4, 1, 4, 1, "7:1,8:1,1:2", true}, {4, 1, 4, 1, "7:1,9:1", false}, {4, 1, 4, 1, "7:1,1:2,1:2", false},
      {11, 1, 12, 0, "7:1", true},       {12, 2, 1, 0, "7:1", true},     {23, 2, 12, 0, "7:1", false}};
  for (const auto& c : cases) {
    ServerObject hero{{"cha1", 7}, {"cha16", std::vector{hog}}, {"cha13", std::vector{known}}};
    Campaign::Advance(world, hero, c.nodesWon / 12, c.nodesWon % 12);
    ServerObject request{{"zon0", c.zone}, {"zon1", c.node}, {"zon2", c.difficulty}};
    TeammateData::listToServerObject(request, TeammateData::listFromString(c.team));
    EXPECT_EQ(Campaign::EntryFor(world, hero, request).has_value(), c.allowed) << &c - cases;
  }
}
