#pragma once
#include <utility>

namespace stelmaran {

// One begins with each start of the game: at the launch, and whenever a player leaves for another login.
struct Sessions {
  static void Begin() { ++current; }
  static inline int current = 0;
};

// What a hero leaves on data that outlives it, such as a record of the books. The next session finds the
// first value again, and nobody has to see to that:
//   mutable OfSession<int> purchaseRemainingQty{-1};
template <class T>
class OfSession {
 public:
  explicit OfSession(T first = T()) : first(first), value(std::move(first)) {}
  OfSession& operator=(T newValue) {
    Now() = std::move(newValue);
    return *this;
  }
  T& Now() {  // to change it where it is
    if (std::exchange(session, Sessions::current) != Sessions::current) value = first;
    return value;
  }
  const T& operator()() const { return session == Sessions::current ? value : first; }
  operator const T&() const { return (*this)(); }

 private:
  T first, value;
  int session = Sessions::current;
};

}  // namespace stelmaran
