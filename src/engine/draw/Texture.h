#pragma once
#include <cstdint>
#include <map>
#include <memory>
#include <vector>

#include "engine/core/Math.h"
#include "engine/draw/PictureParts.h"

namespace engine {

// A picture that the graphics card can draw. Its pixels stay here, so textures need no context.
class Texture {
 public:
  enum class Filter { Sharp, Smooth };  // Sharp: pixel art, blended only at the edges of texels
  Texture(int width, int height, std::vector<uint8_t> rgba, Filter filter = Filter::Sharp);
  // For a camera to draw into; transparent until then.
  Texture(int width, int height) : wide(width), high(height), filter(Filter::Smooth), target(true) {}
  Texture(const Texture&) = delete;
  Texture& operator=(const Texture&) = delete;

  int width() const { return wide; }
  int height() const { return high; }
  Filter sampling() const { return filter; }
  // Replaces a part, rows from the top.
  void Update(TexelBox box, const uint8_t* rgba);
  // What of these texels there is to draw, and how.
  const std::vector<PicturePart>& PartsOf(const Rect& texels);

 private:
  friend class Renderer;
  int wide, high;
  Filter filter;
  bool target = false;
  std::vector<uint8_t> pixels;
  std::map<std::array<int, 4>, std::vector<PicturePart>> parts;  // found so far
  int changedFrom = 0, changedTo = 0;  // rows that the graphics card doesn't have yet
};

}  // namespace engine
