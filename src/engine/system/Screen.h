#pragma once
#include "engine/core/Event.h"
#include "engine/core/Math.h"

namespace engine {

// What the player looks at, in pixels from its lower left corner. The window tells its size; tests choose
// one.
class Screen {
 public:
  static Vector2 Size() { return size; }
  static void SetSize(Vector2 pixels) {
    if (pixels == size || pixels.x < 1 || pixels.y < 1) return;
    size = pixels;
    Resized().Raise();
  }
  static Event<>& Resized() {
    static Event<> resized;
    return resized;
  }

  // Windows are authored for a stage of 800 × 480: how many pixels one of its units takes where all of it
  // fits.
  static float StageScale() { return std::min(size.x / 800, size.y / 480); }

 private:
  static inline Vector2 size{800, 480};
};

}  // namespace engine
