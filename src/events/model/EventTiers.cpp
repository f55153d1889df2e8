/*
 * Builds the tiers and levels of events from their raw records.
 */
#include "events/model/EventTiers.h"

#include "core/Util.h"
#include "data/RarityBook.h"

namespace stelmaran {

// The record's name is text that is read as a number here, the hero's tier from which this one is
// offered.
EventTierRef::EventTierRef(const BaseEventBookData::Tier& raw)
    : BaseRef(raw.id),
      rarityRef(RarityBook::Lookup(raw.rarity)),
      difficulty(raw.difficulty),
      tierName(Util::GetIntFromStringProperty(raw.name)) {
  LoadDetails(raw);
}

// Without rewards in the record both tables stay empty, so a lookup in them finds no row.
InvasionEventTierRef::InvasionEventTierRef(const BaseEventBookData::InvasionTierData& raw)
    : BaseRef(raw.id), points(float(raw.points)) {
  LoadDetails(raw);
  if (!raw.rewards) return;
  rankRewards = EventRewards::FromRecords(raw.rewards->ranks);
  pointRewards = EventRewards::FromRecords(raw.rewards->points);
}

// Points stay 64-bit integers here, unlike the float of the tiers.
InvasionEventLevelRef::InvasionEventLevelRef(const BaseEventBookData::Level& raw)
    : id(raw.id),
      points(raw.points),
      modifiers(GameModifier::GetGameModifierFromData(nullptr, raw.lstModifier)) {}

}  // namespace stelmaran
