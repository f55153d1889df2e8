#pragma once
#include <map>

#include "character/model/slots/RuneBook.h"
#include "core/analytics/PembroltAnalyticsSchema.h"
#include "engine/core/Event.h"
#include "items/model/ItemData.h"

namespace stelmaran {

// The runes that a hero has slotted, and those that each slot has held before. Every slot takes one kind.
class Runes : public engine::Mortal {
 public:
  enum : int {
    SLOT_TYPE_MAJOR_A,
    SLOT_TYPE_MAJOR_B,
    SLOT_TYPE_MAJOR_C,
    SLOT_TYPE_MAJOR_D,
    SLOT_TYPE_MINOR_A,
    SLOT_TYPE_MINOR_B,
    SLOT_TYPE_META,
    SLOT_TYPE_RELIC,
    SLOT_TYPE_ARTIFACT,
    SLOTS,
  };
  using List = std::vector<const RuneRef*>;
  using Slots = std::map<int, const RuneRef*>;  // an empty slot isn't in it
  using Memory = std::map<int, List>;

  explicit Runes(Slots slots = {}, Memory memory = {})
      : runeSlots(std::move(slots)), runeSlotsMemory(std::move(memory)) {}
  static std::shared_ptr<Runes> fromServerObject(const ServerObject& params);  // none without runes

  static int getSlotType(int slot);  // the kind that it takes; -1 for no slot
  static bool getSlotAllowed(int runeType, int slot) { return runeType > 0 && runeType == getSlotType(slot); }
  const RuneRef* getRuneSlot(int slot) const;
  int getRuneSlotID(int slot) const;                // 0 for an empty one
  bool setRuneSlot(const RuneRef* rune, int slot);  // false for a rune that doesn't fit
  void setRuneSlots(Slots slots);
  void clearSlots();  // and their memory
  bool hasAnySlotEquipped() const { return !runeSlots.empty(); }

  // What a slot remembers can be put back into it for nothing.
  virtual List getRuneSlotMemory(int slot) const;
  void setRuneSlotMemory(List runes, int slot);
  bool hasSlotMemory(const RuneRef* rune, int slot) const;
  bool hasAnySlotMemory() const;
  ItemData::List getChangeableRunes(int slot) const;        // but for the one that is in it
  ItemData::List getChangeableArmoryRunes(int slot) const;  // all
  bool canChangeSlot(int slot) const { return !getChangeableRunes(slot).empty(); }

  std::vector<PembroltAnalyticsSchema::ItemStat> statAllRunes() const;

  engine::Event<> OnChange;
  Slots runeSlots;
  Memory runeSlotsMemory;

  // ---- The game's own interface names these too, but nobody in the game calls them.
  bool addSlotMemory(const RuneRef* rune, int slot);  // false when it is remembered already
  void Broadcast() { OnChange.Raise(); }

 protected:
  void Read(const ServerObject& params);
};

}  // namespace stelmaran
