#pragma once
#include <string>
#include <string_view>

#include "engine/core/Math.h"

namespace stelmaran::Util {

int randomInt(int min, int max);  // both included
float RandomNumber(float min, float max);
bool randomBoolean();
std::string RandomString(float length);  // letters and digits; 2.5 gives three
engine::Vector2 spreadPoint(engine::Vector2 point, float spreadX,
                            float spreadY);  // by half a spread each way
std::string cacheBreak(std::string_view url);

}  // namespace stelmaran::Util
