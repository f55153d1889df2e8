#pragma once
#include <array>
#include <map>

#include "net/ServerExtension.h"
#include "net/areas/BaseDALC.h"
#include "net/areas/HeroLooks.h"

namespace stelmaran {

class Character;

// One of the hero's saved sets of gear, as the server keeps it. What is empty is 0.
struct GearLoadout {
  int64_t id = 0, mount = 0, mountCosmetic = 0;
  int position = 0, battleType = 0;
  std::string name;
  bool unlocked = false, isPrivate = false;
  std::array<int, 8> equipment{}, cosmetics{};
  std::array<int, 9> runes{};
  int runesID = 0;  // of the runes as a set
  std::array<int64_t, 6> enchants{};
};

// What the hero wears at this moment.
struct WornGear {
  struct Item {
    int id = 0, subtype = 0;  // the subtype is the slot that it is made for, from 1
  };
  std::array<Item, 8> equipment{}, cosmetics{};
  std::array<int, 9> runes{};
  std::array<int64_t, 6> enchants{};
  int64_t mount = 0;
  int mountCosmetic = 0;
};

// An account of a platform, which the server is to know as this player's.
struct LinkedAccount {
  int platform = 0;
  std::string id, name, token;
};

// Every request about the player's own hero. Definitions go by their id, what the hero owns by its uid; -1 as
// a uid empties a slot.
class CharacterDALC : public Area<CharacterDALC, ServerExtension::CHARACTER_DALC> {
 public:
  enum {
    CUSTOMIZE = 1,
    SAVE_TUTORIAL,
    SAVE_STATS,
    SAVE_EQUIPMENT,
    DAILY_REWARD,
    SAVE_CONFIG,
    USE_CONSUMABLE,
    UPDATE_SHOP_ROTATION,
    GET_PROFILE,
    SAVE_ZONE_ID,
    GET_STATS,
    SAVE_TEAM,
    DAILY_QUEST_CHECK,
    DAILY_QUEST_LOOT,
    AD_REWARD,
    AD_SKIP,
    RUNE_USE,
    RUNE_CHANGE,
    PLATFORM_LINK,
    INVENTORY_CHECK,
    NBP_CHECK,
    RUNE_EXCHANGE,
    ADJUST_ITEMS,
    GET_ONLINE,
    GET_SERVER_INSTANCE,
    UPDATE_TIMERS,
    FAMILIAR_STABLE_RELEASE,
    FAMILIAR_STABLE_BOARD,
    ENCHANT_USE,
    ENCHANT_EQUIP,
    ENCHANT_DESTROY,
    ENCHANT_REROLL,
    UPDATE_CURRENCIES,
    CHECK_OFFERWALL,
    UPDATE,
    ITEM_REWARD,
    MOUNT_USE,
    MOUNT_EQUIP,
    MOUNT_DESTROY,
    MOUNT_REROLL,
    MOUNT_COSMETIC,
    MOUNT_UPGRADE,
    DAILY_FISHING_REWARD,
    AUGMENT_USE,
    AUGMENT_EQUIP,
    AUGMENT_DESTROY,
    AUGMENT_REROLL,
    UPDATE_ARMORY,
    ARMORY_RUNE_EXCHANGE,
    ARMORY_ENCHANT_USE,
    ARMORY_ENCHANT_EQUIP,
    ARMORY_ENCHANT_DESTROY,
    ARMORY_ENCHANT_REROLL,
    CREATE_ARMORY,
    UPDATE_ARMORY_RUNES,
    UPDATE_ARMORY_ENCHANTS,
    DO_CHARACTER_EQUIPMENT_GLOBAL_SAVE,
    CHANGE_HEROTAG_NAME,
    GET_PROFILESPOSIBLES,
    GET_PROFILE_NAME_HISTORY,
    UPDATE_ADGOR_CONSUMABLE_MODIFIER,
    USE_ADGOR_CONSUMABLE_MODIFIER,
    CHECK_ADGOR_COOLDOWN,
    GET_FAMILIAR_ENCOUNTER_INFO,
    GET_POSSIBLE_BATTLE_LOOT,
    SHOW_NAMEPLATE,
    ADGOR_TIMER_FINISH_ACTION,
    UPDATE_ENERGY,
    EXTRA_PLATFORM_LINK,
    REQUEST_CURRENT_BOOSTERS,
    CHARACTER_ACHIEVEMENT_CHECK,
    CHARACTER_ACHIEVEMENT_LOOT,
    CHARACTER_ACHIEVEMENT_CHECK_LOOT,
    CHARACTER_ACHIEVEMENTS_MULTIPLE_LOOT,
  };

