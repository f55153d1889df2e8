#pragma once
#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/Ref.h"
#include "engine/scene/Argument.h"

namespace engine {

class Component;
class Object;

// How a field of one type is read from a layout and copied with its object. One per type, not per field.
struct FieldType {
  enum class Kind { Value, Reference, References, Handler } kind = Kind::Value;
  // From an attribute's text; false when the text makes no sense. None when layouts can't express the type.
  bool (*read)(void* field, std::string_view text) = nullptr;
  // Takes the object itself or the component it asks for, there or below; false when there is none.
  bool (*bind)(void* field, Object* target) = nullptr;
  // Values are copied; what pointed into the copied tree points into the copy.
  void (*copy)(void* to, const void* from) = nullptr;
};

struct Field {
  std::string_view name;
  bool required = false;  // a reference that must be bound when the layout loads
  const FieldType* type;
  ptrdiff_t offset;  // from the component
  void* at(Component& component) const { return reinterpret_cast<char*>(&component) + offset; }
};

struct Operation {
  using Method = void (Component::*)();  // of whatever class and signature: only `invoke` knows
  std::string_view name;
  Method method;
  void (*invoke)(Component&, Method, const Argument&);
  void call(Component& component, const Argument& argument) const { invoke(component, method, argument); }
};

// What is known by name of one class of components: built once, read by layouts, messages, animations and
// copies.
class ComponentClass {
 public:
  std::string_view name;
  const ComponentClass* base = nullptr;
  std::unique_ptr<Component> (*make)() = nullptr;  // none for abstract classes
  bool hasFrame = false, hasLateFrame = false;     // overrides OnFrame, OnLateFrame
  std::vector<Field> fields;                       // the base's first
  std::vector<Operation> operations;

  const Field* FindField(std::string_view name) const;
  const Operation* FindOperation(std::string_view name) const;
  // None for a name that no class has.
  static const ComponentClass* Find(std::string_view name);

  struct Registration {
    Registration(std::string_view name, const ComponentClass& (*get)());
  };

  // The visitor of a class's member table. "name?" makes a reference optional.
  template <class C, class T>
  void operator()(std::string_view name, T C::*field);
  template <class C, class R>
  void operator()(std::string_view name, R (C::*operation)());
  template <class C, class R, class A>
  void operator()(std::string_view name, R (C::*operation)(A));

