/*
 * Reads a trigger of a game modifier and copies its list of abilities from AbilityBook.
 */
#include "battle/model/BattleTriggerRef.h"

#include "core/Util.h"
#include "data/records/GameModifierData.h"

namespace stelmaran {

BattleTriggerRef::BattleTriggerRef(const BattleTriggerData& raw)
    : id(raw.id), link(raw.link.value_or("")), perc(raw.perc) {
  // LookupAbilities would take an empty link for a name and log it as unknown.
  if (!Util::IsEmptyString(raw.abilities)) abilities = AbilityBook::LookupAbilities(raw.abilities);
}

}  // namespace stelmaran
