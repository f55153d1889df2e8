/*
 * Starts movements and delayed calls, then drives the loop frame by frame and counts the frames
 * until a callback arrives. Callbacks report through the fixture's done, which has to be zero
 * before FramesUntilDone, or that returns at once.
 */
#include "core/Tween.h"

#include <gtest/gtest.h>

#include "engine/scene/Loop.h"
#include "engine/scene/Scene.h"

using namespace stelmaran;
using engine::Object;
using engine::Vector3;

namespace {

struct TweenTest : testing::Test {
  // Tween data and the scene are shared between tests, and callbacks hold this, so neither may
  // outlive the fixture.
  ~TweenTest() override {
    Tween::ClearData();
    engine::Scene::Reset();
  }
  // Frames until the callback, at most 100.
  int FramesUntilDone(double seconds = 1 / 60.) {
    int frames = 0;
    while (!done && frames < 100) engine::Loop::Frame(seconds), ++frames;
    return frames;
  }
  Object* parent = Object::New("parent");
  Object* object = Object::New("walker", parent);
  int done = 0;
  Tween::Callback count = [this] { ++done; };
};

TEST_F(TweenTest, ArrivesInTimeAtAnyFrameRate) {
  // 0.5 s take 30 frames of 1/60 s and 15 of 1/30 s. No duration, or hardly any distance, still
  // takes one frame.
  struct {
    float x, duration;
    double frame;
    int frames;
  } cases[] = {
      {100, 0.5f, 1 / 60., 30}, {100, 0.5f, 1 / 30., 15}, {100, 0, 1 / 60., 1}, {0.001f, 1, 1 / 60., 1}};
  for (auto& c : cases) {
    done = 0;
    object->SetLocalPosition({0, 0, 7});
    Tween::StartLocalMovement(object, {{c.x, 0}, c.duration, count});
    EXPECT_TRUE(Tween::ObjectIsMoving(object));
    EXPECT_EQ(FramesUntilDone(c.frame), c.frames);
    // The target gives no z, so the object keeps its own 7.
    EXPECT_EQ(object->localPosition(), Vector3(c.x, 0, 7));
    EXPECT_FALSE(Tween::ObjectIsMoving(object));
  }
}

TEST_F(TweenTest, MovesInTheWorldOrInItsParent) {
  parent->SetLocalPosition({10, 0});
  // World x 20 less the parent's 10 is local x 10.
  Tween::StartMovement(object, {{20, -5}, 0.1f, count});
  FramesUntilDone();
  EXPECT_EQ(object->localPosition(), Vector3(10, -5));
}

TEST_F(TweenTest, ArrivesWithNextToNoWayOnOneAxis) {
  Tween::StartLocalMovement(object, {{100, 1e-5f}, 0.5f, count});
  EXPECT_EQ(FramesUntilDone(1 / 60.), 30);
}

TEST_F(TweenTest, WhoNeverCallsBack) {
  Tween::StartMovement(object, {{0, 0}, 1, count});
  EXPECT_FALSE(Tween::ObjectIsMoving(object));
  Tween::StartMovement(object, {{5, 0}, 0.1f, count});
  Tween::StartMovement(object, {{9, 0}, 0.1f});  // replaces it
  auto* other = Object::New();
  Tween::StartMovement(other, {{5, 0}, 0.1f, count});
  other->Destroy();
  // 100 is the limit: neither the replaced movement nor the one of the destroyed object calls
  // back.
  EXPECT_EQ(FramesUntilDone(), 100);
  EXPECT_EQ(object->position(), Vector3(9, 0));
}

TEST_F(TweenTest, CallbacksMayStartTheNextMove) {
  Tween::StartMovement(object,
                       {{1, 0}, 0, [this] { Tween::StartMovement(object, {{2, 0}, 0, count}); }, 0.05f});
  EXPECT_FALSE(Tween::ObjectIsMoving(object));  // not before its delay
  // About three frames of delay, then at least one for each of the two moves.
  EXPECT_NEAR(FramesUntilDone(), 5, 1);
  EXPECT_EQ(object->position(), Vector3(2, 0));
}

TEST_F(TweenTest, ACallbackThatFailsEndsNothingElse) {
  // The throw mustn't keep parent, due in the same frame, from arriving.
  Tween::StartMovement(object, {{1, 0}, 0, [] { throw std::runtime_error("a broken window"); }});
  Tween::StartMovement(parent, {{2, 0}, 0, count});
  EXPECT_EQ(FramesUntilDone(), 1);
}

TEST_F(TweenTest, DelayedCallsEndWithTheirOwner) {
  DelayFunction delay;
  delay.Delay(0.1f, count);
  {
    DelayFunction gone;
    gone.Delay(0.05f, count);
  }
  // gone was due after about three frames, delay after six; a count near 7 shows that only delay
  // called.
  EXPECT_NEAR(FramesUntilDone(), 7, 1);
  FramesUntilDone();
  EXPECT_EQ(done, 1);
}

}  // namespace
