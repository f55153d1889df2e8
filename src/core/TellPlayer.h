#pragma once
#include <string_view>

#include "core/Hook.h"

namespace stelmaran {

// What a model or a request area has to tell the player. The windows answer; while there are none, it is
// lost.
struct TellPlayer {
  static inline Hook<void(int errorCode)> refusal;
  static inline Hook<void(std::string_view link)> error;  // in the words of that language link
};

}  // namespace stelmaran
