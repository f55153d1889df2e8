#pragma once
#include <cstdint>
#include <string_view>
#include <vector>

#include "engine/core/Math.h"

namespace engine {

// Where a picture looks different from the last time, so that only that is drawn again. Each tile of it has a
// fingerprint of all that lies there, from back to front.
class Changes {
 public:
  void Begin(Vector2 size);
  void Add(const Rect& place, uint64_t print);
  // Boxes of whole pixels that lie apart, few enough for each to be drawn by itself.
  std::vector<Rect> Find();

 private:
  int columns = 0, rows = 0;
  std::vector<uint64_t> tiles, before;
};

// Of plain values without gaps between them; others practically never have the same.
template <class T>
uint64_t Fingerprint(const T* values, size_t count, uint64_t before = 0) {
  std::string_view bytes(reinterpret_cast<const char*>(values), count * sizeof(T));
  return before * 31 + std::hash<std::string_view>()(bytes);
}

}  // namespace engine
