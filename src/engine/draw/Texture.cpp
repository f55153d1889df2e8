#include "engine/draw/Texture.h"

namespace engine {

Texture::Texture(int width, int height, std::vector<uint8_t> rgba, Filter filter)
    : wide(width), high(height), filter(filter), pixels(std::move(rgba)) {
  assert(pixels.size() == size_t(4) * width * height);
}

void Texture::Update(int x, int y, int width, int height, const uint8_t* rgba) {
  assert(!target && x >= 0 && y >= 0 && x + width <= wide && y + height <= high);
  for (int row = 0; row < height; ++row)
    std::copy_n(rgba + size_t(4) * row * width, size_t(4) * width,
                pixels.begin() + size_t(4) * ((y + row) * wide + x));
  changedFrom = changedFrom < changedTo ? std::min(changedFrom, y) : y;
  changedTo = std::max(changedTo, y + height);
}

}  // namespace engine
