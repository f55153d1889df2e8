// A full-size document of the game data, read into records, against the bare parse of the same bytes.
#include <benchmark/benchmark.h>

#include <pugixml.hpp>

#include "data/DungeonBookData.h"
#include "data/RecordReader.h"

using namespace stelmaran;

namespace {

const std::string document = [] {
  constexpr const char* rarities[] = {"common", "rare", "epic", "legendary"};
  std::string xml = "<data>\n";
  for (int i = 0; xml.size() < 20'000'000; ++i)
    xml += fmt::format(
        "  <treasure id=\"{0}\" name=\"treasure_{0}_name\" link=\"treasure_{0}\" desc=\"treasure_{0}_desc\" "
        "icon=\"chest_{1}\" rarity=\"{2}\" asset=\"chest_{1}\" tier=\"{3}\" costGold=\"{4}\" "
        "exchangeable=\"true\">\n"
        "    <action id=\"{0}\" type=\"{3}\" values=\"{1},{3}\"/>\n"
        "    <equipment id=\"{1}\"/>\n"
        "  </treasure>\n",
        i, i % 3000, rarities[i % 4], i % 15, i * 10);
  return xml + "</data>";
}();

void Read(benchmark::State& state) {
  for (auto _ : state) benchmark::DoNotOptimize(RecordReader::Read<DungeonBookData>(document));
  state.SetBytesProcessed(state.iterations() * document.size());
}
BENCHMARK(Read)->Unit(benchmark::kMillisecond);

void Parse(benchmark::State& state) {
  for (auto _ : state) {
    std::string copy = document;
    pugi::xml_document tree;
    benchmark::DoNotOptimize(
        tree.load_buffer_inplace(copy.data(), copy.size(), pugi::parse_default, pugi::encoding_utf8));
  }
  state.SetBytesProcessed(state.iterations() * document.size());
}
BENCHMARK(Parse)->Unit(benchmark::kMillisecond);

}  // namespace

BENCHMARK_MAIN();
