/*
 * Keeps the switched-on cameras and has each fill its own DrawList when the loop calls LookAll;
 * the world is collected once for all of them. HitsAt and ObjectsAt search those lists, so they
 * answer for what was last drawn, not for changes since.
 */
#include "engine/draw/Camera.h"

#include "engine/draw/DrawOrder.h"
#include "engine/draw/Renderer.h"
#include "engine/scene/Loop.h"
#include "engine/system/Screen.h"

namespace engine {

namespace {

std::vector<Camera*> switchedOn;

// Exists for its initializer, which registers LookAll before main starts.
[[maybe_unused]] const bool cameraJoined = (Loop::Draw().Add(&forever, Camera::LookAll), true);

}  // namespace

void Camera::OnEnabled() { switchedOn.push_back(this); }
void Camera::OnDisabled() { std::erase(switchedOn, this); }

Vector2 Camera::pixels() const {
  return target ? Vector2(float(target->width()), float(target->height())) : Screen::Size();
}

Affine Camera::toPixels() const {
  Vector2 size = pixels();
  // A halfHeight of 240 on 960 pixels gives 960 / 480 = 2 pixels for each unit of the world.
  float scale = size.y / (2 * halfHeight);
  Vector3 at = object()->position();
  return {scale, 0, 0, scale, size.x / 2 - at.x * scale, size.y / 2 - at.y * scale, 0};
}

Rect Camera::view() const {
  Vector2 size = pixels();
  return toPixels().Inverse().Bounds({0, 0, size.x, size.y});
}

std::vector<Camera*> Camera::All() {
  auto all = switchedOn;
  std::stable_sort(all.begin(), all.end(), [](Camera* a, Camera* b) {
    // false sorts before true, so cameras with a target come first; at equal depth the one
    // switched on earlier stays in front.
    return std::pair(!a->target, a->depth) < std::pair(!b->target, b->depth);
  });
  return all;
}

Camera* Camera::Main() {
  auto all = All();
  auto main = std::find_if(all.begin(), all.end(), [](Camera* c) { return !c->target; });
  return main == all.end() ? nullptr : *main;
}

void Camera::LookAll() {
  if (switchedOn.empty()) return;
  static DrawOrder order;
  order.Collect();
  for (Camera* camera : switchedOn) order.Draw(*camera, camera->list);
}

void Camera::Render() {
  DrawOrder order;
  order.Collect();
  order.Draw(*this, list);
  if (auto* renderer = Renderer::Current()) renderer->Draw(*this);
}

std::vector<Camera::Hit> Camera::HitsAt(Vector2 pixel) {
  std::vector<Hit> hits;
  auto all = All();
  // The last to draw lies on top, hence backwards.
  for (size_t i = all.size(); i-- > 0;)
    if (!all[i]->target)
      for (auto& hit : all[i]->list.HitsAt(all[i]->list.toPixels.Inverse()(pixel)))
        hits.push_back({hit.object, all[i]});
  return hits;
}

std::vector<Ref<Object>> Camera::ObjectsAt(Vector2 world) {
  std::vector<Ref<Object>> objects;
  auto all = All();
  for (size_t i = all.size(); i-- > 0;)
    if (!all[i]->target)
      for (auto& hit : all[i]->list.HitsAt(world))
        if (!hit.isInterface) objects.push_back(hit.object);
  return objects;
}

}  // namespace engine
