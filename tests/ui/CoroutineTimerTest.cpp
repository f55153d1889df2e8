/*
 * Checks CoroutineTimer by running frames of fixed length and comparing the words that its
 * callbacks have noted. The order of the words shows the order of the calls, and an empty string
 * shows that nothing was called. The tests cover ticking, stopping, restarting and the end of a
 * timer's source.
 */
#include "core/CoroutineTimer.h"

#include <gtest/gtest.h>

#include "engine/scene/Loop.h"
#include "engine/scene/Scene.h"

using namespace stelmaran;

namespace {

struct CoroutineTimerTest : testing::Test {
  void SetUp() override { timer = engine::Object::New("timers")->Add<CoroutineTimer>(); }
  void TearDown() override { engine::Scene::Reset(); }
  // Real seconds, in frames of a tenth.
  std::string After(double seconds) {
    for (int i = 0; i < std::lround(seconds * 10); ++i) engine::Loop::Frame(0.1);
    // Empties the notes as it returns them, so a later call gives just what was heard since.
    return std::exchange(heard, {});
  }
  std::function<void()> Note(std::string word) {
    return [=, this] { heard += word; };
  }

  CoroutineTimer* timer;
  std::string heard;
};

TEST_F(CoroutineTimerTest, TicksThenCompletes) {
  timer->AddTimer(nullptr, 1000, Note("done"));
  timer->AddTimer(nullptr, {0.5, CoroutineTimer::SECONDS, 3, Note("t"), Note("end")});
  EXPECT_EQ(After(0.4), "");
  // These frames reach 1.1 seconds: a tick at 0.5, then at 1.0 "done" before the second tick, as
  // its timer was added first.
  EXPECT_EQ(After(0.7), "tdonet");
  EXPECT_EQ(After(5), "tend");
}

TEST_F(CoroutineTimerTest, StopsOnceAndForgetsTheHandle) {
  auto endless = timer->AddTimer(
      nullptr,
      {.delay = 100, .repeat = 0, .onTimer = Note("t"), .onComplete = Note("never"), .onCancel = Note("c")});
  EXPECT_EQ(After(0.35).substr(0, 2), "tt");
  // Stopping sets the caller's handle to 0, so the second stop finds nothing and onCancel is heard
  // once.
  timer->StopTimer(endless);
  EXPECT_EQ(endless, 0);
  timer->StopTimer(endless);
  EXPECT_EQ(After(1), "c");
}

TEST_F(CoroutineTimerTest, StartsOverWithTheSameHandle) {
  auto handle = timer->AddTimer(nullptr, 1000, Note("done"));
  EXPECT_EQ(After(0.6), "");
  // Counting begins anew at 0.6: 0.8 seconds later the timer is still silent, though without the
  // restart it would have ended at 1.0.
  timer->RestartTimer(handle);
  EXPECT_EQ(After(0.8), "");
  EXPECT_EQ(After(1.5), "done");
}

TEST_F(CoroutineTimerTest, CallbacksMayStopTheirOwnTimer) {
  CoroutineTimer::Handle handle = 0;
  // A stop from within the last tick also prevents onComplete.
  handle = timer->AddTimer(
      nullptr,
      {.delay = 100, .onTimer = [&] { timer->StopTimer(handle, false); }, .onComplete = Note("end")});
  EXPECT_EQ(After(1), "");
  auto stop = [&] { timer->StopTimer(handle); };
  handle = timer->AddTimer(nullptr, {.delay = 100, .onComplete = stop, .onCancel = Note("cancel")});
  EXPECT_EQ(After(1), "cancel");
}

TEST_F(CoroutineTimerTest, SaysNothingAfterItsSource) {
  auto source = std::make_unique<engine::Mortal>();
  timer->AddTimer(source.get(), {.delay = 100, .repeat = 0, .onTimer = Note("t")});
  source.reset();
  EXPECT_EQ(After(1), "");
  source = std::make_unique<engine::Mortal>();
  timer->AddTimer(source.get(),
                  {.delay = 100, .onTimer = [&] { source.reset(); }, .onComplete = Note("end")});
  EXPECT_EQ(After(1), "") << "also when its last tick has ended the source";
  // While disabled the component takes no timers and answers with the handle 0.
  timer->SetEnabled(false);
  EXPECT_EQ(timer->AddTimer(nullptr, 100, Note("t")), 0);
}

}  // namespace
