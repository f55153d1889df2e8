// A frame of the town with the full menu and all its tiles, against the same without them; and a hundred
// changes of the inventory in one frame, against one.
#include <benchmark/benchmark.h>

#include "engine/draw/Camera.h"
#include "engine/draw/Canvas.h"
#include "engine/draw/DrawOrder.h"
#include "engine/scene/Layout.h"
#include "engine/scene/Loop.h"
#include "engine/scene/Scene.h"
#include "engine/system/Resources.h"
#include "engine/ui/StageCanvas.h"
#include "practice/Folk.h"
#include "session/Project.h"
#include "tests/samples/SampleWorld.h"
#include "ui/framework/Sample.h"
#include "ui/framework/WindowGenerator.h"
#include "world/town/Instance.h"
#include "world/town/InstancePlayer.h"

using namespace stelmaran;

namespace {

// Times whole frames of a sample town, with the menu over it or without. OpenTown builds the
// camera, the canvas with its windows, the hero and the town, and both benchmarks start from it
// and reset the scene at their end. TownFrame times plain frames and draws once afterwards, to
// count the batches. InventoryChanges times a number of broadcasts together with the one frame
// that follows them.
constexpr double frameSeconds = 1. / 60;

engine::Camera* OpenTown(bool withMenu) {
  engine::Layout::load = [](auto path) {
    return engine::Resources::Instance().Read(engine::ResourceType::Layout, path);
  };
  engine::Layout::UseTheme("ui/theme");
  auto* camera = Object::New("UICamera")->Add<engine::Camera>();
  Object* canvas = Object::New("Canvas");
  canvas->Add<engine::Canvas>();
  canvas->Add<engine::StageCanvas>();
  auto* windows = canvas->Add<WindowGenerator>();
  PlaySampleHero();

  auto* town = Object::New("town")->Add<Instance>();
  town->Create(*InstanceBook::GetFirstInstanceByType(InstanceRef::INSTANCE_TYPE_TOWN));
  // All of them get the town's first spawn. The focus below takes players[0], so at least one must
  // have been added.
  for (auto hero : practice::Folk()) town->AddPlayer(hero.Put("ins2", town->instanceRef->spawns.front()));
  town->SetFocus(town->players[0].get());
  if (withMenu) Sample::All().at("MenuInterface")(*windows);
  // Two seconds of game time pass here, so that the work of opening stays out of the measured
  // frames.
  for (int frame = 0; frame < 120; ++frame) engine::Loop::Frame(frameSeconds);
  return camera;
}

void TownFrame(benchmark::State& state, bool withMenu) {
  engine::Camera* camera = OpenTown(withMenu);
  for (auto _ : state) engine::Loop::Frame(frameSeconds);
  engine::DrawOrder order;
  order.Collect();
  engine::DrawList drawn;
  order.Draw(*camera, drawn);
  state.counters["draw calls"] = double(drawn.batches.size());
  engine::Scene::Reset();
}

void InventoryChanges(benchmark::State& state) {
  OpenTown(true);
  for (auto _ : state) {
    // With 100 changes there is still one frame. Work that listeners put off to the frame is paid
    // once, but work done within the broadcast is paid a hundred times.
    for (int i = 0; i < state.range(); ++i) Character::Playing()->Broadcast(CharacterEvent::INVENTORY_CHANGE);
    engine::Loop::Frame(frameSeconds);
  }
  engine::Scene::Reset();
}

BENCHMARK_CAPTURE(TownFrame, Bare, false)->Unit(benchmark::kMicrosecond);
BENCHMARK_CAPTURE(TownFrame, WithMenu, true)->Unit(benchmark::kMicrosecond);
BENCHMARK(InventoryChanges)->Arg(1)->Arg(100)->Unit(benchmark::kMicrosecond);

}  // namespace

BENCHMARK_MAIN();
