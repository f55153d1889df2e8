#pragma once
#include "practice/World.h"

namespace practice {

void LeaveDuels(Session& session);  // of a player who has gone: his challenge ends, and those to him

}  // namespace practice
