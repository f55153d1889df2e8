#pragma once
#include <limits>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/Math.h"
#include "engine/text/Font.h"
#include "engine/text/RichText.h"

namespace engine {

// All that decides where the letters of a text stand.
struct TextStyle {
  const Font* font = Font::Default();
  float fontSize = 12;
  bool bold = false, italic = false;
  bool richText = true;  // else tags are shown
  bool wrap = true;
  bool ellipsis = false;  // what doesn't fit the box gives way to "…"; else it runs over
  // Takes the largest size between these that fits the box. Without a maximum, fontSize is the largest.
  bool autoSize = false;
  float minSize = 6, maxSize = 0;
  float characterSpacing = 0, lineSpacing = 0;  // hundredths of the size
  Align align = Align::Center;
  friend bool operator==(const TextStyle&, const TextStyle&) = default;
};

// A text set into a box: measured at once, and set anew only when something has changed. Coordinates are
// those of the box, y upwards. Places in the text are bytes of the source, markup included.
class TextLayout {
 public:
  void Set(std::string_view text, const TextStyle& style, Rect box);

  // The size that the text asks for, at most as wide as this unless a single word is wider.
  Vector2 Measure(float width = std::numeric_limits<float>::infinity()) const;
  // Where the visible text stands, without the blanks at the ends of lines. No size when nothing is visible.
  Rect bounds() const;
  float fontSize() const { return size; }  // as chosen by automatic sizing
  bool overflows() const { return tooLarge; }

  struct Glyph {
    Face face;
    uint32_t id;
    float size;
    Vector2 place;  // of the pen, on the baseline
    uint32_t line;
    std::optional<Color> color;
  };
  const std::vector<Glyph>& glyphs() const { return drawn; }

  struct Line {
    size_t first = 0, last = 0;  // of its shapes
    float x = 0, width = 0, baseline = 0, ascent = 0, descent = 0;
    bool shortened = false;
    float Top() const { return baseline + ascent; }
    float Bottom() const { return baseline - descent; }
  };
  const std::vector<Line>& lines() const { return rows; }  // never empty

  // Carets, selections and links
  Rect CaretAt(size_t place) const;  // has no width
  size_t PlaceAt(Vector2 point) const;
  size_t LineStart(size_t place) const;
  size_t LineEnd(size_t place) const;
  std::vector<Rect> Selection(size_t from, size_t to) const;
  const std::string* LinkAt(Vector2 point) const;

  int revision() const { return changes; }  // grows with every change

 private:
  // What the shaper makes of a letter, measured at text size 1; with marks it makes several.
  struct Shape {
    Face face;
    uint32_t id = 0;
    float advance = 0;
    Vector2 offset;
    size_t at = 0;  // of the letter, in the text without markup
    uint32_t span = 0;
    bool starts = true;  // the first of its letter
    bool blank = false, newLine = false;
    bool mayBreak = false;  // a line may begin here
    float x = 0;            // in its line, at the final size
  };
  struct Flow {
    std::vector<Line> lines;
    float width = 0, height = 0;
    bool brokeWord = false;
  };
  friend class Shaper;

  float Scale(const Shape& shape) const { return text.spans[shape.span].format.scale; }
  float LargestSize() const;
  float WrapWidth() const;
  float ChooseSize() const;
  Flow Fill(float size, float width) const;
  void FinishLine(Flow& flow, size_t first, size_t last, float size) const;
  void Place();
  void Draw(const Line& line, const Shape& shape);
  Shape Dots(const Line& line) const;
  void Shorten(Line& line);
  size_t StartOf(const Line& line) const;
  size_t EndOf(const Line& line) const;
  const Line& LineOf(size_t shownAt) const;
  const Line& LineNear(float y) const;
  float XOf(const Line& line, size_t shownAt) const;

  std::string source;
  TextStyle style;
  Rect box;
  RichText text;
  std::vector<Shape> shapes;
  float size = 0;
  bool tooLarge = false;
  std::vector<Line> rows{{}};
  std::vector<Glyph> drawn;
  int changes = 0;
  struct Measured {
    float width = -1;
    Vector2 size;
  };
  mutable std::array<Measured, 2> measured;  // without a limit, and with the last one
};

}  // namespace engine
