// What a frame of five screens costs where the processor draws, beside SDL's own renderer that copies four
// pictures as large as the window. Each pair is measured in the same moment, by the time of all threads.
#include <SDL.h>
#include <benchmark/benchmark.h>

#include <ctime>

#include "engine/scene/Loop.h"
#include "engine/scene/Scene.h"
#include "engine/system/Application.h"
#include "startup/Current.h"
#include "store/promo/NewsWindow.h"
#include "tests/samples/PracticeHost.h"
#include "tests/samples/driver/DrawingCost.h"
#include "tests/samples/driver/Run.h"
#include "tests/samples/driver/WalkPlayer.h"
#include "ui/framework/WindowGenerator.h"
#include "world/zones/map/ZoneWindow.h"

using namespace engine;
using namespace stelmaran;

namespace {

// Walks through the screens of the running game and reports the processor time of a frame on each,
// also as a multiple of a fixed load drawn by SDL. Screens starts VisitAll as a routine and runs
// the application; VisitAll takes the steps to a screen, opens its window, measures the pictures
// and then the game, and at last stops the application, so that Run returns. The results are in
// the counters, as the benchmark's own time covers the whole walk.
constexpr int width = 1000, height = 600, frames = 60;

// The clock counts the processor time of the process, so waiting for the next frame adds nothing.
double Milliseconds() { return double(std::clock()) * 1000 / CLOCKS_PER_SEC; }

class FourPictures {
 public:
  FourPictures() {
    std::vector<uint32_t> pixels;
    // The last byte of each pixel, its alpha, is full on a little-endian machine. The pictures are
    // thus opaque, though they are copied with blending.
    for (uint32_t i = 0; i < width * height; ++i) pixels.push_back(i * 7919 | 0xff000000);
    for (auto& picture : pictures) {
      picture = SDL_CreateTexture(renderer, SDL_PIXELFORMAT_RGBA32, SDL_TEXTUREACCESS_STATIC, width, height);
      SDL_UpdateTexture(picture, nullptr, pixels.data(), 4 * width);
      SDL_SetTextureBlendMode(picture, SDL_BLENDMODE_BLEND);
    }
  }
  ~FourPictures() {
    SDL_DestroyRenderer(renderer);
    SDL_DestroyWindow(window);
    // The game's context was current before and must be so again, or the game's next frame would
    // draw without it.
    SDL_GL_MakeCurrent(gameWindow, game);
  }
  double Frame() {
    Copy();  // the first one prepares much
    double start = Milliseconds();
    for (int i = 0; i < frames; ++i) Copy();
    return (Milliseconds() - start) / frames;
  }

 private:
  void Copy() {
    SDL_RenderClear(renderer);
    for (auto* picture : pictures) SDL_RenderCopy(renderer, picture, nullptr, nullptr);
    SDL_Rect corner{0, 0, 1, 1};
    uint32_t pixel;  // read back, so that it is really drawn
    SDL_RenderReadPixels(renderer, &corner, SDL_PIXELFORMAT_RGBA32, &pixel, sizeof pixel);
    SDL_RenderPresent(renderer);
  }
  // These two must stay above the window and the renderer: members are set in this order, and
  // creating the renderer can make another context current.
  SDL_Window* gameWindow = SDL_GL_GetCurrentWindow();
  SDL_GLContext game = SDL_GL_GetCurrentContext();
  SDL_Window* window = SDL_CreateWindow("", 0, 0, width, height, SDL_WINDOW_OPENGL);
  SDL_Renderer* renderer = SDL_CreateRenderer(window, -1, SDL_RENDERER_ACCELERATED);
  std::array<SDL_Texture*, 4> pictures;
};

struct Visit {
  const char* screen;
  std::vector<std::string> steps;
  void (*open)() = [] {};
};
// Each visit goes on from where the one before ended, so their order matters: "news" has no steps
// and opens over the town, and "zones" first closes it.
const Visit visits[] = {
    {"title", {"server start fresh", "see emailTxt"}},
    {"heroes",
     {"write mara@example.org", "key Tab", "type passwordTxt lantern", "key Return",
      "see HeroSelectWindow/panel/confirmBtn"}},
    {"town", {"key Return", "in town", "gone TransitionScreen"}},
    {"news", {}, [] { Current::windows().NewNewsWindow(); }},
    {"zones", {"key Escape", "gone NewsWindow"}, [] { Current::windows().NewQuestWindow(); }},
};

Routine VisitAll(benchmark::State* state) {
  try {
    for (auto& [screen, steps, open] : visits) {
      for (auto& step : steps) co_await driver::WalkPlayer::Take(step);
      open();
      co_await RealSeconds(2);
      // The object lives only until the end of this line, so the game has its context back before
      // its own frames are measured.
      double pictures = FourPictures().Frame();
      double start = Milliseconds();
      for (int i = 0; i < frames; ++i) co_await NextFrame();
      double took = (Milliseconds() - start) / frames;
      auto cost = driver::DrawingCost::OfScreen();
      state->counters[fmt::format("{}: ms", screen)] = took;
      // A frame of 6 ms beside pictures of 4 ms gives 1.5, which depends less on the machine's
      // speed than the milliseconds do.
      state->counters[fmt::format("{}: of four pictures", screen)] = took / pictures;
      state->counters[fmt::format("{}: layers", screen)] = cost.layers;
      state->counters[fmt::format("{}: draw calls", screen)] = cost.calls;
      if (const char* folder = std::getenv("SCREENS"))
        co_await driver::Shoot(fmt::format("{}/{}.png", folder, screen));
    }
  } catch (const std::exception& failure) {
    state->SkipWithError(failure.what());
  }
  // Reached after a failure too, as otherwise Run would go on without end.
  Application::Current()->Stop(0);
}

void Screens(benchmark::State& state) {
  for (auto _ : state) {
    Application application({.width = width, .height = height, .headless = true});
    application.window().SetFrameRate(60);
    application.betweenFrames.Add(&forever, KeepServerInStep);
    Scene::Load("Main");
    Routines::Start(&forever, VisitAll(&state));
    application.Run();
    ClosePracticeServer();
  }
}
BENCHMARK(Screens)->Iterations(1);

}  // namespace

BENCHMARK_MAIN();
