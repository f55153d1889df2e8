// Five against five at the highest speed, without drawing: the median frame and the worst in a hundred,
// beside the same fighters standing idle. The queue's length must not show in them, and the floating texts
// of the second half minute must be those of the first.
#include <benchmark/benchmark.h>

#include "battle/Battle.h"
#include "battle/hud/BattleHudTiles.h"
#include "battle/hud/BattleUI.h"
#include "battle/text/BattleText.h"
#include "bench/FrameTimes.h"
#include "bench/GameCanvas.h"
#include "engine/scene/Loop.h"
#include "engine/scene/Scene.h"
#include "tests/samples/BattleScript.h"
#include "ui/framework/WindowGenerator.h"

using namespace stelmaran;

namespace {

constexpr int framesPerSecond = 60, seconds = 60;

// Each has 65 actions, and ends with all as healthy as they were.
void PushRounds(BattleScript& script, int64_t rounds) {
  for (; rounds > 0; --rounds) {
    AddRound(script);
    script.Use(0, "light_of_odile");
    for (int hurt : {0, 5, 6, 7, 8}) script.Hit(hurt, BattleScript::HEALTH);
    script.EndTurn(0).Turn(0, 300);
  }
  script.Push();
}

// Whenever the queue has run dry it gets that many rounds, outside of what is measured.
void Fighting(benchmark::State& state) {
  Begin();
  BattleScript script = GreatBattle();
  Battle* battle = script.Start();
  battle->controls->battleUI->object()->GetBelow<MenuInterfaceBattleSpeedTile>(true)->SetSpeed(
      int(BattleStage::BATTLE_SPEEDS.size()) - 1);
  FrameTimes times;
  auto texts = [] { return double(engine::Scene::FindComponents<BattleText>(true).size()); };
  for (auto _ : state)
    for (int frame = 0; frame < seconds * framesPerSecond; ++frame) {
      if (state.range(0) > 0 && !battle->GetLocked()) PushRounds(script, state.range(0));
      if (frame == seconds * framesPerSecond / 2) state.counters["texts_at_half"] = texts();
      times.Measure([] { engine::Loop::Frame(1. / framesPerSecond); });
    }
  times.Report(state);
  state.counters["texts_at_end"] = texts();
  engine::Scene::Reset();
}

BENCHMARK(Fighting)
    ->ArgName("rounds")
    ->Arg(0)
    ->Arg(3)
    ->Arg(300)
    ->Unit(benchmark::kMillisecond)
    ->Iterations(1);

}  // namespace

BENCHMARK_MAIN();
