#pragma once
#include "items/model/armory/ArmoryEquipment.h"

namespace stelmaran {

// A kind of battles that a set of gear can be meant for. The server names them.
struct ArmoryBattleType {
  int id = 0, position = 0;
  std::string name;
};

// The saved sets of gear of a hero, which are unlocked one after another.
class Armory : public engine::Mortal {
 public:
  using Unlocked = std::function<void()>;

  static std::shared_ptr<Armory> FromServerObject(const ServerObject& params);
  static ArmoryEquipment* CurrentSet();  // of the hero who plays, if it has any

  // The current set is the one that the armory's window shows, and that its items are put into.
  ArmoryEquipment* currentArmoryEquipmentSlot() const { return currentSet().get(); }
  std::shared_ptr<ArmoryEquipment> currentSet() const;
  void SetCurrentArmoryEquipmentSlotByIdx(int index);  // these two: nothing for a set that isn't there
  void SetCurrentArmoryEquipmentSlotByID(int64_t id);
  std::shared_ptr<ArmoryEquipment> GetArmoryEquipmentByID(int64_t id) const;
  void SetArmoryEquipmentByIndex(int index, std::shared_ptr<ArmoryEquipment> set);
  const ArmoryBattleType* GetBattleType(int id) const;

  int GetEquipmentCount(const ItemRef* item) const;  // in all sets
  bool IsEquipped(const ItemRef* item) const { return GetEquipmentCount(item) > 0; }

  // Buys the set behind the loading screen, and makes it the current one. A refusal is only shown.
  void Unlock(int index, const std::string& name, Unlocked then);
  // Fills a set with what the hero wears, after unlocking it if that is asked for.
  void CloneEquipmentForIndex(int index, bool create, Unlocked then = {});
  static void UpdateArmoryEquipmentWithCharacterEquipment(ArmoryEquipment& set);

  // The sets follow what becomes of the hero's belongings.
  void updateArmorySlot(const ItemData::List& itemsAdded, const EquipmentRef& upgraded);
  void UpdateArmorySlotWithItemRef(const ItemData::List& itemsAdded, const ItemRef& reforged);
  void RemoveRuneFromArmoryIfEquipped(const RuneRef* rune, int slot);  // another slot holds one of its own
  void RemoveEnchantFromArmoryIfEquipped(const EnchantData& enchant);
  void TakeOut(const ItemRef& equipment);  // that the hero has no more
  void TakeOutMount(int64_t uid);          // the same
  // Whether any set has lost something since the last time.
  bool CheckArmoryEquipmentSlotState(const Character& hero);

  ArmoryEquipment::List armoryEquipmentSlots;
  std::vector<ArmoryBattleType> battleTypes;
  size_t current = 0;
  bool battleArmorySelected = false;  // the hero goes into battle in the current set

  // ---- The game's own interface names these too, but nobody in the game calls them.
  void SetCurrentArmoryEquipmentSlot(const ArmoryEquipment* set);  // none: the first

 private:
  bool lost = false;  // any piece, and the player hasn't been told
};

}  // namespace stelmaran
