#pragma once
#include "ui/framework/WindowGenerator.h"

namespace stelmaran {

// The windows that nobody has built yet. Their factories take whatever the callers have, tell the player, and
// open none. Who builds one takes its line away, and the compiler names the callers that need its header.
#define TO_COME(Class)                                                                        \
  class Class : public WindowsMain {                                                          \
   public:                                                                                    \
    static Class* New(const auto&...) { return WindowCatalogue::TellThatItIsToCome(#Class); } \
    static Class* NewForArmory(const auto&...) { return New(); }                              \
  };

#undef TO_COME

}  // namespace stelmaran
