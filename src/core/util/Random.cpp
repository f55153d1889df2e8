/*
 * Draws random numbers, texts, curves and points from one shared Mersenne Twister. Generator
 * creates it at first use with a seed from the system, and SeedRandom replaces that seed, after
 * which the same calls in the same order give the same results on one build. An added or dropped
 * draw shifts those that follow.
 */
#include "core/util/Random.h"

#include <random>

namespace stelmaran::Util {

namespace {

std::mt19937& Generator() {
  static std::mt19937 generator = [] {
    std::random_device device;
    std::seed_seq seed{device(), device(), device(), device()};
    return std::mt19937(seed);
  }();
  return generator;
}

}  // namespace

void SeedRandom(unsigned seed) { Generator().seed(seed); }

int randomInt(int min, int max) {
  // The distribution needs its bounds in order, so swapped ones are sorted.
  return std::uniform_int_distribution(std::min(min, max), std::max(min, max))(Generator());
}

float RandomNumber(float min, float max) {
  return min + (max - min) * std::uniform_real_distribution<float>()(Generator());
}

bool randomBoolean() { return randomInt(0, 1) == 1; }

std::string RandomString(float length) {
  constexpr std::string_view letters = "abcdefghijklmnopqrstuvwxyzABCDEFGHIJKLMNOPQRSTUVWXYZ0123456789";
  std::string text(size_t(std::ceil(std::max(length, 0.f))), ' ');
  // randomInt includes its upper bound, hence the minus one.
  for (char& c : text) c = letters[randomInt(0, int(letters.size()) - 1)];
  return text;
}

engine::Easing RandomEase() {
  using engine::Easing;
  constexpr Easing curves[] = {Easing::InOutBack,  Easing::InOutBounce,  Easing::InOutCirc,
                               Easing::InOutCubic, Easing::InOutElastic, Easing::InOutExpo,
                               Easing::Linear,     Easing::InOutQuad,    Easing::InOutQuart,
                               Easing::InOutQuint, Easing::InOutSine};
  return curves[randomInt(0, int(std::size(curves)) - 1)];
}

engine::Vector2 spreadPoint(engine::Vector2 point, float spreadX, float spreadY) {
  // A spread of 10 moves a coordinate by -5 to 5. Braces fix the order of the draws, x before y.
  return point +
         engine::Vector2{RandomNumber(-spreadX / 2, spreadX / 2), RandomNumber(-spreadY / 2, spreadY / 2)};
}

std::string cacheBreak(std::string_view url) { return fmt::format("{}?v={}", url, randomInt(0, 9999999)); }

}  // namespace stelmaran::Util
