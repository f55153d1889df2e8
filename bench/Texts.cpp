// Texts on their way to the screen: the markup of a realistic mix, and the word filter of the chat.
#include <benchmark/benchmark.h>

#include <random>

#include "core/Filter.h"
#include "core/Lookups.h"
#include "core/util/Markup.h"

using namespace stelmaran;

namespace {

const std::pair<const char*, TextValues> texts[] = {
    {"Inventory", {}},
    {"Your bags are full. Sell or exchange something first.", {}},
    {"Yes", {}},
    {"Level #value1#", {"112"}},
    {"The Lantern Road", {}},
    {"Deals #value1# damage and has a ^#value2#%^ chance to stun.", {"1,204-1,880", "12.5"}},
    {"A blade that remembers every forge it has passed through, and every hand that let it go.", {}},
    {"Costs #value1# !currency!1!currency!", {"250"}},
    {"Close", {}},
    {"*legendary* items may drop here!break!{First victory of the day:} twice the loot", {}},
};

void GetString(benchmark::State& state) {
  Lookups::Get().itemName = [](int, int) { return std::optional<std::string>("<color=#fd0>Gold</color>"); };
  Lookups::Get().rarityName = [](auto) {
    return std::optional<std::string>("<color=#f80>Legendary</color>");
  };
  for (auto _ : state)
    for (auto& [text, values] : texts) benchmark::DoNotOptimize(Util::ParseStringValues(text, values, true));
  state.SetItemsProcessed(state.iterations() * std::size(texts));
}
BENCHMARK(GetString);

// The least that a text costs: its copy.
void CopyString(benchmark::State& state) {
  for (auto _ : state)
    for (auto& [text, values] : texts) benchmark::DoNotOptimize(std::string(text));
  state.SetItemsProcessed(state.iterations() * std::size(texts));
}
BENCHMARK(CopyString);

std::string Word(std::mt19937& random) {
  std::string word(3 + random() % 7, ' ');
  for (char& c : word) c = "eeeettaaooiinnsshhrrddlcumwfgypbvk"[random() % 34];
  return word;
}

// A thousand chat lines against a thousand words, every tenth of them a pattern.
void FilterChat(benchmark::State& state) {
  std::mt19937 random(7);
  std::vector<std::string> words, lines;
  while (words.size() < 1000) words.push_back(Word(random) + (words.size() % 10 ? "" : "+s?\\b"));
  while (lines.size() < 1000) {
    std::string line = Word(random);
    for (int i = random() % 15; i > 0; --i) line += " " + Word(random);
    lines.push_back(lines.size() % 20 ? line : line + " " + words[1 + random() % 9]);
  }
  Filter::SetWords(words, {}, {});
  for (auto _ : state)
    for (auto& line : lines) benchmark::DoNotOptimize(Filter::filter(line));
  state.SetItemsProcessed(state.iterations() * lines.size());
}
BENCHMARK(FilterChat)->Unit(benchmark::kMillisecond);

}  // namespace

BENCHMARK_MAIN();
