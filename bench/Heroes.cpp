// Heroes in full gear, as a town or a long list shows them: making one, and a frame with a hundred that move.
#include <benchmark/benchmark.h>

#include "character/drawing/CharacterDisplay.h"
#include "engine/draw/Camera.h"
#include "engine/draw/DrawOrder.h"
#include "engine/scene/Layout.h"
#include "engine/scene/Loop.h"
#include "engine/scene/Scene.h"
#include "engine/system/Resources.h"
#include "items/model/equipment/Equipment.h"
#include "items/model/equipment/EquipmentBook.h"
#include "tests/samples/SampleWorld.h"
#include "ui/framework/WindowGenerator.h"

using namespace engine;
using namespace stelmaran;

namespace {

// The number picks the looks through remainders of different lengths, so a hundred heroes in a row
// are all different: number 1 gives 1, 2, 1, 1 and number 20 gives 0, 4, 9, 0. The six items are
// the same for all, but each hero has an Equipment of its own.
CharacterDisplay* MakeHero(WindowGenerator& windows, int number) {
  auto equipment = std::make_shared<Equipment>();
  for (int item : {9, 21, 33, 45, 60, 65}) equipment->equipItem(EquipmentBook::Lookup(item));
  CharacterPuppetInfoDefault info({Gender(number % 2), 1 + number % 17, number % 11, number % 20},
                                  {.equipment = equipment, .scale = 3, .enableLoading = false});
  auto* hero = windows.GetCharacterDisplay(info);
  hero->SetCharacterDisplay(info);
  return hero;
}

// Less than a full game canvas: no camera and no screen size, only the sample world and the
// generator. The reset removes the heroes of the run before.
WindowGenerator& Begin() {
  Scene::Reset();
  Layout::load = [](std::string_view path) { return Resources::Instance().Read(ResourceType::Layout, path); };
  Layout::UseTheme("ui/theme");
  LoadSampleWorld();
  return *Object::New("Windows")->Add<WindowGenerator>();
}

void BuildHero(benchmark::State& state) {
  auto& windows = Begin();
  // One hero is made ahead of the loop, so that what only the first one has to load is not in the
  // timing.
  MakeHero(windows, 0);
  for (auto _ : state) {
    MakeHero(windows, 1)->object()->Destroy();
    // The frame after the destruction is left out of the time, and keeps destroyed heroes from
    // piling up over the passes.
    state.PauseTiming();
    Loop::Frame(0.016);
    state.ResumeTiming();
  }
}

// With the order of drawing, but without the drawing.
void HundredHeroes(benchmark::State& state) {
  auto& windows = Begin();
  for (int i = 0; i < 100; ++i)
    MakeHero(windows, i)
        ->characterPuppet()
        ->PlayAnimation(i % 2 ? CharacterPuppet::walk : CharacterPuppet::idle);
  // Kept over all passes, so only the collecting is timed and not the making of it.
  DrawOrder order;
  for (auto _ : state) {
    Loop::Frame(0.016);
    // Comes after the frame, so that it collects the heroes as that frame has left them.
    order.Collect();
  }
}

BENCHMARK(BuildHero)->Unit(benchmark::kMicrosecond);
BENCHMARK(HundredHeroes)->Unit(benchmark::kMicrosecond);

}  // namespace

BENCHMARK_MAIN();
