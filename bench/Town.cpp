// Two hundred heroes who stroll about the town for a minute, against the same ones standing still, and
// against a bare loop that moves, sorts and finds ways. Tells the median frame and the worst in a hundred;
// and the longest frame when a hundred heroes are there already on arrival, as the town builds them and all
// at once. And fifty who fish at the lake, all in sight, against the same fifty standing there.
#include <benchmark/benchmark.h>

#include <queue>
#include <random>

#include "bench/FrameTimes.h"
#include "core/util/Zlib.h"
#include "engine/draw/Camera.h"
#include "engine/scene/Layout.h"
#include "engine/scene/Loop.h"
#include "engine/scene/Scene.h"
#include "engine/system/Resources.h"
#include "practice/Folk.h"
#include "practice/GameData.h"
#include "startup/BookConversions.h"
#include "startup/GameData.h"
#include "ui/framework/WindowGenerator.h"
#include "world/town/Instance.h"
#include "world/town/InstancePlayer.h"

using namespace stelmaran;
using engine::Object;

namespace {

constexpr int heroes = 200, framesPerSecond = 60, seconds = 60;

void LoadBooks() {
  static bool loaded = false;
  if (std::exchange(loaded, true)) return;
  struct Reader : engine::Mortal {
    bool done = false;
    engine::Routine Convert() {
      for (const auto& book : bookConversions) co_await book.Init({});
      done = true;
    }
    void OnLoaded() { engine::Routines::Start(this, Convert()); }
  } reader;
  std::vector<XMLBook::Document> documents;
  for (auto& [name, text] : practice::GameData("practice/world/books"))
    documents.push_back({name, Deflate(text)});
  XMLBook::instance().OnProcessXMLComplete.Add(&reader, &Reader::OnLoaded);
  XMLBook::instance().LoadFromServerObject(std::move(documents));
  while (!reader.done) engine::Loop::Frame(1. / framesPerSecond);
}

Instance* OpenTown(int type = InstanceRef::INSTANCE_TYPE_TOWN) {
  engine::Layout::load = [](auto path) {
    return engine::Resources::Instance().Read(engine::ResourceType::Layout, path);
  };
  engine::Layout::UseTheme("ui/theme");
  LoadBooks();
  GameData::instance().windowGenerator = Object::New("windows")->Add<WindowGenerator>();
  auto* town = Object::New("town")->Add<Instance>();
  town->Create(*InstanceBook::GetFirstInstanceByType(type));
  return town;
}

Tile* AnyTile(GridMap& town, std::mt19937& random) {
  Tile* tile;
  do tile = &town.tiles[random() % town.tiles.size()];
  while (!tile->walkable);
  return tile;
}

// Each minute is one iteration; `frame` is all that is measured.
void Minute(benchmark::State& state, auto&& frame) {
  FrameTimes times;
  for (auto _ : state)
    for (int i = 0; i < seconds * framesPerSecond; ++i) times.Measure([&] { frame(i); });
  times.Report(state);
}

void AddHeroes(Instance& town, int count, std::mt19937& random) {
  for (int i = 0; i < count; ++i) {
    auto record = practice::Folk()[size_t(i) % practice::Folk().size()];
    town.AddPlayer(record.Put("cha1", i + 1).Put("ins2", AnyTile(town, random)->id));
  }
  town.SetFocus(town.players[0].get());
}

void Arriving(benchmark::State& state, bool allAtOnce) {
  Instance* town = OpenTown();
  std::mt19937 random(1);
  engine::Loop::Frame(1. / framesPerSecond);
  FrameTimes times;
  for (auto _ : state)
    for (int frame = 0; frame < 3 * framesPerSecond; ++frame)
      times.Measure([&] {
        if (frame == 0) AddHeroes(*town, 100, random);
        if (frame == 0 && allAtOnce)
          for (auto& player : town->players) player->LoadAssets();
        engine::Loop::Frame(1. / framesPerSecond);
      });
  times.Report(state);
  engine::Scene::Reset();
}

void Town(benchmark::State& state, bool walking) {
  Instance* town = OpenTown();
  std::mt19937 random(1);
  AddHeroes(*town, heroes, random);
  engine::Camera* camera = Object::New("camera")->Add<engine::Camera>();
  camera->halfHeight = 240;  // figures outside rest
  Minute(state, [&](int frame) {
    for (int i = 0; walking && i < heroes; ++i)  // each of them every two seconds
      if ((frame + i) % (2 * framesPerSecond) == 0)
        town->players[size_t(i)]->SetPath(
            town->GeneratePath(*town->players[size_t(i)], AnyTile(*town, random)));
    engine::Loop::Frame(1. / framesPerSecond);
  });
  engine::Scene::Reset();
}

// Each angler casts every twenty seconds, waits, and fights his fish.
void Lake(benchmark::State& state, bool fishing) {
  constexpr int anglers = 50, round = 20 * framesPerSecond;
  constexpr std::pair<int, int> steps[] = {{0, InstanceFishingData::STATE_CASTING},
                                           {2 * framesPerSecond, InstanceFishingData::STATE_CAST},
                                           {10 * framesPerSecond, InstanceFishingData::STATE_CATCHING}};
  Instance* lake = OpenTown(InstanceRef::INSTANCE_TYPE_FISHING);
  for (int i = 0; i < anglers; ++i) {
    auto record = practice::Folk()[size_t(i) % practice::Folk().size()];
    if (fishing) record.Put("fis0", 18).Put("fis1", 2).Put("fis2", 1).Put("fis3", 30).Put("fis4", 3);
    lake->AddPlayer(
        record.Put("cha1", i + 1).Put("ins2", lake->getTileByPosition(30 + i % 10, 12 + i / 10)->id));
  }
  lake->SetFocus(lake->players[anglers / 2].get());
  Object::New("camera")->Add<engine::Camera>();
  Minute(state, [&](int frame) {
    for (int i = 0; fishing && i < anglers; ++i)
      for (auto [when, step] : steps) {
        if ((frame + i * round / anglers) % round != when) continue;
        lake->players[size_t(i)]->fishingData->state = step;
        lake->players[size_t(i)]->UpdateAnimation(true);
      }
    engine::Loop::Frame(1. / framesPerSecond);
  });
  engine::Scene::Reset();
}

// A* as in the textbooks: a heap, and each neighbour taken again when a shorter way to it turns up.
std::vector<int> ShortestWay(const GridMap& map, int from, int to) {
  int rows = map.yCount;
  std::vector<int> steps(map.tiles.size(), 1 << 30), before(map.tiles.size(), -1);
  auto estimate = [&](int id) {
    return std::max(std::abs(id / rows - to / rows), std::abs(id % rows - to % rows));
  };
  std::priority_queue<std::pair<int, int>, std::vector<std::pair<int, int>>, std::greater<>> open;
  steps[from] = 0;
  open.push({estimate(from), from});
  while (!open.empty() && open.top().second != to) {
    int id = open.top().second, x = id / rows, y = id % rows;
    open.pop();
    for (int i = std::max(x - 1, 0); i <= std::min(x + 1, map.xCount - 1); ++i)
      for (int j = std::max(y - 1, 0); j <= std::min(y + 1, rows - 1); ++j) {
        int next = i * rows + j;
        if (!map.tiles[size_t(next)].walkable || steps[id] + 1 >= steps[next]) continue;
        steps[next] = steps[id] + 1;
        before[next] = id;
        open.push({steps[next] + estimate(next), next});
      }
  }
  std::vector<int> way;
  for (int id = to; before[id] >= 0; id = before[id]) way.push_back(id);
  return way;
}

void BareLoop(benchmark::State& state) {
  Instance* town = OpenTown();
  std::mt19937 random(1);
  struct Point {
    int tile;
    float x, y;
    std::vector<int> way;
  };
  std::vector<Point> points;
  for (int i = 0; i < heroes; ++i) {
    Tile* tile = AnyTile(*town, random);
    points.push_back({tile->id, float(tile->x), float(tile->y)});
  }
  std::vector<Point*> order;
  for (auto& point : points) order.push_back(&point);
  Minute(state, [&](int frame) {
    for (int i = 0; i < heroes; ++i) {
      Point& point = points[size_t(i)];
      if ((frame + i) % (2 * framesPerSecond) == 0)
        point.way = ShortestWay(*town, point.tile, AnyTile(*town, random)->id);
      if (point.way.empty()) continue;
      const Tile& next = town->tiles[size_t(point.way.back())];
      float step = 250.f / framesPerSecond, distance = std::hypot(next.x - point.x, next.y - point.y);
      point.x += (next.x - point.x) * std::min(step / distance, 1.f);
      point.y += (next.y - point.y) * std::min(step / distance, 1.f);
      if (distance > step) continue;
      point.tile = next.id;
      point.way.pop_back();
    }
    std::ranges::stable_sort(order, std::greater(), &Point::y);
    benchmark::DoNotOptimize(order.front());
  });
  engine::Scene::Reset();
}

BENCHMARK_CAPTURE(Arriving, FigureByFigure, false)->Unit(benchmark::kMillisecond)->Iterations(1);
BENCHMARK_CAPTURE(Arriving, AllAtOnce, true)->Unit(benchmark::kMillisecond)->Iterations(1);
BENCHMARK_CAPTURE(Town, Walking, true)->Unit(benchmark::kMillisecond)->Iterations(1);
BENCHMARK_CAPTURE(Town, Standing, false)->Unit(benchmark::kMillisecond)->Iterations(1);
BENCHMARK_CAPTURE(Lake, Fishing, true)->Unit(benchmark::kMillisecond)->Iterations(1);
BENCHMARK_CAPTURE(Lake, Standing, false)->Unit(benchmark::kMillisecond)->Iterations(1);
BENCHMARK(BareLoop)->Unit(benchmark::kMillisecond)->Iterations(1);

}  // namespace

BENCHMARK_MAIN();
