// A lobby of 500 rooms beside one of 10: what it costs to fill, and a frame while it scrolls.
#include <benchmark/benchmark.h>

#include "bench/GameCanvas.h"
#include "character/drawing/CharacterDisplay.h"
#include "engine/scene/Loop.h"
#include "events/brawl/lobby/BrawlWindow.h"
#include "net/areas/BrawlDALC.h"
#include "practice/brawl/BrawlFolk.h"

using namespace engine;
using namespace stelmaran;

namespace {

// Each has four heroes.
ServerObject ManyRooms(int count) {
  // One room is described once and then repeated under the indexes 1 to count, so the lobbies
  // differ in the number of rooms and not in what a room holds.
  practice::World world("", "practice/world", 1);
  practice::BrawlFolk::OpenRooms(world);
  ServerObject room = practice::BrawlHall::Of(world).Find(3)->Describe(world);
  std::vector<ServerObject> rooms;
  for (int index = 1; index <= count; ++index) rooms.push_back(room.Put(Keys::BRAWL_INDEX, index));
  return {{Keys::BRAWL_ROOMS, rooms}};
}

// The window comes first and the reply after it, as when a player opens the lobby. The benchmark
// dispatches the reply itself, so no server takes part.
BrawlWindow& OpenLobby(const ServerObject& reply) {
  BrawlWindow& lobby = *Begin().NewBrawlWindow();
  BrawlDALC::instance().dispatch(BrawlDALC::SEARCH, reply);
  for (int frame = 0; frame < 60; ++frame) Loop::Frame(0.016);
  return lobby;
}

void FillLobby(benchmark::State& state) {
  ServerObject reply = ManyRooms(int(state.range(0)));
  BrawlWindow& lobby = OpenLobby(reply);
  for (auto _ : state) {
    // Each pass is a whole search: the request, the same prepared reply at once, and the frame
    // that follows.
    lobby.DoSearch();
    BrawlDALC::instance().dispatch(BrawlDALC::SEARCH, reply);
    Loop::Frame(0.016);
  }
}

void ScrollLobby(benchmark::State& state) {
  constexpr int framesEachWay = 40;
  auto* list = OpenLobby(ManyRooms(int(state.range(0)))).object()->GetBelow<BrawlSearchList>();
  for (int frame = 0; auto _ : state) {
    // Frames 0 to 39 scroll by -8 each, 320 in all, and frames 40 to 79 by 8, so the direction
    // turns every 40 frames.
    list->ScrollBy(frame++ / framesEachWay % 2 ? 8 : -8);
    Loop::Frame(0.016);
  }
  // At four heroes a room, 500 rooms stand for 2,000; this tells how many displays there really
  // are.
  state.counters["heroes"] = double(list->object()->GetAllBelow<CharacterDisplay>(true).size());
}

BENCHMARK(FillLobby)->Arg(10)->Arg(500)->Unit(benchmark::kMillisecond);
BENCHMARK(ScrollLobby)->Arg(10)->Arg(500)->Unit(benchmark::kMicrosecond);

}  // namespace

BENCHMARK_MAIN();
