#include "engine/system/Application.h"

#include <SDL.h>

#include "engine/draw/Renderer.h"
#include "engine/draw/SpritePages.h"
#include "engine/input/Input.h"
#include "engine/scene/Layout.h"
#include "engine/scene/Lifecycle.h"
#include "engine/scene/Loop.h"
#include "engine/system/HeapReserve.h"
#include "engine/system/Resources.h"
#include "engine/system/WallClock.h"

namespace engine {

static constexpr std::chrono::microseconds steppedFrame{33'334};

static Application* application = nullptr;
Application* Application::Current() { return application; }

Application::Application(const Window::Settings& settings) {
  ReserveHeap();
  ReadSpritePages();  // while the graphics driver starts
  shown = std::make_unique<Window>(settings);
  renderer = std::make_unique<Renderer>(*shown);
  application = this;
  Input::Others().Add(this, &Application::OnSystemEvent);
  Layout::load = [](std::string_view path) { return Resources::Instance().Read(ResourceType::Layout, path); };
  Layout::UseTheme("ui/theme");
  Scene::fill = [](Scene& scene) {
    // The scene's layout is one tree; what lies directly in it becomes its roots.
    std::string path = "scenes/" + scene.name;
    Object* layout = Layout::load(path) ? Layout::Open(path) : nullptr;
    if (!layout) return;
    for (Object* root : layout->childList()) Scene::MoveTo(root, &scene);
    layout->Destroy();
  };
}

Application::~Application() {
  Scene::Reset();
  Layout::Forget();
  application = nullptr;
}

int Application::Run() {
  for (auto last = WallClock::Elapsed(); running;) {
    if (WallClock::IsStepped()) WallClock::Skip(steppedFrame);
    auto now = WallClock::Elapsed();
    Loop::Frame(std::chrono::duration<double>(now - last).count());
    if (!WallClock::IsStepped()) shown->Present();
    betweenFrames.Raise();
    last = now;
  }
  Lifecycle::Quit();
  return exitCode;
}

std::filesystem::path Application::DataFolder() {
  std::unique_ptr<char, decltype(&SDL_free)> folder(SDL_GetPrefPath("Quorvat", "Stelmaran"), SDL_free);
  return folder ? folder.get() : "";
}

void Application::Quit() {
  if (mayQuit) Stop(0);
}

void Application::Stop(int code) {
  running = false;
  exitCode = code;
}

void Application::OnSystemEvent(const SDL_Event& event) {
  shown->Handle(event);
  if (event.type == SDL_RENDER_DEVICE_RESET) {  // a phone took the card's memory away, and all that lay there
    renderer.reset();
    renderer = std::make_unique<Renderer>(*shown);
  }
  if (event.type == SDL_QUIT) return Stop(mayQuit ? 0 : 1);
  if (event.type == SDL_APP_DIDENTERBACKGROUND) Lifecycle::PauseChanged(true);
  if (event.type == SDL_APP_WILLENTERFOREGROUND) Lifecycle::PauseChanged(false);
  if (event.type != SDL_WINDOWEVENT) return;
  auto what = event.window.event;
  if (what == SDL_WINDOWEVENT_EXPOSED || what == SDL_WINDOWEVENT_FOCUS_GAINED) renderer->Forget();
  if (what == SDL_WINDOWEVENT_FOCUS_GAINED) Lifecycle::FocusChanged(true);
  if (what == SDL_WINDOWEVENT_FOCUS_LOST) Lifecycle::FocusChanged(false);
}

}  // namespace engine
