#pragma once
#include "startup/GameData.h"

// The roots of the running game, for code that can only be reached while they exist. Whatever may run before
// or after that asks GameData, where each may be none.
namespace stelmaran::Current {

inline Project& project() { return *GameData::instance().PROJECT; }
inline WindowGenerator& windows() { return *GameData::instance().windowGenerator; }
inline PersistentPlayerData& device() { return *GameData::instance().SAVE_STATE; }  // what it remembers

}  // namespace stelmaran::Current
