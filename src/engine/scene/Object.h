#pragma once
#include <memory>
#include <ranges>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/Math.h"
#include "engine/scene/Component.h"

namespace engine {

class Scene;

// Where an object's box lies in its parent's: anchors are parts of the parent's box, the size is what the
// anchors span plus sizeDelta, and anchoredPosition is the pivot's distance from its place between the
// anchors.
struct Box {
  Vector2 anchorMin{0.5f, 0.5f}, anchorMax{0.5f, 0.5f}, pivot{0.5f, 0.5f};
  Vector2 anchoredPosition, sizeDelta;
  friend bool operator==(const Box&, const Box&) = default;
};

// A node of the scene tree: a name, a place, components and children, which it owns. Destroyed, it reads as
// none in every reference and query at once; its memory goes at the end of the frame, so running code may
// finish.
class Object final : public Mortal {
 public:
  // Below a parent, else at the root of the active scene.
  static Object* New(std::string name = "", Object* parent = nullptr);
  // A template belongs to no scene and does nothing; it is only there to be copied.
  static std::unique_ptr<Object> NewTemplate(std::string name = "");
  ~Object() override;

  // A copy of the whole tree with the same local placement. Its components are created before this returns.
  Object* Copy(Object* parent = nullptr) const;
  std::unique_ptr<Object> CopyTemplate() const;  // the same as a template
  void Destroy();
  void DestroyAfter(float seconds);

  std::string name, tag;
  int renderLayer = 0;             // which cameras see it
  void SetRenderLayer(int layer);  // of the whole tree

  // Tree
  Object* parent() const { return above; }
  Object* root();
  static inline void (*finishCopy)(Object&) = nullptr;  // sees each copy of a template before it lives
  Scene* scene() const;                                 // none for templates
  int childCount() const { return int(below.size()); }
  Object* child(int index) const { return index >= 0 && index < childCount() ? below[index].get() : nullptr; }
  Object* child(std::string_view path) const;            // "Views/ItemIconColor"
  Object* FindBelow(std::string_view name) const;        // the first descendant of that name, depth first
  Object* FindBelowWithTag(std::string_view tag) const;  // the first descendant with that tag
  bool IsBelow(const Object* ancestor) const;            // also itself
  auto children() const { return below | std::views::transform(&std::unique_ptr<Object>::get); }
  std::vector<Object*> childList() const { return {children().begin(), children().end()}; }
  void SetParent(Object* parent, bool keepWorldPlacement = false);
  Object* Adopt(std::unique_ptr<Object> child);  // a template joins the tree and comes to life
  int siblingIndex() const;
  void SetSiblingIndex(int index);
  void SetFirst() { SetSiblingIndex(0); }
  void SetLast() { SetSiblingIndex(1 << 30); }

  bool activeSelf() const { return on; }
  bool active() const { return live; }  // with all its parents, in a scene
  void SetActive(bool active);

  // Components
  Component* Add(const ComponentClass& type);
  template <class T>
  T* Add() {
    return static_cast<T*>(Add(T::StaticClass()));
  }
  template <class T>
  T* Get() const;
  template <class T>
  T* GetOrAdd();
  template <class T>
  T* GetBelow(bool withInactive = false) const;  // on itself or below, in tree order
  template <class T>
  T* GetAbove() const;  // on itself or the nearest ancestor that has one
  template <class T>
  std::vector<T*> GetAll() const;
  template <class T>
  std::vector<T*> GetAllBelow(bool withInactive = false) const;
  auto components() const { return parts | std::views::transform(&std::unique_ptr<Component>::get); }
  // Every component here and below with an operation of that name runs it; inactive objects don't hear it.
  void Send(std::string_view operation, const Argument& argument = {});

