#include <SDL.h>
#include <gtest/gtest.h>

#include "engine/input/Pointers.h"
#include "engine/scene/Loop.h"
#include "engine/scene/Scene.h"

using namespace engine;

namespace {

class InputTest : public testing::Test {
 protected:
  void TearDown() override {
    Scene::Reset();
    Input::Reset();
  }
  static void Frame() { Loop::Frame(0.02); }
};

TEST_F(InputTest, KeysAreHeldPressedAndReleasedByName) {
  struct State {
    bool held, pressed, released;
    bool operator==(const State&) const = default;
  };
  auto now = [](std::string_view key) {
    return State{Input::IsKeyHeld(key), Input::IsKeyPressed(key), Input::IsKeyReleased(key)};
  };
  Input::KeyDown("Up");
  EXPECT_EQ(now("Up"), (State{false, false, false})) << "it comes with the next frame";
  Frame();
  EXPECT_EQ(now("Up"), (State{true, true, false}));
  EXPECT_EQ(now("W"), (State{false, false, false}));
  Frame();
  EXPECT_EQ(now("Up"), (State{true, false, false}));
  Input::KeyUp("Up");
  Input::Key("Keypad Enter");
  Frame();
  EXPECT_EQ(now("Up"), (State{false, false, true}));
  EXPECT_EQ(now("Keypad Enter"), (State{false, true, true})) << "a quick tap isn't lost";
  Frame();
  EXPECT_EQ(now("Up"), (State{false, false, false}));
}

TEST_F(InputTest, ThePhonesBackKeyCountsAsEscape) {
  Input::Key("AC Back");
  Frame();
  EXPECT_TRUE(Input::IsKeyReleased("Escape"));
}

TEST_F(InputTest, AKeyWithoutALatinLetterGoesByItsPlace) {
  ASSERT_EQ(SDL_InitSubSystem(SDL_INIT_EVENTS), 0);
  struct {
    SDL_Scancode place;
    SDL_Keycode typed;
    const char* name;
  } keys[] = {{SDL_SCANCODE_W, 0x446, "W"},          // Russian
              {SDL_SCANCODE_W, SDLK_QUOTE, "W"},     // Hebrew
              {SDL_SCANCODE_Q, SDLK_a, "A"},         // French
              {SDL_SCANCODE_SEMICOLON, 0xF6, "ö"}};  // German
  for (auto [place, typed, name] : keys)
    for (Uint32 type : {SDL_KEYDOWN, SDL_KEYUP}) {
      SDL_Event event{.key = {.type = type, .keysym = {.scancode = place, .sym = typed}}};
      ASSERT_EQ(SDL_PushEvent(&event), 1);
      Frame();
      EXPECT_TRUE(type == SDL_KEYDOWN ? Input::IsKeyPressed(name) : Input::IsKeyReleased(name)) << name;
    }
  SDL_QuitSubSystem(SDL_INIT_EVENTS);
}

// A Russian keyboard tells of the letter, too. An input method may hand over its own with the next frame, or
// while Ctrl is held.
TEST_F(InputTest, WhatControlTypesIsNoText) {
  Input::KeyDown("Left Ctrl");
  Input::Type("上");
  Input::Key("V");
  Input::Type("м");
  Input::KeyUp("Left Ctrl");
  Input::Key("V");
  Input::Type("м");
  Frame();
  std::string typed;
  for (auto& stroke : Input::Strokes()) typed += stroke.text;
  EXPECT_EQ(typed, "上м");
}

TEST_F(InputTest, TabHasAFrameForItself) {
  Input::Type("mara");
  Input::Key("Tab");
  Input::Type("lantern");
  for (auto [text, key] : {std::pair{"mara", ""}, {"", "Tab"}, {"lantern", ""}}) {
    Frame();
    ASSERT_EQ(Input::Strokes().size(), 1u);
    EXPECT_EQ(Input::Strokes()[0].text, text);
    EXPECT_EQ(Input::Strokes()[0].key, key);
    EXPECT_EQ(Input::IsKeyPressed("Tab"), *key != 0);
  }
}

TEST_F(InputTest, WhatIsTypedKeepsItsOrder) {
  Input::Type("a");
  Input::Key("Backspace");
  std::string thai;
  for (int i = 0; i < 20; ++i) thai += "ไทย";
  Input::Type(thai);
  Frame();
  auto strokes = Input::Strokes();
  ASSERT_GT(strokes.size(), 3u);
  EXPECT_EQ(strokes[0].text, "a");
  EXPECT_EQ(strokes[1].key, "Backspace");
  std::string typed;
  for (auto& stroke : strokes.subspan(2)) {
    EXPECT_NE(stroke.text[0] & 0xC0, 0x80) << "no letter is cut";
    typed += stroke.text;
  }
  EXPECT_EQ(typed, thai);
}

TEST_F(InputTest, FingersHavePhases) {
  Input::Touch(7, Finger::Began, {100, 100});
  Frame();
  ASSERT_EQ(Input::Fingers().size(), 1u);
  EXPECT_EQ(Input::Fingers()[0].phase, Finger::Began);
  Input::Touch(7, Finger::Moved, {110, 95});
  Input::Touch(9, Finger::Began, {5, 5});
  Frame();
  ASSERT_EQ(Input::Fingers().size(), 2u);
  EXPECT_EQ(Input::Fingers()[0].phase, Finger::Moved);
  EXPECT_NEAR(Input::Fingers()[0].delta.x, 10, 0.01);
  EXPECT_NE(Input::Fingers()[0].pointer, Input::Fingers()[1].pointer);
  Input::Touch(7, Finger::Ended, {110, 95});
  Frame();
  EXPECT_EQ(Input::Fingers()[0].phase, Finger::Ended);
  EXPECT_EQ(Input::Fingers()[1].phase, Finger::Still);
  Frame();
  EXPECT_EQ(Input::Fingers().size(), 1u);
}

}  // namespace
