/*
 * Answers the requests that identify, slot, melt down and reroll enchants, and those that insert,
 * switch and melt down runes. An enchant request copies the hero's enchants into OwnedEnchants,
 * changes the copy and calls Store, which writes it back and brings the gear sets into line;
 * without Store the change is lost. A rune request does the same through RuneInSlot, whose Store
 * also builds the reply. What a set has slotted is changed in place through GearSets::Change.
 * Payments are made before anything is stored, so a refusal leaves enchants and runes as they
 * were.
 */
#include "net/areas/CharacterDALC.h"
#include "practice/GearSets.h"
#include "practice/areas/Rolls.h"

using namespace stelmaran::ServerConstants;
using stelmaran::CharacterDALC;
using stelmaran::ServerExtension;

// Enchants and runes, of the hero and of its sets of gear.
namespace practice {

namespace {

// Handed to MeltDown for enchants as well as for runes.
constexpr int runeDust = 12;

// ---- enchants

std::vector<int64_t> EnchantsOfSet(const ServerObject& set) {
  return set.GetObject(AE_ENCHANTS).GetObject(ARMORY_ENCHANTS).GetLongs(ARMORY_ENCHANT_SLOTS);
}

// The enchants in a hero's record, taken out to be changed.
struct OwnedEnchants {
  explicit OwnedEnchants(const ServerObject& hero)
      : slots(hero.GetObject(ENCHANTS).GetLongs(ENCHANT_SLOTS)),
        list(hero.GetObject(ENCHANTS).GetObjects(ENCHANT_LIST)) {}

  // The pointer leads into list, so it is good until an element is added or erased.
  ServerObject* Find(int64_t uid) {
    auto found = std::ranges::find(list, uid, [](auto& one) { return one.GetLong(ENCHANT_UID); });
    return found == list.end() ? nullptr : &*found;
  }
  // The sets carry copies of what they have slotted, and lose what is gone.
  void Store(ServerObject& hero) {
    // The hero's record is written first, because PutEnchants below is handed the hero along with
    // the uids.
    hero.Put(ENCHANTS, ServerObject{{ENCHANT_SLOTS, slots}, {ENCHANT_LIST, list}});
    // Every set is gone through, even if its uids stay the same: after a reroll its copies would
    // otherwise show the old stats.
    for (const auto& each : GearSets::Of(hero))
      GearSets::Change(hero, each.GetInt(AE_ID), [&](ServerObject& set) {
        auto uids = EnchantsOfSet(set);
        // A uid that is no longer owned turns into 0, an empty slot: with 9 gone, {7, 0, 9}
        // becomes {7, 0, 0}.
        std::ranges::replace_if(uids, [&](int64_t uid) { return !Find(uid); }, 0);
        GearSets::PutEnchants(set, hero, uids);
      });
  }

