// Texts of the screen: set anew, and drawn again unchanged. The yardstick is bare shaping of the same
// letters.
#include <benchmark/benchmark.h>
#include <hb.h>

#include "engine/scene/Scene.h"
#include "engine/text/FontFile.h"
#include "engine/text/Text.h"

using namespace engine;

namespace {

constexpr std::string_view label = "Blade of the Lantern Road +12";

const std::string chat = [] {
  std::string lines;
  for (int i = 0; i < 100; ++i)
    lines += fmt::format(
        "<link=\"{},Mara\"><color=#f7b614>Mara</color> <color=#999999>({})</color></link>: <noparse>"
        "Anyone for the sunken keep? Need two more, one healer.</noparse><br>",
        i, i);
  return lines;
}();

void Shape(benchmark::State& state, std::string_view text) {
  auto* font = Font::Default()->FaceFor('a', false, false).file->shaper();
  auto* buffer = hb_buffer_create();
  for (auto _ : state) {
    hb_buffer_reset(buffer);
    hb_buffer_add_utf8(buffer, text.data(), int(text.size()), 0, -1);
    hb_buffer_guess_segment_properties(buffer);
    hb_shape(font, buffer, nullptr, 0);
  }
  hb_buffer_destroy(buffer);
}

void Set(benchmark::State& state, std::string_view text, Rect box) {
  TextLayout layout;
  for (auto _ : state) {
    layout.Set("", {}, box);
    layout.Set(text, {}, box);
  }
}

void DrawUnchanged(benchmark::State& state) {
  std::vector<Text*> texts;
  for (int i = 0; i < 500; ++i) {
    texts.push_back(Object::New()->Add<Text>());
    texts.back()->text = label;
  }
  for (auto _ : state) {
    DrawList list;
    for (auto* text : texts) text->Draw(list);
  }
  Scene::Reset();
}

BENCHMARK_CAPTURE(Shape, label, label);
BENCHMARK_CAPTURE(Set, label, label, Rect{0, 0, 200, 20});
BENCHMARK_CAPTURE(Shape, chat, RichText(chat, true).shown);
BENCHMARK_CAPTURE(Set, chat, chat, Rect{0, 0, 300, 200});
BENCHMARK(DrawUnchanged)->Unit(benchmark::kMicrosecond);

}  // namespace

BENCHMARK_MAIN();
