/*
 * Checks what the heroes in a scene are told of each other. A Visitor is a session whose outgoing
 * bytes go straight into a frame reader, which turns the scene's messages into short lines in
 * news. The tests move visitors with EnterScene and Answers::To and then compare those lines, so
 * the order in which the server tells things counts too.
 */
#include "practice/Scenes.h"

#include <gmock/gmock.h>

#include "net/ServerConstants.h"
#include "net/areas/CharacterDALC.h"
#include "net/link/LinkFrames.h"
#include "practice/Answers.h"
#include "world/town/InstanceExtension.h"

using namespace practice;
using namespace stelmaran::ServerConstants;
using stelmaran::InstanceExtension;
using testing::ElementsAre;

namespace {

// Notes what the server tells it of its scene: "12 walks to 400".
struct Visitor : Session {
  Visitor(World& world, int id) : Session(world) {
    // The gold is there to be withheld: the reader below fails on a scene message that carries it.
    hero = {{CHARACTER_ID, id}, {CHARACTER_NAME, "Visitor"}, {CHARACTER_LEVEL, 1}, {CHARACTER_GOLD, 70}};
  }
  void SendBytes(std::string bytes) override { reader.Read(bytes); }

  std::vector<std::string> news;
  stelmaran::LinkFrameReader reader{[this](const ServerObject& message) {
    auto params = message.GetObject("params");
    if (message.GetText("cmd") != "InstanceExtension") return;
    // The action type is the index here, so the order has to follow the numbers of the actions,
    // and only 0 to 4 have a word.
    static constexpr std::string_view verbs[] = {"comes", "goes", "walks to", "changes", "meets"};
    int action = params.GetInt(ACTION_TYPE);
    news.push_back(fmt::format("{} {}", params.GetInt(CHARACTER_ID), verbs[action]));
    if (action == InstanceExtension::PLAYER_MOVEMENT)
      news.back() += fmt::format(" {}", params.GetInt(INSTANCE_TILE_ID));
    if (action == InstanceExtension::PLAYER_LIST)
      news.back() += fmt::format(" {}", params.GetObjects(INSTANCE_PLAYERS).size());
    EXPECT_EQ(params.GetInt(ROOM_ID), room);
    EXPECT_FALSE(params.Has(CHARACTER_GOLD)) << "nobody's business";
  }};
};

TEST(ScenesTest, EverybodyHearsOfEverybody) {
  World world({}, "practice/world", 1);
  Visitor mara(world, 11), finn(world, 12);
  world.sessions = {&mara, &finn};
  EnterScene(mara, 2);
  auto scene = EnterScene(finn, 2);
  EXPECT_EQ(scene.GetObjects(INSTANCE_PLAYERS).size(), 2u);
  Answers::To(finn, "InstanceExtension",
              {{ACTION_TYPE, InstanceExtension::PLAYER_MOVEMENT},
               {INSTANCE_TILE_ID, 400},
               {INSTANCE_SPEED_MULT, 1.f}});
  ShowNewLook(finn);
  auto profile = Answers::To(mara, "ServerExtension",
                             {{DALC_ID, stelmaran::ServerExtension::CHARACTER_DALC},
                              {ACTION_TYPE, stelmaran::CharacterDALC::GET_PROFILE},
                              {CHARACTER_ID, 12}});
  EXPECT_TRUE(profile->Has(CHARACTER_NAME) && !profile->Has(CHARACTER_GOLD));
  EXPECT_TRUE(EnterScene(finn, 99).Has(ERROR_CODE)) << "and he stays";
  EnterScene(finn, 1);  // through a door: out of the town
  // Nothing in the list starts with 11: Mara isn't told of her own coming, and asking for a
  // profile makes no news.
  EXPECT_THAT(mara.news, ElementsAre("12 comes", "12 walks to 400", "12 changes", "12 goes"));
}

TEST(ScenesTest, WhereItIsCrowdedTheRestFollow) {
  World world({}, "practice/world", 1);
  std::deque<Visitor> crowd;
  // A deque leaves its elements in place as it grows, which a Visitor needs because its reader's
  // callback holds this.
  for (int id = 1; id <= 10; ++id) EnterScene(crowd.emplace_back(world, id), 2);
  Visitor late(world, 11);
  // With the late one there are 11 in the scene: 8 come in the reply and the other 3 in a list
  // that follows.
  EXPECT_EQ(EnterScene(late, 2).GetObjects(INSTANCE_PLAYERS).size(), 8u);
  EXPECT_THAT(late.news, ElementsAre("11 meets 3"));
}

}  // namespace
