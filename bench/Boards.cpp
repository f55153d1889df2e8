// Filling and scrolling a leaderboard of 20 rows against one of 1,000.
#include <benchmark/benchmark.h>

#include "bench/GameCanvas.h"
#include "engine/scene/Loop.h"
#include "events/boards/LeaderboardWindow.h"

using namespace engine;
using namespace stelmaran;

namespace {

// The values fall as the rank number grows, by whole division: rank 1 has 90000, rank 7 has 12857.
std::vector<LeaderboardData> Ranks(int count) {
  std::vector<LeaderboardData> rows;
  for (int rank = 1; rank <= count; ++rank)
    rows.push_back(
        {.id = 1000 + rank, .name = fmt::format("Hero {}", rank), .rank = rank, .value = 90'000 / rank});
  return rows;
}

// Begin resets the scene, so each run has a new window. The second of frames after it is over
// before a caller starts timing.
RankList& OpenBoard() {
  auto* list = Begin().NewLeaderboardWindow()->object()->GetBelow<RankList>();
  for (int frame = 0; frame < 60; ++frame) Loop::Frame(0.016);
  return *list;
}

void FillBoard(benchmark::State& state) {
  RankList& list = OpenBoard();
  auto rows = Ranks(int(state.range(0)));
  for (auto _ : state) {
    list.SetRows(rows);
    Loop::Frame(0.016);
  }
}

// A row a frame, down and up again.
void ScrollBoard(benchmark::State& state) {
  constexpr int rowsInView = 8;
  RankList& list = OpenBoard();
  list.SetRows(Ranks(int(state.range(0))));
  // The topmost row when the list is at its end: 12 for 20 rows. There must be more than eight
  // rows, or the remainder below would divide by zero.
  int last = int(state.range(0)) - rowsInView;
  for (int step = 0; auto _ : state) {
    // With 20 rows, step 1 gives row 11, step 12 row 0, step 24 row 12, and then it starts over.
    list.ScrollTo(std::abs(++step % (2 * last) - last));
    Loop::Frame(0.016);
  }
  state.counters["row objects"] = double(list.object()->GetAllBelow<Button>(true).size());
}

BENCHMARK(FillBoard)->Arg(20)->Arg(1000)->Unit(benchmark::kMicrosecond);
BENCHMARK(ScrollBoard)->Arg(20)->Arg(1000)->Unit(benchmark::kMicrosecond);

}  // namespace

BENCHMARK_MAIN();
