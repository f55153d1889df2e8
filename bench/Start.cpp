// What a player waits for: the first picture, the way to the heroes, and each frame on the way into the town.
#include <benchmark/benchmark.h>
#include <spawn.h>
#include <sys/wait.h>
#include <unistd.h>

#include "bench/FrameTimes.h"
#include "data/config/EnvironmentManager.h"
#include "device/PersistentPlayerData.h"
#include "engine/draw/Renderer.h"
#include "engine/scene/Loop.h"
#include "engine/system/Application.h"
#include "engine/ui/Button.h"
#include "net/ServerExtension.h"
#include "practice/PracticeServer.h"
#include "session/Project.h"
#include "startup/GameData.h"
#include "startup/Main.h"
#include "startup/heroes/HeroSelectWindow.h"
#include "ui/framework/WindowGenerator.h"

using namespace stelmaran;
using Time = std::chrono::steady_clock;

namespace {

constexpr std::string_view ONE_PICTURE = "--one-picture";
const char* program = "";

double Milliseconds(Time::time_point since) {
  return std::chrono::duration<double, std::milli>(Time::now() - since).count();
}

[[noreturn]] void ShowOnePictureAndGo() {
  engine::Application application({.headless = true});
  engine::Scene::Load("Main");
  engine::Loop::Frame(0);
  application.window().Present();
  _exit(0);
}

// From the launch of a process, with the loading of its libraries. The goal is 300 ms.
void FirstPicture(benchmark::State& state) {
  const char* arguments[] = {program, ONE_PICTURE.data(), nullptr};
  for (auto _ : state) {
    pid_t child;
    int status = -1;
    if (posix_spawnp(&child, program, nullptr, nullptr, const_cast<char**>(arguments), environ) == 0)
      waitpid(child, &status, 0);
    if (status != 0) return state.SkipWithError("no picture came");
  }
}

// An account with three heroes logs in by itself, without the logos, beside a server on this machine, and
// enters with the first. The goals are 2 seconds to the heroes and no frame over 16 ms. Nothing is drawn,
// which here would be the processor's work, too.
void WayIn(benchmark::State& state) {
  practice::PracticeServer server({});
  setenv("STELMARAN_SERVER", fmt::format("http://localhost:{}", server.HttpPort()).c_str(), true);
  auto& root = GameData::instance();
  for (auto _ : state) {
    auto begin = Time::now(), last = begin;
    engine::Application application({.headless = true});
    application.window().SetFrameRate(60);
    engine::Renderer::Current()->everyFrame = false;
    EnvironmentManager::instance().Initialize();  // it salts the digest
    root.SAVE_STATE->logosDisabled = true;
    root.SAVE_STATE->email = "mara@example.org";
    root.SAVE_STATE->password = ServerExtension::GenerateHash("lantern");
    engine::Scene::Load("Main");
    engine::Loop::Frame(0);  // that of the first picture

    auto goTo = [&](const std::string& goal, const std::function<bool()>& isThere) {
      double longest = 0, late = 0;
      while (!isThere() && Milliseconds(begin) < 30'000) {
        auto frame = Time::now();
        double start = Busy();
        engine::Loop::Frame(std::chrono::duration<double>(frame - std::exchange(last, frame)).count());
        double took = Busy() - start;
        longest = std::max(longest, took);
        late += took > 16;
        application.window().Present();
      }
      state.counters[goal + ": ms"] = Milliseconds(std::exchange(begin, Time::now()));
      state.counters[goal + ": longest frame"] = longest;
      state.counters[goal + ": frames over 16"] = late;
      return isThere();
    };
    engine::Button* confirm = nullptr;
    bool chooses = goTo("heroes", [&] {
      auto* window = root.windowGenerator->GetDialogByClass<HeroSelectWindow>();
      confirm = window ? window->object()->FindBelow("confirmBtn")->Get<engine::Button>() : nullptr;
      return confirm && confirm->usable();
    });
    if (chooses) confirm->Click();
    auto isInTown = [&] {
      return root.PROJECT->instance && !root.windowGenerator->HasDialogByClass("TransitionScreen");
    };
    if (!chooses || !goTo("town", isInTown)) state.SkipWithError("the way ended early");
    root.Clear();
    ServerExtension::instance().ClearClient();
  }
}

BENCHMARK(FirstPicture)->Unit(benchmark::kMillisecond)->Iterations(5)->UseRealTime();
BENCHMARK(WayIn)->Unit(benchmark::kMillisecond)->Iterations(1)->UseRealTime();

}  // namespace

int main(int argc, char** argv) {
  if (argc > 1 && argv[1] == ONE_PICTURE) ShowOnePictureAndGo();
  program = argv[0];
  benchmark::Initialize(&argc, argv);
  benchmark::RunSpecifiedBenchmarks();
}
