#include "engine/draw/DrawList.h"

#include "engine/draw/DrawOrder.h"
#include "engine/scene/Lifecycle.h"

namespace engine {

void Drawable::Join(DrawOrder& order, const Surroundings& around) {
  bool inCanvas = isInterface() && around.canvas;
  order.Add(*this, inCanvas ? around.canvas : order.Place(sortingLayer, sortingOrder), around);
}

void DrawList::AddQuad(const Affine& toWorld, Rect box, const std::shared_ptr<Texture>& texture, Rect texels,
                       Color color, const Material* material) {
  // The texture's rows go down, the world's y goes up.
  const Vertex corners[] = {{toWorld({box.x, box.y}), {texels.x, texels.Top()}, color},
                            {toWorld({box.Right(), box.y}), {texels.Right(), texels.Top()}, color},
                            {toWorld({box.Right(), box.Top()}), {texels.Right(), texels.y}, color},
                            {toWorld({box.x, box.Top()}), {texels.x, texels.y}, color}};
  static constexpr uint16_t order[] = {0, 1, 2, 0, 2, 3};
  AddTriangles(texture, corners, order, material);
}

namespace {

constexpr Vector2 exact{1e6f, 1e6f};

// How steeply a pixel of the screen goes over from one texel to the next: by as many pixels as a texel covers
// in each direction. Where these are whole ones, there is nothing to blend.
Vector2 Sharpness(const Affine& toPixels, const Vertex& a, const Vertex& b, const Vertex& c) {
  Vector2 scale{toPixels.a, toPixels.d};
  Vector2 p = (b.position - a.position) * scale, q = (c.position - a.position) * scale;
  Vector2 t = b.texel - a.texel, u = c.texel - a.texel;
  float area = t.x * u.y - t.y * u.x;
  if (area == 0) return {1, 1};
  Vector2 across = (p * u.y - q * t.y) / area, down = (q * t.x - p * u.x) / area;
  auto isWhole = [](float pixels) { return std::abs(pixels - std::round(pixels)) < 0.0005f; };
  bool upright = std::abs(across.y) + std::abs(down.x) < 0.0005f;
  Vector2 pixels{across.Length(), down.Length()};
  if (upright && pixels.x > 0.5f && pixels.y > 0.5f && isWhole(pixels.x) && isWhole(pixels.y)) return exact;
  return {std::max(1.f, pixels.x), std::max(1.f, pixels.y)};
}

}  // namespace

void DrawList::AddTriangles(const std::shared_ptr<Texture>& texture, std::span<const Vertex> vertices,
                            std::span<const uint16_t> order, const Material* material) {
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

  // A mere tint needs no shader of its own.
  Color tint{1, 1, 1, around.alpha};
  std::optional<Look> look;
  if (material) {
    look = material->look();
    tint = tint * std::exchange(look->tint, {});
    if (*look == Look{}) look.reset();
  }
  Corner corner{};
  Batch& batch = BatchFor(texture, look, corner);
  corner.sharpness = texture->sampling() == Texture::Filter::Smooth
                         ? Vector2{1, 1}
                         : Sharpness(toPixels, vertices[order[0]], vertices[order[1]], vertices[order[2]]);
  batch.exact &= corner.sharpness == exact;
  size_t first = corners.size();
  for (const Vertex& v : vertices) {
    corner.position = v.position;
    corner.texel = v.texel;
    corner.color = v.color * tint;
    corners.push_back(corner);
  }
  const Rect& clip = around.clip;
  if (low.x >= clip.x && low.y >= clip.y && high.x <= clip.Right() && high.y <= clip.Top())
    for (uint16_t index : order) indices.push_back(uint32_t(first + index));
  else
    for (size_t i = 0; i + 2 < order.size(); i += 3)
      AddClipped(uint32_t(first + order[i]), uint32_t(first + order[i + 1]), uint32_t(first + order[i + 2]));
  batch.count = indices.size() - batch.first;
}

// Cuts off what lies beyond each side of the clip in turn.
void DrawList::AddClipped(uint32_t a, uint32_t b, uint32_t c) {
  const Rect& clip = around.clip;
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
    if (within == 0) return;
    whole &= within == 3;
  }
  if (whole) return void(indices.insert(indices.end(), {a, b, c}));

