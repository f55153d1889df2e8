// The game data of a large world: loaded and converted frame by frame, against the bare parse of the same
// bytes.
#include <benchmark/benchmark.h>
#include <sys/resource.h>

#include <pugixml.hpp>
#include <sstream>
#include <thread>

#include "data/DailyRewardBook.h"
#include "data/FilterBook.h"
#include "data/LanguageBook.h"
#include "data/ProbabilityBook.h"
#include "data/RarityBook.h"
#include "data/ServiceBook.h"
#include "data/VariableBook.h"
#include "engine/scene/Loop.h"
#include "items/ConsumableBook.h"
#include "items/CurrencyBook.h"
#include "items/EquipmentBook.h"
#include "items/MaterialBook.h"
#include "practice/GameData.h"

using namespace stelmaran;

namespace {

// The sample world with a hundred copies of each record, some 20 MB. Copies have their own ids and links, and
// name what their originals name.
const std::map<std::string, std::string> world = [] {
  auto documents = practice::GameData("practice/world/books");
  for (auto& [name, text] : documents) {
    pugi::xml_document tree;
    tree.load_string(text.c_str());
    for (auto& found : tree.select_nodes("/data/*[@id or @link][not(self::zone)]"
                                         " | /data/*[not(@id or @link)]/*[@id or @link][not(@xml)]"
                                         " | /data/zone/nodes/node"))
      for (int copy = 1; copy <= 100; ++copy) {
        auto record = found.node().parent().append_copy(found.node());
        if (auto id = record.attribute("id")) id = id.as_int() + copy * 10'000;
        if (auto link = record.attribute("link")) link = fmt::format("{}_{}", link.value(), copy).c_str();
      }
    std::ostringstream out;
    tree.save(out, "", pugi::format_raw);
    text = out.str();
  }
  return documents;
}();

size_t Bytes() {
  size_t bytes = 0;
  for (const auto& [name, text] : world) bytes += text.size();
  return bytes;
}

// The processor's time of this thread, in milliseconds: other programs don't disturb it.
double Busy() {
  timespec time;
  clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
  return time.tv_sec * 1e3 + time.tv_nsec / 1e6;
}

// Runs frames until `done` is true, and remembers the longest.
void Frames(const bool& done, double& longest) {
  while (!done) {
    double start = Busy();
    engine::Loop::Frame(1 / 60.);
    longest = std::max(longest, Busy() - start);
    std::this_thread::sleep_for(std::chrono::microseconds(100));  // as between two real frames, though shorter
  }
}

struct Loaded : engine::Mortal {
  Loaded() { XMLBook::instance().OnProcessXMLComplete.Add(this, &Loaded::OnComplete); }
  void OnComplete() { done = true; }
  bool done = false;
};

void Load(benchmark::State& state) {
  constexpr engine::Routine (*conversions[])(XMLBook::Progress) = {
      RarityBook::Init,   ProbabilityBook::Init, EquipmentBook::Init, MaterialBook::Init,
      CurrencyBook::Init, ConsumableBook::Init,  ServiceBook::Init,   VariableBook::Init,
      FilterBook::Init,   DailyRewardBook::Init, LanguageBook::Init};
  double longestFrame = 0;
  double converting = 0;
  for (auto _ : state) {
    state.PauseTiming();
    std::vector<XMLBook::Document> documents;
    for (const auto& [name, text] : world) documents.push_back({name, text, false});
    XMLBook::Clear();
    state.ResumeTiming();
    Loaded loaded;
    XMLBook::instance().LoadFromServerObject(std::move(documents));
    Frames(loaded.done, longestFrame);

    double start = Busy();
    for (auto convert : conversions) {
      bool done = false;
      double first = Busy();
      engine::Routines::Start(&XMLBook::instance(), convert([&](float) { done = true; }));
      longestFrame = std::max(longestFrame, Busy() - first);  // which begins at once
      Frames(done, longestFrame);
    }
    converting += Busy() - start;
  }
  rusage usage;
  getrusage(RUSAGE_SELF, &usage);
  state.counters["longest frame, ms"] = longestFrame;
  state.counters["converting, ms"] = converting / state.iterations();
  state.counters["peak memory, MB"] = usage.ru_maxrss / 1024.;
  state.SetBytesProcessed(state.iterations() * Bytes());
}
BENCHMARK(Load)->Unit(benchmark::kMillisecond)->MeasureProcessCPUTime()->UseRealTime();

void Parse(benchmark::State& state) {
  for (auto _ : state)
    for (const auto& [name, text] : world) {
      std::string copy = text;
      pugi::xml_document tree;
      if (!tree.load_buffer_inplace(copy.data(), copy.size(), pugi::parse_default, pugi::encoding_utf8))
        state.SkipWithError(name.c_str());
    }
  state.SetBytesProcessed(state.iterations() * Bytes());
}
BENCHMARK(Parse)->Unit(benchmark::kMillisecond)->UseRealTime();

}  // namespace

BENCHMARK_MAIN();
