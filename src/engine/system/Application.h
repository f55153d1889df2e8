#pragma once
#include <filesystem>
#include <memory>

#include "engine/draw/Window.h"

namespace engine {

class Renderer;

// The running program: its window and the frames, until somebody quits.
class Application final : public Mortal {
 public:
  explicit Application(const Window::Settings& settings);
  ~Application() override;
  static Application* Current();

  int Run();    // the exit code
  void Quit();  // as the player wishes
  void Stop(int exitCode);
  bool mayQuit = true;  // not when a script plays, which has more to do

  Event<> betweenFrames;

  Window& window() { return *shown; }
  static std::filesystem::path DataFolder();  // of this player's own files; empty when there is none

 private:
  void OnSystemEvent(const SDL_Event& event);

  std::unique_ptr<Window> shown;
  std::unique_ptr<Renderer> renderer;
  bool running = true;
  int exitCode = 0;
};

}  // namespace engine
