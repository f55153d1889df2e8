/*
 * Checks the animator: tracks that move objects, changes between clips by parameters, events that
 * call component methods, and the reading of clips from XML. A fixture builds a figure with a body
 * and an arm, and Loop::Frame drives the time by hand, mostly in steps of 0.1 seconds. Events
 * reach the Puppeteer, which writes into the shared string clips, so the order of calls can be
 * compared as text. Expected positions follow from the elapsed time and the keys of a track.
 */
#include "engine/motion/Animator.h"

#include <gtest/gtest.h>

#include <pugixml.hpp>

#include "engine/scene/Loop.h"
#include "engine/scene/Scene.h"

using namespace engine;

namespace {

// Global because the Puppeteer writes it and the tests read it; SetUp empties it for each test.
std::string clips;

// Gives the Green and Sprite tracks a colour and a sprite to change.
struct Painted : Component {
  Color color;
  SpriteRef sprite;
  COMPONENT(Painted, Component, color, sprite)
};

// What a window or a fighter does when its animation says so.
class Puppeteer : public Component {
 public:
  std::function<void()> onStep;
  void Step() {
    clips += "s";
    // Runs after the letter is written, so the step is on record even if the handler destroys the
    // figure.
    if (onStep) onStep();
  }
  void Hit(int strength) { clips += std::to_string(strength); }
  // Step and Hit are listed here so that an event can find them by the name in its "do".
  COMPONENT(Puppeteer, Component, Step, Hit)
};

AnimatorControllerRef Read(const char* xml) {
  // The document ends with this function, so the controller can't rely on its nodes afterwards.
  pugi::xml_document document;
  document.load_string(xml);
  return AnimatorController::Read(document.document_element());
}

class AnimatorTest : public testing::Test {
 protected:
  void SetUp() override { clips.clear(); }
  void TearDown() override { Scene::Reset(); }
  static void Frames(int count) {
    for (int i = 0; i < count; ++i) Loop::Frame(0.1);
  }
  Object* figure = Object::New("figure");
  Object* arm = Object::New("arm", Object::New("body", figure));
  Animator* animator = figure->Add<Animator>();
  Puppeteer* puppeteer = figure->Add<Puppeteer>();
};

TEST_F(AnimatorTest, PlaysTheTracksOfAClip) {
  auto* painted = arm->Add<Painted>();
  auto open = std::make_shared<Sprite>(), shut = std::make_shared<Sprite>();
  auto* box = Object::New("box", figure);
  box->SetBox({.anchoredPosition = {7, 7}});
  Clip clip{"wave", 0.4f};
  // A track finds its object by path or by bare name at any depth, and one for an object that
  // doesn't exist, like "hat", does no harm. Sprite keys are indices into the list behind them:
  // open until 0.25, then shut.
  clip.Add("body/arm", Property::Y, {{0, 0}, {0.4f, 10, Easing::Linear}})
      .Add("arm", Property::Turn, {{0, 0}, {0.2f, 90}})
      .Add("arm", Property::Green, {{0, 0}, {0.4f, 1, Easing::Linear}})
      .Add("arm", Property::Sprite, {{0, 0}, {0.25f, 1}}, {open, shut})
      .Add("box", Property::X, {{0, 3}})
      .Add("body", Property::Active, {{0, 1}, {0.35f, 0}})
      .Add("hat", Property::X, {{0, 3}});
  animator->SetController(
      std::make_shared<AnimatorController>(AnimatorController{{std::make_shared<Clip>(clip)}}));
  Frames(1);
  // After 0.1 of 0.4 seconds, a quarter of the way to 10 is 2.5. The turn takes 0.2 seconds and
  // stands at its middle.
  EXPECT_NEAR(arm->localPosition().y, 2.5f, 1e-4);
  EXPECT_NEAR(arm->localRotation().z, 45, 1e-3);
  EXPECT_NEAR(painted->color.g, 0.25f, 1e-4);
  EXPECT_EQ(painted->sprite, open);
  EXPECT_EQ(box->box().anchoredPosition, Vector2(3, 7));
  // Now at 0.3 seconds: past the sprite's change at 0.25, but before the body is switched off at
  // 0.35.
  Frames(2);
  EXPECT_EQ(painted->sprite, shut);
  EXPECT_TRUE(arm->active());
  Frames(5);
  EXPECT_FALSE(arm->active());
  EXPECT_EQ(arm->localPosition().y, 10);
  EXPECT_EQ(animator->normalisedTime(), 1);
}

// The first clip is where a controller starts. All words of a "when" have to hold, with ! for not.
// A "go" without "from" leaves any clip, and one without "when" waits for the clip's end. The
// events of "walk" are listed out of order on purpose of no rule about order in the file.
constexpr const char* hero = R"(
  <animator>
    <clip name="idle" length="1" loop="true"/>
    <clip name="walk" length="0.4" loop="true">
      <node name="arm" x="0 0, 0.4 8 Linear"/>
      <event at="0.2" do="Step"/>
      <event at="0" do="Hit" with="1"/>
    </clip>
    <clip name="attack" length="0.3" speedBy="pace">
      <node name="arm" scale="0 1, 0.3 2" color="0 #fff, 0.3 #f00"/>
      <event at="0.25" do="Hit" with="7"/>
    </clip>
    <go from="idle" to="walk" when="isWalking !tired"/>
    <go from="walk" to="idle" when="!isWalking"/>
    <go to="attack" when="attack"/>
    <go from="attack" to="idle"/>
  </animator>)";