  // Who the hero is.
  Request doCustomize(const HeroLooks& looks, const std::string& customconsum) {
    return Send(CUSTOMIZE, looks.toServerObject().Put(Keys::CONSUMABLE_TYPE_CUSTOMCONSUM, customconsum));
  }
  Request doSaveHerotagName(const std::string& name) {
    return Send(CHANGE_HEROTAG_NAME, {{Keys::CHARACTER_NAME, name}});
  }
  Request doShowNameplate(bool value) { return Send(SHOW_NAMEPLATE, {{Keys::SHOW_NAMEPLATE, value}}); }
  Request doSaveStats(int power, int stamina, int agility, int points) {
    return Send(SAVE_STATS, {{Keys::CHARACTER_POWER, power},
                             {Keys::CHARACTER_STAMINA, stamina},
                             {Keys::CHARACTER_AGILITY, agility},
                             {Keys::CHARACTER_POINTS, points}});
  }
  Request doSaveTutorial(const std::map<int, bool>& states);  // by the number of the step
  Request doSaveConfig(const Character& character);
  Request doSaveZoneID(int zoneID) { return Send(SAVE_ZONE_ID, {{Keys::CHARACTER_ZONE_ID, zoneID}}); }
  Request doSaveTeam(const ServerObject& team) { return team.Empty() ? Request() : Send(SAVE_TEAM, team); }
  Request doGetStats() { return Send(GET_STATS); }

  // Other players.
  Request doGetProfile(int charID, const std::optional<std::string>& name = {}) {
    return Send(GET_PROFILE, {{Keys::CHARACTER_ID, charID}, {Keys::CHARACTER_NAME, name}});
  }
  Request doGetProfilesPosibles(const std::string& name) {
    return Send(GET_PROFILESPOSIBLES, {{Keys::CHARACTER_NAME, name}});
  }
  Request doGetNameHistory(int charID) {
    return Send(GET_PROFILE_NAME_HISTORY, {{Keys::CHARACTER_ID, charID}});
  }
  Request doGetOnline(int charID) { return Send(GET_ONLINE, {{Keys::CHARACTER_ID, charID}}); }
  Request doGetServerInstance(int charID) {
    return Send(GET_SERVER_INSTANCE, {{Keys::CHARACTER_ID, charID}});
  }

  // Rewards.
  Request doDailyReward() { return Send(DAILY_REWARD); }
  Request doDailyFishingReward() { return Send(DAILY_FISHING_REWARD); }
  Request doDailyQuestCheck() {
    return Send(DAILY_QUEST_CHECK);
  }  // answered as GameDALC::DAILY_QUESTS_UPDATE
  Request doDailyQuestLoot(int questID) { return Send(DAILY_QUEST_LOOT, {{Keys::DAILY_QUEST_ID, questID}}); }
  Request doItemReward(int rewardID) { return Send(ITEM_REWARD, {{Keys::ITEM_REWARD_ID, rewardID}}); }
  Request doCharacterAchievementLoot(int id) {
    return Send(CHARACTER_ACHIEVEMENT_LOOT, {{Keys::CHAR_ACHIEVEMENT_ID, id}});
  }
  Request doCharacterAchievementCheckLoot(int id) {
    return Send(CHARACTER_ACHIEVEMENT_CHECK_LOOT, {{Keys::CHAR_ACHIEVEMENT_ID, id}});
  }
  Request doCharacterAchievementsMultipleLoot(const std::vector<int>& ids) {
    return Send(CHARACTER_ACHIEVEMENTS_MULTIPLE_LOOT, {{Keys::CHAR_ACHIEVEMENT_MULTIPLE_IDS, ids}});
  }
  Request doUseConsumable(int id, int qty) {
    return Send(USE_CONSUMABLE, {{Keys::ITEM_ID, id}, {Keys::ITEM_QTY, qty}});
  }
  Request getCurrentBoosters() { return Send(REQUEST_CURRENT_BOOSTERS); }
  Request doGetFamiliarEncounterInfo(int id) {
    return Send(GET_FAMILIAR_ENCOUNTER_INFO, {{Keys::FAMILIAR_ID, id}});
  }
  Request doGetPossibleBattleLoot(int battleType, int zoneID, int nodeID, int difficultyID) {
    return Send(GET_POSSIBLE_BATTLE_LOOT, {{Keys::BATTLE_TYPE, battleType},
                                           {Keys::ZONE_ID, zoneID},
                                           {Keys::ZONE_NODE_ID, nodeID},
                                           {Keys::EVENT_DIFFICULTY, difficultyID}});
  }

  // Advertisements, and the booster that they fill. An ad-free hero has it filled at once.
  Request doAdReward(int duration);
  Request doAdSkip() { return Send(AD_SKIP); }
  Request doCheckOfferwall() { return Send(CHECK_OFFERWALL); }
  Request doUpdateAdGorConsumableModifier() { return Send(UPDATE_ADGOR_CONSUMABLE_MODIFIER); }
  Request doUseAdGorConsumableModifier(int consumableID, int step);
  Request doCheckAdGorCooldown() { return Send(CHECK_ADGOR_COOLDOWN); }
  Request doAdgorTimerFinish() { return Send(ADGOR_TIMER_FINISH_ACTION); }

  // What the client asks for again from time to time.
  Request doUpdateTimers() { return Send(UPDATE_TIMERS); }
  Request doUpdateEnergy() { return Send(UPDATE_ENERGY); }
  Request doUpdateShopRotation() { return Send(UPDATE_SHOP_ROTATION); }
  Request doInventoryCheck() { return Send(INVENTORY_CHECK); }

