// What a frame costs by itself, and with a hundred objects that do something in each.
#include "engine/scene/Scene.h"

#include <benchmark/benchmark.h>

#include "engine/scene/Loop.h"
#include "engine/ui/LayoutGroup.h"

using namespace engine;

namespace {

// Times a frame of three scenes: an empty one, one where a hundred walkers move in every frame,
// and one of layout groups that nothing changes. Each benchmark resets the scene before it builds
// its own, as none of them clears up at its end.
struct Walker : Component {
  float way = 0;
  COMPONENT(Walker, Component, way)

 protected:
  void OnFrame() override { object()->SetLocalPosition({way += 0.1f, 0}); }
  void OnLateFrame() override { benchmark::DoNotOptimize(object()->toWorld()); }
};

void EmptyFrame(benchmark::State& state) {
  Scene::Reset();
  for (auto _ : state) Loop::Frame(0.016);
}

void HundredWalkers(benchmark::State& state) {
  Scene::Reset();
  for (int i = 0; i < 100; ++i) {
    auto* walker = Object::New();
    walker->Add<Walker>();
    // The children move along with their walker, so that each step concerns eleven objects.
    for (int part = 0; part < 10; ++part) Object::New("", walker);
  }
  for (auto _ : state) Loop::Frame(0.016);
}

// A full screen of the interface that doesn't change.
void HundredLayoutGroups(benchmark::State& state) {
  Scene::Reset();
  for (int i = 0; i < 100; ++i) {
    auto* group = Object::New();
    group->SetSize({400, 20});
    // Eight parts of 40 with seven gaps of 5 take 355, which fits into the group's 400.
    for (int part = 0; part < 8; ++part) Object::New("", group)->SetSize({40, 20});
    group->Add<HorizontalGroup>()->spacing = 5;
  }
  for (auto _ : state) Loop::Frame(0.016);
}

BENCHMARK(EmptyFrame)->Unit(benchmark::kMicrosecond);
BENCHMARK(HundredWalkers)->Unit(benchmark::kMicrosecond);
BENCHMARK(HundredLayoutGroups)->Unit(benchmark::kMicrosecond);

}  // namespace

BENCHMARK_MAIN();
