#include "tests/samples/driver/DrawingCost.h"

#include "engine/draw/Camera.h"
#include "engine/system/Screen.h"

using namespace engine;

namespace driver {

namespace {

// Of the part that lies on the screen, in pixels.
double AreaOf(std::array<Vector2, 3> triangle) {
  std::vector<Vector2> shape(triangle.begin(), triangle.end()), rest;
  const Vector2 size = Screen::Size();
  auto inside = [&](Vector2 p, int side) {
    return side == 0 ? p.x : side == 1 ? size.x - p.x : side == 2 ? p.y : size.y - p.y;
  };
  for (int side = 0; side < 4; ++side) {
    rest.clear();
    for (size_t i = 0; i < shape.size(); ++i) {
      Vector2 from = shape[i], to = shape[(i + 1) % shape.size()];
      float start = inside(from, side), end = inside(to, side);
      if (start >= 0) rest.push_back(from);
      if (start * end < 0) rest.push_back(Lerp(from, to, start / (start - end)));
    }
    shape.swap(rest);
  }
  double twice = 0;
  for (size_t i = 0; i < shape.size(); ++i) {
    Vector2 a = shape[i], b = shape[(i + 1) % shape.size()];
    twice += double(a.x) * b.y - double(b.x) * a.y;
  }
  return std::abs(twice) / 2;
}

}  // namespace

DrawingCost DrawingCost::OfScreen() {
  DrawingCost cost;
  double pixels = 0;
  for (const Camera* camera : Camera::All()) {
    if (camera->target) continue;
    const DrawList& list = camera->seen();
    auto add = [&](const std::vector<DrawList::Batch>& batches) {
      cost.calls += int(batches.size());
      for (auto& batch : batches)
        for (size_t i = batch.first; i < batch.first + batch.count; i += 3) {
          auto at = [&](size_t index) { return list.toPixels(list.corners[list.indices[index]].position); };
          pixels += AreaOf({at(i), at(i + 1), at(i + 2)});
        }
    };
    add(list.batches);
    for (auto& shape : list.shapes) add(shape.batches);
  }
  cost.layers = pixels / (Screen::Size().x * Screen::Size().y);
  return cost;
}

}  // namespace driver