  // Uids from ENCHANT_UID, with 0 for an empty slot.
  std::vector<int64_t> slots;
  std::vector<ServerObject> list;
};

pugi::xml_node KindOfEnchant(World& world, const ServerObject& enchant) {
  // ENCHANT_ID names the kind in the book, while ENCHANT_UID names the single enchant.
  return world.books.Item(enchant.GetInt(ENCHANT_ID), ItemRef::ITEM_TYPE_ENCHANT);
}

void RollEnchant(World& world, ServerObject& enchant) {
  auto kind = KindOfEnchant(world, enchant);
  int stats = kind.attribute("stats").as_int();
  constexpr std::string_view statKeys[] = {ENCHANT_POWER, ENCHANT_STAMINA, ENCHANT_AGILITY};
  // Back to 0 first, so that a reroll starts afresh instead of adding to the old stats.
  for (auto key : statKeys) enchant.Put(key, 0);
  // Each point falls on a stat drawn anew. With stats at 5 the bounds are 4 and 6, and a draw of 5
  // may end as 2, 0 and 3.
  for (int left = world.random.Between(stats - 1, stats + 1); left > 0; --left) {
    auto key = world.random.OneOf(statKeys);
    enchant.Put(key, enchant.GetInt(key) + 1);
  }
  enchant.Put(ENCHANT_MODIFIERS, Rolls::Modifiers(world, "EnchantBook", kind, kind));
}

Reply IdentifyEnchant(Session& s, const ServerObject& request) {
  OwnedEnchants owned(s.hero);
  Stack used{request.GetInt(ENCHANT_ID), ItemRef::ITEM_TYPE_ENCHANT};
  // Checked before the payment, so a full list doesn't cost the hero the item.
  if (std::ssize(owned.list) >= s.world.books.Variable("enchantMax").text().as_int())
    return Refuse(ErrorCode::MAX_ENCHANTS);
  if (Ledger(s).Pay({used})) return Refuse(Refusal::NOT_ALLOWED);
  // ENCHANT_ID has to be in place before RollEnchant, which looks up the kind by it. The count of
  // rerolls starts at 0 and later goes into their price.
  ServerObject enchant{
      {ENCHANT_UID, int64_t{s.world.records.NextId()}}, {ENCHANT_ID, used.id}, {ENCHANT_REROLLS, 0}};
  RollEnchant(s.world, enchant);
  owned.list.push_back(enchant);
  owned.Store(s.hero);
  return Rolls::WithStack(enchant, used);
}

// Into the hero's slots or those of a set. It leaves the one where it was.
bool SlotEnchant(Session& s, const ServerObject& request, std::vector<int64_t>& slots) {
  int slot = request.GetInt(ENCHANT_SLOT);
  int64_t uid = request.GetLong(ENCHANT_UID);
  if (slot < 0 || slot >= std::ssize(slots)) return false;
  // A uid of -1 empties the slot, and for that the slot need not be open.
  if (uid == -1) return slots[slot] = 0, true;
  auto place = WithID(s.world.books["EnchantBook"].child("slots"), slot);
  if (!OwnedEnchants(s.hero).Find(uid) || !Rolls::IsOpen(place, s.hero)) return false;
  // The old place is cleared before the new one is filled. Moving 7 to slot 1 turns {7, 0, 9} into
  // {0, 0, 9} and then {0, 7, 9}.
  std::ranges::replace(slots, uid, 0);
  slots[slot] = uid;
  return true;
}

Reply EquipEnchant(Session& s, const ServerObject& request) {
  OwnedEnchants owned(s.hero);
  if (!SlotEnchant(s, request, owned.slots)) return Refuse(Refusal::NOT_ALLOWED);
  owned.Store(s.hero);
  return ServerObject{{ENCHANT_SLOTS, owned.slots}};
}

Reply EquipEnchantInSet(Session& s, const ServerObject& request) {
  // Stays a refusal unless the callback gets to its last line, so a request that SlotEnchant turns
  // down needs no answer of its own.
  Reply reply = Refuse(Refusal::NOT_ALLOWED);
  GearSets::Change(s.hero, request.GetInt(CHARACTER_ARMORY), [&](ServerObject& set) {
    auto slots = EnchantsOfSet(set);
    if (!SlotEnchant(s, request, slots)) return;
    GearSets::PutEnchants(set, s.hero, slots);
    reply = ServerObject{{ARMORY_ENCHANT_SLOTS, slots}};
  });
  return reply;
}

Reply ExchangeEnchant(Session& s, const ServerObject& request) {
  OwnedEnchants owned(s.hero);
  int64_t uid = request.GetLong(ENCHANT_UID);
  auto* enchant = owned.Find(uid);
  if (!enchant) return Refuse(Refusal::NOT_ALLOWED);
  // The kind is looked up while the enchant is still in the list.
  auto remains = Rolls::MeltDown(s, KindOfEnchant(s.world, *enchant), runeDust);
  // The value to erase is a copy, because enchant points into the list whose elements shift during
  // the erase. From here on the pointer is of no use, and uid serves instead.
  std::erase(owned.list, ServerObject(*enchant));
  std::ranges::replace(owned.slots, uid, 0);
  owned.Store(s.hero);
  return ItemList(remains).Put(ENCHANT_UID, uid).Put(ENCHANT_SLOTS, owned.slots);
}

Reply RerollEnchant(Session& s, const ServerObject& request) {
  OwnedEnchants owned(s.hero);
  auto* enchant = owned.Find(request.GetLong(ENCHANT_UID));
  // An unknown uid gives an empty node, so the next test covers it together with a missing kind. A
  // kind that doesn't mention allowReroll may be rerolled.
  auto kind = enchant ? KindOfEnchant(s.world, *enchant) : pugi::xml_node();
  if (!kind || !kind.attribute("allowReroll").as_bool(true)) return Refuse(Refusal::NOT_ALLOWED);
  int rerolls = enchant->GetInt(ENCHANT_REROLLS);
  // The price goes by the rerolls made so far, and the count rises once it has been paid.
  Stacks price = Rolls::RerollPrice(s.world, "enchant", kind, rerolls);
  if (auto refusal = Rolls::PayReroll(s, price)) return refusal;
  RollEnchant(s.world, enchant->Put(ENCHANT_REROLLS, rerolls + 1));
  owned.Store(s.hero);
  // A copy, so that the price paid goes into the reply and not into the enchant.
  return ServerObject(*enchant).Put(ITEM_REMOVED, ItemList(price));
}

// ---- runes

// The slot and the rune that a request names.
struct RuneInSlot {
  RuneInSlot(Session& session, const ServerObject& request)
      : s(session), rune(request.GetInt(ITEM_ID)), slot(request.GetInt(RUNE_SLOT_ID)) {
    // Memory stays empty if the hero has no entry for the slot, and then no rune counts as
    // remembered.
    for (const auto& entry : s.hero.GetObjects(RUNE_SLOTS_MEMORY))
      if (entry.GetInt(RUNE_SLOT_ID) == slot) memory = entry.GetInts(RUNE_SLOT_MEMORY_IDS);
  }

