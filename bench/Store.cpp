// Writes a second of the device's settings, one by one and in bursts, against SQLite's own speed limit: one
// flush of the disk for each.
#include <benchmark/benchmark.h>
#include <fcntl.h>
#include <unistd.h>

#include "device/PersistentPlayerData.h"

using namespace stelmaran;

namespace {

const std::filesystem::path folder =
    std::filesystem::temp_directory_path() / fmt::format("bench-store-{}", getpid());

void Flush(benchmark::State& state) {
  std::filesystem::create_directories(folder);
  int file = open((folder / "plain").c_str(), O_RDWR | O_CREAT, 0600);
  char block[4096] = {};
  for (auto _ : state)
    if (write(file, block, sizeof block) != sizeof block || fdatasync(file) != 0)
      state.SkipWithError("no disk");
  close(file);
  state.SetItemsProcessed(state.iterations());
}

void OneByOne(benchmark::State& state) {
  DeviceStore::Open(folder / "settings.db");
  PersistentPlayerData data;
  int n = 0;
  for (auto _ : state) data.characterGold = ++n;
  state.SetItemsProcessed(state.iterations());
}

void InBurstsOfSixteen(benchmark::State& state) {
  DeviceStore::Open(folder / "settings.db");
  int n = 0;
  for (auto _ : state) {
    DeviceStore::Burst together;
    for (int i = 0; i < 16; ++i) DeviceStore::instance().SetInt("CHARACTER_" + std::to_string(i), ++n);
  }
  state.SetItemsProcessed(state.iterations() * 16);
}

void Reads(benchmark::State& state) {
  PersistentPlayerData data;
  for (auto _ : state) benchmark::DoNotOptimize(data.characterGold.get());
  state.SetItemsProcessed(state.iterations());
}

BENCHMARK(Flush)->UseRealTime();
BENCHMARK(OneByOne)->UseRealTime();
BENCHMARK(InBurstsOfSixteen)->UseRealTime();
BENCHMARK(Reads);

}  // namespace

int main(int argc, char** argv) {
  benchmark::Initialize(&argc, argv);
  benchmark::RunSpecifiedBenchmarks();
  DeviceStore::Open("");
  std::filesystem::remove_all(folder);
}
