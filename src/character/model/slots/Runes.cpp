#include "character/model/slots/Runes.h"

#include "net/ServerConstants.h"

using namespace stelmaran::ServerConstants;

namespace stelmaran {

std::shared_ptr<Runes> Runes::fromServerObject(const ServerObject& params) {
  if (!params.Has(RUNE_SLOTS)) return nullptr;
  auto runes = std::make_shared<Runes>();
  runes->Read(params);
  return runes;
}

void Runes::Read(const ServerObject& params) {
  int slot = 0;
  for (int id : params.GetInts(RUNE_SLOTS)) setRuneSlot(RuneBook::Lookup(id), slot++);
  for (const auto& entry : params.GetObjects(RUNE_SLOTS_MEMORY))
    setRuneSlotMemory(RuneBook::LookupList(entry.GetInts(RUNE_SLOT_MEMORY_IDS)), entry.GetInt(RUNE_SLOT_ID));
}

// ---- slots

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

int Runes::getRuneSlotID(int slot) const {
  auto* rune = getRuneSlot(slot);
  return rune ? rune->id : 0;
}

bool Runes::setRuneSlot(const RuneRef* rune, int slot) {
  if (!rune || !getSlotAllowed(rune->runeType, slot)) return false;
  runeSlots[slot] = rune;
  OnChange.Raise();
  return true;
}

void Runes::setRuneSlots(Slots slots) {
  runeSlots = std::move(slots);
  OnChange.Raise();
}

void Runes::clearSlots() {
  runeSlotsMemory.clear();
  setRuneSlots({});
}

std::vector<PembroltAnalyticsSchema::ItemStat> Runes::statAllRunes() const {
  std::vector<PembroltAnalyticsSchema::ItemStat> stats;
  for (auto [slot, rune] : runeSlots) stats.push_back({rune->statName(), rune->rarity(), rune->itemType()});
  return stats;
}

// ---- memory

Runes::List Runes::getRuneSlotMemory(int slot) const {
  if (auto found = runeSlotsMemory.find(slot); found != runeSlotsMemory.end()) return found->second;
  D::LogWarning(fmt::format("Slot Memory for slot {} is empty", slot));
  return {};
}

void Runes::setRuneSlotMemory(List runes, int slot) {
  runeSlotsMemory[slot] = std::move(runes);
  OnChange.Raise();
}

bool Runes::hasSlotMemory(const RuneRef* rune, int slot) const {
  return std::ranges::any_of(getRuneSlotMemory(slot), [&](auto* held) { return held->Equals(rune); });
}

bool Runes::addSlotMemory(const RuneRef* rune, int slot) {
  if (!rune || hasSlotMemory(rune, slot)) return false;
  List memory = getRuneSlotMemory(slot);
  memory.push_back(rune);
  setRuneSlotMemory(std::move(memory), slot);
  return true;
}

bool Runes::hasAnySlotMemory() const {
  for (int slot = 0; slot < SLOTS; ++slot)
    if (!getRuneSlotMemory(slot).empty()) return true;
  return false;
}

ItemData::List Runes::getChangeableRunes(int slot) const {
  auto stacks = getChangeableArmoryRunes(slot);
  std::erase_if(stacks, [&](auto& stack) { return stack.itemRef()->Equals(getRuneSlot(slot)); });
  return stacks;
}

ItemData::List Runes::getChangeableArmoryRunes(int slot) const {
  ItemData::List stacks;
  for (auto* rune : getRuneSlotMemory(slot)) stacks.emplace_back(rune, 1);
  return stacks;
}

}  // namespace stelmaran
