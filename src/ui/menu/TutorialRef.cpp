/*
 * Parses the raw limits of a tutorial step into numbers and checks the item and the starting point
 * against HeroFacts.
 */
#include "ui/menu/TutorialRef.h"

#include "core/Util.h"
#include "data/HeroFacts.h"

namespace stelmaran {

TutorialRef::TutorialRef(const VariableBookData::Tutorial& raw)
    : type(raw.type.value_or("")),
      minZone(Util::GetIntFromStringProperty(raw.minZone, -1)),
      minNode(Util::GetIntFromStringProperty(raw.minNode, -1)),
      maxZone(Util::GetIntFromStringProperty(raw.maxZone, -1)),
      maxNode(Util::GetIntFromStringProperty(raw.maxNode, -1)),
      requiredItemType(Util::GetIntFromStringProperty(raw.requiredItemType, -1)),
      requiredItemSubtype(Util::GetIntFromStringProperty(raw.requiredItemSubtype, -1)),
      requiredItemQty(Util::GetIntFromStringProperty(raw.requiredItemQty, 0)) {}

bool TutorialRef::areItemConditionsMet() const {
  // An amount left out was read as 0, so an item type alone asks for at least 0 of it.
  return requiredItemType == -1 || HeroFacts::Get().itemQty(requiredItemType) >= requiredItemQty;
}

bool TutorialRef::isMinFlagConditionMet() const {
  constexpr int lastNode = 12;
  if (minZone == -1 && minNode == -1) return true;
  // Either half may be missing: zone 3 alone means node 12 of zone 3, node 5 alone means node 5 of
  // zone 1.
  auto node = HeroFacts::Get().node(minZone == -1 ? 1 : minZone, minNode == -1 ? lastNode : minNode);
  return node && node->completed;
}

}  // namespace stelmaran
