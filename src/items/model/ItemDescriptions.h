#pragma once
#include <string>

#include "core/util/Descriptions.h"
#include "data/GameModifier.h"

namespace stelmaran {

class AugmentData;
class BaseModelData;
class ItemRef;

// What an item adds to its owner. An owned mount, enchant or augment knows more than its definition.
GameModifiers ModifiersOf(const BaseModelData& row);

namespace Util {

// For the placeholders in the texts of an item, whose abilities work at that power.
DescriptionValues DescriptionValuesOf(const ItemRef& item, int power, const BaseModelData* row = nullptr);
DescriptionValues DescriptionValuesOf(const AugmentData& augment);  // at the power of its familiar
// The modifier's own description; an owned augment fills its values in.
std::string ParseModifierString(const GameModifier& modifier, const BaseModelData* row);

}  // namespace Util
}  // namespace stelmaran
