#pragma once
#include <cassert>
#include <concepts>
#include <cstddef>
#include <utility>

namespace engine {

// Whoever can be referred to or listen: others learn when it is gone. One thread only.
class Mortal {
 public:
  Mortal() = default;
  Mortal(const Mortal&) {}  // a copy is somebody else
  Mortal& operator=(const Mortal&) { return *this; }
  virtual ~Mortal() {
    Perish();
    if (life) Release(life);
  }

 protected:
  // From here on every reference reads none, although the memory may still serve running code.
  void Perish() {
    if (!life) life = new Life;
    life->alive = false;
  }

 private:
  friend class Pulse;
  struct Life {
    int owners = 1;
    bool alive = true;
  };
  static void Release(Life* life) {
    if (--life->owners == 0) delete life;
  }
  mutable Life* life = nullptr;  // made by the first who asks
};

// Tells whether a Mortal still lives.
class Pulse {
 public:
  Pulse() = default;
  explicit Pulse(const Mortal* mortal) {
    if (!mortal) return;
    if (!mortal->life) mortal->life = new Mortal::Life;
    life = mortal->life;
    ++life->owners;
  }
  Pulse(const Pulse& other) : life(other.life) {
    if (life) ++life->owners;
  }
  Pulse(Pulse&& other) noexcept : life(std::exchange(other.life, nullptr)) {}
  Pulse& operator=(Pulse other) noexcept {
    std::swap(life, other.life);
    return *this;
  }
  ~Pulse() {
    if (life) Mortal::Release(life);
  }
  explicit operator bool() const { return life && life->alive; }

 private:
  Mortal::Life* life = nullptr;
};

// A reference to something that somebody else owns. Reads as none from the moment its target is destroyed.
template <class T>
class Ref {
 public:
  Ref() = default;
  Ref(std::nullptr_t) {}
  Ref(T* t) : target(t), pulse(t) {}
  template <std::convertible_to<T*> U>
  Ref(U t) : Ref(static_cast<T*>(t)) {}
  template <class U>
    requires std::convertible_to<U*, T*>
  Ref(const Ref<U>& other) : Ref(static_cast<T*>(other.get())) {}

  T* get() const { return pulse ? target : nullptr; }
  T* operator->() const {
    assert(get() && "the reference's target is gone");
    return target;
  }
  T& operator*() const { return *operator->(); }
  explicit operator bool() const { return bool(pulse); }
  friend bool operator==(const Ref& a, const Ref& b) { return a.get() == b.get(); }
  friend bool operator==(const Ref& a, const T* b) { return a.get() == b; }
  friend bool operator==(const Ref& a, std::nullptr_t) { return !a; }

 private:
  T* target = nullptr;
  Pulse pulse;
};

// A callback that does nothing once its owner is gone: for lambdas that capture `this` and are kept by
// others.
template <class Callback>
auto WhileAlive(const Mortal* owner, Callback callback) {
  return [alive = Pulse(owner), callback = std::move(callback)](auto&&... arguments) {
    if constexpr (requires { callback.target_type(); })  // a std::function may be empty
      if (!callback) return;
    if (alive) callback(std::forward<decltype(arguments)>(arguments)...);
  };
}

}  // namespace engine