TEST_F(AnimatorTest, PlaysByNameOrFromTheMiddle) {
  EXPECT_FALSE(animator->Play("walk")) << "without a controller";
  animator->SetController(Read(hero));
  EXPECT_EQ(animator->clip()->name, "idle");
  EXPECT_FALSE(animator->Play("dance"));
  EXPECT_EQ(animator->clip()->name, "idle");
  EXPECT_EQ(animator->controller()->clips.size(), 3);
  EXPECT_EQ(animator->controller()->Find("walk")->length, 0.4f);

  // Speed 0 shows the pose that was asked for and holds it; what lies before it doesn't happen.
  animator->speed = 0;
  EXPECT_TRUE(animator->Play("walk", 0.75f));
  Frames(3);
  // Three quarters of the way to 8 is 6.
  EXPECT_NEAR(arm->localPosition().x, 6, 1e-4);
  EXPECT_EQ(clips, "");
  // Needed before time runs again, or "walk" would go back to "idle".
  animator->SetBool("isWalking", true);
  animator->speed = 0.5f;
  Frames(1);
  // Half speed turns 0.1 into 0.05 seconds: 0.35 of 0.4 seconds gives 7.
  EXPECT_NEAR(arm->localPosition().x, 7, 1e-4);
  animator->Play("idle");
  Frames(1);
  EXPECT_EQ(arm->localPosition().x, 0) << "another clip leaves nothing of the last behind";
}

TEST_F(AnimatorTest, ChangesClipsByItsParameters) {
  animator->SetController(Read(hero));
  animator->SetBool("tired", true);
  animator->SetBool("isWalking", true);
  Frames(1);
  EXPECT_EQ(animator->clip()->name, "idle");
  animator->SetBool("tired", false);
  Frames(1);
  EXPECT_EQ(animator->clip()->name, "walk");
  // The clip's speedBy names this parameter: at pace 3 one frame of 0.1 seconds covers the whole
  // 0.3 of the attack.
  animator->SetFloat("pace", 3);
  animator->SetTrigger("attack");
  Frames(1);
  EXPECT_EQ(animator->clip()->name, "attack");
  Frames(1);
  EXPECT_EQ(animator->normalisedTime(), 1);
  // The change of clip used the trigger up, otherwise the attack would start again.
  EXPECT_FALSE(animator->GetBool("attack"));
  Frames(2);
  EXPECT_EQ(animator->clip()->name, "walk") << "through idle, since it still walks";
}

TEST_F(AnimatorTest, FiresItsEventsInOrderAndInEveryRound) {
  animator->SetController(Read(hero));
  animator->SetBool("isWalking", true);
  // The frame that changes the clip enters "walk" at 0 and fires the event there.
  Frames(1);
  EXPECT_EQ(clips, "1");
  Frames(4);
  EXPECT_EQ(clips, "1s1");
  Loop::Frame(0.3);
  EXPECT_EQ(clips, "1s1s");
  // This frame covers 0.9 seconds, from 0.3 to 1.2 on the clip's time. It passes 0.4, 0.6, 0.8,
  // 1.0 and 1.2, which adds "1s1s1" although it is a single frame.
  animator->speed = 3;
  Loop::Frame(0.3);
  EXPECT_EQ(clips, "1s1s1s1s1");
}

