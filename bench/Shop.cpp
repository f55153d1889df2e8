// Another quantity with 20 wares against 200, and the objects that an idle shop makes between two turns of
// its page.
#include <benchmark/benchmark.h>

#include "bench/GameCanvas.h"
#include "engine/scene/Loop.h"
#include "items/model/goods/ConsumableBook.h"
#include "store/shop/ShopWindow.h"

using namespace engine;
using namespace stelmaran;

namespace {

// Times a shop window while its quantity changes, and while it is left alone. AnotherQuantity
// passes 1 and 0 in turn, so that each choice differs from the last, and times it with its frame.
// IdleShop compares the components before and after its frames.
void AnotherQuantity(benchmark::State& state) {
  Object* shop = Begin().NewShopWindow(ShopWindow::TAB_BOOSTS)->object();
  shop->GetBelow<ShopList>()->Show(ItemRef::Items(state.range(0), ConsumableBook::Lookup(3)));
  auto* field = shop->GetBelow<QuantityField>();
  for (int turn = 0; auto _ : state) {
    field->Choose(++turn % 2);
    Loop::Frame(0.016);
  }
}

void IdleShop(benchmark::State& state) {
  Object* shop = Begin().NewShopWindow()->object();
  for (int frame = 0; frame < 60; ++frame) Loop::Frame(0.016);
  auto parts = shop->GetAllBelow<Component>(true);
  // A Ref to a component that is destroyed meanwhile turns false. If 20 of 500 go and 500 are
  // there at the end, 480 were kept and 20 were made.
  std::vector<Ref<Component>> before(parts.begin(), parts.end());
  for (auto _ : state) Loop::Frame(0.016);
  auto kept = std::ranges::count_if(before, [](auto& part) { return bool(part); });
  state.counters["components made"] = double(std::ssize(shop->GetAllBelow<Component>(true)) - kept);
}

BENCHMARK(AnotherQuantity)->Arg(20)->Arg(200)->Unit(benchmark::kMicrosecond);
// The count is fixed, as the number of components made depends on how long the shop idles: 280
// frames are 4.48 seconds.
BENCHMARK(IdleShop)->Iterations(280)->Unit(benchmark::kMicrosecond);

}  // namespace

BENCHMARK_MAIN();
