/*
 * Copies one raw position record into the form that battles use, with empty texts in place of
 * missing ones. The name of the type is kept beside its number, which getType finds once here, so
 * that a replay can switch on it.
 */
#include "battle/model/AbilityPositionRef.h"

#include "data/records/RecordValues.h"

namespace stelmaran {
AbilityPositionRef::AbilityPositionRef(const AbilityBookData::Position& raw)
    : id(raw.id),
      type(getType(raw.type.value_or(""))),
      link(raw.link.value_or("")),
      typeLink(raw.type.value_or("")),
      offset(RecordValues::Offset(raw.offset)),
      flip(raw.flip),
      startAnimation(raw.startAnimation.value_or("")),
      endAnimation(raw.endAnimation.value_or("")),
      startSpeed(raw.startSpeed),
      startDelay(raw.startDelay),
      endSpeed(raw.endSpeed),
      endDelay(raw.endDelay),
      startSpeedScale(raw.startSpeedScale),
      endSpeedScale(raw.endSpeedScale) {}

int AbilityPositionRef::getType(std::string_view name) {
  // The place of a name here is its number in the enum, so both must keep the same order:
  // "targetback" stands at 4, as POSITION_TARGET_BACK does. A new type has to go into both at the
  // same place.
  constexpr std::string_view POSITION_TYPES[] = {
      "none",         "center",          "target",         "targetfront",
      "targetback",   "enemyteamcenter", "enemyteamfront", "enemyteamback",
      "enemyteamtop", "enemyteambottom", "selfteamcenter", "selfteamfront",
      "selfteamback", "selfteamtop",     "selfteambottom"};
  return RecordValues::PlaceOf(name, POSITION_TYPES);
}

}  // namespace stelmaran
