/*
 * Turns the shown text into a row of shapes with HarfBuzz, from left to right. Run cuts the text
 * wherever Classify finds another font, script or span, and Shape sets each such run; a line break
 * ends the run and becomes a shape of its own. Only when all shapes are there do AddSpacing and
 * MarkBreaks go over them, since both need to know where letters start.
 */
#include "engine/text/Shaper.h"

#include <hb.h>
#include <unicode/uchar.h>

#include "engine/text/FontFile.h"
#include "engine/text/Unicode.h"

namespace engine {

namespace {

// Ligatures would put two letters under one caret.
constexpr hb_feature_t NO_LIGATURES{HB_TAG('l', 'i', 'g', 'a'), 0, HB_FEATURE_GLOBAL_START,
                                    HB_FEATURE_GLOBAL_END};

// Marks and joiners belong to the letter before them, and blanks fit in anywhere.
bool StaysWithItsNeighbour(hb_unicode_general_category_t category) {
  switch (category) {
    case HB_UNICODE_GENERAL_CATEGORY_FORMAT:
    case HB_UNICODE_GENERAL_CATEGORY_SPACING_MARK:
    case HB_UNICODE_GENERAL_CATEGORY_ENCLOSING_MARK:
    case HB_UNICODE_GENERAL_CATEGORY_NON_SPACING_MARK:
    case HB_UNICODE_GENERAL_CATEGORY_SPACE_SEPARATOR:
      return true;
    default:
      return false;
  }
}

// Where no font has it, the font's box stands for such a one, or a name could be empty. Other signs are left
// out.
bool IsLetterOrDigit(std::string_view text, size_t at) { return u_isalnum(UChar32(ReadCharacter(text, at))); }

}  // namespace

void Shaper::Run() {
  const std::string& shown = layout.text.shown;
  layout.shapes.clear();
  uint32_t span = 0;
  for (size_t at = 0; at < shown.size();) {
    size_t start = at;
    char32_t character = ReadCharacter(shown, at);
    while (span + 1 < layout.text.spans.size() && layout.text.spans[span + 1].from <= start) ++span;
    if (character == '\n') {
      // Ends the run before the break and then steps over it: "ab\nc" shapes "ab", adds the break
      // at 2 and goes on from 3, so the '\n' never reaches the font.
      Shape(start);
      layout.shapes.push_back({.at = start, .span = span, .newLine = true});
      from = at;
      run = {};
    } else if (Item item = Classify(character, span); !(item == run)) {
      // The finished run must be shaped before `run` changes, as Shape takes font, script and span
      // from it.
      Shape(start);
      run = item;
    }
  }
  Shape(shown.size());
  AddSpacing();
  if (layout.style.wrap) MarkBreaks();
}

Shaper::Item Shaper::Classify(char32_t character, uint32_t span) const {
  auto* unicode = hb_unicode_funcs_get_default();
  auto& format = layout.text.spans[span].format;
  auto& style = layout.style;
  Item item{run.face, hb_unicode_script(unicode, character), span};
  // Keeps blanks and marks in the current font if that has them, so that a space between two words
  // doesn't split the run. In another span the font is chosen anew, as it may be bold or slanted.
  bool stays = run.face.file && run.span == span && run.face.file->FindGlyph(character) &&
               StaysWithItsNeighbour(hb_unicode_general_category(unicode, character));
  if (!stays)
    item.face = style.font->FaceFor(character, style.bold || format.bold, style.italic || format.italic);
  // Digits, blanks and most signs have no script of their own and take that of the run. After a
  // line break there is none yet, and Shape falls back to Latin.
  if (item.script == HB_SCRIPT_COMMON || item.script == HB_SCRIPT_INHERITED) item.script = run.script;
  return item;
}

void Shaper::Shape(size_t to) {
  if (from == to) return;
  const std::string& shown = layout.text.shown;
  static hb_buffer_t* const buffer = hb_buffer_create();
  hb_buffer_reset(buffer);
  // Gets the whole text with the run's bounds, so the font sees the neighbours, and clusters are
  // byte places in all of `shown`.
  hb_buffer_add_utf8(buffer, shown.data(), int(shown.size()), unsigned(from), int(to - from));
  hb_buffer_set_direction(buffer, HB_DIRECTION_LTR);
  hb_buffer_set_script(buffer, run.script ? hb_script_t(run.script) : HB_SCRIPT_LATIN);
  hb_buffer_set_language(buffer, hb_language_get_default());
  hb_shape(run.face.file->shaper(), buffer, &NO_LIGATURES, 1);

  unsigned count = 0;
  auto* glyphs = hb_buffer_get_glyph_infos(buffer, &count);
  auto* places = hb_buffer_get_glyph_positions(buffer, nullptr);
  // From the font's units to parts of the text size: of 1000 units per em, an advance of 500 at
  // scale 1.2 gives 0.6.
  float unit = run.face.file->unit() * layout.text.spans[run.span].format.scale;
  for (unsigned i = 0; i < count; ++i) {
    size_t at = glyphs[i].cluster;
    // Shapes of one cluster belong to one letter, and only the first starts it.
    bool starts = i == 0 || at != glyphs[i - 1].cluster;
    // After shaping, codepoint holds the glyph's number, and 0 means that the font has none. A
    // letter or digit then shows the font's box; other signs get no width.
    bool isLeftOut = glyphs[i].codepoint == 0 && !(starts && IsLetterOrDigit(shown, at));
    layout.shapes.push_back({.face = run.face,
                             .id = glyphs[i].codepoint,
                             .advance = isLeftOut ? 0 : float(places[i].x_advance) * unit,
                             .offset = Vector2{float(places[i].x_offset), float(places[i].y_offset)} * unit,
                             .at = at,
                             .span = run.span,
                             .starts = starts,
                             .blank = isLeftOut || shown[at] == ' '});
  }
  from = to;
}

// Behind the last shape of each letter, so that marks stay on theirs.
void Shaper::AddSpacing() {
  auto& shapes = layout.shapes;
  // The end of the row is checked first, so the last shape doesn't look behind it.
  for (size_t i = 0; i < shapes.size(); ++i)
    if (!shapes[i].newLine && (i + 1 == shapes.size() || shapes[i + 1].starts))
      shapes[i].advance += layout.style.characterSpacing / 100 * layout.Scale(shapes[i]);
}

void Shaper::MarkBreaks() {
  auto places = FindLineBreaks(layout.text.shown);
  auto place = places.begin();
  // Shapes and places both ascend, so one walk over the two is enough. A place inside a letter
  // matches no shape that starts one and is passed over.
  for (auto& shape : layout.shapes) {
    while (place != places.end() && *place < shape.at) ++place;
    shape.mayBreak = shape.starts && place != places.end() && *place == shape.at;
  }
}

}  // namespace engine
