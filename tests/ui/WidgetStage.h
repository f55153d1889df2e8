/*
 * Puts widgets on a canvas whose layouts are read from the game's own resources, and takes that
 * loader away again after the test.
 */
#pragma once
#include "engine/scene/Layout.h"
#include "engine/system/Resources.h"
#include "tests/engine/Stage.h"

// A canvas with the game's own layouts.
class WidgetStage : public Stage {
 protected:
  void SetUp() override {
    Stage::SetUp();
    engine::Layout::load = [](std::string_view path) {
      return engine::Resources::Instance().Read(engine::ResourceType::Layout, path);
    };
    engine::Layout::UseTheme("ui/theme");
  }
  void TearDown() override {
    Stage::TearDown();
    engine::Layout::Forget();
    engine::Layout::load = nullptr;
  }

  template <class T>
  T* Open(std::string_view xml) {
    return canvas->Adopt(engine::Layout::Parse(xml))->GetBelow<T>(true);
  }
  // Rounds to whole frames at fifty a second: 0.25 seconds gives 12.5, thus 13 frames.
  static void Seconds(double seconds) { Frame(int(std::lround(seconds * 50))); }
};
