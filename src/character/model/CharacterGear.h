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
  const EquipmentRef* getInventorySlotById(int id, int minQty = 1) const;
  const EquipmentRef* GetUpgradeEquipment() const;  // the first that beats what is worn in its slot

  Stacks getAvailableRunes(int slot) const;  // that fit, and that the slot doesn't remember

  // What was chosen last, else the rarest rod and bobber and the commonest bait.
  Inventory::Stacks getFishingRods() const;
  const EquipmentRef* getFishingRod() const;
  const BobberRef* getFishingBobber() const;
  const BaitRef* getFishingBait() const;

  // ---- The game's own interface names these too, but nobody in the game calls them.
  Stacks getAvailableArmoryRunes(int slot) const;  // without those that the current set holds
  void changeRuneSlotForArmoryRune(const RuneRef& rune, int slot) const;

 private:
  void equipCurrentArmoryEquipmentIfPosible(int armoryType, int slot);
  Request saveWholeGear() const;
};

}  // namespace stelmaran
