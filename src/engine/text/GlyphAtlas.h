#pragma once
#include <future>
#include <memory>
#include <unordered_map>
#include <vector>

#include "engine/draw/Texture.h"
#include "engine/text/Font.h"

namespace engine {

// One picture of a letter at its real size in pixels: filled, grown for an outline, or blurred for a shadow.
struct GlyphKey {
  Face face;
  uint32_t id;
  uint16_t size;      // in quarters of a pixel, like all that follows
  uint8_t shift = 0;  // of the pen to the right, below one pixel
  uint8_t growth = 0;
  uint8_t blur = 0;
  friend bool operator==(const GlyphKey&, const GlyphKey&) = default;
};

struct GlyphPicture {
  Rect texels;     // in the atlas, from its upper left corner; empty for blanks
  Vector2 corner;  // the lower left one, in pixels from the pen
};

// All letters on screen share one texture. When it is full, a new one begins, and texts ask again for theirs.
class GlyphAtlas {
 public:
  static GlyphAtlas& Instance();

  const GlyphPicture& Get(const GlyphKey& key);
  const std::shared_ptr<Texture>& texture() const { return page; }
  Rect white() const { return {1, 1, 1, 1}; }  // for carets and selections
  int generation() const { return pages; }     // pictures of an earlier one are gone

 private:
  struct Hash {
    size_t operator()(const GlyphKey& key) const;
  };
  struct Shelf {
    int x, y, height;
  };
  GlyphAtlas() { NewPage(); }
  void NewPage();
  GlyphPicture Draw(const GlyphKey& key);
  Rect Store(int width, int height, const std::vector<uint8_t>& coverage);

  std::shared_ptr<Texture> page;
  std::future<std::vector<uint8_t>> nextPixels;  // are cleared beside the game, once the page is half full
  int pages = 0, side = 512;
  std::vector<Shelf> shelves;
  int nextShelf = 0;
  std::unordered_map<GlyphKey, GlyphPicture, Hash> pictures;
};

}  // namespace engine
