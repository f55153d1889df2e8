// A craft's reply with the smithy open, at 200 and at 2,000 stacks; the reply to melting all of them down;
// and opening the collection of 100 and of 1,000 familiars.
#include <benchmark/benchmark.h>

#include "bench/FullBags.h"
#include "character/model/Character.h"
#include "companions/familiars/FamiliarsWindow.h"
#include "companions/model/FamiliarBook.h"
#include "crafting/model/CraftOutcome.h"
#include "crafting/smithy/CraftWindow.h"
#include "engine/scene/Loop.h"
#include "items/model/goods/MaterialBook.h"

using namespace engine;
using namespace stelmaran;

namespace {

// Times how the crafting window follows a change of the hero's bags, and how long the collection
// of familiars takes to open. OpenSmithy begins with the wanted stacks, opens the window at a tab
// and lets 60 frames pass before anything is timed. The two benchmarks of replies make a
// CraftOutcome on the spot, give it to the hero in each turn and run one frame. The collection is
// opened anew in every turn.
CraftWindow& OpenSmithy(int stacks, int tab) {
  auto& windows = BeginWithStacks(stacks);
  auto* smithy = windows.NewCraftWindow();
  smithy->SetTab(tab);
  for (int frame = 0; frame < 60; ++frame) Loop::Frame(0.016);
  return *smithy;
}

void CountIcons(benchmark::State& state, WindowsMain& window) {
  state.counters["icons"] = double(window.object()->GetAllBelow<ItemIcon>(true).size());
}

void CraftReply(benchmark::State& state, int tab) {
  auto& smithy = OpenSmithy(int(state.range(0)), tab);
  CraftOutcome outcome{ServerObject()};
  // One piece of the same material comes and goes, so the bags hold as much after a thousand turns
  // as after one.
  outcome.added = outcome.removed = {{MaterialBook::Lookup(1), 1}};
  for (auto _ : state) {
    outcome.GiveToHero();
    Loop::Frame(0.016);
  }
  CountIcons(state, smithy);
}

// They are given back at once, so that there is as much to melt the next time.
void MeltingAll(benchmark::State& state) {
  auto& smithy = OpenSmithy(int(state.range(0)), CraftWindow::TAB_EXCHANGE);
  CraftList& grid = *smithy.object()->GetBelow<CraftExchangePanel>()->itemList;
  grid.SelectAll(true);
  CraftOutcome outcome{ServerObject()};
  // Read once, after everything is selected and before the loop, so that each turn gives the same
  // outcome whatever becomes of the grid's selection.
  outcome.added = outcome.removed = grid.Selection();
  for (auto _ : state) {
    outcome.GiveToHero();
    Loop::Frame(0.016);
  }
  state.counters["stacks"] = double(outcome.removed.size());
}

void OpeningTheCollection(benchmark::State& state) {
  auto& windows = BeginWithMore<FamiliarBook>(
      "FamiliarBook.xml",
      R"(<familiar id="{}" name="familiar_tubbo_name" icon="hog" rarity="rare" npc="tubbo"/>)",
      int(state.range(0)));
  for (auto _ : state) {
    auto* collection = windows.NewFamiliarsWindow();
    Loop::Frame(0.016);
    // Only the opening and its first frame are timed. Counting and destroying happen while the
    // clock rests, and the extra frame lets the old window go before the next one opens.
    state.PauseTiming();
    CountIcons(state, *collection);
    collection->DoDestroy();
    Loop::Frame(0.016);
    state.ResumeTiming();
  }
}

constexpr auto IN_MS = benchmark::kMillisecond;
BENCHMARK_CAPTURE(CraftReply, exchange, CraftWindow::TAB_EXCHANGE)->Arg(200)->Arg(2000)->Unit(IN_MS);
BENCHMARK_CAPTURE(CraftReply, recipes, CraftWindow::TAB_TRADE)->Arg(200)->Arg(2000)->Unit(IN_MS);
BENCHMARK_CAPTURE(CraftReply, upgrade, CraftWindow::TAB_UPGRADE)->Arg(200)->Arg(2000)->Unit(IN_MS);
BENCHMARK(MeltingAll)->Arg(200)->Arg(2000)->Unit(IN_MS);
BENCHMARK(OpeningTheCollection)->Arg(100)->Arg(1000)->Unit(IN_MS);

}  // namespace

BENCHMARK_MAIN();
