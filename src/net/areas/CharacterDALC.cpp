/*
 * Builds those of the hero's requests that take more than a plain list of keys: settings, rewards
 * for advertisements, linked accounts, worn gear and saved sets. Apart from doArmoryMountEquip,
 * each method returns a Request, which goes out only when the caller awaits or forgets it. Some
 * read the playing hero or the current armory set. doArmoryRuneUse, doArmoryRuneExchange and
 * doArmoryMountEquip also change that set at once, without waiting for the server's answer.
 */
#include "net/areas/CharacterDALC.h"

#include <numeric>

#include "core/EventNames.h"
#include "data/AppInfo.h"
#include "device/PersistentPlayerData.h"
#include "items/model/armory/Armory.h"

using namespace stelmaran::ServerConstants;

namespace stelmaran {

namespace {

// Needs a hero who is playing, since the pointer is followed without a check.
Character& OwnHero() { return *Character::Playing(); }

// A Value can be made from a vector but not from a std::array.
template <size_t size>
std::vector<int> List(const std::array<int, size>& ids) {
  return {ids.begin(), ids.end()};
}

// When setRuneSlot returns false the slot is erased, so the rune that stood there doesn't stay.
// The set must have runes, which both callers check first.
void SlotRune(ArmoryEquipment& set, int runeID, int slot) {
  if (!set.runes->setRuneSlot(RuneBook::Lookup(runeID), slot)) set.runes->runeSlots.erase(slot);
  set.SetRunes(set.runes);
}

}  // namespace

Request CharacterDALC::doSaveTutorial(const std::map<int, bool>& states) {
  // The server gets a flag for every step from 0 to the highest, which the ordered map holds last.
  // With steps 2 and 5 done that makes six flags, true at 2 and 5; a step missing from the map
  // goes as false. Steps must not be negative, as they serve as indexes.
  std::vector<bool> done(states.empty() ? 0 : size_t(states.rbegin()->first) + 1);
  for (auto [step, state] : states) done[size_t(step)] = state;
  return Send(SAVE_TUTORIAL, {{CHARACTER_TUTORIAL, done}});
}

Request CharacterDALC::doSaveConfig(const Character& hero) {
  std::vector<ServerObject> locked;
  // The list can hold null for an item, which is left out.
  for (auto* item : hero.lockedItems())
    if (item) locked.push_back({{ITEM_ID, item->id}, {ITEM_TYPE, item->type}});
  return Send(SAVE_CONFIG, {{CHARACTER_AUTO_PILOT, hero.autoPilot()},
                            {CHARACTER_CHAT_ENABLED, hero.chatEnabled()},
                            {CHARACTER_CHAT_CHANNEL, hero.chatChannel()},
                            {CHARACTER_FRIEND_REQUESTS_ENABLED, hero.friendRequestsEnabled},
                            {CHARACTER_DUEL_REQUESTS_ENABLED, hero.duelRequestsEnabled},
                            {CHARACTER_SHOW_HELM, hero.showHelm()},
                            {CHARACTER_SHOW_MOUNT, hero.showMount()},
                            {CHARACTER_SHOW_BODY, hero.showBody()},
                            {CHARACTER_SHOW_ACCESSORY, hero.showAccessory()},
                            {CHARACTER_LOCKED_ITEMS, locked}});
}

Request CharacterDALC::doAdReward(int duration) {
  ServerObject params{{CHARACTER_AD_MILLISECONDS, duration}};
  // The key is sent only when it is true, for an absent one reads as false.
  if (OwnHero().nftIsAdFree) params.Put(CHARACTER_AD_FREE, true);
  return Send(AD_REWARD, params);
}
Request CharacterDALC::doUseAdGorConsumableModifier(int consumableID, int step) {
  constexpr int lastStep = 5;
  ServerObject params{{ITEM_ID, consumableID}, {ITEM_QTY, 1}};
  if (OwnHero().nftIsAdFree) params.Put(CHARACTER_AD_FREE, true);
  // For an ad-free hero the step passed in doesn't matter: 2 goes out as 5.
  return Send(USE_ADGOR_CONSUMABLE_MODIFIER, params.Put(ADGOR_STEP, OwnHero().nftIsAdFree ? lastStep : step));
}

Request CharacterDALC::doUpdate() { return Send(UPDATE, {{SERVER_TESTING, AppInfo::TESTING}}, false); }

Request CharacterDALC::doPlatformLink(const LinkedAccount& account, int selectedCharID) {
  return Send(PLATFORM_LINK, {{PLAYER_ID, AppInfo::playerID},
                              {USER_ID, account.id},
                              {USER_NAME, account.name},
                              {USER_TOKEN, account.token},
                              {USER_SYSTEM, AppInfo::GetSystem()},
                              {USER_PLATFORM, account.platform},
                              {CHARACTER_ID, selectedCharID}});
}
// Unlike doPlatformLink this sends no token, and both the name and the id are those of the playing
// hero.
Request CharacterDALC::doExtraPlatformLink(const std::string& userID) {
  return Send(EXTRA_PLATFORM_LINK, {{USER_ID, userID},
                                    {USER_NAME, OwnHero().name()},
                                    {USER_SYSTEM, AppInfo::GetSystem()},
                                    {USER_PLATFORM, AppInfo::platform},
                                    {CHARACTER_ID, OwnHero().id},
                                    {USER_ADID, PersistentPlayerData::instance().adid()}});
}

// ---- gear

Request CharacterDALC::doSaveEquipment(const std::array<int, 8>& equipment,
                                       const std::array<int, 8>& cosmetics) {
  // Each id goes out at the position where it came in, zeros included; only
  // doCharacterEquipmentGlobalSave adds a piece at a second slot.
  return Send(SAVE_EQUIPMENT,
              {{CHARACTER_EQUIPMENT, List(equipment)}, {CHARACTER_COSMETICS, List(cosmetics)}});
}

Request CharacterDALC::doCharacterEquipmentGlobalSave(const WornGear& gear) {
  // Everything stands in its slot and, unless two pieces are made for the same one, also in the slot it is
  // made for.
  auto made = [](const WornGear::Item& item) {
    // The bounds matter because the subtype, less one, becomes an index into eight ids below.
    return item.id != 0 && item.subtype >= 1 && item.subtype <= 8;
  };
  // One flag serves both lists: two cosmetics made for the same slot also keep the equipment just
  // as it stands.
  bool twice = false;
  for (auto* items : {&gear.equipment, &gear.cosmetics}) {
    // Nine places, so that subtypes 1 to 8 index it directly. It starts afresh for each list, so a
    // helm and its cosmetic don't clash.
    std::array<bool, 9> seen{};
    for (auto& item : *items)
      if (made(item)) twice |= std::exchange(seen[size_t(item.subtype)], true);
  }
  auto list = [&](const std::array<WornGear::Item, 8>& items) {
    std::vector<int> ids;
    // The second pass must come after the first, for it overwrites. If the first slot holds 70,
    // made for slot 3, and the third holds 71, made for slot 1, the ids start as 70, 0, 71 and end
    // as 71, 0, 70.
    for (auto& item : items) ids.push_back(item.id);
    for (auto& item : items)
      if (!twice && made(item)) ids[size_t(item.subtype) - 1] = item.id;
    return ids;
  };
  ServerObject params{{CHARACTER_EQUIPMENT, list(gear.equipment)},
                      {CHARACTER_COSMETICS, list(gear.cosmetics)}};
  // Empty rune slots are left out, whereas every enchant slot is sent, with -1 for an empty one.
  for (size_t slot = 0; slot < gear.runes.size(); ++slot)
    if (gear.runes[slot]) params.Put(fmt::format("run_slot_{}", slot), gear.runes[slot]);
  // Turns our 0 for nothing into the -1 that empties a slot. The result stays 64 bits wide, so it
  // is always sent as a long.
  auto orNone = [](int64_t uid) { return uid ? uid : -1; };
  for (size_t slot = 0; slot < gear.enchants.size(); ++slot)
    params.Put(fmt::format("ench_slot_{}", slot), orNone(gear.enchants[slot]));
  return Send(DO_CHARACTER_EQUIPMENT_GLOBAL_SAVE,
              params.Put(MOUNT_ID, gear.mountCosmetic).Put(MOUNT_UID, orNone(gear.mount)));
}

// ---- saved sets of gear

Request CharacterDALC::doCreateArmorySlot(int position, const std::string& name) {
  return Send(CREATE_ARMORY, {{AE_POSITION, position}, {AE_NAME, name}});
}

Request CharacterDALC::doSaveArmory(const GearLoadout& loadout, bool broadcast) {
  // Runes and enchants are not in this message; updateArmoryRunes and updateArmoryEnchants send
  // those.
  auto sent = Send(UPDATE_ARMORY, {{AE_ID, int(loadout.id)},
                                   {AE_POSITION, loadout.position},
                                   {AE_NAME, loadout.name},
                                   {AE_UNLOCKED, loadout.unlocked},
                                   {AE_MOUNT, int(loadout.mount)},
                                   {AE_MOUNT_COSMETIC, int(loadout.mountCosmetic)},
                                   {AE_PRIVATE, loadout.isPrivate},
                                   {AE_BATTLE_TYPE, loadout.battleType},
                                   {CHARACTER_ARMORY_EQUIPMENT, List(loadout.equipment)},
                                   {CHARACTER_ARMORY_COSMETICS, List(loadout.cosmetics)}});
  if (broadcast) OwnHero().Broadcast(ArmoryEvent::ARMORY_EQUIPMENT_CHANGE);
  // The listeners hear this before the request has left, because it leaves only once the caller
  // has it.
  Announce(sent);
  return sent;
}

Request CharacterDALC::updateArmoryRunes(const GearLoadout& loadout) {
  // The last two change places.
  constexpr std::pair<std::string_view, size_t> slots[] = {{"MajorA", 0}, {"MajorB", 1},   {"MajorC", 2},
                                                           {"MajorD", 3}, {"MinorA", 4},   {"MinorB", 5},
                                                           {"Meta", 6},   {"Artifact", 8}, {"Relic", 7}};
  ServerObject params{{AE_ID, int(loadout.id)}};
  // Empty slots are sent as 0 here, unlike in doCharacterEquipmentGlobalSave.
  for (auto [key, slot] : slots) params.Put(key, loadout.runes[slot]);
  return Send(UPDATE_ARMORY_RUNES, params);
}

Request CharacterDALC::updateArmoryEnchants(const GearLoadout& loadout) {
  ServerObject params{{AE_ID, int(loadout.id)}};
  // The keys run from slota for index 0 to slotf for index 5, so there must be a letter for each
  // enchant. The cast keeps the low 32 bits: 4294967301 goes out as 5.
  for (size_t slot = 0; slot < loadout.enchants.size(); ++slot)
    params.Put(fmt::format("slot{}", "abcdef"[slot]), int(loadout.enchants[slot]));
  return Send(UPDATE_ARMORY_ENCHANTS, params);
}

Request CharacterDALC::doArmoryRuneChange(int runeID, int slot, int64_t loadoutID) {
  // Without a current set the -1 itself is sent.
  if (loadoutID == -1 && Armory::CurrentSet()) loadoutID = Armory::CurrentSet()->id;
  // The three rune methods share this action, and so one line of replies. Their keys differ: this
  // one names the set, doArmoryRuneUse the set and its runes, doArmoryRuneExchange only the runes.
  auto sent = Send(ARMORY_RUNE_EXCHANGE, Rune(runeID, slot).Put(CHARACTER_ARMORY_EQUIPMENT, int(loadoutID)));
  Announce(sent);
  return sent;
}
Request CharacterDALC::doArmoryRuneUse(int runeID, int slot) {
  auto* set = Armory::CurrentSet();
  // The empty Request is never sent; whoever awaits it hears a refusal at once.
  if (!set || !set->runes) return {};
  auto sent = Send(ARMORY_RUNE_EXCHANGE, Rune(runeID, slot)
                                             .Put(CHARACTER_ARMORY_EQUIPMENT, int(set->id))
                                             .Put(CHARACTER_ARMORY_RUNE, set->runes->id));
  SlotRune(*set, runeID, slot);
  return sent;
}
Request CharacterDALC::doArmoryRuneExchange(int runeID, int slot) {
  auto* set = Armory::CurrentSet();
  if (!set || !set->runes) return {};
  auto sent = Send(ARMORY_RUNE_EXCHANGE, Rune(runeID, slot).Put(CHARACTER_ARMORY_RUNE, set->runes->id));
  SlotRune(*set, runeID, slot);
  // Comes after SlotRune, so listeners already find the new rune in the set.
  Announce(sent);
  return sent;
}
void CharacterDALC::doArmoryMountEquip(int64_t uid) {
  auto* set = Armory::CurrentSet();
  if (!set) return;
  // Set before Save, which takes no argument and has only the set to go by. The caller gets no
  // Request to await.
  set->mount = uid;
  set->Save();
}
Request CharacterDALC::doArmoryEnchantUse(int enchantID, int64_t loadoutID) {
  return Send(ARMORY_ENCHANT_USE, {{CHARACTER_ARMORY, int(loadoutID)}, {ENCHANT_ID, enchantID}});
}
// Only the id of the set is cut to 32 bits; the uid goes out whole.
Request CharacterDALC::doArmoryEnchantEquip(int slot, int64_t uid, int64_t loadoutID) {
  return Send(ARMORY_ENCHANT_EQUIP,
              {{CHARACTER_ARMORY, int(loadoutID)}, {ENCHANT_SLOT, slot}, {ENCHANT_UID, uid}});
}

}  // namespace stelmaran
