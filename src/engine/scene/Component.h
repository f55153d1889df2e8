#pragma once
#include "engine/core/Members.h"
#include "engine/motion/Routine.h"
#include "engine/scene/ComponentClass.h"

namespace pugi {
class xml_node;
}

namespace engine {

class Object;
class Visual;

// A piece of behaviour of an object. Derived classes name their members once, in COMPONENT:
//   COMPONENT(MountWindow, WindowsMain, topperTxt, (closeBtn, "closeBtn?"), OnEquipBtn)
class Component : public Mortal {
 public:
  Component() = default;
  Component(const Component&) = delete;
  Component& operator=(const Component&) = delete;

  Object* object() const { return owner; }
  bool enabled() const { return on; }
  void SetEnabled(bool enabled);
  // Enabled, and its object is active with all its parents.
  bool running() const { return live; }
  // Gone for every reference at once; running code may finish.
  void Destroy();

  // Runs an operation of that name, which the class must have.
  void Call(std::string_view operation, const Argument& argument = {});
  bool CallIfKnown(std::string_view operation, const Argument& argument = {});  // for messages to all
  // The field that the class's table shows under that name, if it is of that type: how layouts, tweens and
  // animations reach a color, an alpha or a sprite without knowing the class.
  template <class T>
  T* FindMember(std::string_view name);

  // Runs at once to its first wait. Ends when the component stops running or is destroyed.
  RoutineHandle StartRoutine(Routine routine);
  void StopRoutines();
  // Calls an operation by name after game seconds; goes on while the object is inactive.
  void CallLater(std::string_view operation, float seconds, float repeatEvery = 0);
  void CancelCalls(std::string_view operation = {});  // all when none is named
  bool IsCallPending(std::string_view operation) const;

  template <class T>
  T* Get() const;                               // the first on the same object
  virtual Visual* visual() { return nullptr; }  // itself, if it has a part in the picture

  // Its own element in a layout, for what attributes can't say. Throws std::runtime_error.
  virtual void ReadElement(const pugi::xml_node&) {}

  template <class V>
  static void Members(V&&) {}
  static const ComponentClass& StaticClass();
  virtual const ComponentClass& type() const { return StaticClass(); }

 protected:
  virtual void OnCreated() {}     // once, when first active: after binding, before the caller's set-up
  virtual void OnEnabled() {}     // each time it starts running
  virtual void OnFirstFrame() {}  // once, before the first frame in which it runs
  virtual void OnFrame() {}
  virtual void OnLateFrame() {}  // after tweens and animators
  virtual void OnDisabled() {}
  virtual void OnDestroyed() {}  // only after OnCreated
  virtual void OnFocusChanged(bool) {}
  virtual void OnPauseChanged(bool) {}
  virtual void OnQuit() {}

 private:
  friend class Object;
  friend class Lifecycle;
  friend Component* detail::TwinOf(Component*);
  Object* owner = nullptr;
  bool on = true, live = false, created = false, hadFirstFrame = false, gone = false;
  Component* twin = nullptr;  // while its tree is being copied
};

template <class T>
T* Component::FindMember(std::string_view name) {
  const Field* field = type().FindField(name);
  return field && field->type == &detail::typeOf<T> ? static_cast<T*>(field->at(*this)) : nullptr;
}

namespace detail {

template <class C>
ComponentClass Describe(std::string_view name, const ComponentClass& base, bool hasFrame, bool hasLateFrame) {
  ComponentClass type;
  type.name = name;
  type.base = &base;
  type.hasFrame = hasFrame;
  type.hasLateFrame = hasLateFrame;
  if constexpr (!std::is_abstract_v<C>) {
    type.make = [] {
      return std::unique_ptr<Component>(static_cast<Component*>(new C()));
    };  // no unique_ptr<C> to compile
  }
  C::Members(type);
  return type;
}

}  // namespace detail

// Callbacks stay protected, so that the table can see which of them a class overrides.
#define COMPONENT(Class, Base, ...)                                                        \
 public:                                                                                   \
  MEMBERS_OF(Class, Base __VA_OPT__(, ) __VA_ARGS__)                                       \
  static const engine::ComponentClass& StaticClass() {                                     \
    using Callback = void (engine::Component::*)();                                        \
    static const engine::ComponentClass type = engine::detail::Describe<Class>(            \
        #Class, Base::StaticClass(), !std::is_same_v<decltype(&Class::OnFrame), Callback>, \
        !std::is_same_v<decltype(&Class::OnLateFrame), Callback>);                         \
    return type;                                                                           \
  }                                                                                        \
  const engine::ComponentClass& type() const override { return StaticClass(); }            \
                                                                                           \
 private:                                                                                  \
  inline static const engine::ComponentClass::Registration registration{#Class, &Class::StaticClass};

}  // namespace engine

#include "engine/scene/Object.h"
