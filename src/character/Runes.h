#pragma once
#include <map>

#include "character/RuneBook.h"
#include "engine/core/Event.h"
#include "net/ServerObject.h"

namespace stelmaran {

// The runes that a hero has slotted, and those that each slot has held before. Every slot takes one kind.
class Runes : public engine::Mortal {
 public:
  static constexpr int SLOTS = 9;
  using Slots = std::map<int, const RuneRef*>;  // an empty slot isn't in it
  using Memory = std::map<int, std::vector<const RuneRef*>>;

  explicit Runes(Slots slots = {}, Memory memory = {})
      : runeSlots(std::move(slots)), runeSlotsMemory(std::move(memory)) {}
  static std::shared_ptr<Runes> fromServerObject(const ServerObject& params);  // none without runes

  static int getSlotType(int slot);  // the kind that it takes; -1 for no slot
  const RuneRef* getRuneSlot(int slot) const;
  bool setRuneSlot(const RuneRef* rune, int slot);  // false for a rune that doesn't fit
  bool remembers(const RuneRef* rune, int slot) const {
    auto held = runeSlotsMemory.find(slot);
    return held != runeSlotsMemory.end() && std::ranges::count(held->second, rune) > 0;
  }
  bool hasAnySlotMemory() const;
  bool hasAnySlotEquipped() const { return !runeSlots.empty(); }

  engine::Event<> OnChange;
  Slots runeSlots;
  Memory runeSlotsMemory;
};

}  // namespace stelmaran
