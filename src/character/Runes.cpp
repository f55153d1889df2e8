/*
 * Keeps the rune in each slot and the runes that a slot remembers. Slots from a message go through
 * setRuneSlot, so they meet the same test of kind as a later change. The memory is filled
 * directly, and only unknown runes are left out of it.
 */
#include "character/Runes.h"

#include "net/ServerConstants.h"

using namespace stelmaran::ServerConstants;

namespace stelmaran {

std::shared_ptr<Runes> Runes::fromServerObject(const ServerObject& params) {
  if (!params.Has(RUNE_SLOTS)) return nullptr;
  auto runes = std::make_shared<Runes>();
  int slot = 0;
  // The slot number moves on even when a rune is refused. If the second of three ids is unknown,
  // slot 1 stays empty and the third rune still goes to slot 2.
  for (int id : params.GetInts(RUNE_SLOTS)) runes->setRuneSlot(RuneBook::Lookup(id), slot++);
  for (const auto& entry : params.GetObjects(RUNE_SLOTS_MEMORY)) {
    auto& memory = runes->runeSlotsMemory[entry.GetInt(RUNE_SLOT_ID)];
    // If a slot is listed twice, the later entry replaces the earlier one.
    memory.clear();
    for (int id : entry.GetInts(RUNE_SLOT_MEMORY_IDS))
      if (auto* rune = RuneBook::Lookup(id)) memory.push_back(rune);
  }
  return runes;
}

int Runes::getSlotType(int slot) {
  constexpr int types[SLOTS] = {
      RuneRef::RUNE_TYPE_MAJOR, RuneRef::RUNE_TYPE_MAJOR, RuneRef::RUNE_TYPE_MAJOR,
      RuneRef::RUNE_TYPE_MAJOR, RuneRef::RUNE_TYPE_MINOR, RuneRef::RUNE_TYPE_MINOR,
      RuneRef::RUNE_TYPE_META,  RuneRef::RUNE_TYPE_RELIC, RuneRef::RUNE_TYPE_ARTIFACT};
  return slot >= 0 && slot < SLOTS ? types[slot] : -1;
}

const RuneRef* Runes::getRuneSlot(int slot) const {
  auto found = runeSlots.find(slot);
  return found == runeSlots.end() ? nullptr : found->second;
}

bool Runes::setRuneSlot(const RuneRef* rune, int slot) {
  // Null doesn't empty a slot: the call returns false and the old rune stays.
  if (!rune || rune->runeType != getSlotType(slot)) return false;
  runeSlots[slot] = rune;
  OnChange.Raise();
  return true;
}

bool Runes::hasAnySlotMemory() const {
  // A slot can have an entry with an empty list, so it isn't enough to ask whether the map is
  // empty.
  return std::ranges::any_of(runeSlotsMemory, [](const auto& slot) { return !slot.second.empty(); });
}

}  // namespace stelmaran
