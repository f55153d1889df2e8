#pragma once
#include <string>
#include <string_view>

#include "engine/core/Math.h"
#include "engine/motion/Easing.h"

namespace stelmaran::Util {

void SeedRandom(unsigned seed);   // the same luck in every run
int randomInt(int min, int max);  // both included
float RandomNumber(float min, float max);
bool randomBoolean();
std::string RandomString(float length);  // letters and digits; 2.5 gives three
engine::Easing RandomEase();             // one that slows down at both ends, or the steady one
// By half a spread at most each way.
engine::Vector2 spreadPoint(engine::Vector2 point, float spreadX, float spreadY);

// ---- The game's own interface names these too, but nobody in the game calls them.
std::string cacheBreak(std::string_view url);

}  // namespace stelmaran::Util
