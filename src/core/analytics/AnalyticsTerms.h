#pragma once

namespace stelmaran {

// The words in which the publisher's events speak of the game.
struct AnalyticsTerms {
  static constexpr const char* ECONOMY_TYPE_BATTLE_CAPTURE = "Battle Capture";
  static constexpr const char* ECONOMY_TYPE_BATTLE_COMPLETE = "Battle Complete";
  static constexpr const char* ECONOMY_TYPE_BATTLE_COMPLETE_GAUNTLET = "Battle Complete (Gauntlet)";
  static constexpr const char* ECONOMY_TYPE_BATTLE_COMPLETE_PVP = "Battle Complete (PvP)";
  static constexpr const char* ECONOMY_TYPE_DUNGEON_LOOT = "Dungeon Loot";
  static constexpr const char* ECONOMY_TYPE_DUNGEON_LOOT_ZONE = "Dungeon Loot (Zone)";
  static constexpr const char* ECONOMY_TYPE_DUNGEON_LOOT_RAID = "Dungeon Loot (Raid)";
  static constexpr const char* ECONOMY_TYPE_DUNGEON_LOOT_RIFT = "Dungeon Loot (Trials)";
  static constexpr const char* ECONOMY_TYPE_ZONE_NODE_REWARD = "Zone Node Reward";
  static constexpr const char* ECONOMY_TYPE_PVP_EVENT_REWARD = "PvP Event Reward";
  static constexpr const char* ECONOMY_TYPE_RIFT_EVENT_REWARD = "Trials Event Reward";
  static constexpr const char* ECONOMY_TYPE_GAUNTLET_EVENT_REWARD = "Gauntlet Event Reward";
  static constexpr const char* ECONOMY_TYPE_GVG_EVENT_REWARD = "GvG Event Reward";
  static constexpr const char* ECONOMY_TYPE_INVASION_EVENT_REWARD = "Invasion Event Reward";
  static constexpr const char* ECONOMY_TYPE_FISHING_EVENT_REWARD = "Fishing Event Reward";
  static constexpr const char* ECONOMY_TYPE_GVE_EVENT_REWARD = "GvE Event Reward";
  static constexpr const char* ECONOMY_TYPE_DAILY_LOGIN_REWARD = "Daily Login Reward";
  static constexpr const char* ECONOMY_TYPE_DAILY_QUEST_REWARD = "Bounty Reward";
  static constexpr const char* ECONOMY_TYPE_PURCHASE_ITEM = "Purchase Item";
  static constexpr const char* ECONOMY_TYPE_USE_CONSUMABLE = "Use Consumable";
  static constexpr const char* ECONOMY_TYPE_INCENTIVIZED_AD = "Incentivized Ad";
  static constexpr const char* ECONOMY_TYPE_GUILD_CREATE = "Guild Create";
  static constexpr const char* ECONOMY_TYPE_CRAFT_EXCHANGE = "Craft Exchange";
  static constexpr const char* ECONOMY_TYPE_CRAFT_UPGRADE = "Craft Upgrade";
  static constexpr const char* ECONOMY_TYPE_CRAFT_REFORGE = "Craft Reforge";
  static constexpr const char* ECONOMY_TYPE_CRAFT_TRADE = "Craft Trade";
  static constexpr const char* ECONOMY_TYPE_FUSION = "Fusion";
  static constexpr const char* ECONOMY_TYPE_RUNE = "Rune";
  static constexpr const char* ECONOMY_TYPE_IAP = "IAP";

  static constexpr const char* ECONOMY_CONTEXT_GAME = "Game";
  static constexpr const char* ECONOMY_CONTEXT_ZONE = "Zone";
  static constexpr const char* ECONOMY_CONTEXT_BATTLE = "Battle";
  static constexpr const char* ECONOMY_CONTEXT_DUNGEON = "Dungeon";
  static constexpr const char* ECONOMY_CONTEXT_INSTANCE = "Town";
  static constexpr const char* ECONOMY_CONTEXT_RAID = "Raid";
  static constexpr const char* ECONOMY_CONTEXT_PVP_EVENT = "PvP Event";
  static constexpr const char* ECONOMY_CONTEXT_RIFT_EVENT = "Trials Event";
  static constexpr const char* ECONOMY_CONTEXT_GAUNTLET_EVENT = "Gauntlet Event";
  static constexpr const char* ECONOMY_CONTEXT_GVG_EVENT = "GvG Event";
  static constexpr const char* ECONOMY_CONTEXT_INVASION_EVENT = "Invasion Event";
  static constexpr const char* ECONOMY_CONTEXT_FISHING_EVENT = "Fishing Event";
  static constexpr const char* ECONOMY_CONTEXT_GVE_EVENT = "GvE Event";
  static constexpr const char* ECONOMY_CONTEXT_DAILY_LOGIN = "Daily Login";
  static constexpr const char* ECONOMY_CONTEXT_DAILY_QUEST = "Bounty";
  static constexpr const char* ECONOMY_CONTEXT_SHOP = "Shop";
  static constexpr const char* ECONOMY_CONTEXT_CRAFT = "Craft";
  static constexpr const char* ECONOMY_CONTEXT_TUTORIAL = "Tutorial";
  static constexpr const char* ECONOMY_CONTEXT_SERVICE = "Service";
  static constexpr const char* ECONOMY_CONTEXT_GUILD = "Guild";
  static constexpr const char* ECONOMY_CONTEXT_EVENT_SHOP = "Event Shop";
  static constexpr const char* ECONOMY_CONTEXT_FISHING_SHOP = "Fishing Shop";

  static constexpr const char* AD_CONTEXT_ADGOR = "AdGor";
  static constexpr const char* AD_CONTEXT_FREESTUFF = "FreeStuff";
  static constexpr const char* AD_CONTEXT_DUNGEON = "Dungeon";

  static constexpr const char* AD_TYPE_REWARDED_VIDEO = "Rewarded Video";
  static constexpr const char* AD_TYPE_OFFERWALL = "Offerwall";

  static constexpr const char* CPE_EVENT_PEMB_ENTER_WINTERMARSH = "pemb_play_wintermarsh";
  static constexpr const char* CPE_EVENT_PEMB_FINISH_ZONE1_FLAG5 = "pemb_finish_zone1_flag5";
  static constexpr const char* CPE_EVENT_PEMB_FINISH_ASHVALE = "pemb_finish_ashvale";
  static constexpr const char* CPE_EVENT_PEMB_JOIN_GUILD = "pemb_join_guild";
  static constexpr const char* CPE_EVENT_PEMB_PLAY_RAID = "pemb_play_raid";

  // How gold and credits came or went: each kind has its lifetime counters.
  static constexpr int CURRENCY_TYPE_BOUGHT = 0, CURRENCY_TYPE_SPENT = 1, CURRENCY_TYPE_EARNED = 2;
};

}  // namespace stelmaran
