// A scrolled frame of an inventory of 100 stacks against one of 5,000; and filling both cards for a piece of
// a set, against setting their texts alone.
#include <benchmark/benchmark.h>

#include "bench/GameCanvas.h"
#include "character/model/Character.h"
#include "engine/draw/DrawOrder.h"
#include "engine/scene/Loop.h"
#include "items/lists/CharacterInventoryList.h"
#include "items/model/equipment/Equipment.h"
#include "items/model/equipment/EquipmentBook.h"
#include "items/tooltip/ItemTooltipContainer.h"

using namespace engine;
using namespace stelmaran;

namespace {

// Times the item interface in two scenes that are built before their timed loops. The scrolled
// list is filled and shown for one frame; then each turn scrolls it, runs a frame and collects the
// draw order, and the drawing itself comes once after the loop, to count the batches. The cards
// swap two pieces in every turn, either by the whole fill or by setting words recorded beforehand,
// so the two results show what the fill costs beyond its texts.
void ScrolledInventory(benchmark::State& state) {
  auto* list =
      Layout::Open("ui/item/CharacterInventoryList", Begin().object())->Get<CharacterInventoryList>();
  list->object()->SetSize({270, 300});
  auto gear = EquipmentBook::GetAll();
  ItemData::List stacks;
  // The gear repeats when it runs out, so there must be at least one piece. Amounts go from 1 to
  // 7: stack 6 holds 7, and stack 7 holds 1 again.
  for (int i = 0; i < state.range(0); ++i) stacks.emplace_back(gear[i % gear.size()], 1 + i % 7);
  list->SetStacks(stacks);
  Loop::Frame(0.016);
  // Cleared after the first frame, so that the counter holds only the layouts read by the
  // scrolling, as a sum over all turns.
  layoutsRead = 0;
  DrawOrder order;
  float step = -25;
  for (auto _ : state) {
    // The step turns round only at an end and otherwise stays, so the list goes back and forth
    // however many turns run.
    if (float part = list->normalizedPosition().y; part <= 0 || part >= 1) step = part <= 0 ? 25 : -25;
    list->ScrollBy(step);
    Loop::Frame(0.016);
    order.Collect();
  }
  DrawList drawn;
  order.Draw(*Camera::Main(), drawn);
  state.counters["draw calls"] = double(drawn.batches.size());
  state.counters["cells"] = double(list->object()->GetAllBelow<ItemIcon>(true).size());
  state.counters["layouts read"] = layoutsRead;
}

// The two pieces take turns, or the texts would keep what they have set.
void BothCards(benchmark::State& state, bool textsAlone) {
  auto& windows = Begin();
  auto* icon = Layout::Open("ui/item/ItemIcon", windows.object())->Get<ItemIcon>();
  const EquipmentRef* pieces[] = {EquipmentBook::Lookup(70), EquipmentBook::Lookup(75)};
  std::vector<Text*> texts;
  auto fill = [&](int turn) {
    icon->SetEquipmentData(pieces[turn], nullptr, true, 1);
    Object* cards[] = {
        icon->CreateTooltip()->object(),
        windows.NewItemToolTipContainerComparisson(std::make_shared<ItemData>(pieces[1 - turn], 0))
            ->object()};
    texts.clear();
    for (Object* card : cards) {
      Layouts::RebuildNow(card);
      std::ranges::copy(card->GetAllBelow<Text>(), std::back_inserter(texts));
    }
  };
  std::map<Text*, std::string> words[2];
  // A trial of both turns records the words of each. It ends with turn 1 on the cards, so the loop
  // starts from 1 and its first turn, 0, brings a change.
  for (int turn : {0, 1}) {
    fill(turn);
    for (Text* text : texts) words[turn][text] = text->text;
  }
  int turn = 1;
  for (auto _ : state) {
    turn = 1 - turn;
    if (textsAlone)
      for (auto& [text, said] : words[turn]) text->SetText(said);
    else
      fill(turn);
    for (Text* text : texts) benchmark::DoNotOptimize(&text->layout());
  }
}

BENCHMARK(ScrolledInventory)->Arg(100)->Arg(5000)->Unit(benchmark::kMicrosecond);
BENCHMARK_CAPTURE(BothCards, filled, false)->Unit(benchmark::kMicrosecond);
BENCHMARK_CAPTURE(BothCards, textsAlone, true)->Unit(benchmark::kMicrosecond);

}  // namespace

BENCHMARK_MAIN();
