#pragma once
#include <algorithm>
#include <cstring>
#include <functional>
#include <memory>
#include <vector>

#include "engine/core/Ref.h"

namespace engine {

// Listeners run in the order they came and end with their owner. Raising runs over a snapshot: who is removed
// meanwhile still hears this one, who is destroyed meanwhile doesn't.
//   button->clicked.Add(this, &Shop::OnBuy);           // needs no Remove
//   timer.done.Add(this, [this] { Close(); });         // a lambda, bound to this owner's life
template <class... Args>
class Event {
 public:
  using Callback = std::function<void(Args...)>;

  template <class Owner, class Base>
  requires std::derived_from<Owner, Base> && std::derived_from<Owner, Mortal>
  void Add(Owner* owner, void (Base::*method)(Args...)) {
    Put(owner, KeyOf(method), [owner, method](Args... args) { (owner->*method)(args...); });
  }
  // The method needs none of the arguments.
  template <class Owner, class Base>
  requires(sizeof...(Args) > 0 && std::derived_from<Owner, Base> &&
           std::derived_from<Owner, Mortal>) void Add(Owner* owner, void (Base::*method)()) {
    Put(owner, KeyOf(method), [owner, method](Args...) { (owner->*method)(); });
  }
  void Add(const Mortal* owner, Callback callback) { Put(owner, {}, std::move(callback)); }

  // Hears one event only. This event must stay where it is.
  template <class Owner, class Base>
  void Once(Owner* owner, void (Base::*method)(Args...)) {
    Put(owner, KeyOf(method), [this, owner, method](Args... args) {
      RemoveLast(owner, method);
      (owner->*method)(args...);
    });
  }

  // Ends every subscription of that method of that owner.
  template <class Owner, class Method>
  void Remove(Owner* owner, Method method) {
    const Mortal* mortal = owner;
    Drop([&, key = KeyOf(method)](const Listener& l) { return l.owner == mortal && l.key == key; });
  }
  // Ends the newest one only.
  template <class Owner, class Method>
  void RemoveLast(Owner* owner, Method method) {
    const Mortal* mortal = owner;
    for (size_t i = listeners ? listeners->size() : 0; i-- > 0;) {
      if ((*listeners)[i].owner != mortal || (*listeners)[i].key != KeyOf(method)) continue;
      Own().erase(Own().begin() + i);
      return;
    }
  }
  void RemoveAll(const Mortal* owner) {
    Drop([&](const Listener& l) { return l.owner == owner; });
  }
  void Clear() { listeners = nullptr; }
  bool HasListeners() const {
    return listeners &&
           std::any_of(listeners->begin(), listeners->end(), [](auto& l) { return bool(l.alive); });
  }
  // Whether that method of that owner is subscribed once, and nobody else at all.
  template <class Owner, class Method>
  bool HasOnly(Owner* owner, Method method) const {
    const Mortal* mortal = owner;
    int others = 0, own = 0;
    for (size_t i = 0; listeners && i < listeners->size(); ++i)
      if (const Listener& l = (*listeners)[i]; l.alive)
        ++(l.owner == mortal && l.key == KeyOf(method) ? own : others);
    return own == 1 && others == 0;
  }

  void Raise(Args... args) const {
    if (!listeners) return;
    for (auto snapshot = listeners; auto& l : *snapshot)
      if (l.alive) l.call(args...);
  }

 private:
  using Key = std::array<char, 2 * sizeof(void*)>;  // the bytes of a method pointer
  struct Listener {
    const Mortal* owner;
    Pulse alive;
    Key key;
    Callback call;
  };
  using Listeners = std::vector<Listener>;

  template <class Method>
  static Key KeyOf(Method method) {
    static_assert(sizeof method <= sizeof(Key));
    Key key{};
    std::memcpy(key.data(), &method, sizeof method);
    return key;
  }
  void Put(const Mortal* owner, Key key, Callback call) {
    Drop([](const Listener& l) { return !l.alive; });
    Own().push_back({owner, Pulse(owner), key, std::move(call)});
  }
  template <class Test>
  void Drop(Test test) {
    if (listeners && std::any_of(listeners->begin(), listeners->end(), test)) std::erase_if(Own(), test);
  }
  // A list that is being raised stays as it is: changes go to a copy.
  Listeners& Own() {
    if (!listeners) listeners = std::make_shared<Listeners>();
    if (listeners.use_count() > 1) listeners = std::make_shared<Listeners>(*listeners);
    return *listeners;
  }

  std::shared_ptr<Listeners> listeners;
};

}  // namespace engine
