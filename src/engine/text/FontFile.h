#pragma once
#include <ft2build.h>
#include <hb.h>

#include <filesystem>
#include FT_FREETYPE_H

namespace engine {

// The letter shapes of one file. It is opened when a text first needs it: most players never need most
// scripts.
class FontFile {
 public:
  explicit FontFile(std::filesystem::path path) : path(std::move(path)) {}
  ~FontFile();
  FontFile(const FontFile&) = delete;
  FontFile& operator=(const FontFile&) = delete;

  uint32_t FindGlyph(char32_t character) const;  // 0 when it has none
  hb_font_t* shaper() const { return Open(), shapes; }
  FT_Face outlines() const { return Open(), face; }
  static FT_Library Library();
  float unit() const {
    return 1.f / float(outlines()->units_per_EM);
  }  // of the shaper's numbers, at text size 1

 private:
  void Open() const;
  std::filesystem::path path;
  mutable hb_blob_t* bytes = nullptr;
  mutable hb_font_t* shapes = nullptr;
  mutable FT_Face face = nullptr;
};

}  // namespace engine