  pugi::xml_node kind() const { return s.world.books.Item(rune, ItemRef::ITEM_TYPE_RUNE); }
  bool exists() const { return slot >= 0 && slot < std::ssize(slotted); }
  bool fits() const {
    // One type for each slot by position: 0 to 3 are major, 4 and 5 minor, then meta, relic and
    // artifact. A hero with more slots than these would need more entries here.
    constexpr std::string_view types[] = {"major", "major", "major", "major",   "minor",
                                          "minor", "meta",  "relic", "artifact"};
    // The slot is tested first, as it is used as an index right after.
    return exists() && types[slot] == kind().attribute("type").value();
  }
  bool remembered() const { return std::ranges::count(memory, rune) > 0; }

  // The client replaces its whole set with that of the reply.
  ServerObject Store(ServerObject reply = {}) const {
    auto all = s.hero.GetObjects(RUNE_SLOTS_MEMORY);
    // The slot's old entry is dropped and the new one added at the end, so there is one entry for
    // each slot stored, in no fixed order.
    std::erase_if(all, [&](auto& entry) { return entry.GetInt(RUNE_SLOT_ID) == slot; });
    all.push_back({{RUNE_SLOT_ID, slot}, {RUNE_SLOT_MEMORY_IDS, memory}});
    s.hero.Put(RUNE_SLOTS, slotted).Put(RUNE_SLOTS_MEMORY, all);
    return reply.Put(RUNE_SLOTS, slotted).Put(RUNE_SLOTS_MEMORY, all);
  }
  void PutInto(ServerObject& set, int id) const {
    auto runes = set.GetObject(AE_RUNES).GetInts(RUNE_SLOTS);
    // An id of 0 empties the slot. A slot beyond the set's runes makes at throw, so callers check
    // it first or rely on the hero's memory of it.
    runes.at(slot) = id;
    GearSets::PutRunes(set, runes);
  }

