#pragma once
#include "data/BaseRef.h"
#include "data/GameModifier.h"
#include "events/model/EventRewards.h"

namespace stelmaran {

class RarityRef;

// The difficulties of the Rift or the Gauntlet from one number on, in one colour.
class EventTierRef : public BaseRef {
 public:
  explicit EventTierRef(const BaseEventBookData::Tier& raw);

  const RarityRef* rarityRef;
  int difficulty;  // its lowest
  int tierName;    // the hero's tier from which it is offered
};
using RiftEventTierRef = EventTierRef;
using GauntletEventTierRef = EventTierRef;

// What an invasion pays once all players together have that many points.
class InvasionEventTierRef : public BaseRef {
 public:
  explicit InvasionEventTierRef(const BaseEventBookData::InvasionTierData& raw);

  EventRewards rankRewards, pointRewards;
  float points;
};

// The bonuses that they unlock in a segmented one.
struct InvasionEventLevelRef {
  explicit InvasionEventLevelRef(const BaseEventBookData::Level& raw);

  int id;
  int64_t points;
  GameModifiers modifiers;
};

struct InvasionEventPoolRef {
  std::vector<InvasionEventLevelRef> levels;
};

}  // namespace stelmaran
