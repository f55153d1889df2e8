#include "engine/draw/Texture.h"

namespace engine {

Texture::Texture(int width, int height, std::vector<uint8_t> rgba, Filter filter)
    : wide(width), high(height), filter(filter), pixels(std::move(rgba)) {
  assert(pixels.size() == size_t(4) * width * height);
}

void Texture::Update(TexelBox box, const uint8_t* rgba) {
  auto [x, y, width, height] = box;
  assert(!target && x >= 0 && y >= 0 && x + width <= wide && y + height <= high);
  for (int row = 0; row < height; ++row)
    std::copy_n(rgba + size_t(4) * row * width, size_t(4) * width,
                pixels.begin() + size_t(4) * ((y + row) * wide + x));
  changedFrom = changedFrom < changedTo ? std::min(changedFrom, y) : y;
  changedTo = std::max(changedTo, y + height);
  parts.clear();
}

const std::vector<PicturePart>& Texture::PartsOf(const Rect& texels) {
  int left = std::clamp(int(std::floor(texels.x)), 0, wide),
      right = std::clamp(int(std::ceil(texels.Right())), 0, wide);
  int top = std::clamp(int(std::floor(texels.y)), 0, high),
      bottom = std::clamp(int(std::ceil(texels.Top())), 0, high);
  if (parts.size() > 1000) parts.clear();  // a bar that moves shows another part each time
  auto [known, isNew] = parts.try_emplace({left, top, right, bottom});
  TexelBox box{left, top, right - left, bottom - top};
  if (isNew)
    known->second = target ? std::vector{PicturePart{box, false}} : FindPictureParts(pixels, wide, box);
  return known->second;
}

}  // namespace engine