  // Must stay declared ahead of slotted, whose initialiser reads the hero through it: members are
  // set up in the order of their declaration.
  Session& s;
  int rune, slot;
  std::vector<int> slotted = s.hero.GetInts(RUNE_SLOTS), memory;
};

Reply InsertRune(Session& s, const ServerObject& request) {
  RuneInSlot place(s, request);
  Stacks spent{{place.rune, ItemRef::ITEM_TYPE_RUNE}};
  if (place.remembered()) return Refuse(ErrorCode::HAS_RUNE_SLOT_MEMORY);
  // Pay stands last, so a rune that doesn't fit is refused unspent.
  if (!place.fits() || Ledger(s).Pay(spent)) return Refuse(Refusal::NOT_ALLOWED);
  // The rune is both slotted and remembered. If slot 4 remembers {3}, inserting 8 leaves {3, 8},
  // and SwitchRune can go back to 3 without payment.
  place.memory.push_back(place.slotted[place.slot] = place.rune);
  return place.Store(ItemList(spent));
}

Reply SwitchRune(Session& s, const ServerObject& request) {
  RuneInSlot place(s, request);
  if (!place.remembered()) return Refuse(Refusal::NOT_ALLOWED);
  place.slotted.at(place.slot) = place.rune;
  return place.Store();
}

Reply ExchangeRune(Session& s, const ServerObject& request) {
  RuneInSlot place(s, request);
  // The rune the hero is wearing in this slot can't be melted down; another must be switched in
  // first.
  if (!place.remembered() || place.slotted.at(place.slot) == place.rune) return Refuse(Refusal::NOT_ALLOWED);
  std::erase(place.memory, place.rune);
  for (const auto& each : GearSets::Of(s.hero))
    GearSets::Change(s.hero, each.GetInt(AE_ID), [&](ServerObject& set) {
      // A set may still wear the melted rune, and its slot is emptied.
      if (set.GetObject(AE_RUNES).GetInts(RUNE_SLOTS).at(place.slot) == place.rune) place.PutInto(set, 0);
    });
  return place.Store({{ITEM_ADDED, ItemList(Rolls::MeltDown(s, place.kind(), runeDust))}});
}

Reply SwitchRuneInSet(Session& s, const ServerObject& request) {
  RuneInSlot place(s, request);
  // A rune of 0 takes the set's rune out and needs no memory, so the slot's range is checked on
  // its own. What a set may wear is decided by the hero's memory of that slot.
  bool done = place.exists() && (place.rune == 0 || place.remembered()) &&
              GearSets::Change(s.hero, request.GetInt(CHARACTER_ARMORY_EQUIPMENT),
                               [&](ServerObject& set) { place.PutInto(set, place.rune); });
  return done ? ServerObject() : Refuse(Refusal::NOT_ALLOWED);
}

// Identifying is the same from either screen, as the enchant goes into the hero's list.
// ARMORY_RUNE_EXCHANGE switches a rune in a set and melts nothing down.
const Answers enchantsAndRunes(ServerExtension::CHARACTER_DALC,
                               {{CharacterDALC::ENCHANT_USE, IdentifyEnchant},
                                {CharacterDALC::ARMORY_ENCHANT_USE, IdentifyEnchant},
                                {CharacterDALC::ENCHANT_EQUIP, EquipEnchant},
                                {CharacterDALC::ARMORY_ENCHANT_EQUIP, EquipEnchantInSet},
                                {CharacterDALC::ENCHANT_DESTROY, ExchangeEnchant},
                                {CharacterDALC::ENCHANT_REROLL, RerollEnchant},
                                {CharacterDALC::RUNE_USE, InsertRune},
                                {CharacterDALC::RUNE_CHANGE, SwitchRune},
                                {CharacterDALC::RUNE_EXCHANGE, ExchangeRune},
                                {CharacterDALC::ARMORY_RUNE_EXCHANGE, SwitchRuneInSet}});

}  // namespace

}  // namespace practice
