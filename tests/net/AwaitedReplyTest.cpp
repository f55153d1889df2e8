#include <gmock/gmock.h>

#include "core/TellPlayer.h"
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
  void SetUp() override {
    TellPlayer::refusal = [this](int) { ++told; };
  }
  void TearDown() override {
    TellPlayer::refusal = formerTelling;
    GameData::instance().DISCONNECTED = false;
    engine::Scene::Reset();
  }
  static void Pass(float seconds) {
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
      heard.emplace_back(charID, reply.Has(ERROR_CODE) ? -1 : reply.GetInt(CHARACTER_ID));
    };
    quietly ? sent.AwaitQuietly(note) : sent.Await(note);
  }
  static void Reply(int charID) {
    CharacterDALC::instance().parse({{ACTION_TYPE, CharacterDALC::GET_PROFILE}, {CHARACTER_ID, charID}});
  }

  // The hero turns to another zone, which the server is to keep.
  void Visit(int next, int64_t subject = 0) {
    CharacterDALC::instance().doSaveZoneID(next).OrElse(
        [this, former = std::exchange(zone, next)] { zone = former; }, subject);
  }
  static void Answer(bool accepted) {
    ServerObject reply{{ACTION_TYPE, CharacterDALC::SAVE_ZONE_ID}};
    CharacterDALC::instance().parse(accepted ? reply : reply.Put(ERROR_CODE, 1));
  }

  SentRequests sent;
  const decltype(TellPlayer::refusal) formerTelling = TellPlayer::refusal;
  std::vector<std::pair<int, int>> heard;
  int zone = 1, told = 0;
};

TEST_F(AwaitedReplyTest, TheSameIsAskedAgainOnlyAfterTheReply) {
  EXPECT_EQ(sent.By([&] { Ask(7); }).keys.GetInt(CHARACTER_ID), 7);
  EXPECT_EQ(sent.By([&] { Ask(8), Ask(9); }), Sent());
  EXPECT_EQ(sent.By([] { CharacterDALC::instance().doGetStats().Forget(); }).action,
            CharacterDALC::GET_STATS);
  EXPECT_EQ(sent.By([] { Reply(7); }).keys.GetInt(CHARACTER_ID), 8);
  EXPECT_EQ(sent.By([] { Reply(8); }).keys.GetInt(CHARACTER_ID), 9);
  Reply(9), Reply(10);
  EXPECT_THAT(heard, ElementsAre(std::pair(7, 7), std::pair(8, 8), std::pair(9, 9)));
}

TEST_F(AwaitedReplyTest, WhatNobodyAwaitsIsNotTheNextOnesReply) {
  auto goesAtOnce = [this](int charID) {
    return sent.By([=] { CharacterDALC::instance().doGetProfile(charID).Forget(); })
               .keys.GetInt(CHARACTER_ID) == charID;
  };
  EXPECT_TRUE(goesAtOnce(5) && goesAtOnce(6));
  EXPECT_EQ(sent.By([&] { Ask(7); }), Sent());
  Reply(5);
  EXPECT_EQ(sent.By([] { Reply(6); }).keys.GetInt(CHARACTER_ID), 7);
  EXPECT_FALSE(goesAtOnce(8));
  Reply(7), Reply(8);
  EXPECT_THAT(heard, ElementsAre(std::pair(7, 7)));
}

TEST_F(AwaitedReplyTest, WhatIsNeverAnsweredHoldsUpTheNextForAWhileOnly) {
  CharacterDALC::instance().doGetProfile(6).Forget();
  Ask(7);
  EXPECT_EQ(sent.By([] { Pass(Patience::SECONDS + 1); }).keys.GetInt(CHARACTER_ID), 7);
  Reply(7);
  EXPECT_THAT(heard, ElementsAre(std::pair(7, 7)));
}

TEST_F(AwaitedReplyTest, BehindLostRepliesNobodyWaitsLongerThanAMinute) {
  CharacterDALC::instance().doGetProfile(4).Forget();
  Ask(5, true), Ask(6, true);
  Ask(7);
  Pass(60);
  EXPECT_FALSE(IsConnected());
}

TEST_F(AwaitedReplyTest, ALostReplyEndsTheSession) {
  Ask(7), Ask(8);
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
  EXPECT_THAT(heard, ElementsAre(std::pair(7, -1), std::pair(8, 8)));
}

// ---- changes that show at once

TEST_F(AwaitedReplyTest, AfterRefusalsTheHeroHasWhatTheServerAcceptedLast) {
  struct Case {
    std::vector<bool> answers;  // to zones 2, 3 and 4
    int zone;
  };
  for (auto& [answers, expected] : {Case{{false, false, false}, 1},
                                    {{true, false, false}, 2},
                                    {{true, true, false}, 3},
                                    {{false, true, false}, 3},
                                    {{false, false, true}, 4}}) {
    zone = 1, told = 0;
    for (int next : {2, 3, 4})
      EXPECT_EQ(sent.By([&] { Visit(next); }).keys.GetInt(CHARACTER_ZONE_ID), next) << "at once";
    EXPECT_FALSE(CharacterDALC::instance().Awaits(CharacterDALC::SAVE_ZONE_ID));
    for (bool accepted : answers) {
      EXPECT_EQ(zone, 4) << "until the last answer";
      Answer(accepted);
    }
    EXPECT_EQ(zone, expected);
    EXPECT_EQ(told, zone == 4 ? 0 : 1) << "who has what he wants";
  }
}

TEST_F(AwaitedReplyTest, WhatIsSentTwiceIsRefusedOnlyIfBothAre) {
  for (auto [first, second] : {std::pair(true, false), {false, true}, {false, false}}) {
    zone = 1, told = 0;
    Visit(2);
    CharacterDALC::instance().doSaveZoneID(2).OrElse({});
    Answer(first), Answer(second);
    EXPECT_EQ(zone, first || second ? 2 : 1);
    EXPECT_EQ(told, first || second ? 0 : 1);
  }
}

TEST_F(AwaitedReplyTest, ChangesOfDifferentThingsLeaveEachOtherAlone) {
  Visit(2, 100);
  int other = 0;
  CharacterDALC::instance().doSaveZoneID(9).OrElse([&] { other = -1; }, 200);
  Answer(false);
  EXPECT_EQ(zone, 1);
  Answer(true);
  EXPECT_EQ(other, 0);
}

TEST_F(AwaitedReplyTest, WhatIsLostIsNotRefused) {
  Visit(2);
  Pass(Patience::SECONDS + 1);
  EXPECT_EQ(zone, 2);
  Visit(3);
  ServerExtension::instance().ClearClient();
  Answer(false);
  EXPECT_EQ(zone, 3) << "another session's";
}

TEST_F(AwaitedReplyTest, ARequestThatNobodySendsStopsTheCheckedClient) {
  EXPECT_DEATH({ auto forgotten = CharacterDALC::instance().doSaveZoneID(2); }, "nobody has sent request 1/");
}

}  // namespace
