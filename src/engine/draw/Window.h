#pragma once
#include <string>

#include "engine/core/Math.h"
#include "engine/core/Ref.h"

struct SDL_Window;
union SDL_Event;

namespace engine {

// The program's window with its graphics context. Tells Screen its size in pixels.
class Window : public Mortal {
 public:
  struct Settings {
    std::string title = "Stelmaran";
    int width = 800, height = 480;
    bool headless = false;      // draws without a display
    bool suitsDisplay = false;  // grows from that size to what the display has room for
    bool fitsDisplay = false;   // shrinks to that
  };
  explicit Window(const Settings& settings);  // throws std::runtime_error
  ~Window() override;

  static Vector2 SizeToSuit(Vector2 least, Vector2 display);

  bool isHeadless() const { return headless; }
  void SetFullScreen(bool full);
  bool isFullScreen() const;
  bool isMinimised() const { return minimised; }  // then nobody sees what would be drawn
  void SetResolution(int width, int height);

  // Shows what was drawn, if it can be seen, and waits until the next frame is due.
  void Present();
  void SetFrameRate(int framesPerSecond) { rate = framesPerSecond; }  // 0: as fast as the display takes them

  void Handle(const SDL_Event& event);  // its size may change
  SDL_Window* handle() const { return window; }

 private:
  void TellSize();
  void ReplaceSurface(int width, int height);
  SDL_Window* window = nullptr;
  void* context = nullptr;
  bool headless, minimised = false;
  int rate;
  double nextFrame = 0;
};

}  // namespace engine
