#pragma once
#include "items/EquipmentRef.h"

namespace stelmaran {

// The armory's copy of a piece of equipment: the same in everything but its item type.
class ArmoryRef : public EquipmentRef {
 public:
  explicit ArmoryRef(const EquipmentRef& original) : EquipmentRef(original), armoryType(equipmentType()) {
    SetType(ITEM_TYPE_ARMORY);
    OverrideItemType(-1);
  }

  int armoryType;  // its slot, as the equipment type
};

}  // namespace stelmaran
