#pragma once
#include "character/Enchants.h"
#include "character/Runes.h"
#include "items/Equipment.h"

namespace stelmaran {

class Character;

// A saved set of gear.
class ArmoryEquipment : public engine::Mortal {
 public:
  int GetStatTotal(int stat) const { return ArmoryEquipmentToEquipment(*this)->getStatTotal(stat); }
  static std::shared_ptr<Equipment> ArmoryEquipmentToEquipment(const ArmoryEquipment& loadout) {
    return std::make_shared<Equipment>(loadout.armorySlots, loadout.cosmeticSlots);
  }

  // Takes out the gear and the runes that the hero no longer has; whether there were any.
  bool CheckArmoryEquipmentState(const Character& hero);

  int64_t id = -1;
  int64_t mount = 0;      // its uid among the owned mounts
  int mountCosmetic = 0;  // the id of the mount that is seen instead
  std::string name;
  bool unlocked = false, pprivate = false;  // a private one is shown to nobody else
  Equipment::Slots armorySlots, cosmeticSlots;
  std::shared_ptr<Runes> runes;  // these two: none while it is locked
  std::shared_ptr<Enchants> enchants;
};

// The saved sets of gear of a hero.
class Armory : public engine::Mortal {
 public:
  static std::shared_ptr<Armory> FromServerObject(const ServerObject& params);
  bool CheckArmoryEquipmentSlotState(const Character& hero);  // of each set; whether any has lost something

  ArmoryEquipment* currentArmoryEquipmentSlot() const {
    return armoryEquipmentSlots.empty()
               ? nullptr
               : armoryEquipmentSlots[std::min(current, armoryEquipmentSlots.size() - 1)].get();
  }

  std::vector<std::shared_ptr<ArmoryEquipment>> armoryEquipmentSlots;
  size_t current = 0;
  bool battleArmorySelected = false;  // the hero goes into battle in the current set
};

}  // namespace stelmaran
