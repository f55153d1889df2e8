#pragma once
#include <map>

#include "core/analytics/PembroltAnalyticsSchema.h"
#include "items/model/equipment/EquipmentRef.h"
#include "net/ServerObject.h"

namespace stelmaran {

class EquipmentSetBonusRef;

// What a hero wears: eight items, and eight more that only change how those look.
class Equipment : public engine::Mortal {
 public:
  enum : int {
    SLOT_TYPE_MAINHAND,
    SLOT_TYPE_OFFHAND,
    SLOT_TYPE_HEAD,
    SLOT_TYPE_BODY,
    SLOT_TYPE_NECK,
    SLOT_TYPE_RING,
    SLOT_TYPE_ACCESSORY,
    SLOT_TYPE_PET,
    SLOTS,
  };
  using Slots = std::map<int, const EquipmentRef*>;  // an empty slot is none, or missing
  using Items = std::vector<const EquipmentRef*>;

  explicit Equipment(Slots worn = {}, Slots cosmetic = {})
      : worn(std::move(worn)), cosmetic(std::move(cosmetic)) {}
  static std::shared_ptr<Equipment> fromServerObject(const ServerObject& params);  // none without gear

  const Slots& equipmentSlots() const { return worn; }
  const Slots& cosmeticSlots() const { return cosmetic; }
  const EquipmentRef* getEquipmentSlot(int slot) const { return Find(worn, slot); }
  const EquipmentRef* getCosmeticSlot(int slot) const { return Find(cosmetic, slot); }
  const EquipmentRef* getDisplaySlot(int slot) const;  // what is seen there
  std::array<const EquipmentRef*, SLOTS> getDisplayItems() const;

  // Changes. None takes an item off.
  bool setEquipmentSlot(const EquipmentRef* item, int slot, bool broadcast = true);
  bool setCosmeticSlot(const EquipmentRef* item, int slot, bool broadcast = true);
  void setEquipmentSlots(Slots slots);
  void equipItem(const EquipmentRef* item);  // in its own slot
  void Broadcast() { OnChange.Raise(); }
  void BroadcastBefore() { BeforeChange.Raise(); }
  engine::Event<> BeforeChange, OnChange;

  static bool canEquipItem(const EquipmentRef& item) { return getAvailableSlot(item.equipmentType()) >= 0; }
  static int getAvailableSlot(int equipmentType);  // -1 for no slot
  static int getSlotEquipmentType(int slot);
  static std::string getSlotName(int slot);

  // What it does for its hero.
  int getStatTotal(int stat) const;
  GameModifiers getModifiers(bool withSets) const;
  AbilityBook::Abilities getEquippedModifierConditionWithAbilities() const;
  std::vector<const EquipmentSetRef*> getEquippedSets() const;
  std::vector<const EquipmentSetBonusRef*> getEquippedSetBonuses() const;
  int getEquipmentSetCount(const EquipmentSetRef* set) const;  // pieces that count as worn

  int getEquipmentCount(const EquipmentRef* item) const;
  bool getItemOriginEquipped(const EquipmentRef* item) const;  // or an upgrade of it
  bool getItemSetEquipped(const EquipmentRef* item) const;     // or what counts as it in its set
  bool hasAnySlotEmpty() const;                                // that the hero may use already

  std::vector<PembroltAnalyticsSchema::ItemStat> statAllEquipement() const;
  static PembroltAnalyticsSchema::ItemStat equipToStat(const EquipmentRef& item);

  // ---- The game's own interface names these too, but nobody in the game calls them.
  void clearSlots();
  const EquipmentRef* GetLastUpdatedEquipment() const { return updated ? updated : previous; }

 private:
  static const EquipmentRef* Find(const Slots& slots, int slot) {
    auto found = slots.find(slot);
    return found == slots.end() ? nullptr : found->second;
  }
  bool Set(Slots& slots, const EquipmentRef* item, int slot, bool broadcast);
  Items items() const;  // what is worn, in the order of the slots

  Slots worn, cosmetic;
  const EquipmentRef *updated = nullptr, *previous = nullptr;
};

}  // namespace stelmaran
