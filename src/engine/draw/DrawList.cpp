/*
 * Turns what drawables add into triangles grouped in batches. Begin empties the list, and Enter
 * sets the drawable, surroundings and masks that count for the calls after it. AddQuad and
 * AddTriangles then append corners, corner numbers in `drawn`, and a piece that points at both.
 * Finish drops what is hidden, sorts the numbers of the remaining pieces into `indices` batch by
 * batch and lists the patches. Pieces stay in drawing order throughout, from back to front;
 * hiding, batching and hit tests rely on that.
 */
#include "engine/draw/DrawList.h"

#include "engine/draw/Covers.h"
#include "engine/draw/DrawOrder.h"
#include "engine/scene/Lifecycle.h"

namespace engine {

void Drawable::Join(DrawOrder& order, const Surroundings& around) {
  // Within a canvas the interface takes the canvas's place, so its own sorting counts only without
  // one.
  bool inCanvas = isInterface() && around.canvas;
  order.Add(*this, inCanvas ? around.canvas : order.Place(sortingLayer, sortingOrder), around);
}

void DrawList::AddQuad(const Affine& toWorld, Rect box, const Fill& fill) {
  const auto& [texture, texels, color, material] = fill;
  // The texture's rows go down, the world's y goes up.
  const Vertex corners[] = {{toWorld({box.x, box.y}), {texels.x, texels.Top()}, color},
                            {toWorld({box.Right(), box.y}), {texels.Right(), texels.Top()}, color},
                            {toWorld({box.Right(), box.Top()}), {texels.Right(), texels.y}, color},
                            {toWorld({box.x, box.Top()}), {texels.x, texels.y}, color}};
  static constexpr uint16_t order[] = {0, 1, 2, 0, 2, 3};
  // Without turning or shearing, two opposite corners describe the whole box, which is what
  // AddLarge needs.
  if (toWorld.b == 0 && toWorld.c == 0 && IsLarge(corners[0], corners[2]))
    return AddLarge(corners[0], corners[2], texture, material);
  AddTriangles(texture, corners, order, material);
}

namespace {

// Marks that nothing is to be blended. Pieces are compared with it by ==, so it must be passed on
// unchanged.
constexpr Vector2 exact{1e6f, 1e6f};

// How steeply a pixel of the screen goes over from one texel to the next: by as many pixels as a texel covers
// in each direction. Where these are whole ones, there is nothing to blend.
Vector2 SharpnessOf(const Texture& texture, const Affine& toPixels, const std::array<Vertex, 3>& triangle) {
  const auto& [a, b, c] = triangle;
  if (texture.sampling() == Texture::Filter::Smooth) return {1, 1};
  Vector2 scale{toPixels.a, toPixels.d};
  Vector2 p = (b.position - a.position) * scale, q = (c.position - a.position) * scale;
  Vector2 t = b.texel - a.texel, u = c.texel - a.texel;
  float area = t.x * u.y - t.y * u.x;
  if (area == 0) return {1, 1};
  // Solves p = across * t.x + down * t.y, and the same for q and u. If 10 texels span 30 pixels
  // each way, area is 100, across is (3, 0) and down is (0, 3): whole and upright, so exact. With
  // 25 pixels it would be 2.5 and blended.
  Vector2 across = (p * u.y - q * t.y) / area, down = (q * t.x - p * u.x) / area;
  auto isWhole = [](float pixels) { return std::abs(pixels - std::round(pixels)) < 0.0005f; };
  bool upright = std::abs(across.y) + std::abs(down.x) < 0.0005f;
  Vector2 pixels{across.Length(), down.Length()};
  // The lower bound keeps out strongly shrunken pictures, whose texels round to 0 pixels and would
  // pass as whole.
  if (upright && pixels.x > 0.5f && pixels.y > 0.5f && isWhole(pixels.x) && isWhole(pixels.y)) return exact;
  return {std::max(1.f, pixels.x), std::max(1.f, pixels.y)};
}

}  // namespace

void DrawList::AddTriangles(const std::shared_ptr<Texture>& texture, std::span<const Vertex> vertices,
                            std::span<const uint16_t> order, const Material* material) {
  // Also guards the reads of the first vertex and the first indices below. `order` must hold whole
  // triangles; the sharpness of the first one is used for every corner.
  if (vertices.empty() || order.empty() || around.alpha <= 0) return;
  Vector2 low = vertices[0].position, high = low;
  for (const Vertex& v : vertices) {
    low = {std::min(low.x, v.position.x), std::min(low.y, v.position.y)};
    high = {std::max(high.x, v.position.x), std::max(high.y, v.position.y)};
  }
  auto outside = [&](const Rect& r) {
    return high.x < r.x || high.y < r.y || low.x > r.Right() || low.y > r.Top();
  };
  if (outside(view) || outside(around.clip)) return;

  Shade shade = ShadeOf(texture, material);
  Corner corner{};
  corner.sharpness =
      SharpnessOf(*texture, toPixels, {vertices[order[0]], vertices[order[1]], vertices[order[2]]});
  // The caller's indices count from its own vertices: with 100 corners already there, index 2
  // becomes 102.
  size_t first = corners.size(), firstDrawn = drawn.size();
  for (const Vertex& v : vertices) {
    corner.position = v.position;
    corner.texel = v.texel;
    corner.color = v.color * shade.tint;
    corners.push_back(corner);
  }
  const Rect& clip = around.clip;
  if (low.x >= clip.x && low.y >= clip.y && high.x <= clip.Right() && high.y <= clip.Top())
    for (uint16_t index : order) drawn.push_back(uint32_t(first + index));
  else
    for (size_t i = 0; i + 2 < order.size(); i += 3)
      AddClipped(uint32_t(first + order[i]), uint32_t(first + order[i + 1]), uint32_t(first + order[i + 2]));
  // Corners that clipping adds lie behind these and aren't counted. If clipping left no triangle,
  // count is 0 and later steps skip the piece.
  pieces.push_back({.place = Rect::Between(low, high).Intersection(clip),
                    .paint = shade.paint,
                    .firstCorner = uint32_t(first),
                    .corners = uint32_t(vertices.size()),
                    .first = uint32_t(firstDrawn),
                    .count = uint32_t(drawn.size() - firstDrawn),
                    .exact = corner.sharpness == exact});
}

// Large ones are few, and make up nearly all of the pixels.
bool DrawList::IsLarge(const Vertex& from, const Vertex& to) const {
  constexpr float part = 1 / 40.f;
  Vector2 size = to.position - from.position;
  // In a view of 640 by 480 the limit is 7680, so a box of 100 by 80 is large. Mirrored boxes have
  // a negative size, hence the abs. While a shape is recorded nothing is large.
  return !shape && std::abs(size.x * size.y) > part * view.width * view.height;
}

void DrawList::AddLarge(const Vertex& from, const Vertex& to, const std::shared_ptr<Texture>& texture,
                        const Material* material) {
  auto span = [](Vector2 a, Vector2 b) {
    return Rect::Between({std::min(a.x, b.x), std::min(a.y, b.y)}, {std::max(a.x, b.x), std::max(a.y, b.y)});
  };
  Rect whole = span(from.position, to.position).Intersection(visible()), texels = span(from.texel, to.texel);
  if (whole.width <= 0 || whole.height <= 0 || around.alpha <= 0) return;

  Shade shade = ShadeOf(texture, material);
  Vertex third{{to.position.x, from.position.y}, {to.texel.x, from.texel.y}, {}};
  Vector2 sharpness = SharpnessOf(*texture, toPixels, {from, third, to});
  Color color = from.color * shade.tint;
  // What is behind may be left out only if no alpha, shader look or mask lets it show through;
  // each part of the texture must be opaque as well.
  bool covers = color.a >= 1 && !paints[shade.paint].look && masks.empty();
  Corner start{from.position, from.texel, color, sharpness}, end{to.position, to.texel, color, sharpness};
  // World units for each texel, with a sign: 100 units over 50 texels give 2. For corners from
  // AddQuad y is negative, since texel rows go down.
  Vector2 density = (to.position - from.position) *
                    Vector2(1 / (to.texel.x - from.texel.x), 1 / (to.texel.y - from.texel.y));
  auto firstCorner = uint32_t(corners.size());
  // No triangle uses these two. They describe the uncut box for the patches of all its parts,
  // while PutBox adds corners of its own.
  corners.insert(corners.end(), {start, end});
  auto placeOf = [&](float u, float v) { return from.position + (Vector2(u, v) - from.texel) * density; };
  for (auto& [box, opaque] : texture->PartsOf(texels)) {
    Vector2 low(std::max(float(box.x), texels.x), std::max(float(box.y), texels.y));
    Vector2 high(std::min(float(box.Right()), texels.Right()), std::min(float(box.Bottom()), texels.Top()));
    Rect place = span(placeOf(low.x, low.y), placeOf(high.x, high.y)).Intersection(whole);
    if (place.width <= 0 || place.height <= 0) continue;
    // Has to come before PutBox, because `first` is the end of `drawn` at this moment and PutBox
    // appends exactly the six numbers promised here.
    pieces.push_back({.place = place,
                      .paint = shade.paint,
                      .firstCorner = firstCorner,
                      .corners = 2,
                      .first = uint32_t(drawn.size()),
                      .count = 6,
                      .exact = sharpness == exact,
                      .opaque = opaque && covers,
                      .large = true});
    PutBox(place, start, end);
  }
}

// The part of an upright box between two of its corners.
void DrawList::PutBox(const Rect& place, const Corner& from, const Corner& to) {
  auto first = uint32_t(corners.size());
  // Texels for each world unit. If 100 units show 50 texels, a place that begins 20 units further
  // right begins 10 texels further on. The box must have a width and a height.
  Vector2 size = to.position - from.position,
          density = (to.texel - from.texel) * Vector2(1 / size.x, 1 / size.y);
  for (Vector2 position :
       {place.Min(), {place.Right(), place.y}, {place.Right(), place.Top()}, {place.x, place.Top()}}) {
    Corner corner = from;
    corner.position = position;
    corner.texel += (position - from.position) * density;
    corners.push_back(corner);
  }
  // The first and third number are the lower left and upper right corner. LeaveOutWhatIsHidden and
  // TellPatches read them back by that position, so this order must stay.
  for (uint32_t corner : {0, 1, 2, 0, 2, 3}) drawn.push_back(first + corner);
}

// Cuts off what lies beyond each side of the clip in turn.
void DrawList::AddClipped(uint32_t a, uint32_t b, uint32_t c) {
  const Rect& clip = around.clip;
  // The distance to one side of the clip, negative beyond it.
  auto inside = [&](Vector2 p, int side) {
    return side == 0   ? p.x - clip.x
           : side == 1 ? clip.Right() - p.x
           : side == 2 ? p.y - clip.y
                       : clip.Top() - p.y;
  };
  // Of a row that the edge cuts through, most triangles lie wholly on one side.
  bool whole = true;
  for (int side = 0; side < 4; ++side) {
    auto isIn = [&](uint32_t corner) { return inside(corners[corner].position, side) >= 0; };
    int within = isIn(a) + isIn(b) + isIn(c);
    // All three lie beyond the same side, so nothing can be seen.
    if (within == 0) return;
    whole &= within == 3;
  }
  if (whole) return void(drawn.insert(drawn.end(), {a, b, c}));

  // This `shape` is a list of corner numbers and hides the member of the same name. Being static,
  // both lists are shared by all DrawLists, so clipping must stay on one thread.
  static std::vector<uint32_t> shape, rest;  // keep their memory
  shape = {a, b, c};
  for (int side = 0; side < 4 && !shape.empty(); ++side) {
    rest.clear();
    for (size_t i = 0; i < shape.size(); ++i) {
      uint32_t from = shape[i], to = shape[(i + 1) % shape.size()];
      float start = inside(corners[from].position, side), end = inside(corners[to].position, side);
      if (start >= 0) rest.push_back(from);
      // Both ends lie on the same side, or one exactly on the edge, where that corner itself
      // serves as the cut.
      if (start * end >= 0) continue;
      Corner cut = corners[from];
      // From 3 inside to 1 beyond, the cut lies at 3 / (3 + 1) = 0.75 of the way.
      float part = start / (start - end);
      cut.position = Lerp(cut.position, corners[to].position, part);
      cut.texel = Lerp(cut.texel, corners[to].texel, part);
      cut.color = Lerp(cut.color, corners[to].color, part);
      rest.push_back(uint32_t(corners.size()));
      corners.push_back(cut);
    }
    shape.swap(rest);
  }
  // The cut shape is convex, so a fan from its first corner fills it: five corners give 0 1 2, 0 2
  // 3 and 0 3 4.
  for (size_t i = 2; i < shape.size(); ++i) drawn.insert(drawn.end(), {shape[0], shape[i - 1], shape[i]});
}

// A mere tint needs no shader of its own.
DrawList::Shade DrawList::ShadeOf(const std::shared_ptr<Texture>& texture, const Material* material) {
  Color tint{1, 1, 1, around.alpha};
  std::optional<Look> look;
  if (material) {
    look = material->look();
    // The tint moves into the corner colors and is reset in the look, so materials that differ in
    // nothing else share a paint and can share a batch.
    tint = tint * std::exchange(look->tint, {});
    if (*look == Look{}) look.reset();
  }
  for (size_t i = paints.size(); i-- > 0;)
    if (paints[i].texture == texture && paints[i].look == look && paints[i].masks == masks)
      return {uint32_t(i), tint};
  paints.push_back({texture, look, masks});
  return {uint32_t(paints.size() - 1), tint};
}

void DrawList::LeaveOutWhatIsHidden() {
  Covers covers(toPixels);
  // From front to back, so that each piece meets only the covers in front of it. It becomes a
  // cover itself after its own test, or it would hide itself.
  for (size_t i = pieces.size(); i-- > 0;) {
    Piece& piece = pieces[i];
    if (covers.Hide(piece.place)) {
      piece.count = 0;
      continue;
    }
    if (piece.large) {
      auto rests = covers.RestOf(piece.place);
      if (rests.size() != 1 || rests[0] != piece.place) {
        // Copies, because PutBox appends to `corners` and may move its memory.
        Corner from = corners[drawn[piece.first]], to = corners[drawn[piece.first + 2]];
        // The remaining boxes get new numbers at the end of `drawn`; the old six stay there
        // unused. With nothing left, count becomes 0.
        piece.first = uint32_t(drawn.size());
        for (const Rect& rest : rests) PutBox(rest, from, to);
        piece.count = uint32_t(drawn.size()) - piece.first;
      }
    }
    if (piece.opaque) covers.Add(piece.place);
  }
}

namespace {

// Which parts of the view something touches, on a grid of 64 by 64.
struct Footprint {
  static constexpr int side = 64;
  int top = 0, bottom = 0;
  uint64_t columns = 0;

