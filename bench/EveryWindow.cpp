// Each sample opens for the first time, in a process of its own that has shown only the town's menu: the
// frame in which it opens, and the longest of those in which it slides in. The goal is 16 ms for both. Tells
// the slowest; `bench-everywindow NAME` measures one, which is the run to profile.
#include <cstdio>

#include "bench/FrameTimes.h"
#include "engine/draw/Renderer.h"
#include "engine/scene/Loop.h"
#include "engine/scene/Scene.h"
#include "engine/system/Application.h"
#include "startup/Current.h"
#include "ui/framework/Sample.h"
#include "ui/framework/WindowGenerator.h"

using namespace stelmaran;

namespace {

constexpr int framesPerSecond = 60, tries = 3;
constexpr double goal = 16;

struct Opening {
  std::string name;
  double first = 1e9, later = 1e9;
  double longest() const { return std::max(first, later); }
};

double LongestOfASecond() {
  double longest = 0;
  for (int frame = 0; frame < framesPerSecond; ++frame) {
    double start = Busy();
    engine::Loop::Frame(1. / framesPerSecond);
    longest = std::max(longest, Busy() - start);
  }
  return longest;
}

void SetStage(const std::string& sample) {
  Sample::chosen = sample;
  engine::Scene::Load("Sample");
  LongestOfASecond();
}

// With all that the sample does to the hero before, and with the first reply.
[[gnu::noinline]] Opening Open(const std::string& name) {
  double start = Busy();
  Sample::All().at(name)(Current::windows());
  engine::Loop::Frame(1. / framesPerSecond);
  double first = Busy() - start;
  return {name, first, LongestOfASecond()};
}

[[noreturn]] void OpenOneAndGo(const std::string& name) {
  engine::Application application({.headless = true});
  engine::Renderer::Current()->everyFrame = false;
  SetStage("MenuInterface");
  SetStage("");
  Opening opening = Open(name);
  fmt::print("opened {:.2f} {:.2f}\n", opening.first, opening.later);
  std::fflush(stdout);
  std::_Exit(0);
}

// What seems too slow is tried again, since a busy machine only ever adds to the time.
Opening OpenInOwnProcess(const std::string& program, const std::string& name) {
  Opening best{name};
  for (int i = 0; i < tries && best.longest() > goal / 2; ++i) {
    std::unique_ptr<FILE, decltype(&pclose)> told(
        popen(fmt::format("'{}' '{}' 2>&1 | grep ^opened", program, name).c_str(), "r"), pclose);
    Opening opening;
    if (!told || std::fscanf(told.get(), "opened %lf %lf", &opening.first, &opening.later) != 2)
      throw std::runtime_error(name + " did not open");
    best.first = std::min(best.first, opening.first);
    best.later = std::min(best.later, opening.later);
  }
  return best;
}

}  // namespace

int main(int argc, char** argv) {
  if (argc > 1) OpenOneAndGo(argv[1]);
  std::vector<Opening> openings;
  for (auto& name : Sample::All() | std::views::keys) openings.push_back(OpenInOwnProcess(argv[0], name));
  std::ranges::sort(openings, std::greater(), &Opening::longest);

  auto late = std::ranges::count_if(openings, [](auto& one) { return one.longest() > goal; });
  fmt::print("{:40} {:>10} {:>10}\n", "sample", "first, ms", "later, ms");
  for (auto& one : openings | std::views::take(late + 10))
    fmt::print("{:40} {:10.1f} {:10.1f}\n", one.name, one.first, one.later);
  fmt::print("{} samples, {} over {} ms; the median takes {:.1f}\n", openings.size(), late, goal,
             openings[openings.size() / 2].longest());
}
