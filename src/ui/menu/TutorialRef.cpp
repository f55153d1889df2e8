#include "ui/menu/TutorialRef.h"

#include "core/Util.h"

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

}  // namespace stelmaran
