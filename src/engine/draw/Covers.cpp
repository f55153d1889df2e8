#include "engine/draw/Covers.h"

namespace engine {

namespace {

constexpr size_t mostCovers = 24, mostRests = 24;
constexpr float worthwhile = 500;  // pixels

float Area(const Rect& box) { return box.width * box.height; }

}  // namespace

// A pixel is covered when its middle is, for sure: graphics cards place corners to a sixteenth of a pixel.
Rect Covers::WholePixels(const Rect& box) const {
  constexpr float doubt = 0.04f;
  Rect pixels = toPixels.Bounds(box);
  return Rect::Between({std::ceil(pixels.x - 0.5f + doubt), std::ceil(pixels.y - 0.5f + doubt)},
                       {std::ceil(pixels.Right() - 0.5f - doubt), std::ceil(pixels.Top() - 0.5f - doubt)});
}

// Neighbours become one, so that a row of tiles cuts what lies behind it only once.
void Covers::Add(const Rect& box) {
  Rect added = WholePixels(box);
  if (added.width <= 0 || added.height <= 0) return;
  for (size_t i = 0; i < boxes.size();) {
    const Rect& other = boxes[i];
    bool beside = other.y == added.y && other.height == added.height && other.x <= added.Right() &&
                  added.x <= other.Right();
    bool above =
        other.x == added.x && other.width == added.width && other.y <= added.Top() && added.y <= other.Top();
    if (!beside && !above) {
      ++i;
      continue;
    }
    added = added.Union(other);
    boxes.erase(boxes.begin() + i);
    places.erase(places.begin() + i);
    i = 0;
  }
  // The largest come first, and the others only while there is room.
  auto place = std::ranges::upper_bound(boxes, Area(added), std::greater(), Area) - boxes.begin();
  boxes.insert(boxes.begin() + place, added);
  places.insert(places.begin() + place, toWorld.Bounds(added));
  if (boxes.size() <= mostCovers) return;
  boxes.pop_back();
  places.pop_back();
}

bool Covers::Hide(const Rect& box) const {
  return std::ranges::any_of(places, [&](const Rect& cover) {
    return box.x >= cover.x && box.y >= cover.y && box.Right() <= cover.Right() && box.Top() <= cover.Top();
  });
}

std::vector<Rect> Covers::RestOf(const Rect& box) const {
  std::vector<Rect> rests{box}, next;
  float least = worthwhile * std::abs(toWorld.Determinant());
  for (const Rect& cover : places) {
    if (!cover.Overlaps(box)) continue;
    next.clear();
    for (const Rect& rest : rests) {
      Rect hidden = rest.Intersection(cover);
      if (Area(hidden) < std::min(least, Area(rest)) || rests.size() + next.size() > mostRests) {
        next.push_back(rest);
        continue;
      }
      auto add = [&](Vector2 low, Vector2 high) {
        if (low.x < high.x && low.y < high.y) next.push_back(Rect::Between(low, high));
      };
      add(rest.Min(), {rest.Right(), hidden.y});
      add({rest.x, hidden.y}, {hidden.x, hidden.Top()});
      add({hidden.Right(), hidden.y}, {rest.Right(), hidden.Top()});
      add({rest.x, hidden.Top()}, {rest.Right(), rest.Top()});
    }
    rests.swap(next);
  }
  return rests;
}

}  // namespace engine