  // Accounts of platforms.
  Request doPlatformLink(const LinkedAccount& account, int selectedCharID);
  Request doExtraPlatformLink(const std::string& userID);  // of this platform, for the hero who plays

  // Gear.
  Request doSaveEquipment(const std::array<int, 8>& equipment, const std::array<int, 8>& cosmetics);
  Request doCharacterEquipmentGlobalSave(const WornGear& gear);
  Request doRuneUse(int runeID, int slot) { return Send(RUNE_USE, Rune(runeID, slot)); }
  Request doRuneChange(int runeID, int slot) { return Send(RUNE_CHANGE, Rune(runeID, slot)); }
  Request doRuneExchange(int runeID, int slot) { return Send(RUNE_EXCHANGE, Rune(runeID, slot)); }
  Request doEnchantUse(int enchantID) { return Send(ENCHANT_USE, {{Keys::ENCHANT_ID, enchantID}}); }
  Request doEnchantEquip(int slot, int64_t uid) {
    return Send(ENCHANT_EQUIP, {{Keys::ENCHANT_SLOT, slot}, {Keys::ENCHANT_UID, uid}});
  }
  Request doEnchantDestroy(int64_t uid) { return Send(ENCHANT_DESTROY, {{Keys::ENCHANT_UID, uid}}); }
  Request doEnchantReroll(int64_t uid) { return Send(ENCHANT_REROLL, {{Keys::ENCHANT_UID, uid}}); }

  // Mounts and familiars.
  Request doMountUse(int mountID) { return Send(MOUNT_USE, {{Keys::MOUNT_ID, mountID}}); }
  Request doMountEquip(int64_t uid) { return Send(MOUNT_EQUIP, {{Keys::MOUNT_UID, uid}}); }
  Request doMountCosmetic(int mountID) {
    return Send(MOUNT_COSMETIC, {{Keys::MOUNT_ID, mountID}});
  }  // 0 for none
  Request doMountDestroy(int64_t uid) { return Send(MOUNT_DESTROY, {{Keys::MOUNT_UID, uid}}); }
  Request doMountReroll(int64_t uid) { return Send(MOUNT_REROLL, {{Keys::MOUNT_UID, uid}}); }
  Request doMountUpgrade(int64_t uid) { return Send(MOUNT_UPGRADE, {{Keys::MOUNT_UID, uid}}); }
  Request doFamiliarStableBoard(int familiarID) {
    return Send(FAMILIAR_STABLE_BOARD, {{Keys::FAMILIAR_ID, familiarID}});
  }
  Request doFamiliarStableRelease(int familiarID) {
    return Send(FAMILIAR_STABLE_RELEASE, {{Keys::FAMILIAR_ID, familiarID}});
  }
  Request doAugmentUse(int augmentID) { return Send(AUGMENT_USE, {{Keys::AUGMENT_ID, augmentID}}); }
  Request doAugmentEquip(int familiarID, int slot, int64_t uid) {  // -1 for no familiar
    return Send(
        AUGMENT_EQUIP,
        {{Keys::AUGMENT_FAMILIAR_ID, familiarID}, {Keys::AUGMENT_SLOT, slot}, {Keys::AUGMENT_UID, uid}});
  }
  Request doAugmentDestroy(int64_t uid) { return Send(AUGMENT_DESTROY, {{Keys::AUGMENT_UID, uid}}); }
  Request doAugmentReroll(int64_t uid) { return Send(AUGMENT_REROLL, {{Keys::AUGMENT_UID, uid}}); }

  // Saved sets of gear. Whoever listens to UPDATE_ARMORY or ARMORY_RUNE_EXCHANGE hears of a change at once,
  // and again when the server answers. Here an id is sent as its low 32 bits.
  Request doCreateArmorySlot(int position, const std::string& name);
  Request doSaveArmory(const GearLoadout& loadout, bool broadcast);
  Request updateArmoryRunes(const GearLoadout& loadout);
  Request updateArmoryEnchants(const GearLoadout& loadout);
  Request doArmoryRuneChange(int runeID, int slot, int64_t loadoutID);  // -1: the current set
  // These change the hero's current set, too.
  void doArmoryMountEquip(int64_t uid);  // 0 for none
  Request doArmoryEnchantEquip(int slot, int64_t uid, int64_t loadoutID);

  // ---- The game's own interface names these too, but nobody in the game calls them.
  Request doUpdate();  // doesn't count as the player's doing
  Request doUpdateCurrencies() { return Send(UPDATE_CURRENCIES); }
  // These, too, change the hero's current set.
  Request doArmoryRuneUse(int runeID, int slot);
  Request doArmoryRuneExchange(int runeID, int slot);
  Request doArmoryEnchantUse(int enchantID, int64_t loadoutID);

 private:
  static ServerObject Rune(int id, int slot) { return {{Keys::ITEM_ID, id}, {Keys::RUNE_SLOT_ID, slot}}; }
};

}  // namespace stelmaran
