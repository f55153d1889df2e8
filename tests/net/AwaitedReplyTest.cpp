/*
 * Drives the queue of awaited requests through CharacterDALC, with replies fed in by hand and time
 * passed frame by frame. Requests of one action go out one at a time, each after the reply to the
 * one before. When a reply stays out, a plain wait ends the session, while a quiet one is answered
 * with an error and lets the next request go.
 */
#include <gmock/gmock.h>

#include "engine/scene/Scene.h"
#include "net/areas/CharacterDALC.h"
#include "startup/GameData.h"
#include "tests/support/SentRequests.h"

using namespace stelmaran;
using namespace ServerConstants;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

struct AwaitedReplyTest : testing::Test {
  void TearDown() override {
    // A lost reply leaves this flag set, which would carry over into the next test.
    GameData::instance().DISCONNECTED = false;
    engine::Scene::Reset();
  }
  static void Pass(float seconds) {
    // Ten frames of 0.1 seconds make a second.
    for (int frame = 0; frame < seconds * 10; ++frame) engine::Loop::Frame(0.1);
  }
  static bool IsConnected() {
    auto* link = ServerExtension::instance().client();
    return link && link->IsConnected();
  }
  // Asks for that player. Whoever is answered notes which player it asked for, and which one came.
  void Ask(int charID, bool quietly = false) {
    auto sent = CharacterDALC::instance().doGetProfile(charID);
    auto note = [this, charID](const ServerObject& reply) {
      // A refusal is noted as -1, which tells it from a reply that brings a player.
      heard.emplace_back(charID, reply.Has(ERROR_CODE) ? -1 : reply.GetInt(CHARACTER_ID));
    };
    quietly ? sent.AwaitQuietly(note) : sent.Await(note);
  }
  static void Reply(int charID) {
    CharacterDALC::instance().parse({{ACTION_TYPE, CharacterDALC::GET_PROFILE}, {CHARACTER_ID, charID}});
  }

  SentRequests sent;
  std::vector<std::pair<int, int>> heard;
};

TEST_F(AwaitedReplyTest, TheSameIsAskedAgainOnlyAfterTheReply) {
  EXPECT_EQ(sent.By([&] { Ask(7); }).keys.GetInt(CHARACTER_ID), 7);
  // Both wait behind 7, so nothing leaves yet; a different action, as below, isn't held up.
  EXPECT_EQ(sent.By([&] { Ask(8), Ask(9); }), Sent());
  EXPECT_EQ(sent.By([] { CharacterDALC::instance().doGetStats().Forget(); }).action,
            CharacterDALC::GET_STATS);
  EXPECT_EQ(sent.By([] { Reply(7); }).keys.GetInt(CHARACTER_ID), 8);
  EXPECT_EQ(sent.By([] { Reply(8); }).keys.GetInt(CHARACTER_ID), 9);
  // Nobody asked for 10, so its reply reaches no one.
  Reply(9), Reply(10);
  EXPECT_THAT(heard, ElementsAre(std::pair(7, 7), std::pair(8, 8), std::pair(9, 9)));
}

TEST_F(AwaitedReplyTest, WhatNobodyAwaitsLeavesAtOnceAndHoldsNothingBack) {
  auto forget = [this](int charID) {
    return sent.By([=] { CharacterDALC::instance().doGetProfile(charID).Forget(); });
  };
  // Three of the same action leave in a row without a reply, since forgotten requests don't queue.
  for (int unanswered : {4, 5, 6}) EXPECT_EQ(forget(unanswered).keys.GetInt(CHARACTER_ID), unanswered);
  EXPECT_FALSE(CharacterDALC::instance().Awaits(CharacterDALC::GET_PROFILE));
  EXPECT_EQ(sent.By([&] { Ask(7); }).keys.GetInt(CHARACTER_ID), 7);
  EXPECT_EQ(forget(8).keys.GetInt(CHARACTER_ID), 8);
  Reply(7);
  EXPECT_THAT(heard, ElementsAre(std::pair(7, 7)));
  Pass(Patience::SECONDS + 1);
  EXPECT_TRUE(IsConnected());
}

TEST_F(AwaitedReplyTest, BehindLostRepliesNobodyWaitsLongerThanAMinute) {
  Ask(5, true), Ask(6, true);
  Ask(7);
  Pass(60);
  EXPECT_FALSE(IsConnected());
}

TEST_F(AwaitedReplyTest, ALostReplyEndsTheSession) {
  Ask(7), Ask(8);
  // One second short of the limit; the two seconds after it cross it.
  Pass(Patience::SECONDS - 1);
  EXPECT_TRUE(IsConnected());
  Pass(2);
  EXPECT_FALSE(IsConnected());
  Reply(7);
  EXPECT_THAT(heard, IsEmpty()) << "another session's";
}

TEST_F(AwaitedReplyTest, WhereNobodyWaitsItIsARefusalWithoutAWord) {
  Ask(7, true), Ask(8);
  auto next = sent.By([] { Pass(Patience::SECONDS + 1); });
  EXPECT_TRUE(IsConnected());
  EXPECT_EQ(next.keys.GetInt(CHARACTER_ID), 8);
  Reply(8);
  // 7 got its refusal when its time ran out, and only then was 8 sent, with a wait of its own.
  EXPECT_THAT(heard, ElementsAre(std::pair(7, -1), std::pair(8, 8)));
}

TEST_F(AwaitedReplyTest, ARequestThatNobodySendsStopsTheCheckedClient) {
  // The request is neither awaited nor forgotten before it leaves its scope. The death test runs
  // this in a child process, so the abort doesn't end the test run.
  EXPECT_DEATH({ auto forgotten = CharacterDALC::instance().doSaveZoneID(2); }, "nobody has sent request 1/");
}

}  // namespace
