#pragma once
#include <cstdint>

namespace stelmaran {

// How much experience each level takes. The server computes the same, in single precision at every step
// (so this folder compiles without fused multiplications).
struct Levels {
  static int64_t getLevelExp(int level);
  static int getExpLevel(int64_t exp);
};

}  // namespace stelmaran