  static std::vector<uint32_t> shape, rest;  // keep their memory
  shape = {a, b, c};
  for (int side = 0; side < 4 && !shape.empty(); ++side) {
    rest.clear();
    for (size_t i = 0; i < shape.size(); ++i) {
      uint32_t from = shape[i], to = shape[(i + 1) % shape.size()];
      float start = inside(corners[from].position, side), end = inside(corners[to].position, side);
      if (start >= 0) rest.push_back(from);
      if (start * end >= 0) continue;
      Corner cut = corners[from];
      float part = start / (start - end);
      cut.position = Lerp(cut.position, corners[to].position, part);
      cut.texel = Lerp(cut.texel, corners[to].texel, part);
      cut.color = Lerp(cut.color, corners[to].color, part);
      rest.push_back(uint32_t(corners.size()));
      corners.push_back(cut);
    }
    shape.swap(rest);
  }
  for (size_t i = 2; i < shape.size(); ++i) indices.insert(indices.end(), {shape[0], shape[i - 1], shape[i]});
}

namespace {

// Where it stands in the list; put there if there is room, else -1.
template <class T>
int IndexIn(std::vector<T>& list, const T& value, size_t room) {
  for (size_t i = list.size(); i-- > 0;)
    if (list[i] == value) return int(i);
  if (list.size() == room) return -1;
  list.push_back(value);
  return int(list.size() - 1);
}

}  // namespace

DrawList::Batch& DrawList::BatchFor(const std::shared_ptr<Texture>& texture, const std::optional<Look>& look,
                                    Corner& kind) {
  auto& list = shape ? shape->batches : batches;
  Batch* batch = list.empty() ? nullptr : &list.back();
  if (batch && (batch->first + batch->count != indices.size() || batch->masks != masks)) batch = nullptr;
  int slot = batch ? IndexIn(batch->textures, texture, maxTextures) : -1;
  int lookAt = 0;
  if (slot >= 0 && look) {
    if (batch->looks.empty()) batch->looks.emplace_back();
    lookAt = IndexIn(batch->looks, *look, maxLooks);
  }
  if (slot < 0 || lookAt < 0) {
    batch = &list.emplace_back(Batch{{texture}, {}, masks, indices.size(), 0});
    if (look) batch->looks = {Look{}, *look};
    slot = 0;
    lookAt = look ? 1 : 0;
  }
  kind.texture = uint8_t(slot);
  kind.look = uint8_t(lookAt);
  return *batch;
}

void DrawList::AddHitBox(Object* object, Rect localBox) {
  if (shape || !around.catchesPointer) return;
  hitBoxes.push_back({object, drawable, object->toWorld().Inverse(), localBox, around.clip});
}

void DrawList::Begin(Rect seen) {
  corners.clear();
  indices.clear();
  batches.clear();
  shapes.clear();
  hitBoxes.clear();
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
  Shape made{std::move(drawables), {}};
  auto before = std::tuple(std::exchange(around, {}), std::exchange(masks, {}), std::exchange(shape, &made));
  for (Drawable* part : made.drawables) Lifecycle::Guard([&] { part->Draw(*this); });
  std::tie(around, masks, shape) = before;
  shapes.push_back(std::move(made));
  return int(shapes.size() - 1);
}

std::vector<DrawList::Hit> DrawList::HitsAt(Vector2 world) const {
  std::vector<Hit> hits;
  for (size_t i = hitBoxes.size(); i-- > 0;) {
    const HitBox& hit = hitBoxes[i];
    bool there = hit.object && hit.object->active() && hit.drawable && hit.drawable->running();
    if (there && hit.clip.Contains(world) && hit.box.Contains(hit.fromWorld(world)))
      hits.push_back({hit.object, hit.drawable->isInterface()});
  }
  return hits;
}

}  // namespace engine
