// "endure 60", in a dungeon on auto-pilot: it is run again and again for so many minutes. After each run the
// heap and the objects are counted, and both must have levelled off in the second half of the time.
#include <malloc.h>
#include <sanitizer/allocator_interface.h>

#include "battle/results/DungeonVictoryWindow.h"
#include "dungeon/Dungeon.h"
#include "engine/motion/Clock.h"
#include "engine/scene/Scene.h"
#include "tests/samples/driver/WalkPlayer.h"

namespace driver {

namespace {

struct Weight {
  size_t objects = 0, kilobytes = 0;
};

// Without the maze and the list of spoils, which have another size each time.
size_t TreeSize(const engine::Object& object) {
  if (object.Get<stelmaran::Dungeon>() || object.Get<stelmaran::DungeonVictoryWindow>()) return 1;
  size_t count = 1;
  for (auto* child : object.childList()) count += TreeSize(*child);
  return count;
}

Weight Weigh() {
#if __has_feature(address_sanitizer)
  Weight weight{.kilobytes = __sanitizer_get_current_allocated_bytes() >> 10};
#else
  Weight weight{.kilobytes = (mallinfo2().uordblks + mallinfo2().hblkhd) >> 10};
#endif
  auto scenes = engine::Scene::All();
  scenes.push_back(engine::Scene::Kept());
  for (auto* scene : scenes)
    for (auto* root : scene->roots()) weight.objects += TreeSize(*root);
  return weight;
}

// No two runs are alike, so the lightest run of the last quarter is held against the heaviest of
// the second. What grows with every run soon outweighs that.
void Judge(const std::vector<Weight>& runs, size_t Weight::* what, size_t leeway, const char* unit) {
  size_t quarter = std::max<size_t>(runs.size() / 4, 1);
  size_t before = std::ranges::max(std::span(runs).subspan(quarter, quarter), {}, what).*what;
  size_t after = std::ranges::min(std::span(runs).last(quarter), {}, what).*what;
  if (after > before + leeway)
    WalkPlayer::NoteFault(fmt::format("{} {} have become {}", before, unit, after));
}

engine::Routine Endure(Words words) {
  std::vector<Weight> runs;
  double begin = engine::Clock::RealNow();
  for (double minutes = 0; minutes < std::stod(words.at(1)) || runs.size() < 4;) {
    co_await WalkPlayer::Take("explore until rerunBtn");
    minutes = (engine::Clock::RealNow() - begin) / 60;
    runs.push_back(Weigh());
    fmt::print("run {} after {:.1f} minutes: {} objects, {} KB\n", runs.size(), minutes, runs.back().objects,
               runs.back().kilobytes);
    co_await WalkPlayer::Take("click rerunBtn");
    co_await WalkPlayer::Take("gone rerunBtn");
  }
  Judge(runs, &Weight::objects, 100, "objects");
  // A rare sound stays decoded once it was heard, which takes half a megabyte, and the list of all that the
  // walk has heard doubles its room.
  Judge(runs, &Weight::kilobytes, 1024, "KB of heap");
}

const Deed enduring{"endure", AtOnce, Endure};

}  // namespace

}  // namespace driver
