#pragma once
#include "engine/text/TextLayout.h"

namespace engine {

// Cuts a text into runs of one face, script and format, and has each shaped: kerning, Thai tone marks and the
// like.
class Shaper {
 public:
  explicit Shaper(TextLayout& layout) : layout(layout) {}
  void Run();

 private:
  struct Item {
    Face face;
    uint32_t script = 0;
    uint32_t span = 0;
    friend bool operator==(const Item&, const Item&) = default;
  };
  Item Classify(char32_t character, uint32_t span) const;
  void Shape(size_t to);
  void AddSpacing();
  void MarkBreaks();

  TextLayout& layout;
  Item run;
  size_t from = 0;
};

}  // namespace engine
