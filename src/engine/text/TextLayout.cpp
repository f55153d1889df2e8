/*
 * Breaks shaped letters into lines, chooses their size and places them in the box, then answers
 * where carets, selections and links are. Set shapes again only for a new text or style, while a
 * new box just repeats Place. Advances are kept at size 1, so Fill can try the same shapes at many
 * sizes. Queries turn source places into places without markup and back, and rely on the positions
 * that Place has stored.
 */
#include "engine/text/TextLayout.h"

#include <hb.h>

#include "engine/text/FontFile.h"
#include "engine/text/Shaper.h"

namespace engine {

namespace {

constexpr float TOLERANCE = 0.01f;  // a box made from the text's own size must hold it
constexpr float SIZE_STEP = 0.5f;   // of automatic sizing

}  // namespace

void TextLayout::Set(std::string_view newText, const TextStyle& newStyle, Rect newBox) {
  // The count lets the first call through even when an empty text and the default style equal the
  // initial fields.
  bool sameText = newText == source && newStyle == style && changes > 0;
  if (sameText && newBox == box) return;
  box = newBox;
  if (!sameText) {
    source = newText;
    style = newStyle;
    if (!style.font) style.font = Font::Default();
    text = RichText(source, style.richText, LargestSize());
    Shaper(*this).Run();
    // Measured sizes depend on text and style but not on the box, so they outlive a mere change of
    // box.
    measured = {};
  }
  Place();
  ++changes;
}

// The bounds of an automatic size are meant for what is seen, in any font.
float TextLayout::LargestSize() const {
  return style.autoSize && style.maxSize > 0 ? style.maxSize : style.fontSize + style.font->sizeChange;
}

float TextLayout::WrapWidth() const {
  return style.wrap && box.width > 0 ? box.width : std::numeric_limits<float>::infinity();
}

// Puts as much as fits on each line. At width 5 with letters and blanks 1 wide, "ab cdefgh" breaks
// before "c" once "e" doesn't fit; the rest of the word is still too long, so it is cut before
// "h": "ab ", "cdefg", "h".
TextLayout::Flow TextLayout::Fill(float at, float width) const {
  Flow flow;
  size_t first = 0, end = 0;  // the line could end before `end`
  float x = 0, endX = 0;
  for (size_t i = 0; i < shapes.size(); ++i) {
    const Shape& shape = shapes[i];
    float advance = shape.advance * at;
    if (shape.mayBreak) end = i, endX = x;
    // Marks stay with their letter and blanks may hang over the edge. The last condition leaves at
    // least one shape on a line; without it a letter wider than the box would loop forever.
    while (x + advance > width + TOLERANCE && shape.starts && !shape.blank && !shape.newLine && i > first) {
      if (end <= first) end = i, endX = x, flow.brokeWord = true;
      FinishLine(flow, first, end, at);
      first = end;
      // What stood behind the break is carried over to the new line, and may be too wide again.
      x -= endX;
      endX = 0;
    }
    x += advance;
    if (!shape.newLine) continue;
    FinishLine(flow, first, i + 1, at);
    first = i + 1;
    x = 0;
  }
  // Runs even with nothing left, so an empty text and one that ends in a line break get an empty
  // last line.
  FinishLine(flow, first, shapes.size(), at);
  return flow;
}

void TextLayout::FinishLine(Flow& flow, size_t first, size_t last, float at) const {
  Line line{.first = first, .last = last};
  // Only the last line can be empty, behind a line break when there are shapes at all, so the
  // shape before it exists and lends its scale.
  float x = 0, scale = first < last ? 0 : shapes.empty() ? 1 : Scale(shapes[first - 1]);
  for (size_t i = first; i < last; ++i) {
    x += shapes[i].advance * at;
    // Blanks at the end don't count, or they would push centred lines aside.
    if (!shapes[i].blank) line.width = x;
    scale = std::max(scale, Scale(shapes[i]));
  }
  line.ascent = style.font->ascent * scale * at;
  line.descent = style.font->descent * scale * at;
  if (!flow.lines.empty()) flow.height += style.lineSpacing / 100 * at;
  // At ascent 18, descent 4 and no spacing, the first two baselines are -18 and -40.
  line.baseline = -(flow.height + line.ascent);  // from the top, until the text is placed
  flow.height += line.ascent + line.descent;
  flow.width = std::max(flow.width, line.width);
  flow.lines.push_back(line);
}

float TextLayout::ChooseSize() const {
  auto fits = [&](float at) {
    Flow flow = Fill(at, WrapWidth());
    // A size that cuts a word counts as too large even if the pieces would fit.
    return !flow.brokeWord && flow.width <= box.width + TOLERANCE && flow.height <= box.height + TOLERANCE;
  };
  float largest = LargestSize();
  if (!style.autoSize || box.width <= 0 || fits(largest)) return largest;
  // Halves the range between steps known to be too few and steps taken to be enough. From 12 down
  // to 6 there are 12 steps; if 9.5 is the largest that fits, 6, 3, 4 and 5 are tried, and 5 steps
  // give 9.5. The last step is taken untested, so Place must check again.
  int fitting = std::max(0, int((largest - style.minSize) / SIZE_STEP)), tooMany = 0;  // steps down
  while (fitting - tooMany > 1) {
    int middle = (fitting + tooMany) / 2;
    (fits(largest - float(middle) * SIZE_STEP) ? fitting : tooMany) = middle;
  }
  return largest - float(fitting) * SIZE_STEP;
}

void TextLayout::Place() {
  size = ChooseSize();
  Flow flow = Fill(size, WrapWidth());
  tooLarge = flow.width > box.width + TOLERANCE || flow.height > box.height + TOLERANCE;
  rows = std::move(flow.lines);
  for (auto& line : rows)
    for (float x = 0; auto& shape : std::span(shapes).subspan(line.first, line.last - line.first)) {
      // Carets, links and the dots all read these positions, so they must match the chosen size.
      shape.x = x;
      x += shape.advance * size;
    }

  // What is too large even at its smallest size stays in its box, too.
  if (tooLarge && (style.ellipsis || (style.autoSize && box.width > 0))) {
    // Drops lines from the bottom until the rest fits, but keeps one even in a box too low for it.
    size_t count = rows.size();
    while (count > 1 && -rows[count - 1].Bottom() > box.height + TOLERANCE) --count;
    rows[count - 1].shortened = count < rows.size();
    rows.resize(count);
    for (auto& line : rows)
      if (line.shortened || line.width > box.width + TOLERANCE) Shorten(line);
  }

  // Baselines still count from the top here, and lines have been dropped already, so alignment
  // sees only what remains.
  float height = -rows.back().Bottom();
  Vector2 before = RoomBefore(style.align);
  // Text higher than the box has negative room: centred, it runs over equally above and below.
  float top = box.Top() - (box.height - height) * before.y;
  drawn.clear();
  for (auto& line : rows) {
    line.baseline += top;
    line.x = box.x + (box.width - line.width) * before.x;
    for (size_t i = line.first; i < line.last; ++i) Draw(line, shapes[i]);
    if (line.shortened) Draw(line, Dots(line));
  }
}

// The line must be an element of rows, since its index is taken from its address.
void TextLayout::Draw(const Line& line, const Shape& shape) {
  if (shape.blank || shape.newLine) return;
  drawn.push_back({shape.face, shape.id, size * Scale(shape),
                   Vector2{line.x + shape.x, line.baseline} + shape.offset * size,
                   uint32_t(&line - rows.data()), text.spans[shape.span].format.color});
}

// The "…" behind what is left of a line, in the format of its last letter.
TextLayout::Shape TextLayout::Dots(const Line& line) const {
  constexpr char32_t DOTS = U'…';
  Shape dots;
  if (line.first < line.last) {
    auto& letter = shapes[line.last - 1];
    dots.span = letter.span;
    dots.x = letter.x + letter.advance * size;
  }
  dots.face = style.font->FaceFor(DOTS, style.bold, style.italic);
  dots.id = dots.face.file->FindGlyph(DOTS);
  // Brought to size 1 like the advances of the other shapes; callers multiply by the size.
  dots.advance = float(hb_font_get_glyph_h_advance(dots.face.file->shaper(), dots.id)) *
                 dots.face.file->unit() * Scale(dots);
  return dots;
}

void TextLayout::Shorten(Line& line) {
  line.shortened = true;
  auto right = [&] {
    Shape dots = Dots(line);
    return dots.x + dots.advance * size;
  };
  // Takes whole letters off the end until the dots fit right behind a visible one. The dots are
  // made anew each time, as their format follows the letter before them. If nothing fits, they
  // stand alone.
  while (line.last > line.first) {
    auto& last = shapes[line.last - 1];
    if (!last.blank && !last.newLine && right() <= box.width + TOLERANCE) break;
    while (!shapes[--line.last].starts) {
    }
  }
  line.width = right();
}

Vector2 TextLayout::Measure(float width) const {
  if (!style.wrap) width = std::numeric_limits<float>::infinity();
  // Unlimited and limited widths have a slot each, so asking for width and height by turns doesn't
  // fill lines anew.
  Measured& known = measured[std::isfinite(width)];
  if (known.width == width) return known.size;
  Flow flow = Fill(LargestSize(), width);
  known = {width, {flow.width, flow.height}};
  return known.size;
}

Rect TextLayout::bounds() const {
  std::optional<Rect> all;
  for (auto& line : rows) {
    if (line.width <= 0) continue;
    Rect row = Rect::Between({line.x, line.Bottom()}, {line.x + line.width, line.Top()});
    all = all ? all->Union(row) : row;
  }
  return all.value_or(Rect{box.x, box.Top()});
}

size_t TextLayout::StartOf(const Line& line) const {
  return line.first < shapes.size() ? shapes[line.first].at : text.shown.size();
}

// Where the caret goes at the end of a line: before the blank or the line break that ends it.
size_t TextLayout::EndOf(const Line& line) const {
  if (line.last == shapes.size() && (line.first == line.last || !shapes.back().newLine))
    return text.shown.size();
  auto& last = shapes[line.last - 1];
  // The place behind the blank already belongs to the next line, so the caret stops before it.
  return last.blank || last.newLine ? last.at : shapes[line.last].at;
}

const TextLayout::Line& TextLayout::LineOf(size_t shownAt) const {
  // Searched from the end, so a place where two lines meet belongs to the later one.
  size_t i = rows.size() - 1;
  while (i > 0 && StartOf(rows[i]) > shownAt) --i;
  return rows[i];
}

const TextLayout::Line& TextLayout::LineNear(float y) const {
  size_t i = 0;
  while (i + 1 < rows.size() && rows[i].Bottom() > y) ++i;
  return rows[i];
}

float TextLayout::XOf(const Line& line, size_t shownAt) const {
  float x = line.x;
  // Places outside the line give its left or right edge, which Selection needs for lines that are
  // only partly selected.
  for (size_t i = line.first; i < line.last && shapes[i].at < shownAt; ++i)
    x = line.x + shapes[i].x + shapes[i].advance * size;
  return x;
}

Rect TextLayout::CaretAt(size_t place) const {
  size_t at = text.ToShown(place);
  auto& line = LineOf(at);
  return {XOf(line, at), line.Bottom(), 0, line.ascent + line.descent};
}

size_t TextLayout::PlaceAt(Vector2 point) const {
  auto& line = LineNear(point.y);
  size_t end = EndOf(line);
  for (size_t i = line.first; i < line.last && shapes[i].at < end;) {
    size_t next = i + 1;
    while (next < line.last && !shapes[next].starts) ++next;
    // A letter and its marks count as one. Between 10 and 18 the middle is 14: a point at 13 goes
    // before the letter, one at 15 behind it.
    float left = line.x + shapes[i].x, right = XOf(line, next < line.last ? shapes[next].at : end);
    if (point.x < (left + right) / 2) return text.ToSource(shapes[i].at);
    i = next;
  }
  return text.ToSource(end);
}

size_t TextLayout::LineStart(size_t place) const {
  return text.ToSource(StartOf(LineOf(text.ToShown(place))));
}
size_t TextLayout::LineEnd(size_t place) const { return text.ToSource(EndOf(LineOf(text.ToShown(place)))); }

std::vector<Rect> TextLayout::Selection(size_t from, size_t to) const {
  std::vector<Rect> boxes;
  size_t first = text.ToShown(from), last = text.ToShown(to);
  for (auto& line : rows) {
    float left = XOf(line, std::max(first, StartOf(line))), right = XOf(line, last);
    if (StartOf(line) < last && left < right)
      boxes.push_back(Rect::Between({left, line.Bottom()}, {right, line.Top()}));
  }
  return boxes;
}

const std::string* TextLayout::LinkAt(Vector2 point) const {
  auto& line = LineNear(point.y);
  // LineNear also answers for points above and below the text, which must not hit a link.
  if (point.y < line.Bottom() || point.y >= line.Top()) return nullptr;
  for (auto& link : text.links)
    for (size_t i = line.first; i < line.last; ++i) {
      float left = line.x + shapes[i].x;
      if (shapes[i].at >= link.from && shapes[i].at < link.to && point.x >= left &&
          point.x < left + shapes[i].advance * size)
        return &link.id;
    }
  return nullptr;
}

}  // namespace engine
