/*
 * Flattens the object trees of the scenes into one list from back to front and replays it for a
 * camera. Entries pile up in `open` while Visit walks down. When the object of a group ends,
 * FinishGroup sorts what joined since and folds it into one entry over a part of `finished`.
 * Flatten unfolds these into `sorted`, which Draw walks, skipping what the camera can't see and
 * working out mask tests for the rest. Items hold plain pointers, so Collect must run again before
 * Draw once a drawable is gone.
 */
#include "engine/draw/DrawOrder.h"

#include "engine/draw/Camera.h"
#include "engine/draw/DrawList.h"
#include "engine/draw/SpriteMask.h"
#include "engine/draw/Texture.h"
#include "engine/scene/Lifecycle.h"
#include "engine/scene/Scene.h"

namespace engine {

namespace {

// Sorting layer and order without the place in the tree.
uint64_t Rank(uint64_t place) { return place >> 29; }
uint64_t Rank(SortingLayer layer, int order) {
  // Flipping the top bit makes signed orders compare rightly as unsigned ones: -1 becomes
  // 0x7FFFFFFF, just below 0 at 0x80000000.
  return uint64_t(layer.index()) << 32 | (uint32_t(order) ^ 1u << 31);
}

// A crowd of figures is thousands of small objects all over the memory, and waiting for each in turn takes
// longer than all that is done with them.
void FetchAhead(const Object& object) {
  constexpr size_t cacheLine = 64;
  for (const Component* component : object.components()) __builtin_prefetch(component);
  for (const Object* child : object.children())
    for (size_t at = 0; at < sizeof(Object); at += cacheLine)
      __builtin_prefetch(reinterpret_cast<const char*>(child) + at);
}

}  // namespace

// Six layers need 3 bits, the order 32 and the tree count 29, which fills the 64. So the layer
// decides first, then the order, then who asked earlier; the count must stay below 2^29.
uint64_t DrawOrder::Place(SortingLayer layer, int order) { return Rank(layer, order) << 29 | ++tree; }

void DrawOrder::Collect() {
  tree = 0;
  items.clear();
  open.clear();
  finished.clear();
  masks.clear();
  sorted.clear();
  groups.assign(1, {0, 0});  // the first is no group
  shapes.assign(1, {});      // the first is no shape
  auto scenes = Scene::All();
  scenes.push_back(Scene::Kept());
  for (Scene* scene : scenes)
    for (Object* root : scene->roots()) Visit(*root, {});
  // Even when nothing joined, this pushes an empty group, so open[0] exists.
  FinishGroup(0, 0);
  Flatten(open[0]);
}

void DrawOrder::Visit(Object& object, Surroundings around) {
  if (!object.active()) return;
  FetchAhead(object);
  size_t first = visuals.size();
  for (Component* component : object.components())
    if (Visual* visual = component->visual(); visual && visual->running()) visuals.push_back(visual);
  size_t last = visuals.size(), begin = open.size();
  int group = around.group;
  // All visuals of the object surround before the first one joins, so what one changes in `around`
  // holds for its neighbours too, whatever their order. Indices are used because nested visits
  // grow the same vector.
  for (size_t i = first; i < last; ++i) visuals[i]->Surround(*this, around);
  for (size_t i = first; i < last; ++i) visuals[i]->Join(*this, around);
  Surroundings below = around;
  below.shape = around.shapeBelow;
  for (Object* child : object.children()) Visit(*child, below);
  // Comes after the children, whose entries from `begin` on are searched for the rearmost, and
  // before FinishGroup folds those into one.
  for (size_t i = first; i < last; ++i) visuals[i]->JoinBehind(*this, around, begin);
  if (around.group != group) FinishGroup(begin, groups[around.group].place);
  visuals.resize(first);
}

void DrawOrder::Add(Drawable& drawable, uint64_t place, const Surroundings& around) {
  tree += 4;  // leaves room for what joins behind
  open.push_back({place, tree, int(items.size())});
  items.push_back({&drawable, place, around});
}

void DrawOrder::AddBehind(Drawable& drawable, const Surroundings& around, size_t below) {
  auto rearmost = std::min_element(open.begin() + below, open.end());
  if (rearmost == open.end()) return Add(drawable, Place({}, 0), around);
  // Same place, one less in the tree: behind an entry at 9 this takes 8, still in front of one at
  // 5.
  open.push_back({rearmost->place, rearmost->tree - 1, int(items.size())});
  items.push_back({&drawable, open.back().place, around});
}

void DrawOrder::AddMask(SpriteMask& mask, const Surroundings& around) {
  // Ranks leave out the tree count, so a range compares by layer and order alone.
  masks.push_back({&mask, around.group, Rank(mask.backSortingLayer, mask.backSortingOrder),
                   Rank(mask.frontSortingLayer, mask.frontSortingOrder)});
}

int DrawOrder::AddShape(Object* object, const Surroundings& around) {
  shapes.push_back({object->GetAll<Drawable>(), around.shape, around.clip});
  return int(shapes.size() - 1);
}

int DrawOrder::BeginGroup(uint64_t place, const Surroundings& around) {
  groups.push_back({place, around.group});
  return int(groups.size() - 1);
}

// What joined since then becomes one thing, in its final order. A dressed figure is dozens of groups with a
// single thing in them, which needs no list of its own.
void DrawOrder::FinishGroup(size_t begin, uint64_t place) {
  tree += 4;
  if (open.size() == begin + 1) {
    // The entry keeps its item or range and only moves to the group's place. The item's own place
    // stays as it was, for Masks.
    open.back().place = place;
    open.back().tree = tree;
    return;
  }
  std::sort(open.begin() + begin, open.end());
  // With `begin` at 2 and five open entries, three move to `finished` and `open` ends with three,
  // the last of which stands for the group.
  int first = int(finished.size());
  finished.insert(finished.end(), open.begin() + begin, open.end());
  open.resize(begin);
  open.push_back({place, tree, first, int(finished.size())});
}

void DrawOrder::Flatten(const Entry& entry) {
  // A negative `last` marks a single item, whose index is in `first`.
  if (entry.last < 0) return sorted.push_back(entry.first);
  for (int i = entry.first; i < entry.last; ++i) Flatten(finished[i]);
}

// A mask's range is meant among the things beside it: one in a group of its own counts with that group's
// order.
bool DrawOrder::Masks(const Mask& mask, const Item& item) const {
  // Climbs from the item's group outwards until it meets the mask's. Reaching 0 before that means
  // the item is not within the mask's group.
  uint64_t place = item.place;
  for (int group = item.around.group; group != mask.group; group = groups[group].outer) {
    if (group == 0) return false;
    place = groups[group].place;
  }
  // The back is exclusive and the front inclusive: a range from 0 to 5 on one layer masks the
  // orders 1 to 5.
  return !mask.mask->customRange || (Rank(place) > mask.back && Rank(place) <= mask.front);
}

bool DrawOrder::IsCutOut(const Item& item) {
  return item.around.shape && item.drawable->maskMode == MaskMode::Outside && item.drawable->isInterface();
}

// No value means that the item is hidden altogether; an empty list means that it is drawn without
// tests.
std::optional<std::vector<DrawList::MaskTest>> DrawOrder::TestsOf(const Item& item, DrawList& list) const {
  MaskMode mode = item.drawable->maskMode;
  bool isInterface = item.drawable->isInterface();
  std::vector<DrawList::MaskTest> tests;
  for (int shape = item.around.shape; shape; shape = shapes[shape].outer) {
    bool cutsOut = IsCutOut(item) && shape == item.around.shape;
    tests.push_back({list.AddShape(shapes[shape].drawables), !cutsOut});
  }
  if (mode == MaskMode::Always || isInterface) return tests;

  std::vector<Drawable*> found;
  for (const Mask& mask : masks)
    if (Masks(mask, item)) found.push_back(mask.mask);
  // The masks that reach the item share one shape and so one test. Without any, Inside leaves
  // nothing to see and Outside needs no test.
  if (!found.empty()) {
    tests.push_back({list.AddShape(found), mode == MaskMode::Inside});
  } else if (mode == MaskMode::Inside) {
    return {};
  }
  return tests;
}

void DrawOrder::Draw(const Camera& camera, DrawList& list) const {
  list.toPixels = camera.toPixels();
  list.Begin(camera.view());
  static const auto white = std::make_shared<Texture>(1, 1, std::vector<uint8_t>(4, 255));
  if (camera.background.a > 0) list.AddQuad({}, camera.view(), {white, {0, 0, 1, 1}, camera.background});
  float eye = camera.object()->position().z;
  constexpr size_t ahead = 8;  // so far the memory is asked for early, as in FetchAhead
  for (size_t i = 0; i < sorted.size(); ++i) {
    if (i + ahead < sorted.size()) __builtin_prefetch(&items[sorted[i + ahead]].drawable->sortingOrder);
    const Item& item = items[sorted[i]];
    Object* object = item.drawable->object();
    if (!camera.layers.Has(object->renderLayer)) continue;
    float depth = object->toWorld().tz - eye;
    if (depth < camera.nearClip || depth > camera.farClip) continue;
    auto tests = TestsOf(item, list);
    if (!tests) continue;
    Surroundings around = item.around;
    // The clip around the hole replaces the item's own, which could cut away just what lies
    // outside the shape.
    if (IsCutOut(item)) around.clip = shapes[around.shape].clipAround;
    list.Enter(*item.drawable, around, std::move(*tests));
    Lifecycle::Guard([&] { item.drawable->Draw(list); });
  }
  list.Finish();
}

}  // namespace engine
