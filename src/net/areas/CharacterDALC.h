#pragma once
#include <array>
#include <map>

#include "net/ServerExtension.h"
#include "net/areas/BaseDALC.h"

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
  void doCustomize(const std::string& name, bool genderMale, int hairID, int hairColorID, int skinColorID,
                   const std::string& customconsum) {
    Send(CUSTOMIZE, {{Keys::CHARACTER_NAME, name},
                     {Keys::CHARACTER_GENDER, genderMale},
                     {Keys::CHARACTER_HAIR, hairID},
                     {Keys::CHARACTER_HAIR_COLOR, hairColorID},
                     {Keys::CHARACTER_SKIN_COLOR, skinColorID},
                     {Keys::CONSUMABLE_TYPE_CUSTOMCONSUM, customconsum}});
  }
  void doSaveHerotagName(const std::string& name) {
    Send(CHANGE_HEROTAG_NAME, {{Keys::CHARACTER_NAME, name}});
  }
  void doShowNameplate(bool value) { Send(SHOW_NAMEPLATE, {{Keys::SHOW_NAMEPLATE, value}}); }
  void doSaveStats(int power, int stamina, int agility, int points) {
    Send(SAVE_STATS, {{Keys::CHARACTER_POWER, power},
                      {Keys::CHARACTER_STAMINA, stamina},
                      {Keys::CHARACTER_AGILITY, agility},
                      {Keys::CHARACTER_POINTS, points}});
  }
  void doSaveTutorial(const std::map<int, bool>& states);  // by the number of the step
  void doSaveConfig(const Character& character);
  void doSaveZoneID(int zoneID) { Send(SAVE_ZONE_ID, {{Keys::CHARACTER_ZONE_ID, zoneID}}); }
  void doSaveTeam(const ServerObject& team) {
    if (!team.Empty()) Send(SAVE_TEAM, team);
  }
  void doGetStats() { Send(GET_STATS); }

  // Other players.
  void doGetProfile(int charID, const std::optional<std::string>& name = {}) {
    Send(GET_PROFILE, {{Keys::CHARACTER_ID, charID}, {Keys::CHARACTER_NAME, name}});
  }
  void doGetProfilesPosibles(const std::string& name) {
    Send(GET_PROFILESPOSIBLES, {{Keys::CHARACTER_NAME, name}});
  }
  void doGetNameHistory(int charID) { Send(GET_PROFILE_NAME_HISTORY, {{Keys::CHARACTER_ID, charID}}); }
  void doGetOnline(int charID) { Send(GET_ONLINE, {{Keys::CHARACTER_ID, charID}}); }
  void doGetServerInstance(int charID) { Send(GET_SERVER_INSTANCE, {{Keys::CHARACTER_ID, charID}}); }

  // Rewards.
  void doDailyReward() { Send(DAILY_REWARD); }
  void doDailyFishingReward() { Send(DAILY_FISHING_REWARD); }
  void doDailyQuestCheck() { Send(DAILY_QUEST_CHECK); }  // answered as GameDALC::DAILY_QUESTS_UPDATE
  void doDailyQuestLoot(int questID) { Send(DAILY_QUEST_LOOT, {{Keys::DAILY_QUEST_ID, questID}}); }
  void doItemReward(int rewardID) { Send(ITEM_REWARD, {{Keys::ITEM_REWARD_ID, rewardID}}); }
  void doCharacterAchievementLoot(int id) {
    Send(CHARACTER_ACHIEVEMENT_LOOT, {{Keys::CHAR_ACHIEVEMENT_ID, id}});
  }
  void doCharacterAchievementCheckLoot(int id) {
    Send(CHARACTER_ACHIEVEMENT_CHECK_LOOT, {{Keys::CHAR_ACHIEVEMENT_ID, id}});
  }
  void doCharacterAchievementsMultipleLoot(const std::vector<int>& ids) {
    Send(CHARACTER_ACHIEVEMENTS_MULTIPLE_LOOT, {{Keys::CHAR_ACHIEVEMENT_MULTIPLE_IDS, ids}});
  }
  void doUseConsumable(int id, int qty) {
    Send(USE_CONSUMABLE, {{Keys::ITEM_ID, id}, {Keys::ITEM_QTY, qty}});
  }
  void getCurrentBoosters() { Send(REQUEST_CURRENT_BOOSTERS); }
  void doGetFamiliarEncounterInfo(int id) { Send(GET_FAMILIAR_ENCOUNTER_INFO, {{Keys::FAMILIAR_ID, id}}); }
  void doGetPossibleBattleLoot(int battleType, int zoneID, int nodeID, int difficultyID) {
    Send(GET_POSSIBLE_BATTLE_LOOT, {{Keys::BATTLE_TYPE, battleType},
                                    {Keys::ZONE_ID, zoneID},
                                    {Keys::ZONE_NODE_ID, nodeID},
                                    {Keys::EVENT_DIFFICULTY, difficultyID}});
  }

  // Advertisements, and the booster that they fill. An ad-free hero has it filled at once.
  void doAdReward(int duration);
  void doAdSkip() { Send(AD_SKIP); }
  void doCheckOfferwall() { Send(CHECK_OFFERWALL); }
  void doUpdateAdGorConsumableModifier() { Send(UPDATE_ADGOR_CONSUMABLE_MODIFIER); }
  void doUseAdGorConsumableModifier(int consumableID, int step);
  void doCheckAdGorCooldown() { Send(CHECK_ADGOR_COOLDOWN); }
  void doAdgorTimerFinish() { Send(ADGOR_TIMER_FINISH_ACTION); }

  // What the client asks for again from time to time.
  void doUpdate();  // doesn't count as the player's doing
  void doUpdateTimers() { Send(UPDATE_TIMERS); }
  void doUpdateEnergy() { Send(UPDATE_ENERGY); }
  void doUpdateCurrencies() { Send(UPDATE_CURRENCIES); }
  void doUpdateShopRotation() { Send(UPDATE_SHOP_ROTATION); }
  void doInventoryCheck() { Send(INVENTORY_CHECK); }

  // Accounts of platforms.
  void doPlatformLink(const std::string& userID, const std::string& userName, const std::string& userToken,
                      int userPlatform, int selectedCharID);
  void doExtraPlatformLink(const std::string& userID, const std::string& userName, int userPlatform,
                           int charID, const std::string& adID);

  // Gear.
  void doSaveEquipment(const std::array<int, 8>& equipment, const std::array<int, 8>& cosmetics);
  void doCharacterEquipmentGlobalSave(const WornGear& gear);
  void doRuneUse(int runeID, int slot) { Send(RUNE_USE, Rune(runeID, slot)); }
  void doRuneChange(int runeID, int slot) { Send(RUNE_CHANGE, Rune(runeID, slot)); }
  void doRuneExchange(int runeID, int slot) { Send(RUNE_EXCHANGE, Rune(runeID, slot)); }
  void doEnchantUse(int enchantID) { Send(ENCHANT_USE, {{Keys::ENCHANT_ID, enchantID}}); }
  void doEnchantEquip(int slot, int64_t uid) {
    Send(ENCHANT_EQUIP, {{Keys::ENCHANT_SLOT, slot}, {Keys::ENCHANT_UID, uid}});
  }
  void doEnchantDestroy(int64_t uid) { Send(ENCHANT_DESTROY, {{Keys::ENCHANT_UID, uid}}); }
  void doEnchantReroll(int64_t uid) { Send(ENCHANT_REROLL, {{Keys::ENCHANT_UID, uid}}); }

  // Mounts and familiars.
  void doMountUse(int mountID) { Send(MOUNT_USE, {{Keys::MOUNT_ID, mountID}}); }
  void doMountEquip(int64_t uid) { Send(MOUNT_EQUIP, {{Keys::MOUNT_UID, uid}}); }
  void doMountCosmetic(int mountID) { Send(MOUNT_COSMETIC, {{Keys::MOUNT_ID, mountID}}); }  // 0 for none
  void doMountDestroy(int64_t uid) { Send(MOUNT_DESTROY, {{Keys::MOUNT_UID, uid}}); }
  void doMountReroll(int64_t uid) { Send(MOUNT_REROLL, {{Keys::MOUNT_UID, uid}}); }
  void doMountUpgrade(int64_t uid) { Send(MOUNT_UPGRADE, {{Keys::MOUNT_UID, uid}}); }
  void doFamiliarStableBoard(int familiarID) {
    Send(FAMILIAR_STABLE_BOARD, {{Keys::FAMILIAR_ID, familiarID}});
  }
  void doFamiliarStableRelease(int familiarID) {
    Send(FAMILIAR_STABLE_RELEASE, {{Keys::FAMILIAR_ID, familiarID}});
  }
  void doAugmentUse(int augmentID) { Send(AUGMENT_USE, {{Keys::AUGMENT_ID, augmentID}}); }
  void doAugmentEquip(int familiarID, int slot, int64_t uid) {  // -1 for no familiar
    Send(AUGMENT_EQUIP,
         {{Keys::AUGMENT_FAMILIAR_ID, familiarID}, {Keys::AUGMENT_SLOT, slot}, {Keys::AUGMENT_UID, uid}});
  }
  void doAugmentDestroy(int64_t uid) { Send(AUGMENT_DESTROY, {{Keys::AUGMENT_UID, uid}}); }
  void doAugmentReroll(int64_t uid) { Send(AUGMENT_REROLL, {{Keys::AUGMENT_UID, uid}}); }

  // Saved sets of gear. Whoever listens to UPDATE_ARMORY or ARMORY_RUNE_EXCHANGE hears of a change at once,
  // and again when the server answers. Here the server takes only 32 bits of an id: what doesn't fit isn't
  // sent.
  void doCreateArmorySlot(int position, const std::string& name);
  void doSaveArmory(const GearLoadout& loadout, bool broadcast);
  void updateArmoryRunes(const GearLoadout& loadout);
  void updateArmoryEnchants(const GearLoadout& loadout);
  void doArmoryRuneChange(int runeID, int slot, int64_t loadoutID);  // -1: the current set
  // These change the hero's current set, too.
  void doArmoryRuneUse(int runeID, int slot);
  void doArmoryRuneExchange(int runeID, int slot);
  void doArmoryMountEquip(int64_t uid);  // 0 for none
  void doArmoryEnchantUse(int enchantID, int64_t loadoutID);
  void doArmoryEnchantEquip(int slot, int64_t uid, int64_t loadoutID);

 private:
  static ServerObject Rune(int id, int slot) { return {{Keys::ITEM_ID, id}, {Keys::RUNE_SLOT_ID, slot}}; }
};

}  // namespace stelmaran
