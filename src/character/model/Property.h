#pragma once
#include "core/Messenger.h"

namespace stelmaran {

// A value of a model that is announced whenever it is written, even when it stays the same.
//   Property<int> gold{this, CharacterEvent::CURRENCY_CHANGE};
//   hero.gold += 50;
template <class T>
class Property {
  static constexpr bool isPointer = requires(const T& t) { t.operator->(); };

 public:
  // What else follows from a new value happens between the writing and the announcement.
  Property(const Messenger* owner, std::string_view event, T value = {}, std::function<void()> onWritten = {})
      : event(event), owner(owner), value(std::move(value)), onWritten(std::move(onWritten)) {}
  Property(const Property&) = delete;

  Property& operator=(T newValue) {
    value = std::move(newValue);
    if (onWritten) onWritten();
    owner->Broadcast(event);
    return *this;
  }
  Property& operator=(const Property& other) { return *this = other.value; }
  Property& operator+=(const T& more) { return *this = value + more; }
  Property& operator-=(const T& less) { return *this = value - less; }
  void SetSilently(T newValue) { value = std::move(newValue); }
  // Changes it where it is: friends.Change([&](auto& all) { all.push_back(friend); });
  void Change(auto&& change) {
    change(value);
    owner->Broadcast(event);
  }

  const T& operator()() const { return value; }
  operator const T&() const { return value; }
  // Of a pointer or an optional, what it points at.
  auto operator->() const {
    if constexpr (isPointer)
      return &*value;
    else
      return &value;
  }
  explicit operator bool() const
    requires isPointer
  {
    return bool(value);
  }
  friend bool operator==(const Property& a, const T& b) { return a.value == b; }

  const std::string_view event;  // that announces it

 private:
  const Messenger* owner;
  T value;
  std::function<void()> onWritten;
};

}  // namespace stelmaran
