/*
 * Places the children of an object in a line or a grid, and fits an object to its content. Groups
 * and fitters gather a Wish for one axis from an object's components and write the outcome through
 * Layouts. Groups are Sized themselves, so a question about size runs down through nested groups,
 * while arranging runs from the outer ones inwards. A grid derives its rows from its present
 * width, which is why widths have to be settled before heights.
 */
#include "engine/ui/LayoutGroup.h"

namespace engine {

namespace {

struct Wish {
  float min = 0, preferred = 0, grow = 0;
  bool own = true;  // nobody on the object knows better than its box
};

// The largest answer of the enabled Sized components counts, or the present box if there are none.
// A LayoutElement is applied after the loop, so its place among the components doesn't matter.
Wish WishOf(const Object* object, Axis axis) {
  Wish wish;
  const LayoutElement* element = nullptr;
  for (Component* component : object->components()) {
    if (!component->enabled()) continue;
    if (auto* sized = dynamic_cast<Sized*>(component)) {
      wish.own = false;
      wish.min = std::max(wish.min, sized->Min(axis));
      wish.preferred = std::max(wish.preferred, sized->Preferred(axis));
    } else if (auto* found = dynamic_cast<LayoutElement*>(component)) {
      element = found;
    }
  }
  if (wish.own) wish.min = wish.preferred = Along(object->size(), axis);
  if (!element) return wish;
  float min = axis == Axis::Width ? element->minWidth : element->minHeight;
  float preferred = axis == Axis::Width ? element->preferredWidth : element->preferredHeight;
  wish.own = wish.own && preferred < 0;
  // A wished size is also the least, so the child doesn't shrink unless a smaller minimum is given
  // as well.
  if (preferred >= 0) wish.preferred = wish.min = preferred;
  // Its box holds what the group gave it last time. At 300 in a room of 200, a minimum of 0 lets
  // it shrink to 200; otherwise it would stay at 300.
  if (wish.own && element->grow > 0) wish.min = 0;  // what it has grown by, it can give back
  if (min >= 0) wish.min = min;
  // The minimum wins over a smaller preferred size.
  wish.preferred = std::max(wish.preferred, wish.min);
  wish.grow = element->grow;
  return wish;
}

float Padding(const Sides& sides, Axis axis) {
  return axis == Axis::Width ? sides.left + sides.right : sides.bottom + sides.top;
}

}  // namespace

// Tries a single number before four; if neither can be read, `sides` keeps its values.
bool ReadValue(std::string_view text, Sides& sides) {
  float all;
  Rect four;
  if (ReadValue(text, all)) {
    sides = {all, all, all, all};
  } else if (ReadValue(text, four)) {
    sides = {four.x, four.y, four.width, four.height};
  } else {
    return false;
  }
  return true;
}

std::vector<Object*> LayoutGroup::Content() const {
  std::vector<Object*> members;
  for (Object* child : object()->children()) {
    if (!child->activeSelf() || !child->hasBox()) continue;
    auto* element = child->Get<LayoutElement>();
    if (!element || !element->ignored) members.push_back(child);
  }
  return members;
}

float LineGroup::Preferred(Axis axis) const { return Total(axis, false); }
float LineGroup::Min(Axis axis) const { return Total(axis, true); }

// Adds up along the line and takes the largest across it: three children of 50 with spacing 10 and
// padding 5 on both sides ask for 150 + 20 + 10 = 180.
float LineGroup::Total(Axis axis, bool min) const {
  float total = 0;
  auto members = Content();
  for (Object* child : members) {
    Wish wish = WishOf(child, axis);
    float length = min ? wish.min : wish.preferred;
    total = axis == line() ? total + length : std::max(total, length);
  }
  // Without members, size() - 1 would wrap around to a huge number.
  if (axis == line() && !members.empty()) total += spacing * (members.size() - 1);
  return total + Padding(padding, axis);
}

void LineGroup::Arrange(Axis axis) {
  Rect inside = padding.Inside(object()->localBox());
  float from = Along(inside.Min(), axis), room = Along(inside.Size(), axis);
  auto members = Content();
  if (members.empty()) return;

  if (axis != line()) {
    for (Object* child : members) {
      Wish wish = WishOf(child, axis);
      // A child that only knows its box may stick out of the group; one with a wish is held to the
      // room.
      float length = stretch ? room : wish.own ? wish.preferred : std::min(wish.preferred, room);
      float before = Along(RoomBefore(align), axis);
      // RoomBefore gives the share above, but y grows upwards, so heights take the rest of it.
      Layouts::Put(child, axis, from + (room - length) * (axis == Axis::Width ? before : 1 - before), length);
    }
    return;
  }

  std::vector<Wish> wishes;
  // For example, two children that prefer 150 and need 50, in a room of 200 without spacing:
  // preferred is 300, min is 100, the shrink is 100 / 200 = 0.5, and each gets 100.
  float preferred = spacing * (members.size() - 1), min = preferred, grow = 0;
  for (Object* child : members) {
    wishes.push_back(WishOf(child, axis));
    preferred += wishes.back().preferred;
    min += wishes.back().min;
    grow += wishes.back().grow;
  }
  // Too little room shrinks everybody towards its least, too much goes to those that grow.
  float shrink =
      preferred > room && preferred > min ? std::min(1.f, (preferred - room) / (preferred - min)) : 0;
  float left = std::max(0.f, room - preferred);
  // Children that grow use up what is left, so the line starts at the edge. Otherwise the
  // alignment shares it out; if even the minimums don't fit, the value is negative and the line
  // sticks out.
  float at = grow > 0 ? 0 : (room - Lerp(preferred, min, shrink)) * Along(RoomBefore(align), axis);
  for (size_t i = 0; i < members.size(); ++i) {
    float length = Lerp(wishes[i].preferred, wishes[i].min, shrink);
    // With 100 left and shares of 1 and 3, they gain 25 and 75.
    if (grow > 0) length += left * wishes[i].grow / grow;
    // Counts down from the top for heights, so the first child is the uppermost.
    Layouts::Put(members[i], axis, axis == Axis::Width ? from + at : from + room - at - length, length);
    at += length + spacing;
  }
}

int GridGroup::ColumnsFor(float width) const {
  if (columns > 0) return columns;
  // The last cell has no spacing behind it, so one is added to the width: 320 with cells of 100
  // and spacing 10 gives 330 / 110 = 3. The small extra saves a column that just fits from
  // rounding, and the minimum of 1 keeps Arrange from dividing by 0.
  return std::max(1, int((width + spacing.x + 0.001f) / (cell.x + spacing.x)));
}

float GridGroup::Preferred(Axis axis) const {
  int count = int(Content().size());
  int across = std::min(count, ColumnsFor(padding.Inside(object()->localBox()).width));
  // Rounds up: 7 cells, 3 across, take (7 + 2) / 3 = 3 rows. An empty grid has 0 across and must
  // not divide.
  int cells = axis == Axis::Width ? across : across ? (count + across - 1) / across : 0;
  float length = cells * Along(cell, axis) + std::max(0, cells - 1) * Along(spacing, axis);
  return length + Padding(padding, axis);
}

void GridGroup::Arrange(Axis axis) {
  Rect inside = padding.Inside(object()->localBox());
  float from = Along(inside.Min(), axis), room = Along(inside.Size(), axis);
  float length = Along(cell, axis), step = length + Along(spacing, axis);
  int across = ColumnsFor(inside.width), i = 0;
  // The block of cells is aligned as a whole; a last row that isn't full starts at the left like
  // the others.
  float before = (room - (Preferred(axis) - Padding(padding, axis))) * Along(RoomBefore(align), axis);
  for (Object* child : Content()) {
    float at = before + step * (axis == Axis::Width ? i % across : i / across);
    Layouts::Put(child, axis, axis == Axis::Width ? from + at : from + room - at - length, length);
    ++i;
  }
}

void SizeFitter::Arrange(Axis axis) {
  Fit fit = axis == Axis::Width ? width : height;
  if (fit == Fit::None) return;
  // With neither a Sized component nor an element this is the present size, and nothing changes.
  Wish wish = WishOf(object(), axis);
  Layouts::Resize(object(), axis, fit == Fit::Min ? wish.min : wish.preferred);
}

}  // namespace engine
