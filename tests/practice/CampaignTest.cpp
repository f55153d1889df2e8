/*
 * Tests which nodes a hero may enter, given the nodes won and the team brought along. Each row
 * sets up a fresh hero, advances it and sends one request.
 */
#include "practice/Campaign.h"

#include <gtest/gtest.h>

#include "character/model/teams/TeammateData.h"

using namespace practice;
using namespace stelmaran::ServerConstants;
using stelmaran::TeammateData;

TEST(CampaignTest, LetsAHeroInWhereItsProgressAndItsTeamAllow) {
  World world("", "practice/world", 1);
  // The hero, number 7, owns item 1 and knows hero 8. So "1:2" and "8:1" can join the team, but
  // the unknown "9:1" can't.
  const ServerObject hog{{ITEM_ID, 1}, {ITEM_TYPE, 6}, {ITEM_QTY, 1}}, known{{CHARACTER_ID, 8}};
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
    ServerObject hero{
        {CHARACTER_ID, 7}, {CHARACTER_INVENTORY, std::vector{hog}}, {CHARACTER_FRIENDS, std::vector{known}}};
    // A zone has 12 nodes: 23 won means one full zone and 11 nodes of the next.
    Campaign::Advance(world, hero, c.nodesWon / 12, c.nodesWon % 12);
    ServerObject request{{ZONE_ID, c.zone}, {ZONE_NODE_ID, c.node}, {ZONE_DIFFICULTY, c.difficulty}};
    TeammateData::listToServerObject(request, TeammateData::listFromString(c.team));
    // Prints the row's index, counted from 0.
    EXPECT_EQ(Campaign::EntryFor(world, hero, request).has_value(), c.allowed) << &c - cases;
  }
}
