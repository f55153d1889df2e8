// The town and the character window at their fullest, for half a minute each. All of a frame counts, up to
// the finished draw list; the worst in a hundred is to stay under 4 ms. Battle.cpp has the third of the kind.
#include <benchmark/benchmark.h>

#include <random>

#include "bench/FrameTimes.h"
#include "bench/FullBags.h"
#include "character/window/CharacterWindow.h"
#include "engine/scene/Loop.h"
#include "items/lists/CharacterInventoryList.h"
#include "net/areas/ChatDALC.h"
#include "practice/Chatter.h"
#include "practice/Folk.h"
#include "social/chat/ChatWindow.h"
#include "ui/framework/Sample.h"
#include "world/town/Instance.h"
#include "world/town/InstancePlayer.h"

using namespace stelmaran;

namespace {

constexpr int framesPerSecond = 60;

// The first seconds, in which figures are built and windows slide in, don't count.
void HalfAMinute(benchmark::State& state, auto&& happen) {
  auto frame = [&, number = 0]() mutable {
    happen(number++);
    engine::Loop::Frame(1. / framesPerSecond);
  };
  for (int i = 0; i < 3 * framesPerSecond; ++i) frame();
  FrameTimes times;
  for (auto _ : state)
    for (int i = 0; i < 30 * framesPerSecond; ++i) times.Measure(frame);
  times.Report(state);
  state.counters["draw calls"] = double(engine::Camera::Main()->seen().batches.size());
  state.counters["corners"] = double(engine::Camera::Main()->seen().corners.size());
  engine::Scene::Reset();
}

// A hundred heroes, each with a new way every two seconds, the whole menu, and two lines a second in the
// chat.
void FullTown(benchmark::State& state) {
  constexpr int heroes = 100;
  WindowGenerator& windows = Begin();
  auto* town = Object::New("town")->Add<Instance>();
  town->Create(*InstanceBook::GetFirstInstanceByType(InstanceRef::INSTANCE_TYPE_TOWN));
  std::vector<Tile*> streets;
  for (Tile& tile : town->tiles)
    if (tile.walkable) streets.push_back(&tile);
  auto anywhere = [&, random = std::mt19937(1)]() mutable { return streets[random() % streets.size()]; };
  auto oneOfTheFolk = [](int i) { return practice::Folk()[size_t(i) % practice::Folk().size()]; };
  for (int i = 0; i < heroes; ++i)
    town->AddPlayer(oneOfTheFolk(i).Put(Keys::CHARACTER_ID, i + 1).Put("ins2", anywhere()->id));
  town->SetFocus(town->players[0].get());

  Character::Playing()->chatEnabled = true;
  Sample::All().at("MenuInterface")(windows);
  windows.ShowChat(*windows.NewChatWindow(), GameContainer::LAYER_CHAT_WINDOWS);
  HalfAMinute(state, [&](int frame) {
    for (int i = frame % (2 * framesPerSecond); i < heroes; i += 2 * framesPerSecond) {
      InstancePlayer& walker = *town->players[size_t(i)];
      walker.SetPath(town->GeneratePath(walker, anywhere()));
    }
    if (frame % (framesPerSecond / 2) != 0) return;
    auto words = fmt::format("Does anybody know where the goblins keep their {} coins?", frame);
    ChatDALC::instance().dispatch(ChatDALC::CHAT_MESSAGE,
                                  practice::Chatter::Line(oneOfTheFolk(frame / 30), words));
  });
}

// It scrolls without a rest, and once a second a stack changes.
void FullBags(benchmark::State& state) {
  auto* window = BeginWithStacks(int(state.range())).NewCharacterWindow();
  auto* list = window->object()->GetBelow<CharacterInventoryList>();
  float step = -25;
  HalfAMinute(state, [&](int frame) {
    if (float part = list->normalizedPosition().y; part <= 0 || part >= 1) step = part <= 0 ? 25 : -25;
    list->ScrollBy(step);
    if (frame % framesPerSecond != 0) return;
    Character::Playing()->inventory.addQty(EquipmentBook::Lookup(FIRST_ID), 1);
    Character::Playing()->Broadcast(CharacterEvent::INVENTORY_CHANGE);
  });
}

BENCHMARK(FullTown)->Unit(benchmark::kMillisecond)->Iterations(1);
BENCHMARK(FullBags)->Arg(200)->Arg(2000)->Unit(benchmark::kMillisecond)->Iterations(1);

}  // namespace

BENCHMARK_MAIN();
