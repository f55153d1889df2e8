/*
 * Plays the patience routines against a simulated clock and checks when they give up. Start hands
 * a routine the flag waiting, the tests flip that flag, and EndsWithin moves time on in frames of
 * a tenth of a second. The limits are approached from one second below and one above, so rounding
 * in the frames does not matter.
 */
#include "net/Patience.h"

#include <gtest/gtest.h>

#include "engine/scene/Loop.h"
#include "engine/scene/Scene.h"
#include "startup/GameData.h"
#include "tests/support/SentRequests.h"

using namespace stelmaran;

namespace {

struct PatienceTest : testing::Test, engine::Mortal {
  void TearDown() override {
    // GameData is shared by all tests of the process.
    GameData::instance().DISCONNECTED = false;
    engine::Scene::Reset();
  }
  // Whether the routine is over after so many seconds more.
  bool EndsWithin(float seconds) {
    for (int frame = 0; frame < seconds * 10; ++frame) engine::Loop::Frame(0.1);
    return !routine.IsRunning();
  }
  void Start(engine::Routine (*patience)(std::function<bool()>)) {
    // The routine gets a question, not a value, so a later change of waiting reaches it while it
    // runs.
    routine = engine::Routines::Start(this, patience([this] { return waiting; }));
  }

  bool waiting = true;
  engine::RoutineHandle routine;
};

TEST_F(PatienceTest, RunsOutOnlyInOneUnbrokenWait) {
  Start(Patience::RunsOut);
  EXPECT_FALSE(EndsWithin(Patience::SECONDS - 1));
  waiting = false;
  EXPECT_FALSE(EndsWithin(2 * Patience::SECONDS));
  waiting = true;
  // Both waits together are longer than the patience if it exceeds two seconds, so the break must
  // have set the count back to zero.
  EXPECT_FALSE(EndsWithin(Patience::SECONDS - 1));
  EXPECT_TRUE(EndsWithin(2));
}

TEST_F(PatienceTest, ASleepHardlyCounts) {
  Start(Patience::RunsOut);
  // One frame of an hour, as after a sleep of the machine. It may count for less than about a
  // second, or the next check would fail.
  engine::Loop::Frame(3600);
  EXPECT_FALSE(EndsWithin(Patience::SECONDS - 1));
  EXPECT_TRUE(EndsWithin(2));
}

TEST_F(PatienceTest, EndsASessionOnlyWhenThereIsOne) {
  Start(Patience::DisconnectAfter);
  // Without a client the time does not run at all: after twice the patience the full span is still
  // ahead.
  EXPECT_FALSE(EndsWithin(2 * Patience::SECONDS));

  SentRequests session;
  auto& server = ServerExtension::instance();
  auto isConnected = [&] { return server.client() && server.client()->IsConnected(); };
  EXPECT_FALSE(EndsWithin(Patience::SECONDS - 1));
  EXPECT_TRUE(isConnected());
  EXPECT_TRUE(EndsWithin(2));
  EXPECT_FALSE(isConnected());
}

}  // namespace
