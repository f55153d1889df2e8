/*
 * Loads, edits and saves pictures held as rows of RGBA pixels without gaps. Loading and saving go
 * through SDL surfaces, and failures to read or write a file are thrown. The edits work in place,
 * so their order matters: each sees the pixels the last one left.
 */
#include "Picture.h"

#include <SDL_image.h>

#include <algorithm>
#include <cmath>
#include <memory>
#include <stdexcept>

using Surface = std::unique_ptr<SDL_Surface, decltype(&SDL_FreeSurface)>;

// The weights add up to 1000, so the result stays within 0 to 255.
static int Luminance(Pixel p) { return (p.r * 299 + p.g * 587 + p.b * 114) / 1000; }

Picture Picture::Load(const std::filesystem::path& file) {
  Surface loaded(IMG_Load(file.c_str()), SDL_FreeSurface);
  if (!loaded) throw std::runtime_error(IMG_GetError());
  Surface rgba(SDL_ConvertSurfaceFormat(loaded.get(), SDL_PIXELFORMAT_RGBA32, 0), SDL_FreeSurface);
  Picture picture(rgba->w, rgba->h);
  // Row by row, as a surface's pitch may be wider than its pixels.
  for (int y = 0; y < rgba->h; ++y)
    std::copy_n(reinterpret_cast<Pixel*>(static_cast<char*>(rgba->pixels) + y * rgba->pitch), rgba->w,
                &picture.At(0, y));
  return picture;
}

void Picture::Save(const std::filesystem::path& file) const {
  Surface rgba(SDL_CreateRGBSurfaceWithFormatFrom(const_cast<Pixel*>(pixels.data()), width, height, 32,
                                                  width * 4, SDL_PIXELFORMAT_RGBA32),
               SDL_FreeSurface);
  if (IMG_SavePNG(rgba.get(), file.c_str()) != 0) throw std::runtime_error(IMG_GetError());
}

Box Picture::Filled() const {
  // This is returned when nothing is filled: left is one past right, which makes Width() and
  // Height() 0.
  Box box{width, height, width - 1, height - 1};
  int right = -1, bottom = -1;
  for (int y = 0; y < height; ++y)
    for (int x = 0; x < width; ++x)
      if (At(x, y).a) {
        box.left = std::min(box.left, x), box.top = std::min(box.top, y);
        right = std::max(right, x), bottom = y;
      }
  return right < 0 ? box : Box{box.left, box.top, right, bottom};
}

// Replaces pixels, clear ones included, without clipping: both areas must lie within their
// pictures.
void Picture::Copy(const Picture& from, Box part, int x, int y) {
  for (int j = part.top; j <= part.bottom; ++j)
    for (int i = part.left; i <= part.right; ++i) At(x + i - part.left, y + j - part.top) = from.At(i, j);
}

void Picture::PaintOver(const Picture& layer, int x, int y) {
  for (int j = std::max(0, -y); j < std::min(layer.height, height - y); ++j)
    for (int i = std::max(0, -x); i < std::min(layer.width, width - x); ++i) {
      Pixel above = layer.At(i, j), &below = At(x + i, y + j);
      // Weights are scaled by 255: alpha 128 over an opaque pixel gives 32640 + 32385 = 65025, and
      // that / 255 is 255 again. A sum of 0 means both are clear and would divide by zero.
      int cover = above.a * 255, rest = below.a * (255 - above.a), sum = cover + rest;
      if (sum == 0) continue;
      auto mix = [&](int a, int b) { return uint8_t((a * cover + b * rest + sum / 2) / sum); };
      below = {mix(above.r, below.r), mix(above.g, below.g), mix(above.b, below.b), uint8_t(sum / 255)};
    }
}

void Picture::Mirror() {
  for (auto row = pixels.begin(); row != pixels.end(); row += width) std::reverse(row, row + width);
}

void Picture::Grey() {
  // Starts at 1 so that a black or empty picture doesn't divide by zero.
  int brightest = 1;
  for (Pixel p : pixels)
    if (p.a) brightest = std::max(brightest, Luminance(p));
  for (Pixel& p : pixels) p.r = p.g = p.b = uint8_t(Luminance(p) * 255 / brightest);
}

void Picture::Lighten() {
  // An exponent below 1 raises what lies between the ends: 64 becomes 94.
  auto lifted = [](uint8_t value) { return uint8_t(std::lround(255 * std::pow(value / 255.0, 0.72))); };
  for (Pixel& p : pixels) p = {lifted(p.r), lifted(p.g), lifted(p.b), p.a};
}

void Picture::Stone() {
  constexpr Pixel shades[] = {
      {63, 60, 72}, {122, 117, 124}, {150, 144, 148}, {178, 172, 170}, {207, 201, 192}};
  for (Pixel& p : pixels) {
    int light = Luminance(p);
    // Each limit passed moves one shade up: a light of 100 passes two and takes the third.
    Pixel shade = shades[(light > 32) + (light > 70) + (light > 120) + (light > 185)];
    p = {shade.r, shade.g, shade.b, p.a};
  }
}

void Picture::Tint(Pixel colour) {
  for (Pixel& p : pixels)
    p = {uint8_t(p.r * colour.r / 255), uint8_t(p.g * colour.g / 255), uint8_t(p.b * colour.b / 255), p.a};
}

void Picture::Skin(Pixel tone) {
  // Flesh is told by red > green > blue; its red then serves as brightness, so the shading
  // survives the new tone.
  for (Pixel& p : pixels)
    if (p.r > p.g && p.g > p.b)
      p = {uint8_t(tone.r * p.r / 255), uint8_t(tone.g * p.r / 255), uint8_t(tone.b * p.r / 255), p.a};
}

void Picture::KeepOnly(const std::vector<Box>& parts) {
  // Overlapping parts add up, and an empty list clears the picture.
  for (int y = 0; y < height; ++y)
    for (int x = 0; x < width; ++x)
      if (std::none_of(parts.begin(), parts.end(), [&](const Box& part) { return part.Has(x, y); }))
        At(x, y) = {};
}
