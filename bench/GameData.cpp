// The game data of a large world: loaded and converted frame by frame, against the bare parse of the same
// bytes.
#include <benchmark/benchmark.h>
#include <sys/resource.h>

#include <pugixml.hpp>
#include <sstream>
#include <thread>

#include "bench/FrameTimes.h"
#include "data/AppInfo.h"
#include "engine/scene/Loop.h"
#include "engine/system/HeapReserve.h"
#include "practice/GameData.h"
#include "startup/BookConversions.h"

using namespace stelmaran;

namespace {

const bool heapReserved = (engine::ReserveHeap(), true);  // as in the game

// The sample world with a hundred copies of each record, some 25 MB. Copies have their own ids and links, and
// name what their originals name; they read no sound file ahead.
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
        record.remove_attribute("loadImmediately");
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

// Reads the documents and makes all books of them, as a login does.
class Loading : public engine::Mortal {
 public:
  explicit Loading(std::vector<XMLBook::Document> documents) {
    XMLBook::instance().OnProcessXMLComplete.Add(this, [this] { engine::Routines::Start(this, Convert()); });
    XMLBook::instance().LoadFromServerObject(std::move(documents));
  }
  bool done = false;
  double converting = 0;

 private:
  engine::Routine Convert() {
    double start = Busy();
    co_await UnmakeBooks();
    for (const auto& book : bookConversions) co_await book.Init({});
    XMLBook::Clear();
    converting = Busy() - start;
    done = true;
  }
};

// The time of all threads together is to stay within five times that of Parse, and each frame within 16 ms.
void Load(benchmark::State& state) {
  AppInfo::platform = AppInfo::PLATFORM_DESKTOP;  // or there would be no payments
  FrameTimes times;
  double converting = 0, frames = 0;
  for (auto _ : state) {
    state.PauseTiming();
    // What a second login spends on the books of the first: its frames count, its sum stands apart.
    double start = Busy();
    engine::Mortal login;
    engine::RoutineHandle unmaking;
    times.Measure([&] { unmaking = engine::Routines::Start(&login, UnmakeBooks()); });
    while (unmaking.IsRunning()) times.Measure([] { engine::Loop::Frame(1 / 60.); });
    state.counters["unmaking, ms"] = Busy() - start;
    std::vector<XMLBook::Document> documents;
    for (const auto& [name, text] : world) documents.push_back({name, text, false});
    state.ResumeTiming();
    Loading loading(std::move(documents));
    for (; !loading.done; ++frames) {
      times.Measure([] { engine::Loop::Frame(1 / 60.); });
      std::this_thread::sleep_for(std::chrono::milliseconds(1));  // as between two real frames, but shorter
    }
    converting += loading.converting;
  }
  rusage usage;
  getrusage(RUSAGE_SELF, &usage);
  times.Report(state);
  state.counters["frames"] = {frames, benchmark::Counter::kAvgIterations};
  state.counters["converting, ms"] = {converting, benchmark::Counter::kAvgIterations};
  state.counters["peak memory, MB"] = usage.ru_maxrss / 1024.;
  state.counters["documents, MB"] = Bytes() / 1e6;
}
BENCHMARK(Load)->Unit(benchmark::kMillisecond)->MeasureProcessCPUTime()->Iterations(3);

void Parse(benchmark::State& state) {
  for (auto _ : state)
    for (const auto& [name, text] : world) {
      std::string copy = text;
      pugi::xml_document tree;
      if (!tree.load_buffer_inplace(copy.data(), copy.size(), pugi::parse_default, pugi::encoding_utf8))
        state.SkipWithError(name.c_str());
    }
}
BENCHMARK(Parse)->Unit(benchmark::kMillisecond);

}  // namespace

BENCHMARK_MAIN();
