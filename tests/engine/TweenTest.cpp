/*
 * Checks easing curves, tweens that carry a value of an object or component to a target, and
 * sequences that play tweens at set times. The tests step the loop by hand, mostly in frames of a
 * tenth of a second, so a tween of 0.3 seconds arrives on the third frame and values on the way
 * can be worked out. Clock and scene are shared between tests and are put back after each one that
 * uses the fixture.
 */
#include "engine/motion/Tween.h"

#include <gtest/gtest.h>

#include "engine/motion/Clock.h"
#include "engine/scene/Loop.h"
#include "engine/scene/Scene.h"

using namespace engine;

namespace {

// Its color is the target of Tween::Color, and of Tween::Alpha, which changes the a part and
// leaves the rest.
struct Tinted : Component {
  Color color;
  COMPONENT(Tinted, Component, color)
};
struct Group : Component {
  float alpha = 1;
  COMPONENT(Group, Component, alpha)
};

class TweenTest : public testing::Test {
 protected:
  void TearDown() override {
    // One test stops the clock; left at 0, tweens in game time would stand still in those that
    // follow.
    Clock::SetScale(1);
    Scene::Reset();
  }
  static void Frames(int count) {
    for (int i = 0; i < count; ++i) Loop::Frame(0.1);
  }
  Object* object = Object::New("object");
  float x() { return object->localPosition().x; }
};

TEST(EasingTest, EveryCurveGoesFromStartToEndInThreeShapes) {
  // Relies on the order of the enum: from InSine on, the curves come in threes, as In, Out and
  // InOut. A curve put in elsewhere would make the mirror checks compare the wrong ones.
  for (int in = int(Easing::InSine); in <= int(Easing::InBounce); in += 3)
    for (float t : {0.f, 0.1f, 0.3f, 0.5f, 0.77f, 1.f}) {
      auto [i, o, io] = std::tuple{Easing(in), Easing(in + 1), Easing(in + 2)};
      if (int(t) == t) {
        EXPECT_EQ(Eased(i, t), t);
      }
      // Out is In turned about the middle, and InOut is its own mirror image, so one formula tests
      // both without knowing the curve.
      EXPECT_NEAR(Eased(i, t), 1 - Eased(o, 1 - t), 1e-5) << in << " at " << t;
      EXPECT_NEAR(Eased(io, t), 1 - Eased(io, 1 - t), 1e-5) << in << " at " << t;
    }
  // For instance InOutQuart at a quarter: half of 0.5 to the fourth power, 0.0625 / 2. Back and
  // Elastic may pass 1 or fall below 0 on their way.
  struct {
    Easing easing;
    float at, value;
  } cases[] = {
      {Easing::Linear, 0.3f, 0.3f},          {Easing::InSine, 0.5f, 0.292893f},
      {Easing::OutQuad, 0.5f, 0.75f},        {Easing::InCubic, 0.5f, 0.125f},
      {Easing::InOutQuart, 0.25f, 0.03125f}, {Easing::InQuint, 0.5f, 0.03125f},
      {Easing::InExpo, 0.5f, 0.03125f},      {Easing::InCirc, 0.6f, 0.2f},
      {Easing::OutElastic, 0.5f, 1.015625f}, {Easing::InOutElastic, 0.25f, 0.0119695f},
      {Easing::OutBack, 0.5f, 1.087698f},    {Easing::InOutBack, 0.25f, -0.099682f},
      {Easing::OutBounce, 0.5f, 0.765625f},  {Easing::InOutBounce, 0.25f, 0.1171875f},
  };
  for (auto& c : cases) EXPECT_NEAR(Eased(c.easing, c.at), c.value, 1e-5) << int(c.easing);
}

TEST_F(TweenTest, MovesEveryPropertyAndArrivesExactly) {
  auto* child = Object::New("child", object);
  auto* painted = child->Add<Tinted>();
  auto* group = child->Add<Group>();
  auto* box = Object::New("box", object);
  object->SetLocalPosition({10, 0});
  Tween::Position(child, {1, 2, 3}, 0.3f);
  Tween::Scale(child, {0.1f, 0.2f, 1}, 0.3f);
  Tween::Rotation(child, {0, 180, 0}, 0.3f);
  Tween::AnchoredPosition(box, {0.7f, -30}, 0.3f);
  Tween::SizeDelta(box, {100, 50}, 0.3f);
  Tween::Color(painted, {0, 0.5f, 2, 0.25f}, 0.3f);
  // Linear, so that after one of three frames a third of the alpha is gone.
  Tween::Alpha(group, 0, 0.3f).Ease(Easing::Linear);
  float value = 0;
  Tween::Value(child, {.from = 5, .to = 7, .seconds = 0.3f}, [&](float v) { value = v; });
  Frames(1);
  EXPECT_NEAR(group->alpha, 2 / 3.f, 1e-4);
  Frames(2);
  // Position aims in the world, and the parent stands at x 10, so the child's own x is 1 - 10. The
  // values are compared exactly: the last step has to land on the target itself and not on a blend
  // close to it.
  EXPECT_EQ(child->localPosition(), Vector3(-9, 2, 3));
  EXPECT_EQ(child->localScale(), Vector3(0.1f, 0.2f, 1));
  EXPECT_EQ(child->localRotation(), Vector3(0, 180, 0));
  EXPECT_EQ(box->box().anchoredPosition, Vector2(0.7f, -30));
  EXPECT_EQ(box->size(), Vector2(100, 50));
  EXPECT_EQ(painted->color, (Color{0, 0.5f, 2, 0.25f}));
  EXPECT_EQ(group->alpha, 0);
  EXPECT_EQ(value, 7);
  Tween::Alpha(painted, 1, 0);
  Frames(1);
  EXPECT_EQ(painted->color, (Color{0, 0.5f, 2, 1}));
}

TEST_F(TweenTest, StartsWhereTheTargetIsAtItsFirstStep) {
  auto tween = Tween::LocalPosition(object, {100, 0}, 0.2f).Ease(Easing::Linear).Delay(0.2f);
  Frames(1);
  object->SetLocalPosition({50, 0});
  Frames(2);
  // The delay ends with the second frame, and the third is half of the 0.2 seconds. Starting from
  // 50, where the object was put during the delay, half the way to 100 is 75; from 0 it would be
  // 50.
  EXPECT_NEAR(x(), 75, 1e-3);
  EXPECT_TRUE(tween.IsRunning());
  Frames(1);
  EXPECT_EQ(x(), 100);
  EXPECT_FALSE(tween.IsRunning());
}

struct Follower : Component {
  void OnFrame() override { Tween::LocalPosition(object(), {100, 0}, 0.5f); }
  COMPONENT(Follower, Component)
};
TEST_F(TweenTest, OneStartedEveryFrameStillMoves) {
  object->Add<Follower>();
  float last = 0;
  for (int i = 0; i < 5; ++i) {
    Frames(1);
    // The added 1 lets the first frame pass without a move; from then on x has to grow although a
    // new tween starts in each frame.
    EXPECT_GT(x() + (i == 0), last);
    last = x();
  }
  EXPECT_GT(last, 50);
}

TEST_F(TweenTest, TheNewestHasTheLastWord) {
  Tween::LocalPosition(object, {100, 0}, 0.4f);
  Frames(1);
  // Ends at 0.3 seconds while the older one would run to 0.4, so at the check the older must not
  // write over it.
  Tween::LocalPosition(object, {-100, 0}, 0.2f);
  Frames(2);
  EXPECT_EQ(x(), -100);
}

struct TweenListener : Component {
  std::string diary;
  void OnEnd() { diary += "end "; }
  COMPONENT(TweenListener, Component)
};
TEST_F(TweenTest, EndsInOneOfFourWays) {
  auto* listener = Object::New()->Add<TweenListener>();
  auto start = [&] {
    object->SetLocalPosition({});
    listener->diary.clear();
    return Tween::LocalPosition(object, {10, 0}, 0.3f)
        .EachStep(listener, [=] { listener->diary += "."; })
        .Then(listener, &TweenListener::OnEnd);
  };
  start();
  Frames(5);
  EXPECT_EQ(listener->diary, "...end ");

  auto tween = start();
  tween.Kill();
  // Killed, it leaves x where it was and tells neither a step nor its end.
  Frames(1);
  EXPECT_EQ(x(), 0);
  EXPECT_EQ(listener->diary, "");

  tween = start();
  tween.Complete();
  // Complete moves the object at once, without waiting for a frame; what the listener hears is a
  // single step and the end.
  EXPECT_EQ(x(), 10);
  Frames(1);
  EXPECT_EQ(listener->diary, ".end ");

  tween = start();
  object->Destroy();
  EXPECT_FALSE(tween.IsRunning());
  Frames(5);
  EXPECT_EQ(listener->diary, "");
  // Without a target the tween is not running from the start, yet Then may still be chained to it.
  EXPECT_FALSE(Tween::LocalPosition(Ref<Object>(), {10, 0}, 1).Then(listener, &TweenListener::OnEnd).IsRunning());
}

TEST_F(TweenTest, RealTimeGoesOnWhenTheGameStops) {
  Clock::SetScale(0);
  Tween::LocalPosition(object, {10, 0}, 0.2f);
  Frames(3);
  EXPECT_EQ(x(), 0);
  Tween::LocalPosition(object, {10, 0}, 0.2f).InRealTime();
  Frames(2);
  EXPECT_EQ(x(), 10);
}

// ---- sequences

TEST_F(TweenTest, ASequencePlaysItsLegsAtTheirTimes) {
  auto* listener = Object::New()->Add<TweenListener>();
  object->SetLocalPosition({100, 0});
  Sequence(object)
      .Insert(0.2f, Tween::LocalPosition(object, {10, 0}, 0.2f).Ease(Easing::Linear))
      .Insert(0, Tween::LocalPosition(object, {0, 0}, 0.2f).Ease(Easing::Linear))
      .Then(listener, &TweenListener::OnEnd);
  // The legs are inserted in the wrong order but play by their times. The later one takes its
  // start when its turn comes, so it leaves from 0, not from 100, and the end is told once, with
  // the last leg.
  for (float expected : {50, 0, 5, 10}) {
    EXPECT_EQ(listener->diary, "");
    Frames(1);
    EXPECT_NEAR(x(), expected, 1e-3);
  }
  EXPECT_EQ(listener->diary, "end ");
}

TEST_F(TweenTest, ALegsEndComesBeforeTheNextLegLooksAround) {
  // One long frame may jump over a whole leg.
  Sequence(object)
      .Insert(0, Tween::Scale(object, {1, 1, 1}, 0.1f).Then(object, [&] { object->SetLocalScale(4); }))
      .Insert(0.1f, Tween::Scale(object, {2, 2, 2}, 0.2f).Ease(Easing::Linear));
  // The first leg ends at 0.1 and its handler sets the scale to 4. The second then starts from 4
  // and has had half of its 0.2 seconds: halfway from 4 to 2 is 3.
  Loop::Frame(0.2);
  EXPECT_NEAR(object->localScale().x, 3, 1e-3);
}

TEST_F(TweenTest, AnEasingOverTheWholeBendsItsTime) {
  Sequence(object)
      .Insert(0, Tween::LocalPosition(object, {100, 0}, 0.2f).Ease(Easing::Linear))
      .Insert(0.2f, Tween::LocalPosition(object, {0, 0}, 0.2f).Ease(Easing::Linear))
      .Ease(Easing::OutQuad);
  Frames(2);  // half the time is three quarters of the way
  // OutQuad turns 0.5 into 0.75, so the sequence stands at 0.3 of its 0.4 seconds, in the middle
  // of the way back from 100 to 0.
  EXPECT_NEAR(x(), 50, 1e-3);
}

}  // namespace
