#pragma once
#include "engine/system/WallClock.h"
#include "practice/World.h"

namespace practice {

// A fresh hero's record, with every key that the client reads. `look` is the request that creates it.
ServerObject NewHero(World& world, int account, const ServerObject& look);

std::string Date(std::chrono::system_clock::time_point time = engine::WallClock::Now());

}  // namespace practice
