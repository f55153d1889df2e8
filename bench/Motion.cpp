// A hundred heroes of twenty moving parts each, and as many tweens, against a frame of an empty scene.
#include <benchmark/benchmark.h>

#include "engine/motion/Animator.h"
#include "engine/motion/Tween.h"
#include "engine/scene/Loop.h"
#include "engine/scene/Scene.h"

using namespace engine;

namespace {

// Times a hundred animated heroes and two thousand tweens, beside EmptyFrame as the base. Walking
// moves and turns twenty parts named part0 to part19, and HundredHeroes gives each figure children
// of the same names, so both loops must change together. Each hero gets a clip and a controller of
// its own.
AnimatorControllerRef Walking() {
  auto clip = std::make_shared<Clip>(Clip{"walk", 0.6f, true});
  for (int i = 0; i < 20; ++i) {
    std::string part = "part" + std::to_string(i);
    clip->Add(part, Property::Y, {{0, 0}, {0.3f, 4}, {0.6f, 0}})
        .Add(part, Property::Turn, {{0, -5}, {0.3f, 5}, {0.6f, -5}});
  }
  clip->AddEvent(0.3f, "Step");
  return std::make_shared<AnimatorController>(AnimatorController{{clip}});
}

void EmptyFrame(benchmark::State& state) {
  for (auto _ : state) Loop::Frame(1 / 60.0);
}

void HundredHeroes(benchmark::State& state) {
  for (int hero = 0; hero < 100; ++hero) {
    auto* figure = Object::New("hero");
    for (int i = 0; i < 20; ++i) Object::New("part" + std::to_string(i), figure);
    figure->Add<Animator>()->SetController(Walking());
  }
  for (auto _ : state) Loop::Frame(1 / 60.0);
  Scene::Reset();
}

void TwoThousandTweens(benchmark::State& state) {
  // As many as 100 heroes have parts. The time of 1e6 is far longer than the run, so that they are
  // all still moving at its end.
  for (int i = 0; i < 2000; ++i) Tween::LocalPosition(Object::New(), {100, 0}, 1e6f);
  for (auto _ : state) Loop::Frame(1 / 60.0);
  Scene::Reset();
}

BENCHMARK(EmptyFrame)->Unit(benchmark::kMicrosecond);
BENCHMARK(HundredHeroes)->Unit(benchmark::kMicrosecond);
BENCHMARK(TwoThousandTweens)->Unit(benchmark::kMicrosecond);

}  // namespace

BENCHMARK_MAIN();
