#pragma once
#include "character/model/CharacterStats.h"
#include "character/model/slots/EnchantBook.h"
#include "data/records/BaseModelData.h"
#include "engine/core/Event.h"
#include "net/ServerObject.h"

namespace stelmaran {

// An owned enchant, with what the server has rolled for it. A new roll changes it in place.
class EnchantData : public BaseModelData, public engine::Mortal {
 public:
  using List = std::vector<std::shared_ptr<EnchantData>>;

  EnchantData(int64_t uid, const EnchantRef* enchantRef, CharacterStats stats,
              EnchantBook::Modifiers modifiers = {})
      : uid(uid), enchantRef(enchantRef), stats(stats), modifiers(std::move(modifiers)) {}
  static std::shared_ptr<EnchantData> fromServerObject(
      const ServerObject& params);  // none of an unknown kind
  static List listFromServerObject(const ServerObject& params);

  void copyData(const EnchantData& rolled);
  GameModifiers getGameModifiers() const;

  const ItemRef* itemRef() const override { return enchantRef; }
  int type() const override { return ItemRef::ITEM_TYPE_ENCHANT; }
  int power() const override { return stats.power; }
  int stamina() const override { return stats.stamina; }
  int agility() const override { return stats.agility; }
  int total() const { return stats.total(); }
  int tier() const { return enchantRef->tier(); }
  int rarity() const { return enchantRef->rarity(); }
  bool allowReroll() const { return enchantRef->allowReroll; }

  engine::Event<> OnChange;
  const int64_t uid;
  const EnchantRef* const enchantRef;  // never none
  CharacterStats stats;
  EnchantBook::Modifiers modifiers;
  int rerolls = 0;
  int slot = -1;  // for which a list offers it, to be compared with the one that sits there
};

// The enchants that a hero owns, and the slots with the uids of those that work.
class Enchants : public engine::Mortal {
 public:
  enum : int { SLOT_A, SLOT_B, SLOT_C, SLOT_D, SLOT_E, SLOT_F, SLOTS };
  using List = EnchantData::List;
  using Slots = std::vector<int64_t>;

  explicit Enchants(Slots slots = {}, List enchants = {})
      : slots(std::move(slots)), enchants(std::move(enchants)) {}
  static std::shared_ptr<Enchants> fromServerObject(const ServerObject& params);

  virtual std::shared_ptr<EnchantData> getSlot(int slot) const { return getEnchant(getSlotUID(slot)); }
  std::shared_ptr<EnchantData> getEnchant(int64_t uid) const;
  int64_t getSlotUID(int slot) const { return slot >= 0 && slot < std::ssize(slots) ? slots[slot] : 0; }
  int getEnchantSlot(const EnchantData* enchant) const;  // -1 for none
  bool getEnchantEquipped(const EnchantData* enchant) const { return slotListHasEnchant(slots, enchant); }
  static bool slotListHasEnchant(const Slots& slots, const EnchantData* enchant);
  static bool getSlotUnlocked(const Character& hero, int slot);

  List getEnchantsEquipped() const;  // in the order of the slots
  int getStatTotal(int stat) const;
  GameModifiers getGameModifiers() const;
  bool hasAnyEnchant() const { return !enchants.empty(); }
  bool hasAnyEnchantEquipped() const;

  void setEnchantSlots(Slots uids);
  void addEnchant(std::shared_ptr<EnchantData> enchant);  // unless it is there already
  void removeEnchant(int64_t uid);
  void updateEnchant(const EnchantData& rolled);  // copied into the one with its uid
  void Broadcast() { OnChange.Raise(); }
  // Nobody hears of this one.
  void clearEnchantSlots();  // and what is owned: for a saved set of gear only

  engine::Event<> OnChange;
  Slots slots;  // 0: empty
  List enchants;

  // ---- The game's own interface names these too, but nobody in the game calls them.
  void clearEnchantSlot(int64_t uid) { std::ranges::replace(slots, uid, 0); }  // unheard
};

}  // namespace stelmaran
