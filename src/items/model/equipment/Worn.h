#pragma once
#include <memory>

namespace stelmaran {

class Enchants;
class EquipmentRef;
class ItemRef;
class MountData;

// What an item would take the place of: on the hero who plays, or in its current set of gear when the item is
// one of the armory's.
struct Worn {
  static const EquipmentRef* EquipmentFor(const ItemRef& item);  // none for what is no equipment
  static std::shared_ptr<MountData> MountFor(const ItemRef& item);
  static const Enchants* EnchantsFor(const ItemRef& item);
  static bool IsEquipped(const ItemRef& item);  // this very piece of equipment
};

}  // namespace stelmaran
