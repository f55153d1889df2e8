#pragma once
#include <array>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

class FontFile;

// What draws a character: a file, and the styles that must be imitated because it has none of its own.
struct Face {
  const FontFile* file = nullptr;
  bool bold = false, slanted = false;
  friend bool operator==(const Face&, const Face&) = default;
};

// A named font of resources/fonts/fonts.xml: faces that stand in for each other, so that every script shows.
// Lines are as high as its first face asks, with capitals in their middle, whatever face draws a character.
class Font {
 public:
  static const Font* Find(std::string_view name);  // none when there is no such font
  static const Font* Default() { return Find("text"); }

  Face FaceFor(char32_t character, bool bold, bool italic) const;

  std::string name;
  float sizeChange = 0;               // of what a text asks for, so that all fonts look equally large
  float ascent = 1, descent = 0.25f;  // of a line, at text size 1

 private:
  friend class FontList;
  struct Family {
    std::array<const FontFile*, 4> styles{};  // regular, bold, italic, both; only the first is always there
  };
  std::vector<Family> families;
};

// Layouts name a font by its name.
bool ReadValue(std::string_view text, const Font*& font);

}  // namespace engine
