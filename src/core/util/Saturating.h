#pragma once
#include <algorithm>
#include <climits>
#include <cmath>
#include <cstdint>

namespace stelmaran::Util {

// For sums of numbers that the server names: what an int can't hold ends at its limit, and may still be
// negated.
constexpr int Saturated(int64_t value) { return int(std::clamp<int64_t>(value, -INT_MAX, INT_MAX)); }
constexpr int Sum(int a, int b) { return Saturated(int64_t(a) + b); }
constexpr int Difference(int a, int b) { return Saturated(int64_t(a) - b); }
// Halves go to the even side.
inline int Rounded(double value) {
  return std::isnan(value) ? 0 : int(std::clamp<double>(std::nearbyint(value), -INT_MAX, INT_MAX));
}

// Of experience and the like: far beyond every true value, and far from where a sum would overflow.
constexpr int64_t Believable(int64_t count) { return std::clamp<int64_t>(count, 0, INT64_MAX / 1024); }

}  // namespace stelmaran::Util
