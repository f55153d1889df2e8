#include "engine/scene/Object.h"

#include <numbers>

#include "engine/scene/Lifecycle.h"
#include "engine/scene/Scene.h"

namespace engine {

Object* Object::New(std::string name, Object* parent) {
  std::unique_ptr<Object> made(new Object(std::move(name)));
  Object* object = made.get();
  object->Attach(std::move(made), parent, parent ? nullptr : Scene::Active());
  return object;
}

std::unique_ptr<Object> Object::NewTemplate(std::string name) {
  return std::unique_ptr<Object>(new Object(std::move(name)));
}

Object::~Object() = default;

std::unique_ptr<Object> Object::CopyTemplate() const {
  auto made = Duplicate();
  FillTwins();
  ForgetTwins();
  return made;
}

Object* Object::Copy(Object* parent) const {
  auto made = CopyTemplate();
  if (finishCopy && !scene()) finishCopy(*made);
  Object* object = made.get();
  object->Attach(std::move(made), parent, parent ? nullptr : Scene::Active());
  return object;
}

std::unique_ptr<Object> Object::Duplicate() const {
  auto copy = NewTemplate(name);
  twin = copy.get();
  copy->tag = tag;
  copy->renderLayer = renderLayer;
  copy->on = on;
  copy->placed = placed;
  copy->rotated = rotated;
  copy->scaled = scaled;
  if (frame) copy->frame = std::make_unique<Box>(*frame);
  for (auto& part : parts) {
    auto made = part->type().make();
    part->twin = made.get();
    made->owner = copy.get();
    made->on = part->on;
    copy->parts.push_back(std::move(made));
  }
  for (auto& child : below) {
    copy->below.push_back(child->Duplicate());
    copy->below.back()->above = copy.get();
  }
  return copy;
}

void Object::FillTwins() const {
  for (auto& part : parts)
    for (auto& field : part->type().fields) field.type->copy(field.at(*part->twin), field.at(*part));
  for (auto& child : below) child->FillTwins();
}
void Object::ForgetTwins() const {
  twin = nullptr;
  for (auto& part : parts) part->twin = nullptr;
  for (auto& child : below) child->ForgetTwins();
}
Object* detail::TwinOf(Object* object) { return object && object->twin ? object->twin : object; }

void Object::Destroy() {
  if (gone) return;
  gone = true;
  UpdateLive();
  EndAll();
  if (auto self = Detach()) Lifecycle::FreeLater(std::move(self));
}

void Object::DestroyAfter(float seconds) {
  Routines::CallLater(this, "Destroy", {seconds}, [this] { Destroy(); });
}

void Object::EndAll() {
  gone = true;
  for (size_t i = 0; i < parts.size(); ++i)
    if (!std::exchange(parts[i]->gone, true)) Lifecycle::End(*parts[i]);
  for (size_t i = 0; i < below.size(); ++i) below[i]->EndAll();
  Perish();
}

void Object::SetRenderLayer(int layer) {
  renderLayer = layer;
  for (auto& child : below) child->SetRenderLayer(layer);
}

Object* Object::root() {
  Object* object = this;
  while (object->above) object = object->above;
  return object;
}
Scene* Object::scene() const { return above ? above->scene() : home; }

Object* Object::child(std::string_view path) const {
  const Object* object = this;
  while (object) {
    auto end = std::min(path.find('/'), path.size());
    auto& children = object->below;
    auto found = std::find_if(children.begin(), children.end(),
                              [&](auto& c) { return c->name == path.substr(0, end); });
    if (found == children.end()) return nullptr;
    if (end == path.size()) return found->get();
    object = found->get();
    path.remove_prefix(end + 1);
  }
  return nullptr;
}

Object* Object::FindBelow(std::string_view wanted) const {
  for (auto& child : below) {
    if (child->name == wanted) return child.get();
    if (Object* found = child->FindBelow(wanted)) return found;
  }
  return nullptr;
}
Object* Object::FindBelowWithTag(std::string_view wanted) const {
  for (auto& child : below) {
    if (child->tag == wanted) return child.get();
    if (Object* found = child->FindBelowWithTag(wanted)) return found;
  }
  return nullptr;
}

bool Object::IsBelow(const Object* ancestor) const {
  for (auto* object = this; object; object = object->above)
    if (object == ancestor) return true;
  return false;
}

void Object::SetParent(Object* parent, bool keepWorldPlacement) {
  assert(!parent || !parent->IsBelow(this));
  if (parent == above || gone) return;
  Affine was = toWorld();
  Scene* scene = this->scene();
  Attach(Detach(), parent, scene);
  if (!keepWorldPlacement) return;
  // The same picture from the new parent: its scale and turn, then its place.
  Affine inner = above ? above->toWorld().Inverse() * was : was;
  float width = std::hypot(inner.a, inner.b);
  float degrees = 180 / std::numbers::pi_v<float>;
  bool mirrored = inner.Determinant() < 0;
  rotated = {0, 0, std::atan2(mirrored ? -inner.b : inner.b, mirrored ? -inner.a : inner.a) * degrees};
  scaled = {mirrored ? -width : width, width ? std::abs(inner.Determinant()) / width : 0, scaled.z};
  SetPosition({was.tx, was.ty, was.tz});
}

Object* Object::Adopt(std::unique_ptr<Object> child) {
  Object* object = child.get();
  object->Attach(std::move(child), this, nullptr);
  return object;
}

std::unique_ptr<Object> Object::Detach() {
  if (!above && !home) return nullptr;
  auto& siblings = above ? above->below : home->tops;
  auto self = std::find_if(siblings.begin(), siblings.end(), [this](auto& s) { return s.get() == this; });
  auto taken = std::move(*self);
  siblings.erase(self);
  above = nullptr;
  home = nullptr;
  return taken;
}

void Object::Attach(std::unique_ptr<Object> self, Object* parent, Scene* scene) {
  assert(self && (parent || scene) && "templates join the tree by Adopt or Copy");
  above = parent;
  home = parent ? nullptr : scene;
  auto& siblings = parent ? parent->below : scene->tops;
  siblings.push_back(std::move(self));
  Moved();
  UpdateLive();
}

int Object::siblingIndex() const {
  if (!above && !home) return 0;
  auto& siblings = above ? above->below : home->tops;
  return int(std::find_if(siblings.begin(), siblings.end(), [this](auto& s) { return s.get() == this; }) -
             siblings.begin());
}
void Object::SetSiblingIndex(int index) {
  if (!above && !home) return;
  auto& siblings = above ? above->below : home->tops;
  int now = siblingIndex(), to = std::clamp(index, 0, int(siblings.size()) - 1);
  auto first = siblings.begin();
  if (now < to) std::rotate(first + now, first + now + 1, first + to + 1);
  if (to < now) std::rotate(first + to, first + now, first + now + 1);
}

void Object::SetActive(bool active) {
  if (on == active) return;
  on = active;
  UpdateLive();
}

namespace {

// Parents first when they come to life, last when they go.
void GatherComponents(const Object& object, std::vector<Component*>& all) {
  auto gatherOwn = [&] {
    for (Component* component : object.components()) all.push_back(component);
  };
  if (object.active()) gatherOwn();
  for (Object* child : object.children()) GatherComponents(*child, all);
  if (!object.active()) gatherOwn();
}

}  // namespace

// Everything below is marked before the first callback. Callbacks may change the tree and the activity under
// our feet: whoever is there now gets its turn, if it still wants one.
void Object::UpdateLive() {
  bool before = live;
  UpdateLiveQuietly();
  if (live == before) return;
  if (live) return StartBelow();
  std::vector<Component*> all;
  GatherComponents(*this, all);
  for (Component* c : all)
    if (!c->owner->live) Lifecycle::Stop(*c);
}

void Object::UpdateLiveQuietly() {
  bool now = on && !gone && (above ? above->live : home != nullptr);
  if (now == live) return;
  live = now;
  for (auto& child : below) child->UpdateLiveQuietly();
}

// All are created before the first is enabled.
void Object::StartBelow() {
  std::vector<Component*> all;
  GatherComponents(*this, all);
  for (auto step : {Lifecycle::Create, Lifecycle::Start})
    for (Component* c : all)
      if (c->owner->live) step(*c);
}

Component* Object::Add(const ComponentClass& type) {
  assert(type.make && "an abstract component");
  parts.push_back(type.make());
  Component* component = parts.back().get();
  component->owner = this;
  if (live) Lifecycle::Start(*component);
  return component;
}

void Object::Send(std::string_view operation, const Argument& argument) {
  if (!live) return;
  std::vector<Ref<Component>> receivers;
  for (Component* component : GetAllBelow<Component>())
    if (component->type().FindOperation(operation)) receivers.push_back(component);
  for (auto& receiver : receivers)
    if (receiver) Lifecycle::Guard([&] { receiver->CallIfKnown(operation, argument); });
}

// ---- placement

namespace {

// Where the pivot lies without any anchored position, in the parent's space.
Vector2 AnchorPoint(const Box& box, const Object* parent) {
  if (!parent || !parent->hasBox()) return {};
  Rect outer = parent->localBox();
  Vector2 at = box.anchorMin + (box.anchorMax - box.anchorMin) * box.pivot;
  return outer.Min() + outer.Size() * at;
}

}  // namespace

Vector3 Object::localPosition() const {
  if (!frame) return placed;
  return {AnchorPoint(*frame, above) + frame->anchoredPosition, placed.z};
}
void Object::SetLocalPosition(Vector3 position) {
  placed = position;
  if (frame) frame->anchoredPosition = Vector2(position) - AnchorPoint(*frame, above);
  Moved();
}
Vector3 Object::position() const {
  const Affine& m = toWorld();
  return {m.tx, m.ty, m.tz};
}
void Object::SetPosition(Vector3 position) {
  if (!above) return SetLocalPosition(position);
  SetLocalPosition({above->ToLocal(position), position.z - above->position().z});
}
void Object::SetLocalRotation(Vector3 degrees) {
  rotated = degrees;
  Moved();
}
void Object::SetLocalScale(Vector3 scale) {
  scaled = scale;
  Moved();
}

Affine Object::LocalMatrix() const {
  constexpr float radians = std::numbers::pi_v<float> / 180;
  Vector3 at = localPosition();
  Affine m{scaled.x, 0, 0, scaled.y, 0, 0, 0};
  // Turns about x and y only squeeze and mirror what lies in the plane.
  if (rotated.y != 0) m.a *= std::cos(rotated.y * radians);
  if (rotated.x != 0) m.d *= std::cos(rotated.x * radians);
  if (rotated.z != 0) {
    float c = std::cos(rotated.z * radians), s = std::sin(rotated.z * radians);
    m = Affine{c, s, -s, c, 0, 0, 0} * m;
  }
  m.tx = at.x;
  m.ty = at.y;
  m.tz = at.z;
  return m;
}

void Object::Refresh() const {
  if (fresh) return;
  if (above) above->Refresh();
  extent = frame ? frame->sizeDelta : Vector2();
  if (frame && above && above->frame) extent += (frame->anchorMax - frame->anchorMin) * above->extent;
  fresh = true;  // the local position of children needs the extent
  world = above ? above->world * LocalMatrix() : LocalMatrix();
}
const Affine& Object::toWorld() const {
  Refresh();
  return world;
}
Vector2 Object::size() const {
  Refresh();
  return extent;
}
void Object::Moved() {
  if (!fresh) return;
  fresh = false;
  for (auto& child : below) child->Moved();
}

Rect Object::localBox() const {
  Vector2 s = size(), pivot = box().pivot;
  return {-s.x * pivot.x, -s.y * pivot.y, s.x, s.y};
}
const Box& Object::box() const {
  static const Box none;
  return frame ? *frame : none;
}
void Object::SetBox(const Box& box) {
  if (!frame) frame = std::make_unique<Box>();
  *frame = box;
  Moved();
}
void Object::SetAnchoredPosition(Vector2 position) {
  Box changed = box();
  changed.anchoredPosition = position;
  SetBox(changed);
}
void Object::SetSizeDelta(Vector2 delta) {
  Box changed = box();
  changed.sizeDelta = delta;
  SetBox(changed);
}
void Object::SetSize(Vector2 size) {
  Vector2 spanned = above && above->frame ? (box().anchorMax - box().anchorMin) * above->size() : Vector2();
  SetSizeDelta(size - spanned);
}
void Object::SetPivot(Vector2 pivot) {
  Vector2 at = LocalMatrix()((pivot - box().pivot) * size());
  Box changed = box();
  changed.pivot = pivot;
  SetBox(changed);
  SetLocalPosition({at, placed.z});
}

}  // namespace engine
