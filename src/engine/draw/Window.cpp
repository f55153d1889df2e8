#include "engine/draw/Window.h"

#include <SDL.h>

#include "engine/core/Log.h"
#include "engine/system/Screen.h"

namespace engine {

namespace {

[[noreturn]] void Fail(const char* what) {
  throw std::runtime_error(fmt::format("{}: {}", what, SDL_GetError()));
}

double Now() { return double(SDL_GetPerformanceCounter()) / double(SDL_GetPerformanceFrequency()); }

SDL_Window* OpenWindow(const char* title, int width, int height) {
  SDL_Window* window = SDL_CreateWindow(title, SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, width, height,
                                        SDL_WINDOW_OPENGL | SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI);
  if (!window) Fail("no window");
  return window;
}

// The size may be one for a larger display.
Vector2 ShrinkToDisplay(Vector2 size, int display) {
  SDL_Rect room;
  if (SDL_GetDisplayUsableBounds(display, &room) != 0) return size;
  return {std::min(size.x, float(room.w)), std::min(size.y, float(room.h))};
}

}  // namespace

// By quarters of the least size; a tenth of the display stays free for the window's frame.
Vector2 Window::SizeToSuit(Vector2 least, Vector2 display) {
  float room = 0.9f * std::min(display.x / least.x, display.y / least.y);
  return least * std::max(1.f, std::floor(4 * room) / 4);
}

Window::Window(const Settings& settings) : headless(settings.headless), rate(settings.headless ? 0 : 60) {
  if (settings.headless) SDL_SetHint(SDL_HINT_VIDEODRIVER, "offscreen");
  SDL_SetHint(SDL_HINT_ANDROID_TRAP_BACK_BUTTON, "1");  // else it leaves the game
  if (SDL_InitSubSystem(SDL_INIT_VIDEO) != 0) Fail("no display");
  if (!settings.headless && SDL_GetCurrentVideoDriver() == std::string_view("offscreen"))
    throw std::runtime_error("no display");  // SDL's last resort, where nobody sees the game
  SDL_StopTextInput();  // on from the start, where an input method would take the game's keys
  SDL_GL_SetAttribute(SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_ES);
  SDL_GL_SetAttribute(SDL_GL_CONTEXT_MAJOR_VERSION, 3);
  SDL_GL_SetAttribute(SDL_GL_CONTEXT_MINOR_VERSION, 0);
  SDL_GL_SetAttribute(SDL_GL_STENCIL_SIZE, 8);
  Vector2 size{float(settings.width), float(settings.height)};
  if (SDL_Rect room; settings.suitsDisplay && SDL_GetDisplayUsableBounds(0, &room) == 0)
    size = SizeToSuit(size, {float(room.w), float(room.h)});
  if (settings.fitsDisplay) size = ShrinkToDisplay(size, 0);
  window = OpenWindow(settings.title.c_str(), int(size.x), int(size.y));
  context = SDL_GL_CreateContext(window);
  if (!context) Fail("no OpenGL ES 3");
  if (settings.headless || SDL_GL_SetSwapInterval(-1) != 0) SDL_GL_SetSwapInterval(settings.headless ? 0 : 1);
  TellSize();
}

Window::~Window() {
  if (context) SDL_GL_DeleteContext(context);
  if (window) SDL_DestroyWindow(window);
  SDL_QuitSubSystem(SDL_INIT_VIDEO);
}

void Window::TellSize() {
  int width, height;
  SDL_GL_GetDrawableSize(window, &width, &height);
  Screen::SetSize({float(width), float(height)});
}

void Window::SetFullScreen(bool full) {
  SDL_SetWindowFullscreen(window, full ? SDL_WINDOW_FULLSCREEN_DESKTOP : 0);
  TellSize();
}
bool Window::isFullScreen() const { return SDL_GetWindowFlags(window) & SDL_WINDOW_FULLSCREEN_DESKTOP; }

void Window::SetResolution(int width, int height) {
  SDL_RestoreWindow(window);  // a maximised one would keep its size, unknown to SDL
  Vector2 size = ShrinkToDisplay({float(width), float(height)}, SDL_GetWindowDisplayIndex(window));
  headless ? ReplaceSurface(width, height) : SDL_SetWindowSize(window, int(size.x), int(size.y));
  TellSize();
}

// One without a display keeps the size that it was made with.
void Window::ReplaceSurface(int width, int height) {
  SDL_Window* next = OpenWindow(SDL_GetWindowTitle(window), width, height);
  SDL_GL_MakeCurrent(next, context);
  SDL_DestroyWindow(std::exchange(window, next));
}

void Window::Handle(const SDL_Event& event) {
  if (event.type == SDL_RENDER_DEVICE_RESET) context = SDL_GL_GetCurrentContext();  // SDL made another
  if (event.type != SDL_WINDOWEVENT) return;
  auto what = event.window.event;
  if (what == SDL_WINDOWEVENT_SIZE_CHANGED) TellSize();
  if (what == SDL_WINDOWEVENT_MINIMIZED) minimised = true;
  if (what == SDL_WINDOWEVENT_RESTORED || what == SDL_WINDOWEVENT_MAXIMIZED) minimised = false;
}

void Window::Present() {
  if (!isMinimised()) SDL_GL_SwapWindow(window);
  if (rate <= 0) return;
  double now = Now();
  if (now < nextFrame) SDL_Delay(Uint32((nextFrame - now) * 1000));
  nextFrame = std::max(nextFrame, now) + 1.0 / rate;
}

}  // namespace engine
