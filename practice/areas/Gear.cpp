/*
 * Answers the requests that change a hero's strength: stat points, worn gear and looks, runes,
 * enchants, mounts and the saved sets of gear. The helpers at the top decide whether the record
 * allows a choice, and the handlers refuse before they write to the hero. SaveWholeGear builds on
 * SaveEquipment and SaveMountLook, so its own checks have to come before both. Changes to a set
 * run through ChangingSet, which edits a copy of the sets and stores it only if the change
 * succeeds.
 */
#include "net/areas/CharacterDALC.h"
#include "practice/Answers.h"
#include "practice/GearSets.h"
#include "practice/Hero.h"
#include "practice/Ledger.h"

using namespace stelmaran::ServerConstants;
using stelmaran::CharacterDALC;
using stelmaran::ServerExtension;

// What makes a hero strong: its points, what it wears, and its saved sets of gear.
namespace practice {

namespace {

// ---- what the hero may use; 0 and -1 stand for nothing

// An empty stack still unlocks a look.
bool HoldsGear(const ServerObject& hero, const std::vector<int>& ids, int least) {
  // The list must name exactly eight slots, with 0 for an empty one. Other ids need a stack of
  // item type 1 with at least `least` pieces: 1 for gear that is worn, 0 for a look.
  auto stacks = hero.GetObjects(CHARACTER_INVENTORY);
  return ids.size() == 8 && std::ranges::all_of(ids, [&](int id) {
           return id == 0 || std::ranges::any_of(stacks, [&](auto& stack) {
                    return stack.GetInt(ITEM_ID) == id && stack.GetInt(ITEM_TYPE) == 1 &&
                           stack.GetInt(ITEM_QTY) >= least;
                  });
         });
}

// An id of 0 or below means no choice and passes without a search. The key decides what is
// compared, so the same search serves for uids and for the kind of a mount.
bool ListsUid(const std::vector<ServerObject>& owned, std::string_view key, int64_t uid) {
  return uid <= 0 || std::ranges::any_of(owned, [&](auto& record) { return record.GetLong(key) == uid; });
}
bool HoldsMount(const ServerObject& hero, int64_t uid) {
  return ListsUid(hero.GetObject(MOUNTS).GetObjects(MOUNT_LIST), MOUNT_UID, uid);
}
// The look of a mount that the hero has, or any that the book offers as one.
bool MayLookLikeMount(const Session& s, int id) {
  // A mount in the book without the cosmetic attribute counts as offered, since the default is
  // true. An id that the book doesn't know passes only if the hero owns such a mount or the id is
  // 0 or below.
  auto kind = s.world.books.Item(id, stelmaran::ItemRef::ITEM_TYPE_MOUNT);
  return ListsUid(s.hero.GetObject(MOUNTS).GetObjects(MOUNT_LIST), MOUNT_ID, id) ||
         (kind && kind.attribute("cosmetic").as_bool(true));
}
bool HoldsEnchant(const ServerObject& hero, int64_t uid) {
  return ListsUid(hero.GetObject(ENCHANTS).GetObjects(ENCHANT_LIST), ENCHANT_UID, uid);
}

// A rune may go where it already is or where the memory of that same slot lists it; remembering it
// in another slot doesn't help. Rune 0 empties a slot.
bool MaySlotRune(const ServerObject& hero, int rune, int slot) {
  auto slotted = hero.GetInts(RUNE_SLOTS);
  if (rune == 0 || (slot < std::ssize(slotted) && slotted[slot] == rune)) return true;
  // All memory records are searched because a slot can have several: GiveRunes adds one each time
  // it is used.
  return std::ranges::any_of(hero.GetObjects(RUNE_SLOTS_MEMORY), [&](auto& memory) {
    return memory.GetInt(RUNE_SLOT_ID) == slot &&
           std::ranges::count(memory.GetInts(RUNE_SLOT_MEMORY_IDS), rune) > 0;
  });
}

// ---- the hero itself

Reply SaveStats(Session& s, const ServerObject& request) {
  // The request carries new totals, not gains. With power going from 10 to 12 and points from 5 to
  // 3, the gains are 2 and -2, which add up to 0 and pass.
  constexpr std::string_view keys[] = {CHARACTER_POWER, CHARACTER_STAMINA, CHARACTER_AGILITY,
                                       CHARACTER_POINTS};
  int64_t gained = 0;
  for (auto key : keys) {
    // Stats can't fall below what they are, so points can't be taken back out of them. The unspent
    // points may fall, but not below 0.
    if (request.GetInt(key) < (key == CHARACTER_POINTS ? 0 : s.hero.GetInt(key)))
      return Refuse(Refusal::NOT_ALLOWED);
    gained += request.GetInt(key) - s.hero.GetInt(key);
  }
  // Any other sum would mean that points were made up or lost on the way.
  if (gained != 0) return Refuse(Refusal::NOT_ALLOWED);
  ServerObject reply;
  // Writing starts only after all four values have passed, so a refusal leaves none of them
  // changed.
  for (auto key : keys) {
    s.hero.Put(key, request.GetInt(key));
    reply.Put(key, request.GetInt(key));
  }
  return reply;
}

Reply SaveEquipment(Session& s, const ServerObject& request) {
  auto worn = request.GetInts(CHARACTER_EQUIPMENT), looks = request.GetInts(CHARACTER_COSMETICS);
  if (!HoldsGear(s.hero, worn, 1) || !HoldsGear(s.hero, looks, 0)) return Refuse(Refusal::NOT_ALLOWED);
  s.hero.Put(CHARACTER_EQUIPMENT, worn).Put(CHARACTER_COSMETICS, looks);
  return ServerObject();
}

// Only the look is replaced within the mounts object, so the owned mounts and the equipped one
// stay as they were. An id of 0 or below passes the check and is stored as sent.
Reply SaveMountLook(Session& s, const ServerObject& request) {
  if (!MayLookLikeMount(s, request.GetInt(MOUNT_ID))) return Refuse(Refusal::NOT_ALLOWED);
  s.hero.Put(MOUNTS, s.hero.GetObject(MOUNTS).Put(MOUNT_COSMETIC, request.GetInt(MOUNT_ID)));
  return ServerObject();
}

Reply SaveWholeGear(Session& s, const ServerObject& request) {
  std::vector<int> runes;
  std::vector<int64_t> enchants;
  // emplace_back returns the element just added, so each rune is collected and checked in one go.
  // Slot numbers run from 0 to 8 and become the positions in the stored list.
  for (int slot = 0; slot < 9; ++slot)
    if (!MaySlotRune(s.hero, runes.emplace_back(request.GetInt(fmt::format("run_slot_{}", slot))), slot))
      return Refuse(Refusal::NOT_ALLOWED);
  for (int slot = 0; slot < 6; ++slot)
    if (!HoldsEnchant(s.hero, enchants.emplace_back(
                                  std::max<int64_t>(0, request.GetLong(fmt::format("ench_slot_{}", slot))))))
      return Refuse(Refusal::NOT_ALLOWED);
  // Turns -1 into 0, so that nothing equipped is stored in one form only.
  int64_t mount = std::max<int64_t>(0, request.GetLong(MOUNT_UID));
  if (!HoldsMount(s.hero, mount) || !MayLookLikeMount(s, request.GetInt(MOUNT_ID)))
    return Refuse(Refusal::NOT_ALLOWED);
  // SaveEquipment both checks and writes, so it must be the last thing that can refuse. Moved up,
  // it would leave the new equipment in place when a rune, enchant or mount is refused.
  if (SaveEquipment(s, request)->Has(ERROR_CODE)) return Refuse(Refusal::NOT_ALLOWED);

  s.hero.Put(RUNE_SLOTS, runes);
  s.hero.Put(ENCHANTS, s.hero.GetObject(ENCHANTS).Put(ENCHANT_SLOTS, enchants));
  s.hero.Put(MOUNTS, s.hero.GetObject(MOUNTS).Put(MOUNT_EQUIPPED, mount));
  // Its check has already passed above with the same id, so this call can only write and give the
  // reply.
  return SaveMountLook(s, request);
}

// ---- its sets

Reply BuySet(Session& s, const ServerObject& request) {
  auto sets = GearSets::Of(s.hero);
  // Finds the first set that is still locked. Sets can be bought only in this order, and the
  // request must name that very position.
  auto next = std::ranges::find(sets, false, [](auto& set) { return set.GetBool(AE_UNLOCKED); });
  if (next == sets.end() || next->GetInt(AE_POSITION) != request.GetInt(AE_POSITION) ||
      next->GetInt(AE_REQUIRED_LEVEL) > s.hero.GetInt(CHARACTER_LEVEL))
    return Refuse(Refusal::NOT_ALLOWED);
  int currency = next->GetInt(AE_CURRENCY) == 0 ? CurrencyRef::CURRENCY_GOLD : CurrencyRef::CURRENCY_CREDITS;
  Ledger ledger(s);
  // Payment is the last step that can refuse, and Unlock comes after it, so a hero who can't pay
  // gets no set.
  if (auto refusal = ledger.Pay({Money(currency, next->GetInt(AE_VALUE))})) return refusal;
  return ledger.WithTotals(GearSets::Unlock(s.hero, request.GetInt(AE_POSITION), {request.GetText(AE_NAME)}));
}

// The answer that lets `change` work on the unlocked set which the request names. False refuses it.
Answer ChangingSet(bool (*change)(ServerObject& set, const ServerObject& hero, const ServerObject& request)) {
  // `change` works on an element of the local `sets`. If it returns false, the copy is dropped
  // with whatever was already written into it, so a change may fail halfway without harm to the
  // record.
  return [change](Session& s, const ServerObject& request) -> Reply {
    auto sets = GearSets::Of(s.hero);
    auto set = std::ranges::find(sets, request.GetInt(AE_ID), [](auto& one) { return one.GetInt(AE_ID); });
    if (set == sets.end() || !set->GetBool(AE_UNLOCKED) || !change(*set, s.hero, request))
      return Refuse(Refusal::NOT_ALLOWED);
    GearSets::Store(s.hero, sets);
    return *set;
  };
}

// Fills in the set before checking it, which works only because ChangingSet throws the copy away
// on false. Called on a stored set directly, it would need the checks first.
bool SaveSet(ServerObject& set, const ServerObject& hero, const ServerObject& request) {
  auto gear = request.GetInts(CHARACTER_ARMORY_EQUIPMENT),
       looks = request.GetInts(CHARACTER_ARMORY_COSMETICS);
  set.Put(AE_NAME, request.GetText(AE_NAME))
      .Put(AE_PRIVATE, request.GetBool(AE_PRIVATE))
      .Put(AE_BATTLE_TYPE, request.GetInt(AE_BATTLE_TYPE))
      .Put(AE_MOUNT, request.GetLong(AE_MOUNT))
      .Put(AE_MOUNT_COSMETIC, request.GetLong(AE_MOUNT_COSMETIC))
      .Put(CHARACTER_ARMORY_EQUIPMENT, gear)
      .Put(CHARACTER_ARMORY_COSMETICS, looks);
  return HoldsGear(hero, gear, 1) && HoldsGear(hero, looks, 0) && HoldsMount(hero, request.GetLong(AE_MOUNT));
}

bool SaveSetRunes(ServerObject& set, const ServerObject& hero, const ServerObject& request) {
  std::vector<int> runes;
  // The order of the keys gives the slot numbers, because the count of runes so far is the slot
  // being checked: MajorA is 0, MinorA 4 and Artifact 8. Reordering them would check runes against
  // the memory of the wrong slots.
  for (auto key : {"MajorA", "MajorB", "MajorC", "MajorD", "MinorA", "MinorB", "Meta", "Relic", "Artifact"}) {
    if (!MaySlotRune(hero, request.GetInt(key), int(runes.size()))) return false;
    runes.push_back(request.GetInt(key));
  }
  GearSets::PutRunes(set, runes);
  return true;
}

// The keys stand in slot order, so the uid from slota comes first and that from slotf sixth. One
// enchant that the hero doesn't own refuses the whole change.
bool SaveSetEnchants(ServerObject& set, const ServerObject& hero, const ServerObject& request) {
  std::vector<int64_t> uids;
  for (auto key : {"slota", "slotb", "slotc", "slotd", "slote", "slotf"})
    if (!HoldsEnchant(hero, uids.emplace_back(request.GetLong(key)))) return false;
  GearSets::PutEnchants(set, hero, uids);
  return true;
}

const HeroHook setsOnOffer{HeroHook::EachLogin, [](World&, ServerObject& hero) { GearSets::Offer(hero); }};
const Answers gearAnswers(ServerExtension::CHARACTER_DALC,
                          {{CharacterDALC::SAVE_STATS, SaveStats},
                           {CharacterDALC::SAVE_EQUIPMENT, SaveEquipment},
                           {CharacterDALC::MOUNT_COSMETIC, SaveMountLook},
                           {CharacterDALC::DO_CHARACTER_EQUIPMENT_GLOBAL_SAVE, SaveWholeGear},
                           {CharacterDALC::CREATE_ARMORY, BuySet},
                           {CharacterDALC::UPDATE_ARMORY, ChangingSet(SaveSet)},
                           {CharacterDALC::UPDATE_ARMORY_RUNES, ChangingSet(SaveSetRunes)},
                           {CharacterDALC::UPDATE_ARMORY_ENCHANTS, ChangingSet(SaveSetEnchants)}});

}  // namespace

}  // namespace practice