  Footprint(const Rect& box, const Rect& view) {
    auto cell = [](float at, float from, float size) {
      float place = (at - from) / size * side;
      // Also brings what lies outside the view into the outermost cells.
      return place > 0 ? int(std::min(place, side - 1.0f)) : 0;  // also of a view without a size
    };
    bottom = cell(box.y, view.y, view.height);
    top = cell(box.Top(), view.y, view.height);
    int left = cell(box.x, view.x, view.width), right = cell(box.Right(), view.x, view.width);
    // One bit for each column from left to right: for 2 to 4 the shift by 63 - 4 + 2 = 61 leaves
    // three ones, which move up to bits 2, 3 and 4.
    columns = ~uint64_t(0) >> (side - 1 - right + left) << left;
  }
};

// The squares of the view on which the pieces of a batch lie.
struct Occupied {
  std::array<uint64_t, Footprint::side> rows{};
  // Sharing a square counts as meeting even if the boxes don't touch. That may cost a batch but
  // never spoils the order.
  bool Meets(const Footprint& foot) const {
    for (int row = foot.bottom; row <= foot.top; ++row)
      if (rows[size_t(row)] & foot.columns) return true;
    return false;
  }
  void Add(const Footprint& foot) {
    for (int row = foot.bottom; row <= foot.top; ++row) rows[size_t(row)] |= foot.columns;
  }
};

}  // namespace

// A piece joins an earlier batch of its kind when nothing lies between them, so that a list whose rows are a
// frame, a picture and a text needs three batches, however long it is.
std::vector<DrawList::Batch> DrawList::Gather() {
  constexpr size_t farthest = 16;
  std::vector<Batch> made;
  std::array<Occupied, farthest> occupied;  // of the last batches
  std::vector<bool> large;
  for (Piece& piece : pieces) {
    if (piece.count == 0) continue;
    Footprint foot(piece.place, view);
    auto suits = [&](size_t i) {
      // Small pieces may mix exact and blended, and the batch then counts as blended. Large ones
      // join only their like.
      return made[i].paint == piece.paint && made[i].opaque == piece.opaque &&
             (made[i].exact == piece.exact || !(large[i] || piece.large));
    };
    size_t found = made.size();
    // Looks back from the newest batch. The kind is tested before the overlap, since within its
    // own batch a piece is still drawn after the earlier ones; a batch of another kind on the same
    // squares must stay behind it and ends the search.
    for (size_t i = made.size(); i-- > 0 && made.size() - i <= farthest;) {
      if (suits(i)) {
        found = i;
        break;
      }
      if (occupied[i % farthest].Meets(foot)) break;
    }
    if (found == made.size()) {
      made.push_back(
          {.paint = piece.paint, .exact = piece.exact, .opaque = piece.opaque, .place = piece.place});
      // The slot still holds the squares of the batch made 16 earlier.
      occupied[found % farthest] = {};
      large.push_back(false);
    }
    piece.batch = uint32_t(found);
    made[found].count += piece.count;
    made[found].exact &= piece.exact;
    made[found].place = made[found].place.Union(piece.place);
    large[found] = large[found] || piece.large;
    occupied[found % farthest].Add(foot);
  }

  size_t next = indices.size();
  // Counts of 6, 12 and 3 begin at 0, 6 and 18, after whatever earlier shapes have put into
  // `indices`.
  for (Batch& batch : made) batch.first = std::exchange(next, next + batch.count);
  std::vector<size_t> ends;
  for (Batch& batch : made) ends.push_back(batch.first);
  indices.resize(next);
  for (const Piece& piece : pieces) {
    if (piece.count == 0) continue;
    // `ends` holds where each batch is written next. Going through the pieces in order keeps back
    // before front within a batch.
    std::copy_n(drawn.begin() + piece.first, piece.count, indices.begin() + ends[piece.batch]);
    ends[piece.batch] += piece.count;
  }
  return made;
}

void DrawList::TellPatches(std::vector<Patch>& patches) const {
  for (const Piece& piece : pieces) {
    if (piece.count == 0) continue;
    if (!piece.large) {
      patches.push_back({piece.place, piece.paint, piece.firstCorner, piece.corners});
      continue;
    }
    // A cut piece has six numbers for each box that is left: 18 make three patches.
    for (uint32_t box = piece.first; box < piece.first + piece.count; box += 6) {
      Vector2 from = corners[drawn[box]].position, to = corners[drawn[box + 2]].position;
      patches.push_back({Rect::Between(from, to), piece.paint, piece.firstCorner, piece.corners});
    }
  }
}

void DrawList::Finish() {
  // Must run first: the two steps after it skip pieces by the count of 0 set here.
  LeaveOutWhatIsHidden();
  batches = Gather();
  TellPatches(patches);
}

void DrawList::AddHitBox(Object* object, Rect localBox) {
  // Drawing for a shape must not make the object clickable by that.
  if (shape || !around.catchesPointer) return;
  // Keeps the transform and clip of this moment, so hits match the picture even if the object
  // moves afterwards.
  hitBoxes.push_back({object, drawable, object->toWorld().Inverse(), localBox, around.clip});
}

void DrawList::Begin(Rect seen) {
  corners.clear();
  drawn.clear();
  paints.clear();
  pieces.clear();
  indices.clear();
  batches.clear();
  shapes.clear();
  patches.clear();
  hitBoxes.clear();
  masks.clear();
  around = {};
  view = seen;
}

void DrawList::Enter(Drawable& next, const Surroundings& nextAround, std::vector<MaskTest> nextMasks) {
  drawable = &next;
  around = nextAround;
  masks = std::move(nextMasks);
}

int DrawList::AddShape(std::vector<Drawable*> drawables) {
  for (size_t i = 0; i < shapes.size(); ++i)
    if (shapes[i].drawables == drawables) return int(i);
  Shape made{std::move(drawables), {}, {}};
  // Puts the running drawable's state aside, so that the parts are drawn without its clip, alpha
  // and masks, and Gather sees the shape's pieces alone. Corners, paints and indices go on in the
  // common lists.
  auto before = std::tuple(std::exchange(around, {}), std::exchange(masks, {}), std::exchange(shape, &made),
                           std::exchange(pieces, {}));
  for (Drawable* part : made.drawables) Lifecycle::Guard([&] { part->Draw(*this); });
  made.batches = Gather();
  TellPatches(made.patches);
  // Has to happen before `made` is moved away, because `shape` points at it.
  std::tie(around, masks, shape, pieces) = std::move(before);
  shapes.push_back(std::move(made));
  return int(shapes.size() - 1);
}

std::vector<DrawList::Hit> DrawList::HitsAt(Vector2 world) const {
  std::vector<Hit> hits;
  for (size_t i = hitBoxes.size(); i-- > 0;) {
    const HitBox& hit = hitBoxes[i];
    // The object or its drawable may have been switched off since it was drawn.
    bool there = hit.object && hit.object->active() && hit.drawable && hit.drawable->running();
    // The clip is the world's, the box the object's own, so only the second test needs the point
    // converted.
    if (there && hit.clip.Contains(world) && hit.box.Contains(hit.fromWorld(world)))
      hits.push_back({hit.object, hit.drawable->isInterface()});
  }
  return hits;
}

}  // namespace engine
