#pragma once
#include "character/model/CharacterItems.h"

namespace stelmaran {

class BaitRef;
class BobberRef;
class EquipmentRef;
class Request;
class RuneRef;

// What the hero may put on, of all that it owns.
class CharacterGear : public CharacterItems {
 public:
  void saveEquipment() const;  // tells the server what it wears, and its looks
  // Puts the current set of its armory on, as far as it owns the pieces.
  Request equipCurrentArmorySlot();
  // Wears and has slotted just what this record of it says, also in its sets.
  void TakeGear(const ServerObject& record);
  const EquipmentRef* getInventorySlotById(int id, int minQty = 1) const;
  const EquipmentRef* GetUpgradeEquipment() const;  // the first that beats what is worn in its slot

  Stacks getAvailableRunes(int slot) const;        // that fit, and that the slot doesn't remember
  Stacks getAvailableArmoryRunes(int slot) const;  // nor does the current set hold them
  void changeRuneSlotForArmoryRune(const RuneRef& rune, int slot) const;

  // What was chosen last, else the rarest rod and bobber and the commonest bait.
  Inventory::Stacks getFishingRods() const;
  const EquipmentRef* getFishingRod() const;
  const BobberRef* getFishingBobber() const;
  const BaitRef* getFishingBait() const;

 private:
  void equipCurrentArmoryEquipmentIfPosible(int armoryType, int slot);
  Request saveWholeGear() const;
};

}  // namespace stelmaran
