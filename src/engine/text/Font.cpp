/*
 * Builds the fonts from an XML list and picks a face for each character. The first lookup makes
 * the one FontList, which finds the files, shares them between fonts and keeps them to the end of
 * the program. A font is a chain of families, and FaceFor takes the first whose regular style has
 * the character.
 */
#include "engine/text/Font.h"

#include <hb-ot.h>

#include <pugixml.hpp>
#include <stdexcept>

#include "engine/system/Resources.h"
#include "engine/text/FontFile.h"

namespace engine {

namespace {

constexpr float BELOW_BASELINE = 0.25f;  // room for the tails of letters, and as much above capitals

// The height of capitals at text size 1; 0.7 stands in when the file doesn't tell.
float CapHeight(const FontFile& file) {
  hb_position_t height = 0;
  if (!hb_ot_metrics_get_position(file.shaper(), HB_OT_METRICS_TAG_CAP_HEIGHT, &height)) return 0.7f;
  return float(height) * file.unit();
}

}  // namespace

// All fonts of the game, as their file lists them.
class FontList {
 public:
  FontList() {
    auto xml = Resources::Instance().Read(ResourceType::Layout, "fonts/fonts");
    pugi::xml_document document;
    if (!xml || !document.load_string(xml->c_str()))
      throw std::runtime_error("resources/fonts/fonts.xml can't be read");
    auto root = document.child("fonts");
    // The folders come first, because adding a font already searches them.
    for (auto folder : root.children("folder")) folders.push_back(folder.attribute("path").value());
    for (auto element : root.children("font")) Add(element);
  }

  const Font* Find(std::string_view name) const {
    auto font = fonts.find(name);
    return font == fonts.end() ? nullptr : &font->second;
  }

 private:
  void Add(pugi::xml_node element) {
    Font font;
    font.name = element.attribute("name").value();
    font.sizeChange = element.attribute("sizeChange").as_float();
    for (auto face : element.children("face")) {
      Font::Family family;
      // This order is the index that FaceFor computes: 1 for bold plus 2 for italic.
      for (int i = 0; auto style : {"regular", "bold", "italic", "boldItalic"})
        family.styles[i++] = FindFile(face.attribute(style).value());
      // A family without a regular file is dropped, so styles[0] can be used without a check.
      if (family.styles[0]) font.families.push_back(family);
    }
    // Takes over the whole chain of a font that stands earlier in the list; a later one isn't
    // known yet and adds nothing.
    if (auto* next = Find(element.attribute("then").value()))
      font.families.insert(font.families.end(), next->families.begin(), next->families.end());
    if (font.families.empty())
      throw std::runtime_error(
          fmt::format("no file of the font {} is installed: it needs the packages "
                      "fonts-noto-core and fonts-droid-fallback",
                      font.name));
    font.descent = BELOW_BASELINE;
    // Leaves the same room above capitals as below the baseline: a cap height of 0.7 gives an
    // ascent of 0.95 and a line of 1.2.
    font.ascent = CapHeight(*font.families[0].styles[0]) + font.descent;
    fonts.emplace(font.name, std::move(font));
  }

  const FontFile* FindFile(const std::string& name) {
    if (name.empty()) return nullptr;
    // The reference is to the stored slot. It stays empty when no file is found, so the next font
    // that names it searches again.
    auto& file = files[name];
    if (file) return file.get();
    std::filesystem::path path;
    // A file that comes with the game wins, then the folders in their listed order.
    if (auto* packed = Resources::Instance().Find(ResourceType::Font, "fonts/" + name)) path = *packed;
    for (auto& folder : folders)
      if (path.empty() && std::filesystem::exists(folder / (name + ".ttf"))) path = folder / (name + ".ttf");
    if (path.empty()) {
      Log::Error(
          fmt::format("the font file {}.ttf is in none of the folders of resources/fonts/fonts.xml", name));
      return nullptr;
    }
    file = std::make_unique<FontFile>(path);
    return file.get();
  }

  std::vector<std::filesystem::path> folders;
  std::map<std::string, std::unique_ptr<FontFile>> files;
  std::map<std::string, Font, std::less<>> fonts;
};

const Font* Font::Find(std::string_view name) {
  // A list that can't be built throws here, and the next call tries again.
  static const FontList list;
  return list.Find(name);
}

Face Font::FaceFor(char32_t character, bool bold, bool italic) const {
  for (auto& family : families)
    if (family.styles[0]->FindGlyph(character)) {
      // Bold and italic gives 1 + 2 = 3. If that file is missing, the regular one is used and the
      // face says what to imitate.
      auto* exact = family.styles[bold + 2 * italic];
      return exact ? Face{exact} : Face{family.styles[0], bold, italic};
    }
  // No family has the character, so the first one draws its sign for a missing glyph.
  return {families[0].styles[0], bold, italic};
}

bool ReadValue(std::string_view text, const Font*& font) {
  // An unknown name leaves the caller's font as it was.
  auto* found = Font::Find(text);
  if (found) font = found;
  return found;
}

}  // namespace engine
