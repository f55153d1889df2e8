/*
 * Turns the glyphs of a layout into textured quads and keeps each stage while it can. Build
 * fetches letter pictures from the atlas at pixel scale, Paint colours and places the quads of
 * visible lines, and Draw decides which of the two is due before it hands over the vertices. Quads
 * point to the layout's glyphs, so a new revision must lead to Build before Paint reads them.
 */
#include "engine/text/TextMesh.h"

#include "engine/text/GlyphAtlas.h"

namespace engine {

namespace {

constexpr float LARGEST_LETTER = 256;  // in pixels; larger ones are stretched
constexpr int QUADS_AT_ONCE = 16000;   // as many as 16-bit indices reach

// Quarter pixels let nearly equal sizes share a picture: 2.3 pixels become 9. The bound keeps the
// result within the narrow fields of the atlas key.
int Quarters(float pixels, int highest) { return std::clamp(int(std::lround(pixels * 4)), 0, highest); }

// The second quad has the indices 4, 5, 6, 6, 7, 4. Callers may ask for at most QUADS_AT_ONCE, the
// length of the shared list.
std::span<const uint16_t> QuadIndices(size_t quads) {
  static const std::vector<uint16_t> indices = [] {
    std::vector<uint16_t> made;
    for (int quad = 0; quad < QUADS_AT_ONCE; ++quad)
      for (int corner : {0, 1, 2, 2, 3, 0}) made.push_back(uint16_t(4 * quad + corner));
    return made;
  }();
  return std::span(indices).first(6 * quads);
}

// With a line's height to spare, for outlines and shadows.
bool IsScrolledAway(const TextLayout& layout, const Rect& visible) {
  auto &first = layout.lines().front(), &last = layout.lines().back();
  return first.Top() + (first.Top() - first.Bottom()) < visible.y ||
         last.Bottom() - (last.Top() - last.Bottom()) > visible.Top();
}

}  // namespace

void TextMesh::Draw(DrawList& list, const TextLayout& layout, const TextLook& look, const Affine& toWorld) {
  if (layout.glyphs().empty()) return;
  // The view is brought into the coordinates of the text, where the lines are.
  Rect inView = toWorld.Inverse().Bounds(list.visible());
  if (IsScrolledAway(layout, inView)) return;
  auto& atlas = GlyphAtlas::Instance();
  Affine place = list.toPixels * toWorld;
  float wanted = std::hypot(place.c, place.d);
  float largest = 0;
  for (auto& glyph : layout.glyphs()) largest = std::max(largest, glyph.size);
  // With a largest glyph of size 100 the scale stops at 2.56.
  wanted = std::min(wanted, LARGEST_LETTER / largest);
  // An object scaled to nothing would otherwise lead to a division by zero below.
  if (wanted <= 0) return;

  bool resting = !lastPlace || *lastPlace == place;
  // While moving, letters built at scale 2 serve between 1 and 4, so zooming doesn't fill the
  // atlas at every step. At rest the scale must match exactly.
  bool goodScale = resting ? wanted == scale : wanted < 2 * scale && wanted > scale / 2;
  lastPlace = place;
  bool sameLetters = revision == layout.revision() && goodScale && look.outline == lastLook.outline &&
                     look.shadowBlur == lastLook.shadowBlur;
  // Building may fill the atlas, and then its first letters are gone again.
  for (int tries = 0; tries < 3 && !(sameLetters && generation == atlas.generation()); ++tries) {
    // Read before building: if the atlas starts over meanwhile, the numbers differ and the loop
    // builds again.
    generation = atlas.generation();
    Build(layout, look, goodScale ? scale : wanted);
    sameLetters = true;
    // The vertices still belong to the old quads, so Paint must run even if nothing moved.
    painted.reset();
  }
  revision = layout.revision();

  // Quads are measured in pixels of the built scale, so this divides them back to text units
  // first.
  Affine toPlace = toWorld * Affine{1 / scale, 0, 0, 1 / scale};
  bool upright = place.b == 0 && place.c == 0 && place.a == scale && place.d == scale;
  // Text at rest snaps to whole pixels to look sharp; in motion that would make it jerk.
  if (resting && upright)
    toPlace =
        list.toPixels.Inverse() * Affine{1, 0, 0, 1, std::round(place.tx), std::round(place.ty), place.tz};
  Lines visible = VisibleLines(layout, inView);
  if (painted != toPlace || lines != visible || !(look == lastLook)) {
    lines = visible;
    Paint(layout, look, toPlace);
  }

  // Indices start at 0 in each batch, so each gets its own part of the vertices: 40000 quads go as
  // 16000, 16000 and 8000.
  for (size_t done = 0; done < vertices.size() / 4; done += QUADS_AT_ONCE) {
    size_t count = std::min<size_t>(QUADS_AT_ONCE, vertices.size() / 4 - done);
    list.AddTriangles(atlas.texture(), std::span(vertices).subspan(4 * done, 4 * count), QuadIndices(count));
  }
}

void TextMesh::Build(const TextLayout& layout, const TextLook& look, float newScale) {
  scale = newScale;
  quads.clear();
  // Whole layers from back to front, so that a letter's outline doesn't lie over its neighbour's
  // fill.
  if (look.shadowColor.a > 0) AddLayer(layout, look, Layer::Shadow);
  if (look.outline > 0) AddLayer(layout, look, Layer::Outline);
  AddLayer(layout, look, Layer::Fill);
}

void TextMesh::AddLayer(const TextLayout& layout, const TextLook& look, Layer layer) {
  auto& atlas = GlyphAtlas::Instance();
  Vector2 offset = layer == Layer::Shadow ? look.shadowOffset * scale : Vector2{};
  // At least half a pixel, or a thin outline would vanish at small scales. The shadow grows with
  // it.
  int growth =
      layer != Layer::Fill && look.outline > 0 ? std::max(2, Quarters(look.outline * scale, 255)) : 0;
  int blur = layer == Layer::Shadow ? Quarters(look.shadowBlur * scale, 255) : 0;
  for (auto& glyph : layout.glyphs()) {
    Vector2 pen = glyph.place * scale + offset;
    // Across, the pen keeps quarter pixels: 10.3 gives 41, which is pixel 10 and shift 1. Left of
    // zero it works too, as -0.25 gives pixel -1 and shift 3. Down, it keeps whole pixels only.
    int x = int(std::lround(pen.x * 4)), y = int(std::lround(pen.y));
    auto& picture =
        atlas.Get({.face = glyph.face,
                   .id = glyph.id,
                   .size = uint16_t(std::max(4, Quarters(glyph.size * scale, 4 * int(LARGEST_LETTER)))),
                   .shift = uint8_t(x & 3),
                   .growth = uint8_t(growth),
                   .blur = uint8_t(blur)});
    if (picture.texels.width == 0) continue;
    Vector2 corner = picture.corner + Vector2{float(x >> 2), float(y)};
    quads.push_back(
        {{corner.x, corner.y, picture.texels.width, picture.texels.height}, picture.texels, layer, &glyph});
  }
}

// With one more on either side, for letters and shadows that reach beyond theirs.
TextMesh::Lines TextMesh::VisibleLines(const TextLayout& layout, const Rect& visible) {
  auto& all = layout.lines();
  size_t from = 0, to = all.size();
  while (from + 1 < to && all[from + 1].Bottom() > visible.Top()) ++from;
  while (to > from + 1 && all[to - 2].Top() < visible.y) --to;
  return {from, to};
}

void TextMesh::Paint(const TextLayout& layout, const TextLook& look, const Affine& pixelsToWorld) {
  painted = pixelsToWorld;
  lastLook = look;
  vertices.clear();
  for (auto& quad : quads) {
    // Quads of hidden lines are only passed over, so scrolling needs Paint but not Build.
    if (quad.glyph->line < lines.from || quad.glyph->line >= lines.to) continue;
    auto& line = layout.lines()[quad.glyph->line];
    Color color = quad.layer == Layer::Shadow    ? look.shadowColor
                  : quad.layer == Layer::Outline ? look.outlineColor
                                                 : quad.glyph->color.value_or(look.color.WithAlpha(1));
    // The look's own alpha was set to 1 above, so it fades every layer just once here.
    color.a *= look.color.a;
    auto tint = [&](float y) {
      if (quad.layer != Layer::Fill || look.topColor == look.bottomColor) return color * look.topColor;
      // At ascent 18 and descent 4, a point 7 above the baseline is halfway up the gradient.
      float height = (y / scale - line.baseline) / (line.ascent - line.descent);  // of a capital
      return color * Lerp(look.bottomColor, look.topColor, std::clamp(height, 0.f, 1.f));
    };
    const Rect &box = quad.box, &texels = quad.texels;
    Color low = tint(box.y), high = tint(box.Top());
    // Texel rows run downwards and the box upwards, so the lower corners take the far edge of the
    // picture.
    vertices.push_back({pixelsToWorld({box.x, box.y}), {texels.x, texels.Top()}, low});
    vertices.push_back({pixelsToWorld({box.Right(), box.y}), {texels.Right(), texels.Top()}, low});
    vertices.push_back({pixelsToWorld({box.Right(), box.Top()}), {texels.Right(), texels.y}, high});
    vertices.push_back({pixelsToWorld({box.x, box.Top()}), {texels.x, texels.y}, high});
  }
}

}  // namespace engine
