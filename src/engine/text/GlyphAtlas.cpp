/*
 * Draws single letters with FreeType and packs them into one square texture, white with the
 * letter's coverage as alpha. Get answers from the known pictures; on a miss Draw rasterizes,
 * blurs if asked and pads the letter, and Store puts it on a shelf. When no shelf has room,
 * NewPage replaces the texture and forgets every picture, so a place in the atlas holds only for
 * the generation it was asked in.
 */
#include "engine/text/GlyphAtlas.h"

#include "engine/text/FontFile.h"
#include FT_GLYPH_H
#include FT_OUTLINE_H
#include FT_STROKER_H

namespace engine {

namespace {

constexpr int LARGEST_SIDE = 2048;

// A letter as grey values, rows from the top.
struct Raster {
  int width = 0, height = 0, left = 0, top = 0;  // of its upper left pixel, from the pen
  std::vector<uint8_t> coverage;
};

FT_Stroker Pen() {
  static const FT_Stroker pen = [] {
    FT_Stroker made = nullptr;
    FT_Stroker_New(FontFile::Library(), &made);
    return made;
  }();
  return pen;
}

// Hinted upwards only: stems keep their spacing, while the tops of small letters meet the pixels.
Raster Rasterize(const GlyphKey& key) {
  FT_Face face = key.face.file->outlines();
  // FreeType counts in 64ths of a pixel, the key in quarters, hence the 16 here and below. At 72
  // dpi a point is a pixel: a size of 80 becomes 1280, which is 20 pixels.
  FT_Set_Char_Size(face, 0, key.size * 16, 72, 72);
  if (FT_Load_Glyph(face, key.id, FT_LOAD_TARGET_LIGHT | FT_LOAD_NO_BITMAP)) return {};
  FT_Outline& outline = face->glyph->outline;
  if (key.face.bold) {
    // A 24th of the size: at 24 pixels (96 quarters) it is 64, one whole pixel. Moving back by
    // half of it shares the growth between both sides.
    FT_Pos strength = key.size * 16 / 24;
    FT_Outline_Embolden(&outline, strength);
    FT_Outline_Translate(&outline, -strength / 2, -strength / 2);
  }
  if (key.face.slanted) {
    // In 16.16 numbers 0x3333 is 0.2, so a point 20 pixels above the baseline moves 4 to the
    // right, and the baseline stays.
    FT_Matrix slant{0x10000, 0x3333, 0, 0x10000};
    FT_Outline_Transform(&outline, &slant);
  }
  FT_Outline_Translate(&outline, key.shift * 16, 0);

  FT_Glyph glyph = nullptr;
  // The next load overwrites the face's slot, so the letter is copied out; the copy has to be
  // freed below.
  if (FT_Get_Glyph(face->glyph, &glyph)) return {};
  if (key.growth) {
    FT_Stroker_Set(Pen(), key.growth * 16, FT_STROKER_LINECAP_ROUND, FT_STROKER_LINEJOIN_ROUND, 0);
    FT_Glyph_StrokeBorder(&glyph, Pen(), false, true);
  }
  Raster picture;
  // On success the bitmap replaces the outline, which is freed; on failure the outline stays. One
  // FT_Done_Glyph fits both.
  if (!FT_Glyph_To_Bitmap(&glyph, FT_RENDER_MODE_NORMAL, nullptr, true)) {
    auto& drawn = *reinterpret_cast<FT_BitmapGlyph>(glyph);
    picture = {int(drawn.bitmap.width), int(drawn.bitmap.rows), drawn.left, drawn.top, {}};
    for (int y = 0; y < picture.height; ++y) {
      auto* row = drawn.bitmap.buffer + y * drawn.bitmap.pitch;
      picture.coverage.insert(picture.coverage.end(), row, row + picture.width);
    }
  }
  FT_Done_Glyph(glyph);
  return picture;
}

void AddMargin(Raster& picture, int margin) {
  int width = picture.width + 2 * margin, height = picture.height + 2 * margin;
  std::vector<uint8_t> coverage(size_t(width * height));
  for (int y = 0; y < picture.height; ++y)
    std::copy_n(picture.coverage.begin() + y * picture.width, picture.width,
                coverage.begin() + (y + margin) * width + margin);
  picture = {width, height, picture.left - margin, picture.top + margin, std::move(coverage)};
}

// Three times the mean of its neighbours is nearly a bell curve.
void Blur(Raster& picture, int radius) {
  // Each of the three passes carries ink radius pixels further, so this margin holds all of it.
  AddMargin(picture, 3 * radius);
  int width = picture.width, height = picture.height;
  std::vector<uint8_t>&from = picture.coverage, to(from.size());
  auto smear = [&](int lines, int lineStep, int length, int step) {
    for (int line = 0; line < lines; ++line)
      for (int i = 0, sum = 0; i < length + radius; ++i) {
        // The sum covers the 2 * radius + 1 pixels around i - radius. With radius 1, step 3 adds
        // pixel 3, drops pixel 0 and writes the mean of 1 to 3 to place 2.
        auto* at = &from[size_t(line * lineStep)];
        if (i < length) sum += at[i * step];
        if (i > 2 * radius) sum -= at[(i - 2 * radius - 1) * step];
        if (i >= radius) to[size_t(line * lineStep + (i - radius) * step)] = uint8_t(sum / (2 * radius + 1));
      }
    from.swap(to);
  };
  for (int pass = 0; pass < 3; ++pass) {
    smear(height, width, width, 1);
    smear(width, 1, height, width);
  }
}

int NextSide(int side) { return std::min(2 * side, LARGEST_SIDE); }

// White everywhere, so that no dark seams appear where pixels are blended.
std::vector<uint8_t> EmptyPixels(int side) {
  std::vector<uint8_t> pixels(size_t(4 * side * side), 255);
  for (size_t alpha = 3; alpha < pixels.size(); alpha += 4) pixels[alpha] = 0;
  return pixels;
}

}  // namespace

GlyphAtlas& GlyphAtlas::Instance() {
  static GlyphAtlas atlas;
  return atlas;
}

size_t GlyphAtlas::Hash::operator()(const GlyphKey& key) const {
  uint64_t bits = uint64_t(key.id) << 40 ^ uint64_t(key.size) << 26 ^ uint64_t(key.growth) << 18 ^
                  uint64_t(key.blur) << 10 ^ uint64_t(key.shift) << 2 ^ uint64_t(key.face.bold) << 1 ^
                  uint64_t(key.face.slanted);
  return std::hash<uint64_t>()(bits * 0x9E3779B97F4A7C15u ^ reinterpret_cast<uintptr_t>(key.face.file));
}

const GlyphPicture& GlyphAtlas::Get(const GlyphKey& key) {
  auto known = pictures.find(key);
  if (known != pictures.end()) return known->second;
  // Drawn before it is entered: NewPage clears the map, and would take an entry made earlier with
  // it.
  GlyphPicture picture = Draw(key);  // may begin a new page
  return pictures[key] = picture;
}

GlyphPicture GlyphAtlas::Draw(const GlyphKey& key) {
  Raster picture = Rasterize(key);
  if (picture.coverage.empty()) return {};
  if (key.blur) Blur(picture, std::max(1, key.blur / 4));
  AddMargin(picture, 1);  // keeps the edges soft while a text moves between pixels
  Rect texels = Store(picture.width, picture.height, picture.coverage);
  return {texels, {float(picture.left), float(picture.top - picture.height)}};
}

void GlyphAtlas::NewPage() {
  if (pages > 0) side = NextSide(side);
  // Pixels made ahead fit, since they were made for the same NextSide. get() waits for them if
  // need be and leaves the future free for the next page.
  auto empty = nextPixels.valid() ? nextPixels.get() : EmptyPixels(side);
  page = std::make_shared<Texture>(side, side, std::move(empty), Texture::Filter::Smooth);
  // white() is the middle one of these nine, so smooth filtering finds only white around it.
  page->Update({0, 0, 3, 3}, std::vector<uint8_t>(4 * 3 * 3, 255).data());
  shelves.clear();
  pictures.clear();
  nextShelf = 4;
  ++pages;
}

// Letters of like height stand on one shelf.
Rect GlyphAtlas::Store(int width, int height, const std::vector<uint8_t>& coverage) {
  constexpr int GAP = 1;
  if (width + GAP > LARGEST_SIDE || height + GAP > LARGEST_SIDE) return {};
  // Rounded up to a multiple of 4, so that more letters share a shelf: heights from 12 to 15 all
  // take one of 16.
  int needed = (height + GAP + 3) / 4 * 4;
  auto shelf = std::find_if(shelves.begin(), shelves.end(),
                            [&](const Shelf& s) { return s.height == needed && s.x + width + GAP <= side; });
  if (shelf == shelves.end()) {
    while (nextShelf + needed > side || width + GAP > side) NewPage();
    shelves.push_back({0, nextShelf, needed});
    nextShelf += needed;
    shelf = shelves.end() - 1;
    if (nextShelf > side / 2 && !nextPixels.valid())
      nextPixels = std::async(std::launch::async, EmptyPixels, NextSide(side));
  }
  std::vector<uint8_t> rgba(size_t(4 * width * height), 255);
  for (size_t i = 0; i < coverage.size(); ++i) rgba[4 * i + 3] = coverage[i];
  page->Update({shelf->x, shelf->y, width, height}, rgba.data());
  Rect texels{float(shelf->x), float(shelf->y), float(width), float(height)};
  shelf->x += width + GAP;
  return texels;
}

}  // namespace engine
