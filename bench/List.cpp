// A list of ten thousand rows against one of ten: a resting frame, a scrolled one (also with rows of their
// own sizes), a jump with the bar, and a row put in and taken out.
#include <benchmark/benchmark.h>

#include "engine/scene/Loop.h"
#include "engine/scene/Scene.h"
#include "engine/ui/Image.h"
#include "engine/ui/list/List.h"

using namespace engine;

namespace {

struct Item {
  int number = 0;
};
class Items : public List<Item> {
  COMPONENT(Items, List)
};

Items* MakeList(int rows) {
  Scene::Reset();
  auto* object = Object::New("list");
  object->SetSize({300, 200});
  auto* list = object->Add<Items>();
  list->content = Object::New("content", object);
  auto* row = Object::New("row", list->content.get());
  row->SetSize({300, 40});
  for (int i = 0; i < 30; ++i) Object::New("", row)->Add<Image>();  // as much as a small hero
  list->row = row;
  list->Start();
  list->RetrieveDataAndUpdate(rows);
  Loop::Frame(0.016);
  return list;
}

void RestingFrame(benchmark::State& state) {
  MakeList(int(state.range(0)));
  for (auto _ : state) Loop::Frame(0.016);
}
void ScrolledFrame(benchmark::State& state, bool ownSizes) {
  auto* list = MakeList(int(state.range(0)));
  for (int row = 0; ownSizes && row < list->rowCount(); row += 2) list->SetRowSize(row, 60);
  float step = -25;
  for (auto _ : state) {
    if (float part = list->normalizedPosition().y; part <= 0 || part >= 1) step = part <= 0 ? 25 : -25;
    list->ScrollBy(step);
    Loop::Frame(0.016);
  }
}
void JumpingFrame(benchmark::State& state) {
  auto* list = MakeList(int(state.range(0)));
  int frame = 0;
  for (auto _ : state) {
    list->SetNormalizedPosition({0, float(++frame % 2)});
    Loop::Frame(0.016);
  }
}
void InsertAndRemove(benchmark::State& state) {
  auto* list = MakeList(int(state.range(0)));
  auto row = std::make_shared<Item>();
  for (auto _ : state) {
    list->Data.Insert(3, {row});
    list->Data.Remove(3);
  }
}

BENCHMARK(RestingFrame)->Arg(10)->Arg(10000)->Unit(benchmark::kMicrosecond);
BENCHMARK_CAPTURE(ScrolledFrame, equal, false)->Arg(10)->Arg(10000)->Unit(benchmark::kMicrosecond);
BENCHMARK_CAPTURE(ScrolledFrame, mixed, true)->Arg(10)->Arg(10000)->Unit(benchmark::kMicrosecond);
BENCHMARK(JumpingFrame)->Arg(10)->Arg(10000)->Unit(benchmark::kMicrosecond);
BENCHMARK(InsertAndRemove)->Arg(10)->Arg(10000)->Unit(benchmark::kMicrosecond);

}  // namespace

BENCHMARK_MAIN();
