/*
 * Opens a font file once, for FreeType and HarfBuzz together, over the same mapped bytes. Open
 * fills the three handles and the destructor releases them.
 */
#include "engine/text/FontFile.h"

#include <stdexcept>

namespace engine {

FT_Library FontFile::Library() {
  static const FT_Library library = [] {
    FT_Library made = nullptr;
    if (FT_Init_FreeType(&made)) throw std::runtime_error("the font library doesn't start");
    return made;
  }();
  return library;
}

FontFile::~FontFile() {
  // FreeType reads straight from the mapped bytes, so its face has to go before they do.
  if (face) FT_Done_Face(face);
  hb_font_destroy(shapes);
  hb_blob_destroy(bytes);
}

void FontFile::Open() const {
  if (face) return;
  bytes = hb_blob_create_from_file(path.c_str());  // mapped, not read
  unsigned size = 0;
  auto* data = reinterpret_cast<const FT_Byte*>(hb_blob_get_data(bytes, &size));
  if (FT_New_Memory_Face(Library(), data, FT_Long(size), 0, &face))
    throw std::runtime_error(fmt::format("{} is no font", path.string()));
  hb_face_t* tables = hb_face_create(bytes, 0);
  shapes = hb_font_create(tables);
  // The font holds its own reference to the tables.
  hb_face_destroy(tables);
}

uint32_t FontFile::FindGlyph(char32_t character) const {
  // Stays 0 when the font lacks the character, which sends Font::FaceFor to the next family.
  hb_codepoint_t glyph = 0;
  hb_font_get_nominal_glyph(shaper(), character, &glyph);
  return glyph;
}

}  // namespace engine
