#pragma once
#include <cstdint>
#include <memory>
#include <vector>

#include "engine/core/Math.h"

namespace engine {

// A picture that the graphics card can draw. Pixels stay here until the first draw, so textures need no context.
class Texture {
 public:
  enum class Filter { Sharp, Smooth };  // Sharp: pixel art, blended only at the edges of texels
  Texture(int width, int height, std::vector<uint8_t> rgba, Filter filter = Filter::Sharp);
  ~Texture();
  Texture(const Texture&) = delete;
  Texture& operator=(const Texture&) = delete;

  int width() const { return wide; }
  int height() const { return high; }
  // Replaces a part, rows from the top.
  void Update(int x, int y, int width, int height, const uint8_t* rgba);

 private:
  friend class Renderer;
  int wide, high;
  Filter filter;
  std::vector<uint8_t> pixels;
  unsigned id = 0;  // of the graphics card; 0 before the first draw
  bool changed = true;
};

}  // namespace engine
