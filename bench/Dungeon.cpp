// One decision of the auto-pilot where every room is joined to all its neighbours, which is where paths are
// countless; and the party's panel when it is first built, against each time after that.
#include "dungeon/Dungeon.h"

#include <benchmark/benchmark.h>

#include "dungeon/hud/DungeonUI.h"
#include "dungeon/map/DungeonPlayer.h"
#include "engine/draw/Camera.h"
#include "engine/scene/Loop.h"
#include "engine/scene/Scene.h"
#include "startup/Current.h"
#include "tests/samples/DungeonSketch.h"
#include "tests/samples/SampleWorld.h"
#include "tests/support/GameLayouts.h"
#include "ui/framework/WindowGenerator.h"

using namespace stelmaran;

namespace {

// A chest in every room but the first.
Dungeon* EnterHall(int edge) {
  static GameLayouts layouts;
  engine::Scene::Reset();
  PlaySampleHero();
  Object::New("UICamera")->Add<engine::Camera>();
  Object::New("Canvas")->Add<WindowGenerator>();
  std::string rooms = "t", ways = "|";
  for (int column = 1; column < edge; ++column) rooms += "-t", ways += " |";
  std::vector<std::string> sketch{"@" + rooms.substr(1)};
  for (int row = 1; row < edge; ++row) sketch.insert(sketch.end(), {ways, rooms});
  return Dungeon::FromServerObject(SketchDungeon(sketch, "ashvale_road", 4));
}

void AutoPilotDecision(benchmark::State& state) {
  Dungeon* dungeon = EnterHall(int(state.range()));
  Character::Playing()->setAutoPilotWithoutNotify(true);
  for (auto _ : state) dungeon->CheckAutoPilot();
  state.counters["rooms"] = double(dungeon->nodeList.size());
}

void FillPanel(DungeonUI& hud) {
  benchmark::DoNotOptimize(hud.object()->GetBelow<TeamListOnDungeon>()->VisibleHolders());
}

void PanelBuilt(benchmark::State& state) {
  Dungeon* dungeon = EnterHall(2);
  for (auto _ : state) {
    state.PauseTiming();
    dungeon->dungeonUI->DoDestroy();
    engine::Loop::Frame(0);
    state.ResumeTiming();
    dungeon->dungeonUI = Current::windows().NewDungeonUI(*dungeon);
    FillPanel(*dungeon->dungeonUI);
  }
}

void PanelChanged(benchmark::State& state) {
  Dungeon* dungeon = EnterHall(2);
  for (auto _ : state) {
    dungeon->extension.SetWaiting(!dungeon->extension.waiting);
    FillPanel(*dungeon->dungeonUI);
  }
}

BENCHMARK(AutoPilotDecision)->Arg(3)->Arg(6)->Unit(benchmark::kMicrosecond);
BENCHMARK(PanelBuilt)->Iterations(200)->Unit(benchmark::kMicrosecond);
BENCHMARK(PanelChanged)->Unit(benchmark::kMicrosecond);

}  // namespace

BENCHMARK_MAIN();
