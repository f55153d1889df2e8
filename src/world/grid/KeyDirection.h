#pragma once

namespace stelmaran {

// Where the arrow keys or W, A, S and D lead: to the right and down, by -1, 0 or 1.
struct KeyDirection {
  static KeyDirection Held();  // nowhere while the player writes; of opposite keys, right and down win
  explicit operator bool() const { return x || y; }
  friend bool operator==(KeyDirection, KeyDirection) = default;

  int x = 0, y = 0;
};

}  // namespace stelmaran
