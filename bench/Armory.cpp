// Putting something on, or finding something, while the hero's window is open, with few and with many stacks,
// against a bare sort of as many; and reading a hundred heroes with five sets of gear each, against the same
// without sets.
#include <benchmark/benchmark.h>

#include <random>

#include "character/model/others/CharacterData.h"
#include "character/window/CharacterWindow.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Canvas.h"
#include "engine/scene/Layout.h"
#include "engine/scene/Loop.h"
#include "engine/system/Resources.h"
#include "engine/ui/StageCanvas.h"
#include "items/model/equipment/Equipment.h"
#include "items/model/equipment/EquipmentBook.h"
#include "practice/Folk.h"
#include "practice/GearSets.h"
#include "tests/samples/HeroScreens.h"
#include "tests/samples/SampleWorld.h"
#include "ui/framework/WindowGenerator.h"

using namespace stelmaran;
using namespace engine;

namespace {

// The first call sets the stage up and later calls return the same generator, so all runs of Equip
// and Find share one canvas. Nothing here resets the scene, which is why WithWindowOpen has to
// take its own window away at the end.
WindowGenerator& Windows() {
  static auto* windows = [] {
    Layout::load = [](std::string_view path) {
      return Resources::Instance().Read(ResourceType::Layout, path);
    };
    Layout::UseTheme("ui/theme");
    Object::New("UICamera")->Add<Camera>();
    auto* canvas = Object::New("Canvas");
    canvas->Add<Canvas>();
    canvas->Add<StageCanvas>();
    return canvas->Add<WindowGenerator>();
  }();
  return *windows;
}

// Both window benchmarks run through this, and differ only in the change they pass. A plain
// function pointer is enough as long as their lambdas capture nothing. The hero's stacks are
// replaced, not added to, so a run starts with exactly as many as its argument says.
void WithWindowOpen(benchmark::State& state, void (*change)(Character& hero, const EquipmentRef* item)) {
  auto& windows = Windows();
  Character& hero = PlayVeteran();
  auto gear = EquipmentBook::GetAll();
  hero.inventory.items.clear();
  // Steps of seven through the book: entries 0, 7, 14 and so on, wrapping round at its end.
  // Entries can therefore come up again when many stacks are asked for, and each still gets a
  // stack of its own because it goes straight into the list.
  for (int i = 0; i < state.range(0); ++i) hero.inventory.items.emplace_back(gear[i * 7 % gear.size()], 1);
  auto* window = windows.NewCharacterWindow();
  // About a second of frames passes before the timing starts, so the opening of the window is not
  // measured.
  for (int i = 0; i < 60; ++i) Loop::Frame(0.016);
  int turn = 0;
  for (auto _ : state) {
    // The first pass takes 9, the second 12, the third 9 again, so no two passes in a row hand
    // over the same item.
    change(hero, EquipmentBook::Lookup(++turn % 2 ? 9 : 12));
    Loop::Frame(1);  // long, so that the floating numbers don't pile up
  }
  // Has to be read before the window is destroyed, since it counts the icons below it.
  state.counters["icons"] = double(window->object()->GetAllBelow<ItemIcon>(true).size());
  window->DoDestroy();
  Loop::Frame(0.016);
}

void Equip(benchmark::State& state) {
  WithWindowOpen(state, [](Character& hero, const EquipmentRef* item) { hero.equipment->equipItem(item); });
}
void Find(benchmark::State& state) {
  WithWindowOpen(state, [](Character& hero, const EquipmentRef* item) { hero.addItem({item, 1}); });
}

// The yardstick for the two above: as many keys as they have stacks, compared number by number
// from the left. The generator has its default seed, so the keys are the same in each run.
void BareSort(benchmark::State& state) {
  std::minstd_rand random;
  std::vector<std::array<int, 4>> keys(state.range(0));
  for (auto& key : keys) key = {1, int(random() % 8), int(random() % 60), int(random() % 90)};
  for (auto _ : state) {
    // A fresh copy for each pass, or all but the first would sort what is already in order. The
    // copying is part of the measured time.
    auto sorted = keys;
    std::ranges::stable_sort(sorted);
    benchmark::DoNotOptimize(sorted);
  }
}

// With an argument of 0 the loop unlocks nothing, which gives the record without sets. One pass
// reads the record a hundred times, so the reported time is that of a hundred heroes.
void ReadHeroes(benchmark::State& state) {
  LoadSampleWorld();
  auto record = practice::Folk().at(11);
  for (int position = 1; position <= state.range(0); ++position)
    practice::GearSets::Unlock(record, position, {"Shield Wall", {9, 72, 70, 71, 73, 56, 61, 65}});
  for (auto _ : state)
    for (int i = 0; i < 100; ++i) benchmark::DoNotOptimize(CharacterData::fromServerObject(record));
}

BENCHMARK(Equip)->Arg(50)->Arg(2000)->Unit(benchmark::kMicrosecond);
BENCHMARK(Find)->Arg(50)->Arg(2000)->Unit(benchmark::kMicrosecond);
BENCHMARK(BareSort)->Arg(50)->Arg(2000)->Unit(benchmark::kMicrosecond);
BENCHMARK(ReadHeroes)->Arg(0)->Arg(5)->Unit(benchmark::kMicrosecond);

}  // namespace

BENCHMARK_MAIN();
