#pragma once
#include "data/BaseRef.h"
#include "data/GameModifier.h"

namespace stelmaran {

// A bonus for every hero on certain days.
class DailyBonusRef : public BaseRef {
 public:
  using BaseRef::BaseRef;
  GameModifiers modifiers;
};

class DailyBonusBook {
 public:
  static const DailyBonusRef* GetCurrentBonusRef() { return nullptr; }  // of the server's day
};

}  // namespace stelmaran
