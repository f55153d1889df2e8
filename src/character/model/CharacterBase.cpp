/*
 * Turns the text properties of a book record into the hero's starting stats, handing over 1 as the
 * default for power, stamina and agility.
 */
#include "character/model/CharacterBase.h"

#include "core/Util.h"

namespace stelmaran {

CharacterBase::CharacterBase(const VariableBookData::CharacterBase& raw)
    : power(Util::GetIntFromStringProperty(raw.power, 1)),
      stamina(Util::GetIntFromStringProperty(raw.stamina, 1)),
      agility(Util::GetIntFromStringProperty(raw.agility, 1)),
      modifiers(GameModifier::GetGameModifierFromData(nullptr, raw.modifiers)) {}

}  // namespace stelmaran
