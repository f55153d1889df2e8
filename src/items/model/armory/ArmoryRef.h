#pragma once
#include "items/model/equipment/EquipmentRef.h"

namespace stelmaran {

// A piece of equipment as the armory shows it: the same in everything but its item type, which sends "Equip"
// to the current set of gear. Each definition owns its one copy.
class ArmoryRef : public EquipmentRef {
 public:
  static constexpr int ARMORY_TYPE_MOUNT = 9;  // the others are the types of equipment

  explicit ArmoryRef(const EquipmentRef& original)
      : EquipmentRef(original), original(&original), armoryType(equipmentType()) {
    SetType(ITEM_TYPE_ARMORY);
    OverrideItemType(-1);
  }
  static const ArmoryRef* EquipmentRefToArmoryRef(const EquipmentRef* item) {
    return item ? item->GetArmoryRefFromEquipmentRef() : nullptr;
  }
  static const EquipmentRef* Original(const EquipmentRef* item) {  // the book's own definition
    return item && item->type == ITEM_TYPE_ARMORY ? static_cast<const ArmoryRef*>(item)->original : item;
  }
  static std::string GetArmoryTypeName(int type) { return getEquipmentTypeName(type); }

  const EquipmentRef* original;
  int armoryType;  // its slot, as the equipment type
};

}  // namespace stelmaran
