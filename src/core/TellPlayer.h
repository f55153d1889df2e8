#pragma once
#include "core/Hook.h"

namespace stelmaran {

// What a model or a request area has to tell the player. The windows answer; while there are none, it is
// lost.
struct TellPlayer {
  static inline Hook<void(int errorCode)> refusal;
};

}  // namespace stelmaran
