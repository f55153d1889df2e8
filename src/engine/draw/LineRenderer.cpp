#include "engine/draw/LineRenderer.h"

namespace engine {

namespace {

// Clear at both sides, so that the line's edges are soft.
const std::shared_ptr<Texture>& LineTexture() {
  static const auto texture = [] {
    std::vector<uint8_t> pixels(4 * 4, 255);
    pixels[3] = pixels[15] = 0;
    return std::make_shared<Texture>(1, 4, std::move(pixels), Texture::Filter::Smooth);
  }();
  return texture;
}

}  // namespace

void LineRenderer::Draw(DrawList& list) {
  if (points.size() < 2) return;
  const Affine& place = object()->toWorld();
  // The texture's outer halves are the soft edge, a quarter of the width on each side.
  float half = width * 0.75f;
  auto direction = [&](size_t i) {
    Vector2 d = points[std::min(i + 1, points.size() - 1)] - points[i ? i - 1 : 0];
    float length = d.Length();
    return length > 0 ? d / length : Vector2{1, 0};
  };
  std::vector<Vertex> vertices;
  std::vector<uint16_t> indices;
  for (size_t i = 0; i < points.size(); ++i) {
    Vector2 along = direction(i), across = Vector2{-along.y, along.x} * half;
    Color color = Lerp(startColor, endColor, float(i) / float(points.size() - 1));
    vertices.push_back({place(points[i] + across), {0.5f, 0.5f}, color});
    vertices.push_back({place(points[i] - across), {0.5f, 3.5f}, color});
    if (i == 0) continue;
    auto last = uint16_t(2 * i);
    for (int corner : {-2, -1, 0, 0, -1, 1}) indices.push_back(uint16_t(last + corner));
  }
  list.AddTriangles(LineTexture(), vertices, indices, material.get());
}

}  // namespace engine
