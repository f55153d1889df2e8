/*
 * Base for interface tests: it builds a screen, a camera and a canvas, and offers helpers that
 * place objects and move the pointer. Input is only recorded by the helpers; Loop::Frame lets the
 * interface see it, so each change of the pointer is followed by a frame.
 */
#pragma once
#include <gtest/gtest.h>

#include "engine/draw/Camera.h"
#include "engine/draw/Canvas.h"
#include "engine/input/Input.h"
#include "engine/scene/Loop.h"
#include "engine/scene/Scene.h"
#include "engine/system/Screen.h"
#include "engine/ui/Image.h"
#include "engine/ui/StageCanvas.h"

// A canvas before a camera, and a player who can point at things: tests of the interface drive the real way
// of events.
class Stage : public testing::Test {
 protected:
  // Owned by the scene, so it is valid only until TearDown resets that.
  engine::Object* canvas = nullptr;

  void SetUp() override {
    engine::Screen::SetSize({800, 480});
    engine::Object::New("camera")->Add<engine::Camera>();
    canvas = engine::Object::New("canvas");
    canvas->Add<engine::Canvas>();
    canvas->Add<engine::StageCanvas>();
  }
  void TearDown() override {
    engine::Scene::Reset();
    // Input is global too: a button left pressed by DragTo would otherwise reach the next test.
    engine::Input::Reset();
  }

  static void Frame(int times = 1) {
    while (times-- > 0) engine::Loop::Frame(0.02);
  }

  static engine::Object* Make(engine::Object* parent, engine::Vector2 at, engine::Vector2 size,
                              std::string name = "") {
    auto* object = engine::Object::New(std::move(name), parent);
    object->SetBox({.anchoredPosition = at, .sizeDelta = size});
    return object;
  }
  // With an image, so that the pointer can hit it.
  static engine::Object* MakeImage(engine::Object* parent, engine::Vector2 at, engine::Vector2 size,
                                   std::string name = "") {
    auto* object = Make(parent, at, size, std::move(name));
    object->Add<engine::Image>();
    return object;
  }

  // Needs the camera from SetUp, which turns the middle of the world box into screen pixels.
  static engine::Vector2 PixelOf(const engine::Object* object) {
    return engine::Camera::Main()->WorldToScreen(object->worldBox().Center());
  }
  static void Click(const engine::Object* object,
                    engine::PointerButton button = engine::PointerButton::Left) {
    engine::Input::MoveTo(PixelOf(object));
    engine::Input::Press(button);
    // Without a frame here, press and release would fall into the same one.
    Frame();
    engine::Input::Release(button);
    Frame();
  }
  // Moves in steps, as a hand does.
  static void DragTo(engine::Vector2 from, engine::Vector2 to, int steps = 5) {
    engine::Input::MoveTo(from);
    engine::Input::Press();
    Frame();
    for (int i = 1; i <= steps; ++i) {
      engine::Input::MoveTo(engine::Lerp(from, to, float(i) / steps));
      Frame();
    }
  }
};