 private:
  void AddField(std::string_view name, const FieldType& type, ptrdiff_t offset);
  void AddOperation(std::string_view name, Operation::Method method,
                    void (*invoke)(Component&, Operation::Method, const Argument&));
};

// A handler named in a layout: an operation of the nearest enclosing component that has it.
struct Handler {
  Ref<Component> target;
  const Operation* operation = nullptr;
  void operator()(const Argument& argument = {}) const;
  explicit operator bool() const { return operation && target; }
};

// Texts of layout attributes. A type joins by an overload of ReadValue in its own namespace.
bool ReadValue(std::string_view text, bool& value);
bool ReadValue(std::string_view text, int& value);
bool ReadValue(std::string_view text, float& value);
bool ReadValue(std::string_view text, std::string& value);
bool ReadValue(std::string_view text, Vector2& value);  // "3 4"; one number fills both
bool ReadValue(std::string_view text, Vector3& value);
bool ReadValue(std::string_view text, Color& value);
bool ReadValue(std::string_view text, Rect& value);
// An enumeration lists its names beside it: constexpr std::string_view EnumNames(Side) { return "left center
// right"; }
int FindInList(std::string_view names, std::string_view name);
template <class E>
requires std::is_enum_v<E> && requires(E e) { EnumNames(e); }
bool ReadValue(std::string_view text, E& value) {
  int index = FindInList(EnumNames(value), text);
  if (index >= 0) value = E(index);
  return index >= 0;
}

namespace detail {

// The copy of an object or component while its tree is being copied, else the thing itself.
Object* TwinOf(Object* object);
Component* TwinOf(Component* component);
// The first component on the object, else below it, that fits.
Component* FindForBinding(Object* target, bool (*fits)(Component*));

template <class T>
T* Remap(const Ref<T>& ref) {
  if constexpr (std::is_same_v<T, Object>) {
    return TwinOf(ref.get());
  } else {
    return dynamic_cast<T*>(TwinOf(dynamic_cast<Component*>(ref.get())));
  }
}

template <class T>
bool Bind(Ref<T>& ref, Object* target) {
  if constexpr (std::is_same_v<T, Object>) {
    ref = target;
  } else {
    ref =
        dynamic_cast<T*>(FindForBinding(target, [](Component* c) { return dynamic_cast<T*>(c) != nullptr; }));
  }
  return bool(ref);
}

template <class T>
constexpr FieldType TypeFor(const T*) {
  FieldType type;
  if constexpr (requires(std::string_view text, T & value) { ReadValue(text, value); }) {
    type.read = [](void* field, std::string_view text) { return ReadValue(text, *static_cast<T*>(field)); };
  }
  type.copy = [](void* to, const void* from) {
    if constexpr (std::is_copy_assignable_v<T>) *static_cast<T*>(to) = *static_cast<const T*>(from);
  };
  return type;
}
template <class T>
constexpr FieldType TypeFor(const Ref<T>*) {
  return {FieldType::Kind::Reference, nullptr,
          [](void* field, Object* target) { return Bind(*static_cast<Ref<T>*>(field), target); },
          [](void* to, const void* from) {
            *static_cast<Ref<T>*>(to) = Remap(*static_cast<const Ref<T>*>(from));
          }};
}
template <class T>
constexpr FieldType TypeFor(const std::vector<Ref<T>>*) {  // each binding adds one
  return {FieldType::Kind::References, nullptr,
          [](void* field, Object* target) {
            Ref<T> ref;
            bool bound = Bind(ref, target);
            if (bound) static_cast<std::vector<Ref<T>>*>(field)->push_back(ref);
            return bound;
          },
          [](void* to, const void* from) {
            auto& copy = *static_cast<std::vector<Ref<T>>*>(to);
            copy.clear();
            for (auto& ref : *static_cast<const std::vector<Ref<T>>*>(from)) copy.push_back(Remap(ref));
          }};
}
constexpr FieldType TypeFor(const Handler*) {
  return {FieldType::Kind::Handler, nullptr, nullptr, [](void* to, const void* from) {
            auto& handler = *static_cast<const Handler*>(from);
            *static_cast<Handler*>(to) = {TwinOf(handler.target.get()), handler.operation};
          }};
}

template <class T>
inline constexpr FieldType typeOf = TypeFor(static_cast<const T*>(nullptr));

}  // namespace detail

// These run for every member of every class: one small function each, so that hundreds of windows compile quickly.
template <class C, class T>
void ComponentClass::operator()(std::string_view name, T C::*field) {
  alignas(C) static char space[sizeof(C)];  // only its addresses matter
  auto* component = reinterpret_cast<C*>(space);
  AddField(name, detail::typeOf<T>,
           reinterpret_cast<char*>(&(component->*field)) - reinterpret_cast<char*>(static_cast<Component*>(component)));
}
template <class C, class R>
void ComponentClass::operator()(std::string_view name, R (C::*operation)()) {
  AddOperation(name, reinterpret_cast<Operation::Method>(operation),
               [](Component& c, Operation::Method method, const Argument&) {
                 (static_cast<C&>(c).*reinterpret_cast<R (C::*)()>(method))();
               });
}
template <class C, class R, class A>
void ComponentClass::operator()(std::string_view name, R (C::*operation)(A)) {
  AddOperation(name, reinterpret_cast<Operation::Method>(operation),
               [](Component& c, Operation::Method method, const Argument& argument) {
                 (static_cast<C&>(c).*reinterpret_cast<R (C::*)(A)>(method))(ReadArgument<std::decay_t<A>>(argument));
               });
}

}  // namespace engine
