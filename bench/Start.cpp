// What a player waits for: the first picture, each frame of the way in, and the way itself.
#include <benchmark/benchmark.h>

#include "engine/motion/Clock.h"
#include "engine/scene/Loop.h"
#include "engine/system/Application.h"
#include "net/Project.h"
#include "net/ServerExtension.h"
#include "net/store/PersistentPlayerData.h"
#include "practice/PracticeServer.h"
#include "startup/GameData.h"
#include "startup/Main.h"

using namespace stelmaran;
using Time = std::chrono::steady_clock;

namespace {

double Milliseconds(Time::time_point since) {
  return std::chrono::duration<double, std::milli>(Time::now() - since).count();
}

// From the first frame to the town beside a server on this machine, at sixty frames a second, without the
// logos. Frames are measured without their drawing, which here is the processor's work, too.
void WayIn(benchmark::State& state) {
  practice::PracticeServer server({});
  setenv("STELMARAN_SERVER", fmt::format("http://localhost:{}", server.HttpPort()).c_str(), true);
  auto& root = GameData::instance();
  root.SAVE_STATE->logosDisabled = true;
  root.SAVE_STATE->email = "aldric@example.org";
  for (auto _ : state) {
    auto begin = Time::now();
    engine::Application application({.width = 1280, .height = 768, .headless = true});
    application.window().SetFrameRate(60);
    engine::Scene::Load("Main");
    Time::time_point frame;
    double longest = 0, firstPicture = 0;
    engine::Mortal watch;
    engine::Loop::Layout().Add(&watch, [&] {
      if (firstPicture > 0) longest = std::max(longest, Milliseconds(frame));
    });
    auto isIn = [&] { return root.PROJECT && root.PROJECT->instance && !root.main->HasBackground(); };
    for (auto last = begin; !isIn() && Milliseconds(begin) < 30'000;) {
      frame = Time::now();
      engine::Loop::Frame(std::chrono::duration<double>(frame - std::exchange(last, frame)).count());
      application.window().Present();
      if (firstPicture == 0) firstPicture = Milliseconds(begin);
      if (root.main && root.SAVE_STATE->password.get().empty())
        root.SAVE_STATE->password = ServerExtension::GenerateHash("lantern");
    }
    state.counters["first picture, ms"] = firstPicture;
    state.counters["longest frame, ms"] = longest;
    root.Clear();
    ServerExtension::instance().ClearClient();
  }
}

BENCHMARK(WayIn)->Unit(benchmark::kMillisecond)->Iterations(1)->UseRealTime();

}  // namespace

BENCHMARK_MAIN();
