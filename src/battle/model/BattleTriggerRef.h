#pragma once
#include "battle/model/AbilityBook.h"

namespace stelmaran {

struct BattleTriggerData;

// A chance to use further abilities, which a game modifier brings into battle.
class BattleTriggerRef {
 public:
  explicit BattleTriggerRef(const BattleTriggerData& raw);

  int id;
  std::string link;
  float perc;
  AbilityBook::Abilities abilities;
};

}  // namespace stelmaran
