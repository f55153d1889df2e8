/*
 * Answers what is on screen and where, from the live scene. Find takes a path apart in FindBelow,
 * which gets its candidates from Matching and tries the rest of the path beneath them. ScreenBox
 * and ClipOf turn an object into pixels, and PointOn looks there for a point at which Meets finds
 * it uncovered. Nothing is remembered between calls, so each answer holds for the moment, and the
 * pointers only while the objects exist.
 */
#include "tests/samples/driver/Sight.h"

#include "engine/draw/Camera.h"
#include "engine/draw/Canvas.h"
#include "engine/draw/HitBox.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/system/Screen.h"
#include "ui/framework/WindowsMain.h"

using namespace engine;
using stelmaran::WindowsMain;

namespace driver {

namespace {

using Objects = std::vector<Object*>;

// An inactive object hides all that lies below it. Parents come before their children, and
// FindBelow relies on this order when it takes the last match as the newest.
void CollectActive(Object* object, Objects& all) {
  if (!object->active()) return;
  all.push_back(object);
  for (Object* child : object->children()) CollectActive(child, all);
}

Objects AllBelow(Object* above) {
  Objects all;
  if (above) {
    for (Object* child : above->children()) CollectActive(child, all);
    return all;
  }
  auto scenes = Scene::All();
  scenes.push_back(Scene::Kept());
  for (Scene* scene : scenes)
    for (Object* root : scene->roots()) CollectActive(root, all);
  return all;
}

std::string ShownText(const Object& object) {
  auto* text = object.Get<Text>();
  return text && text->running() ? RichText(text->text, text->richText).shown : "";
}

bool ShowsPicture(const Object& object, std::string_view name) {
  auto* image = object.Get<Image>();
  auto* renderer = object.Get<SpriteRenderer>();
  auto sprite = image ? image->sprite : renderer ? renderer->sprite : nullptr;
  // The slash asks for the whole last part of the name: Cheese fits food/Cheese, but not
  // food/BlueCheese.
  return sprite && sprite->name.ends_with(fmt::format("/{}", name));
}

// Those that show just that, else those that show it among other words.
Objects Showing(Objects all, std::string_view what) {
  // A second list, because both searches start from everything: "Sell" means the button that says
  // just that, and "Sell all" only if there is none. The wider search looks at texts, not at
  // pictures.
  Objects exact = all;
  std::erase_if(exact, [&](Object* one) { return ShownText(*one) != what && !ShowsPicture(*one, what); });
  std::erase_if(all, [&](Object* one) { return ShownText(*one).find(what) == std::string::npos; });
  return exact.empty() ? all : exact;
}

// Leaves out what is scrolled out of its list, then sorts from the top down and from left to
// right. Heights are rounded to pixels, so 200.2 and 199.8 are one row. Counting begins at 1; a 0
// or a number too high finds nothing.
Objects Counted(Objects all, size_t number) {
  std::erase_if(all, [](Object* one) { return !ClipOf(*one).Contains(ScreenBox(*one).Center()); });
  std::ranges::stable_sort(all, {}, [](Object* one) {
    Vector2 middle = ScreenBox(*one).Center();
    return std::pair(-std::lround(middle.y), middle.x);
  });
  return number >= 1 && number <= all.size() ? Objects{all[number - 1]} : Objects{};
}

Objects Matching(std::string_view part, Object* above) {
  // For "row[2]" this first matches "row", then takes the second. As the inner part is matched by
  // the same function, "=Cheese[2]" works too. Without a number after the bracket, std::stoul
  // throws.
  if (size_t open = part.rfind('['); open != part.npos && part.ends_with(']'))
    return Counted(Matching(part.substr(0, open), above), std::stoul(std::string(part.substr(open + 1))));
  Objects all = AllBelow(above);
  if (part.starts_with('=')) return Showing(std::move(all), part.substr(1));
  std::erase_if(all, [&](Object* one) { return one->name != part; });
  return all;
}

Object* FindBelow(std::string_view path, Object* above) {
  size_t end = std::min(path.find('/'), path.size());
  std::string_view part = path.substr(0, end), rest = path.substr(std::min(end + 1, path.size()));
  Objects matches = Matching(part, above);
  for (Object* match : matches | std::views::reverse) {
    if (rest.empty()) return match;
    // After a name, only the match itself is searched for the rest. After a "=" part the search
    // climbs from the match to just below the starting point: for "=Cheese/buyBtn" the label holds
    // no button, but the row around it does. If nothing is found, the next older match gets its
    // turn.
    Object* last = part.starts_with('=') ? above : match->parent();
    for (Object* around = match; around != last; around = around->parent())
      if (Object* found = FindBelow(rest, around)) return found;
  }
  return nullptr;
}

// A label takes no pointer itself; the row or button that it is written on does.
bool Meets(const Object& object, Vector2 point) {
  Object* top = TopAt(point);
  if (!top || !WholeScreen().Contains(point) || !ClipOf(object).Contains(point)) return false;
  if (top->IsBelow(&object) || object.IsBelow(top)) return true;
  // So a text counts as met when something else in the same window lies on top at that point. What
  // is selectable itself gets no such leave, since it must be hit directly.
  bool isLabel = object.Get<Text>() || (object.Get<Image>() && !object.Get<Image>()->catches);
  return isLabel && !object.Get<Selectable>() &&
         top->GetAbove<WindowsMain>() == object.GetAbove<WindowsMain>();
}

}  // namespace

Object* Find(std::string_view path) { return FindBelow(path, nullptr); }
Objects ActiveObjects() { return AllBelow(nullptr); }

std::string PathOf(const Object& object) {
  std::string path = object.name.empty() ? "?" : object.name;
  const Object* above = object.parent();
  while (above && above->name.empty()) above = above->parent();
  auto* window = object.GetAbove<WindowsMain>();
  const Object* outer = window ? window->object() : nullptr;
  if (outer == &object) return path;
  // Names the nearest parent with a name and skips the levels between it and the window, so two
  // objects may share a path.
  if (above && above != outer) path = above->name + "/" + path;
  return outer ? outer->name + "/" + path : path;
}

Rect WholeScreen() { return Rect::Between({}, Screen::Size()); }

Rect ToScreen(const Object& object, Rect world) {
  auto cameras = Camera::All();
  for (Camera* camera : cameras | std::views::reverse)
    if (!camera->target && camera->layers.Has(object.renderLayer)) return camera->toPixels().Bounds(world);
  return {};
}

// Without a box of its own, an object takes that of a hit box below it, and failing that its bare
// position, as a box without size.
Rect ScreenBox(const Object& object) {
  if (object.hasBox()) return ToScreen(object, object.worldBox());
  if (auto* box = object.GetBelow<HitBox>()) return ToScreen(object, box->bounds());
  return ToScreen(object, Rect::Between(object.position(), object.position()));
}

Rect ClipOf(const Object& object) {
  // Starts without limits and is narrowed by every running clip box from the object upwards, its
  // own included; a list within a list shows only what both let through.
  Rect clip = everywhere;
  for (const Object* around = &object; around; around = around->parent())
    if (auto* box = around->Get<ClipBox>(); box && box->running())
      clip = clip.Intersection(ScreenBox(*around));
  return clip;
}

Object* TopAt(Vector2 point) {
  auto hits = Camera::HitsAt(point);
  return hits.empty() ? nullptr : hits.front().object.get();
}

std::optional<Vector2> PointOn(const Object& object) {
  Rect box = ScreenBox(object);
  // Tries nine points, the middle first. In a box 100 wide and 40 high these are (50, 20), (25,
  // 20), (75, 20), then (50, 10) and so on, so a half-covered button can still be reached.
  for (float y : {0.5f, 0.25f, 0.75f})
    for (float x : {0.5f, 0.25f, 0.75f})
      if (Vector2 point = box.Min() + box.Size() * Vector2(x, y); Meets(object, point)) return point;
  return {};
}

bool TakesInput(const Object& object) {
  auto* window = object.GetAbove<WindowsMain>();
  if (window && (window->scrollingIn || window->scrollingOut)) return false;
  for (const Object* around = &object; around; around = around->parent())
    if (auto* group = around->Get<GroupAlpha>(); group && group->enabled() && !group->interactable)
      return false;
  return true;
}

// What was opened last comes first.
std::string ScreenSays() {
  std::string said;
  auto texts = Scene::FindComponents<Text>();
  // The length is checked before a text is added, so the last one may go somewhat beyond 1200.
  // Each text is cut to 100 characters.
  for (Text* text : texts | std::views::reverse)
    if (!text->text.empty() && said.size() < 1200 && WholeScreen().Overlaps(ScreenBox(*text->object())))
      said += fmt::format("\n    {}: {:.100}", PathOf(*text->object()), ShownText(*text->object()));
  return said;
}

}  // namespace driver
