// A craft's reply with the smithy open, at 200 and at 2,000 stacks; the reply to melting all of them down;
// and opening the collection of 100 and of 1,000 familiars.
#include <benchmark/benchmark.h>

#include "bench/GameCanvas.h"
#include "character/Character.h"
#include "companions/FamiliarBook.h"
#include "companions/familiars/FamiliarsWindow.h"
#include "crafting/CraftOutcome.h"
#include "crafting/smithy/CraftWindow.h"
#include "engine/scene/Loop.h"
#include "items/EquipmentBook.h"
#include "items/MaterialBook.h"
#include "net/Project.h"
#include "startup/GameData.h"

using namespace engine;
using namespace stelmaran;

namespace {

constexpr int FIRST_ID = 1000;

// The sample world with so many more records in one book, numbered from FIRST_ID. The hero has two of each.
template <class Book>
WindowGenerator& BeginWithMore(const std::string& document, std::string_view record, int count) {
  Scene::Reset();
  GameData::instance().Init();
  GameData::instance().PROJECT.reset();
  LoadChangedSampleWorld([&](const std::string& name, std::string& text) {
    if (name != document) return;
    std::string more;
    for (int i = 0; i < count; ++i) more += fmt::format(fmt::runtime(record), FIRST_ID + i);
    text.insert(text.rfind("</data>"), more);
  });
  auto& windows = Begin();
  for (int i = 0; i < count; ++i) Character::Playing()->inventory.setQty(Book::Lookup(FIRST_ID + i), 2);
  return windows;
}

CraftWindow& OpenSmithy(int stacks, int tab) {
  auto& windows = BeginWithMore<EquipmentBook>(
      "EquipmentBook.xml",
      R"(<equipment id="{0}" name="equipment_rusty_sword_name" icon="short_sword1" type="mainhand" rarity="common"
           power="{0}" subtypes="blade"><upgrade id="2" link="weapon_1"/></equipment>)",
      stacks);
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