  // Placement. Angles are degrees; a half turn about y shows the mirrored back.
  Vector3 localPosition() const;
  void SetLocalPosition(Vector3 position);
  Vector3 position() const;  // in the world
  void SetPosition(Vector3 position);
  Vector3 localRotation() const { return rotated; }
  void SetLocalRotation(Vector3 degrees);
  Vector3 localScale() const { return scaled; }
  void SetLocalScale(Vector3 scale);
  void SetLocalScale(float scale) { SetLocalScale({scale, scale, scale}); }
  const Affine& toWorld() const;
  Vector2 ToWorld(Vector2 local) const { return toWorld()(local); }
  Vector2 ToLocal(Vector2 world) const { return toWorld().Inverse()(world); }

  // The box, for objects of the interface. Setting any of it gives an object its box.
  bool hasBox() const { return frame != nullptr; }
  const Box& box() const;
  void SetBox(const Box& box);
  void SetAnchoredPosition(Vector2 position);
  void SetSizeDelta(Vector2 delta);
  void SetSize(Vector2 size);    // whatever the anchors are
  void SetPivot(Vector2 pivot);  // the box stays where it is
  Vector2 size() const;
  Rect localBox() const;  // around the pivot
  Rect worldBox() const { return toWorld().Bounds(localBox()); }

 private:
  friend class Component;
  friend class Lifecycle;
  friend class Scene;
  friend Object* detail::TwinOf(Object*);

  explicit Object(std::string name) : name(std::move(name)) {}
  std::unique_ptr<Object> Detach();
  void Attach(std::unique_ptr<Object> self, Object* parent, Scene* scene);
  Affine LocalMatrix() const;
  void Refresh() const;  // world placement and size
  void Moved();          // they must be computed again, here and below
  void UpdateLive();     // after a change of activity, parent or scene
  void UpdateLiveQuietly();
  void StartBelow();
  void EndAll();  // here and below: the last callbacks, then every reference reads none
  std::unique_ptr<Object> Duplicate() const;
  void FillTwins() const;
  void ForgetTwins() const;

  Object* above = nullptr;
  Scene* home = nullptr;  // only roots know theirs
  std::vector<std::unique_ptr<Object>> below;
  std::vector<std::unique_ptr<Component>> parts;
  bool on = true, live = false, gone = false;

  Vector3 placed, rotated, scaled{1, 1, 1};
  std::unique_ptr<Box> frame;
  mutable Affine world;
  mutable Vector2 extent;
  mutable bool fresh = false;  // world and extent hold; never true below an object where it is false
  mutable Object* twin = nullptr;
};

template <class T>
T* Object::Get() const {
  for (auto& part : parts)
    if (!part->gone)
      if (auto* found = dynamic_cast<T*>(part.get())) return found;
  return nullptr;
}
template <class T>
T* Object::GetOrAdd() {
  T* found = Get<T>();
  return found ? found : Add<T>();
}
template <class T>
std::vector<T*> Object::GetAll() const {
  std::vector<T*> all;
  for (auto& part : parts)
    if (!part->gone)
      if (auto* found = dynamic_cast<T*>(part.get())) all.push_back(found);
  return all;
}
template <class T>
T* Object::GetBelow(bool withInactive) const {
  if (!live && !withInactive) return nullptr;
  if (T* found = Get<T>()) return found;
  for (auto& child : below)
    if (T* found = child->GetBelow<T>(withInactive)) return found;
  return nullptr;
}
template <class T>
std::vector<T*> Object::GetAllBelow(bool withInactive) const {
  std::vector<T*> all;
  auto visit = [&](const Object& object, auto& self) -> void {
    if (!object.live && !withInactive) return;
    for (T* found : object.GetAll<T>()) all.push_back(found);
    for (auto& child : object.below) self(*child, self);
  };
  visit(*this, visit);
  return all;
}
template <class T>
T* Object::GetAbove() const {
  for (auto* object = this; object; object = object->above)
    if (T* found = object->Get<T>()) return found;
  return nullptr;
}
template <class T>
T* Component::Get() const {
  return object()->Get<T>();
}

}  // namespace engine
