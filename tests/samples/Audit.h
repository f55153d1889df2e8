#pragma once
#include "engine/motion/Routine.h"

// The client keeps count of what the hero has, from what the replies tell. The audit holds that against the
// practice server's record: currencies, experience, stacks, single items, all that is worn or saved in a set,
// and the campaign. What shows at once and stays after a refusal is left out where the server refuses it.
namespace driver::Audit {

// Empty when they agree, and while no hero plays.
std::string Differences();
// Notes a fault whenever the last window closes on a difference, before a new login can hide it.
engine::Routine Watch();
// In these strides a login takes minutes, and its hero counts what refills from its end.
inline bool timeFlies = false;
// The server will credit it, perhaps when the client no longer looks for it.
void ExpectPayment(const std::string& product);
// For a change that the client doesn't hear of: what it touches is left out until the next login.
void BehindClientsBack(const std::function<void()>& change);

}  // namespace driver::Audit