TEST_F(AnimatorTest, AHandlerHasItsWayAtOnce) {
  auto start = [&] {
    clips.clear();
    animator->speed = 1;
    animator->SetBool("isWalking", true);
    animator->SetController(Read(hero));
    // Starts at 0.1 seconds, so the next frame reaches the step at 0.2.
    animator->Play("walk", 0.25f);
    Loop::Frame(0.1);
  };
  puppeteer->onStep = [&] { animator->speed = 0; };
  start();
  Loop::Frame(0.3);
  EXPECT_EQ(clips, "s");
  EXPECT_NEAR(arm->localPosition().x, 4, 1e-4) << "stands at the event";

  puppeteer->onStep = [&] {
    animator->SetEnabled(false);
    // 0.9 of the attack is 0.27 seconds, already behind the hit at 0.25.
    animator->Play("attack", 0.9f);
    animator->SetEnabled(true);
  };
  start();
  EXPECT_NEAR(animator->normalisedTime(), 0.9f, 1e-4);
  Loop::Frame(0.3);
  EXPECT_EQ(clips, "s") << "the jump went over the hit";

  // From here on neither the figure nor its components may be touched by the test.
  puppeteer->onStep = [&] { figure->Destroy(); };
  start();
  Loop::Frame(0.3);
  EXPECT_EQ(clips, "s");
}

TEST_F(AnimatorTest, WhatAnEventOpensIsDrawnInItsFirstPose) {
  auto* opened = Object::New("arm", Object::New("window"));
  animator->SetController(Read(hero));
  animator->SetBool("isWalking", true);
  // The step comes in the third frame, and the new animator's first pose has to be applied within
  // that same frame. The scale of 5 set below shows whether it was: the attack begins at 1.
  puppeteer->onStep = [&] {
    auto* opening = opened->parent()->Add<Animator>();
    opening->SetController(Read(hero));
    opening->Play("attack");
  };
  opened->SetLocalScale(5);
  Frames(3);
  EXPECT_EQ(clips, "1s");
  EXPECT_NEAR(opened->localScale().x, 1, 1e-4);
}

TEST_F(AnimatorTest, StandsStillWhileItIsSwitchedOff) {
  animator->SetController(Read(hero));
  animator->Play("walk");
  animator->SetBool("isWalking", true);
  Frames(2);
  animator->SetEnabled(false);
  // Time spent switched off isn't made up for: the arm goes on from 4 to 6 with the next frame.
  Frames(5);
  EXPECT_NEAR(arm->localPosition().x, 4, 1e-4);
  animator->SetEnabled(true);
  Frames(1);
  EXPECT_NEAR(arm->localPosition().x, 6, 1e-4);

  auto* copy = figure->Copy();
  EXPECT_EQ(copy->Get<Animator>()->clip()->name, "idle") << "a copy begins anew";
}

TEST_F(AnimatorTest, AClipMayHaveFewerPosesThanFrames) {
  animator->SetController(Read(R"(<component><clip name="drift" length="2" loop="true" rate="2.5">
    <node name="arm" x="0 0, 2 20 Linear"/></clip></component>)"));
  // At 2.5 poses a second a new one comes every 0.4 seconds, 4 units further on. Frames of 0.101
  // seconds reach 0.404 after four, clear of the boundary.
  for (float x : {0, 0, 0, 0, 4, 4, 4, 4, 8}) {
    EXPECT_NEAR(arm->localPosition().x, x, 1e-4);
    Loop::Frame(0.101);
  }
}

TEST(ClipTest, SaysWhatItDoesNotUnderstand) {
  for (auto [part, complaint] :
       {std::pair{R"(<node name="a" x="0 big"/>)", R"(clip "c", x of "a": "big" makes no sense)"},
        {R"(<node name="a" wobble="0 1"/>)", R"("wobble" makes no sense)"},
        {R"(<node name="a" x="0 1 Bouncy"/>)", R"("Bouncy" makes no sense)"},
        {R"(<node name="a" x="1 1, 0 1"/>)", "keys go back in time"},
        {R"(<bone name="a"/>)", "neither a node nor an event"}}) {
    pugi::xml_document document;
    document.load_string(fmt::format("<clip name=\"c\">{}</clip>", part).c_str());
    try {
      Clip::Read(document.document_element());
      // Reached only if the part was accepted without an exception.
      ADD_FAILURE() << part;
    } catch (const std::runtime_error& e) {
      EXPECT_NE(std::string(e.what()).find(complaint), std::string::npos) << e.what();
    }
  }
}

}  // namespace
