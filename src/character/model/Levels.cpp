#include "character/model/Levels.h"

#include <cmath>
#include <limits>

namespace stelmaran {

namespace {

float RoundLevelExp(float x) { return x - std::floor(x) == 0.5f ? std::nearbyint(x) : std::floor(x + 0.5f); }

constexpr int64_t beyondReach = std::numeric_limits<int64_t>::max();

}  // namespace

int64_t Levels::getLevelExp(int level) {
  if (level < 2) return 0;
  float a = float(level), q = a / 50.0f;
  float n = RoundLevelExp(q * q * 800000.0f);
  float exp = RoundLevelExp(RoundLevelExp((a * 0.01f + 0.15f) * n) / 10.0f) * 10.0f;
  return exp < float(beyondReach) ? int64_t(exp) : beyondReach;
}

int Levels::getExpLevel(int64_t exp) {
  int next = 1;
  for (int64_t needed; (needed = getLevelExp(next)) <= exp && needed != beyondReach;) ++next;
  return next - 1;
}

}  // namespace stelmaran
