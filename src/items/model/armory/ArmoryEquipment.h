#pragma once
#include "character/model/slots/Enchants.h"
#include "character/model/slots/Runes.h"
#include "items/model/armory/ArmoryRef.h"
#include "items/model/equipment/Equipment.h"

namespace stelmaran {

class MountData;
class MountRef;
class Mounts;
struct GearLoadout;

// The runes of a saved set of gear. Its slots remember what those of the hero who plays do.
class ArmoryRunes : public Runes {
 public:
  using Runes::Runes;
  static std::shared_ptr<ArmoryRunes> FromRecord(const ServerObject& params);

  List getRuneSlotMemory(int slot) const override;
  bool isRuneEquipped(const RuneRef* rune) const;

  int id = 0;

  // ---- The game's own interface names these too, but nobody in the game calls them.
  // A message without runes, as the echo of a request, stands for those of the hero's current set.
  static std::shared_ptr<ArmoryRunes> fromServerObject(const ServerObject& params);
};

// The enchants of a saved set of gear. Its slots name those that the hero who plays owns, so what another
// player's set holds is found by `getEnchant` only.
class ArmoryEnchants : public Enchants {
 public:
  using Enchants::Enchants;
  static std::shared_ptr<ArmoryEnchants> fromServerObject(const ServerObject& params);

  std::shared_ptr<EnchantData> getSlot(int slot) const override { return getArmoryEnchant(getSlotUID(slot)); }
  static std::shared_ptr<EnchantData> getArmoryEnchant(int64_t uid);
};

// A saved set of gear. It takes and keeps the book's definitions, and hands out the armory's copies of them.
class ArmoryEquipment : public engine::Mortal {
 public:
  enum : int { AE_CURRENCY_GOLD, AE_CURRENCY_DIAMONDS };
  static constexpr int SLOTS = Equipment::SLOTS, SLOT_TYPE_MOUNT = SLOTS;
  using List = std::vector<std::shared_ptr<ArmoryEquipment>>;

  static std::shared_ptr<ArmoryEquipment> FromServerObject(const ServerObject& params);  // none without gear
  static List ListFromServerObject(const ServerObject& params);
  static std::shared_ptr<Equipment> ArmoryEquipmentToEquipment(const ArmoryEquipment& loadout);
  // What somebody wears, as one more set. Any part may be none.
  static std::shared_ptr<ArmoryEquipment> equipmentToArmoryEquipment(const Equipment* equipment,
                                                                     const Runes* runes, const Mounts* mounts,
                                                                     const Enchants* enchants);
  GearLoadout toGearLoadout() const;  // for the requests

  // ---- slots
  const ArmoryRef* GetArmoryEquipmentSlot(int slot) const;
  const ArmoryRef* GetCosmeticSlot(int slot) const;
  const ArmoryRef* GetArmoryEquipmentSlotByArmoryType(int equipmentType) const;
  const ArmoryRef* GetCosmeticSlotByArmoryType(int equipmentType) const;
  bool Holds(const ItemRef* item) const { return GetArmoryEquipmentCount(item) > 0; }
  int GetArmoryEquipmentCount(const ItemRef* item) const;  // by its id

  bool SetArmoryEquipmentSlot(const EquipmentRef* item, int slot);  // none empties the slot
  bool SetCosmeticSlot(const EquipmentRef* item, int slot);
  void ClearSlots();
  void SetRunes(std::shared_ptr<ArmoryRunes> slotted);  // the hero announces it
  // Takes copies of all that the hero wears, has slotted and rides.
  void CopyFrom(const Character& hero, bool withLooks);

  // ---- what it does for its hero
  int GetStatTotal(int stat) const { return gear().getStatTotal(stat); }
  GameModifiers GetModifiers(bool checkSets) const { return gear().getModifiers(checkSets); }
  AbilityBook::Abilities GetAbilities() const;
  // Among the mounts of the hero who plays.
  MountData* GetMountDataEquipped() const;
  const MountRef* GetCosmeticMountEquipped() const;
  static MountData* GetCurrentArmoryMountData();

  // ---- the server
  void Save(bool broadcast = true) const;  // all but runes and enchants
  void SaveWhole() const;
  // Takes out the gear and the runes that the hero no longer has; whether there were any.
  bool CheckArmoryEquipmentState(const Character& hero);
  bool RemoveRuneIfEquipped(const RuneRef* rune, int slot);

  static std::string GetArmorySlotCurrency(int currency);

  engine::Event<> OnChange;  // of its gear or its looks
  int64_t id = -1;
  int position = 0;                                // from 1
  int64_t mount = 0;                               // its uid among the owned mounts
  int mountCosmetic = 0;                           // the id of the mount that is seen instead
  std::string name;                                // as its owner typed it
  int battleType = 0;                              // an id; 0 for none
  bool unlocked = false, pprivate = false;         // a private one is shown to nobody else
  int value = 0, currency = 0, requiredLevel = 0;  // to unlock it
  Equipment::Slots armorySlots, cosmeticSlots;
  std::shared_ptr<ArmoryRunes> runes;  // these two: none while it is locked
  std::shared_ptr<ArmoryEnchants> enchants;

  // ---- The game's own interface names these too, but nobody in the game calls them.
  const ArmoryRef* GetDisplaySlot(int slot) const;  // what is seen there
  std::array<const EquipmentRef*, SLOTS> GetDisplayItems() const { return gear().getDisplayItems(); }
  void EquipItem(const EquipmentRef* item);  // in its own slot
  void SetEnchants(std::shared_ptr<ArmoryEnchants> slotted) { enchants = std::move(slotted); }
  void Broadcast() { OnChange.Raise(); }
  auto GetArmoryEquippedSets() const { return gear().getEquippedSets(); }
  auto GetArmoryEquippedSetBonuses() const { return gear().getEquippedSetBonuses(); }
  int GetArmoryEquipmentSetCount(const EquipmentSetRef* set) const {
    return gear().getEquipmentSetCount(set);
  }
  static std::string GetSlotName(int slot) { return ArmoryRef::GetArmoryTypeName(slot + 1); }

 private:
  Equipment gear() const { return Equipment(armorySlots, cosmeticSlots); }
  bool Set(Equipment::Slots& slots, const EquipmentRef* item, int slot);
  void CopyLooks(const Equipment* worn, const Mounts* mounts);
  void CopyParts(const Equipment* worn, const Runes* slotted, const Mounts* mounts, const Enchants* owned);
};

}  // namespace stelmaran
