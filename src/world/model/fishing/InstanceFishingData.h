#pragma once
#include "data/GameModifier.h"
#include "net/ServerObject.h"

namespace stelmaran {

class BaitRef;
class BobberRef;
class EquipmentRef;
class FishingItemRef;

// How far a player at the lake has got with his fishing, and with what.
struct InstanceFishingData {
  enum State : int { STATE_IDLE = 1, STATE_CASTING, STATE_CAST, STATE_CATCHING };

  static std::optional<InstanceFishingData> fromServerObject(const ServerObject& player);  // if he fishes
  GameModifiers getModifiers() const;                                                      // of the tackle

  const EquipmentRef* rodRef = nullptr;
  const BobberRef* bobberRef = nullptr;
  const BaitRef* baitRef = nullptr;
  int distance = 0;
  int state = STATE_IDLE;
  const FishingItemRef* itemRef = nullptr;  // on the hook
};

}  // namespace stelmaran
