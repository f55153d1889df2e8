// 10,000 moving sprites as objects of a scene, against SDL's own renderer; and the frame of a hundred heroes
// without its drawing.
#include <GLES3/gl3.h>
#include <SDL.h>
#include <benchmark/benchmark.h>

#include <ctime>
#include <random>

#include "engine/draw/Canvas.h"
#include "engine/draw/Renderer.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/scene/Loop.h"
#include "engine/scene/Scene.h"

using namespace engine;

namespace {

// Times the same 10,000 bouncing sprites drawn by SDL and by the engine's scene, and a hundred
// layered heroes whose frame has no renderer. Movers and Pixels give both sides equal places,
// speeds and pictures. Measure runs the loop of each benchmark and returns the processor time of a
// frame; SdlSprites leaves its own in sdlTime, and SceneSprites divides by it.
constexpr int width = 800, height = 480, count = 10000, side = 32;

struct Mover {
  Vector2 place, speed;
  void Step() {
    place += speed;
    // The place is tested after the step, so a sprite may stand outside for one frame: from 767
    // with speed 2 it comes to 769, turns, and is back at 767 with the next step.
    if (place.x < 0 || place.x > width - side) speed.x = -speed.x;
    if (place.y < 0 || place.y > height - side) speed.y = -speed.y;
  }
};

std::vector<Mover> Movers() {
  // Without a seed the generator always starts the same, so both benchmarks move their sprites
  // alike.
  std::minstd_rand random;
  auto any = [&](float from, float to) { return std::uniform_real_distribution(from, to)(random); };
  std::vector<Mover> movers(count);
  for (auto& m : movers) m = {{any(0, width - side), any(0, height - side)}, {any(-2, 2), any(-2, 2)}};
  return movers;
}

const std::vector<uint8_t>& Pixels() {
  static const std::vector<uint8_t> pixels = [] {
    std::vector<uint8_t> made;
    for (int i = 0; i < side * side; ++i)
      made.insert(made.end(), {uint8_t(i), 200, 90, uint8_t(i % 7 ? 255 : 0)});
    return made;
  }();
  return pixels;
}

SpriteRef MakeSprite() {
  Sprite sprite{.texture = std::make_shared<Texture>(side, side, Pixels()),
                .pixels = {0, 0, side, side},
                .size = {side, side}};
  return std::make_shared<Sprite>(sprite);
}

// The processor time of a frame. The first one prepares much and doesn't count.
template <class Frame>
double Measure(benchmark::State& state, Frame frame) {
  frame();
  auto start = std::clock();
  for (auto _ : state) frame();
  // In ticks of the clock, not seconds. It is only used for a ratio, where the unit cancels out.
  return double(std::clock() - start) / double(state.iterations());
}
// Stays 0 when SdlSprites hasn't run, and then SceneSprites leaves out its comparison.
double sdlTime = 0;

uint32_t pixel;  // read back in each frame, so that it is really drawn

void SdlSprites(benchmark::State& state) {
  // The hint must come before SDL_Init, which picks the video driver.
  SDL_SetHint(SDL_HINT_VIDEODRIVER, "offscreen");
  SDL_Init(SDL_INIT_VIDEO);
  auto* window = SDL_CreateWindow("", 0, 0, width, height, SDL_WINDOW_OPENGL);
  auto* renderer = SDL_CreateRenderer(window, -1, SDL_RENDERER_ACCELERATED);
  auto* texture = SDL_CreateTexture(renderer, SDL_PIXELFORMAT_RGBA32, SDL_TEXTUREACCESS_STATIC, side, side);
  SDL_UpdateTexture(texture, nullptr, Pixels().data(), 4 * side);
  SDL_SetTextureBlendMode(texture, SDL_BLENDMODE_BLEND);
  auto movers = Movers();
  sdlTime = Measure(state, [&] {
    SDL_RenderClear(renderer);
    for (auto& m : movers) {
      m.Step();
      SDL_Rect box{int(m.place.x), int(m.place.y), side, side};
      SDL_RenderCopy(renderer, texture, nullptr, &box);
    }
    SDL_Rect corner{0, 0, 1, 1};
    SDL_RenderReadPixels(renderer, &corner, SDL_PIXELFORMAT_RGBA32, &pixel, 4);
    SDL_RenderPresent(renderer);
  });
  SDL_DestroyRenderer(renderer);
  SDL_DestroyWindow(window);
  SDL_Quit();
}

void SceneSprites(benchmark::State& state) {
  Window window({.width = width, .height = height, .headless = true});
  Renderer renderer(window);
  Object::New()->Add<Camera>();
  // All objects share this one sprite and so one texture, as the copies of SDL do.
  auto sprite = MakeSprite();
  auto movers = Movers();
  std::vector<Object*> objects;
  for (int i = 0; i < count; ++i) {
    objects.push_back(Object::New());
    objects.back()->Add<SpriteRenderer>()->sprite = sprite;
  }
  double time = Measure(state, [&] {
    for (int i = 0; i < count; ++i) {
      movers[i].Step();
      // A mover's place counts from a corner, the scene's from the middle: 0 to 768 across becomes
      // -384 to 384, and 0 to 448 becomes -224 to 224.
      objects[i]->SetLocalPosition(movers[i].place - Vector2{(width - side) / 2, (height - side) / 2});
    }
    Loop::Frame(1 / 60.0);
    glReadPixels(0, 0, 1, 1, GL_RGBA, GL_UNSIGNED_BYTE, &pixel);
    window.Present();
  });
  if (sdlTime > 0) state.counters["times SDL"] = time / sdlTime;
  Scene::Reset();
}

// Each of 31 groups with a sprite in it, as a dressed hero has; all of them turn.
void HundredHeroes(benchmark::State& state) {
  Object::New()->Add<Camera>();
  auto sprite = MakeSprite();
  std::vector<Object*> heroes;
  for (int i = 0; i < 100; ++i) {
    auto* hero = heroes.emplace_back(Object::New());
    hero->Add<SortingGroup>()->sortingOrder = i;
    for (int part = 0; part < 31; ++part) {
      auto* node = Object::New("", hero);
      node->Add<SortingGroup>()->sortingOrder = part;
      Object::New("", node)->Add<SpriteRenderer>()->sprite = sprite;
    }
  }
  int turn = 0;
  Measure(state, [&] {
    // The turn goes on with each hero, so from one frame to the next a hero turns by 100 degrees
    // and no transform stays as it was.
    for (Object* hero : heroes) hero->SetLocalRotation({0, 0, float(++turn % 360)});
    Loop::Frame(1 / 60.0);
  });
  Scene::Reset();
}

// Must be registered before SceneSprites, as benchmarks run in this order and the other one needs
// its time.
BENCHMARK(SdlSprites)->Unit(benchmark::kMillisecond)->MeasureProcessCPUTime();
BENCHMARK(SceneSprites)->Unit(benchmark::kMillisecond)->MeasureProcessCPUTime();
BENCHMARK(HundredHeroes)->Unit(benchmark::kMillisecond)->MeasureProcessCPUTime();

}  // namespace

BENCHMARK_MAIN();
