// Windows on their stack, and the look for what the player should see next, which follows every change of it.
#include <benchmark/benchmark.h>

#include "engine/draw/Camera.h"
#include "engine/draw/Canvas.h"
#include "engine/scene/Layout.h"
#include "engine/scene/Loop.h"
#include "engine/scene/Scene.h"
#include "engine/system/Resources.h"
#include "engine/ui/StageCanvas.h"
#include "session/Project.h"
#include "startup/Current.h"
#include "startup/GameData.h"
#include "ui/framework/WindowGenerator.h"

using namespace stelmaran;
using namespace engine;

namespace {

class SixtyObjects : public WindowsMain {
 public:
  void LoadDetails() { CreateWindow({.scroll = false}); }
  COMPONENT(SixtyObjects, WindowsMain)
};

WindowGenerator& Stage() {
  static auto& windows = []() -> WindowGenerator& {
    Layout::load = [](std::string_view path) -> std::optional<std::string> {
      if (path != "bench/SixtyObjects") return Resources::Instance().Read(ResourceType::Layout, path);
      std::string rows;
      for (int i = 0; i < 13; ++i)  // four objects each, besides those of every window
        rows += fmt::format(R"(<row at="0 {}"><text text="Row {}"/><button text="Buy"/></row>)", i * 20, i);
      return fmt::format(R"(<window><object name="panel">{}</object></window>)", rows);
    };
    Layout::UseTheme("ui/theme");
    GameData::instance().Init();
    Current::project().character = std::make_unique<Character>(1);
    Current::project().character->name = "Mara";
    Object::New("UICamera")->Add<Camera>();
    auto* canvas = Object::New("Canvas");
    canvas->Add<Canvas>();
    canvas->Add<StageCanvas>();
    return *canvas->Add<WindowGenerator>();
  }();
  windows.ClearAllWindows();
  Loop::Frame(0.016);
  return windows;
}

// Two frames with all their work. The first time, its layout is read as well.
void OpenAndClose(benchmark::State& state, bool firstTime) {
  auto& windows = Stage();
  for (auto _ : state) {
    if (firstTime) Layout::Forget("bench/");
    windows.Open<SixtyObjects>("bench/", {});
    Loop::Frame(0.016);
    windows.ClearAllWindows();
    Loop::Frame(0.016);
  }
}

void LayOutTen(benchmark::State& state) {
  auto& windows = Stage();
  for (int i = 0; i < 10; ++i) windows.Open<SixtyObjects>("bench/", {});
  for (auto _ : state) windows.UpdateDialogUI();
}

void CheckTutorial(benchmark::State& state) {
  Stage();
  for (auto _ : state) benchmark::DoNotOptimize(Current::project().checkTutorial());
}

BENCHMARK_CAPTURE(OpenAndClose, first, true)->Unit(benchmark::kMicrosecond);
BENCHMARK_CAPTURE(OpenAndClose, again, false)->Unit(benchmark::kMicrosecond);
BENCHMARK(LayOutTen)->Unit(benchmark::kMicrosecond);
BENCHMARK(CheckTutorial)->Unit(benchmark::kMicrosecond);

}  // namespace

BENCHMARK_MAIN();
