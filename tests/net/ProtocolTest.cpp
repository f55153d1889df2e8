// The one place that has the server's own numbers and spellings: tests say their names, and a name that moves
// shows here. The keys of a hero's record stand in CharacterRecordTest.
#include <gtest/gtest.h>

#include "admin/AdminDALC.h"
#include "dungeon/DungeonExtension.h"
#include "net/areas/BattleDALC.h"
#include "net/areas/BrawlDALC.h"
#include "net/areas/CharacterDALC.h"
#include "net/areas/ChatDALC.h"
#include "net/areas/EventDALC.h"
#include "net/areas/FriendDALC.h"
#include "net/areas/GameDALC.h"
#include "net/areas/GuildDALC.h"
#include "net/areas/LeaderboardDALC.h"
#include "net/areas/MerchantDALC.h"
#include "net/areas/PlayerDALC.h"
#include "net/areas/UserDALC.h"
#include "world/town/InstanceExtension.h"

using namespace stelmaran;
using namespace ServerConstants;
using enum ServerExtension::Area;

namespace {

// One row of a table: a constant of the program beside what the server expects for it. Value is
// int for areas and actions and std::string_view for keys, so one struct and one macro serve both
// tests. With string_view EXPECT_EQ compares the characters, where two const char* would be
// compared by address.
template <class Value>
struct Known {
  // The constant as it is written in the source, with its class, such as "GameDALC::ENTER_RAID".
  // It is there for the failure message: a bare 6 against 7 would not tell which row is off, as
  // several areas use the same numbers.
  const char* name;
  // The first comes from the program's headers, the second is written by hand in the table. The
  // second must stay a literal: taken from the constant itself, it would follow any change and the
  // row would check nothing.
  Value value, server;
};
// Makes a row from a single mention of the constant, so that text and value cannot drift apart.
// IS(GAME_DALC, 0) becomes { "GAME_DALC", GAME_DALC, 0 }, as # turns the argument into text just
// as it was typed. The braces fill Known by position, so the order here has to follow the order of
// its fields.
#define IS(name, server) \
  { #name, name, server }

// clang-format off
TEST(ProtocolTest, AreasAndActionsHaveTheNumbersOfTheServer) {
  // A constant that is renamed or removed stops the build here, and one that is renumbered fails
  // in the loop below. An action's number means something only within its own area: 0 is
  // GameDALC::ENTER_BATTLE as well as PvPDALC::EVENT_ENTER. Nor can a number be taken over from a
  // sister area, since EVENT_LOOT_ITEMS is 3 in RiftDALC, 5 in GvGDALC and 2 in FishingDALC. The
  // gaps are part of the protocol too, such as the one between areas 19 and 21, so a new constant
  // takes the server's number and not the next free one.
  const Known<int> numbers[] = {
      IS(GAME_DALC, 0), IS(CHARACTER_DALC, 1), IS(ADMIN_DALC, 2), IS(FRIEND_DALC, 3), IS(USER_DALC, 4),
      IS(PVP_DALC, 5), IS(LEADERBOARD_DALC, 6), IS(MERCHANT_DALC, 7), IS(CHAT_DALC, 8), IS(GUILD_DALC, 9),
      IS(BATTLE_DALC, 10), IS(RIFT_DALC, 11), IS(GAUNTLET_DALC, 12), IS(GVG_DALC, 13), IS(INVASION_DALC, 14),
      IS(BRAWL_DALC, 15), IS(FISHING_DALC, 16), IS(GVE_DALC, 17), IS(PLAYER_VOTING_DALC, 18),
      IS(EVENT_SALES_DALC, 19), IS(PLAYER_DALC, 21),
      IS(GameDALC::ENTER_BATTLE, 0), IS(GameDALC::ENTER_DUNGEON, 1), IS(GameDALC::ENTER_INSTANCE, 2),
      IS(GameDALC::NOTIFICATION, 3), IS(GameDALC::ENTER_ZONE_NODE, 5), IS(GameDALC::ENTER_RAID, 6),
      IS(GameDALC::PLAYERS_ONLINE, 7), IS(GameDALC::PLAYER_LOGIN, 8), IS(GameDALC::PLAYER_UPDATE, 10),
      IS(GameDALC::DAILY_QUESTS_UPDATE, 11), IS(GameDALC::IDLE_RESPONSE, 12), IS(GameDALC::TEST_RESPONSE, 13),
      IS(GameDALC::RECONNECT_DUNGEON, 14), IS(GameDALC::CHARACTER_ACHIEVEMENTS_UPDATE, 16),
      IS(CharacterDALC::CUSTOMIZE, 1), IS(CharacterDALC::SAVE_TUTORIAL, 2), IS(CharacterDALC::SAVE_STATS, 3),
      IS(CharacterDALC::SAVE_EQUIPMENT, 4), IS(CharacterDALC::SAVE_CONFIG, 6),
      IS(CharacterDALC::USE_CONSUMABLE, 7), IS(CharacterDALC::UPDATE_SHOP_ROTATION, 8),
      IS(CharacterDALC::GET_PROFILE, 9), IS(CharacterDALC::GET_STATS, 11), IS(CharacterDALC::SAVE_TEAM, 12),
      IS(CharacterDALC::RUNE_USE, 17), IS(CharacterDALC::RUNE_CHANGE, 18),
      IS(CharacterDALC::RUNE_EXCHANGE, 22), IS(CharacterDALC::ADJUST_ITEMS, 23),
      IS(CharacterDALC::GET_ONLINE, 24), IS(CharacterDALC::GET_SERVER_INSTANCE, 25),
      IS(CharacterDALC::ENCHANT_EQUIP, 30), IS(CharacterDALC::MOUNT_USE, 37),
      IS(CharacterDALC::DAILY_FISHING_REWARD, 43), IS(CharacterDALC::UPDATE_ARMORY, 48),
      IS(CharacterDALC::CREATE_ARMORY, 54), IS(CharacterDALC::GET_PROFILESPOSIBLES, 59),
      IS(CharacterDALC::GET_PROFILE_NAME_HISTORY, 60), IS(CharacterDALC::USE_ADGOR_CONSUMABLE_MODIFIER, 62),
      IS(CharacterDALC::GET_POSSIBLE_BATTLE_LOOT, 65), IS(CharacterDALC::SHOW_NAMEPLATE, 66),
      IS(CharacterDALC::UPDATE_ENERGY, 68), IS(CharacterDALC::REQUEST_CURRENT_BOOSTERS, 70),
      IS(CharacterDALC::CHARACTER_ACHIEVEMENTS_MULTIPLE_LOOT, 74),
      IS(AdminDALC::LOGIN, 1), IS(AdminDALC::SHUTDOWN, 30),
      IS(FriendDALC::SEND_REQUEST, 1), IS(FriendDALC::RECEIVE_REQUEST, 2), IS(FriendDALC::ACCEPT_REQUEST, 3),
      IS(FriendDALC::FRIEND_ADDED, 5), IS(FriendDALC::FRIEND_REMOVED, 7),
      IS(FriendDALC::DENY_ALL_REQUESTS, 9),
      IS(UserDALC::LOGOUT, 4), IS(UserDALC::LOAD_XMLS, 5), IS(UserDALC::LOGIN_PLATFORM_AGNOSTIC, 6),
      IS(PvPDALC::EVENT_ENTER, 0), IS(PvPDALC::EVENT_STATS, 3), IS(PvPDALC::EVENT_LOOT_CHECK, 5),
      IS(PvPDALC::DUEL_SEND, 8), IS(PvPDALC::DUEL_DECLINE, 10), IS(PvPDALC::DUEL_TARGET, 12),
      IS(PvPDALC::DUEL_SOURCE, 13),
      IS(LeaderboardDALC::GET_EVENT, 2),
      IS(MerchantDALC::ITEM_PURCHASE, 1), IS(MerchantDALC::ITEM_CONTENTS, 3),
      IS(MerchantDALC::ITEM_EXCHANGE, 5), IS(MerchantDALC::ITEM_FUSION, 7),
      IS(MerchantDALC::PAYMENT_STEAM_COMPLETE, 10),
      IS(ChatDALC::PRIVATE_MESSAGE, 2), IS(ChatDALC::MUTE, 5), IS(ChatDALC::UNMUTE, 6),
      IS(ChatDALC::MUTE_LOG_TEXT, 11),
      IS(GuildDALC::CHAT_MESSAGE, 7), IS(GuildDALC::INVITE_SEND, 8), IS(GuildDALC::PLAYER_ADDED, 20),
      IS(GuildDALC::PLAYER_REMOVED, 21), IS(GuildDALC::CHANGE, 23), IS(GuildDALC::KICK, 24),
      IS(GuildDALC::PROMOTE, 25), IS(GuildDALC::DEMOTE, 26), IS(GuildDALC::UPDATE_RANK, 27),
      IS(GuildDALC::UPDATE_PERMISSIONS, 28), IS(GuildDALC::UPDATE_HALL_COSMETICS, 34),
      IS(GuildDALC::UPDATE_HALL_ITEM_TYPE, 35), IS(GuildDALC::PERK_UPGRADE, 36),
      IS(GuildDALC::UPDATE_PERKS, 37), IS(GuildDALC::OPEN, 39),
      IS(BattleDALC::QUEUE, 1), IS(BattleDALC::ABILITY, 2), IS(BattleDALC::RESULTS, 4),
      IS(BattleDALC::AUTO, 5), IS(BattleDALC::ORDER, 6), IS(BattleDALC::QUIT, 7),
      IS(BattleDALC::CAPTURE_DECLINE, 9), IS(BattleDALC::USE_DAMAGE_GAIN, 10),
      IS(RiftDALC::EVENT_ENTER, 0), IS(RiftDALC::EVENT_LOOT_ITEMS, 3),
      IS(GauntletDALC::EVENT_ENTER, 0), IS(GauntletDALC::EVENT_LOOT_ITEMS, 3),
      IS(GvGDALC::EVENT_ENTER, 0), IS(GvGDALC::EVENT_LOOT_CHECK, 4), IS(GvGDALC::EVENT_LOOT_ITEMS, 5),
      IS(InvasionDALC::EVENT_ENTER, 0), IS(InvasionDALC::EVENT_LOOT_ITEMS, 3),
      IS(BrawlDALC::SEARCH, 3), IS(BrawlDALC::MESSAGE, 6), IS(BrawlDALC::ORDER, 10), IS(BrawlDALC::BEGIN, 11),
      IS(BrawlDALC::INVITE, 12), IS(BrawlDALC::REJOIN, 14),
      IS(FishingDALC::EVENT_LOOT_ITEMS, 2), IS(FishingDALC::ITEM_PURCHASE, 3),
      IS(GvEDALC::EVENT_ENTER, 0), IS(GvEDALC::EVENT_LOOT_ITEMS, 3), IS(GvEDALC::EVENT_ZONE_NODE_DATA, 5),
      IS(PlayerVotingDALC::REMOVE_VOTE, 3),
      IS(EventSalesDALC::EVENT_REMAINING_PURCHASES, 1),
      IS(PlayerDALC::LOGIN_PLATFORM, 1), IS(PlayerDALC::LOGIN_EMAIL, 2), IS(PlayerDALC::CREATE_EMAIL, 3),
      IS(PlayerDALC::GET_CHARACTER_LIST, 4), IS(PlayerDALC::CREATE_CHARACTER, 5),
      IS(PlayerDALC::SELECT_CHARACTER, 6), IS(PlayerDALC::CONFIRM_LINKAGE, 8),
      IS(InstanceExtension::PLAYER_ENTER, 0), IS(InstanceExtension::PLAYER_EXIT, 1),
      IS(InstanceExtension::PLAYER_MOVEMENT, 2), IS(InstanceExtension::PLAYER_UPDATE, 3),
      IS(InstanceExtension::PLAYER_LIST, 4), IS(InstanceExtension::DATA_UPDATE, 5),
      IS(InstanceExtension::FISHING_START, 6), IS(InstanceExtension::FISHING_CATCH, 10),
      IS(InstanceExtension::FISHING_END, 11),
      IS(DungeonExtension::PLAYER_EXIT, 1), IS(DungeonExtension::CURRENCY, 15),
  };
  // EXPECT goes on after a failure, so a single run names every row that has moved. Only what has
  // a row is checked: a new constant needs its own line in the table.
  for (auto& [name, value, server] : numbers) EXPECT_EQ(value, server) << name;
}

TEST(ProtocolTest, KeysAreSpelledAsTheServerDoes) {
  // The spellings cannot be worked out from the names and have to be copied letter by letter.
  // FISHING_ROD_ID begins with "fis" but FISHING_EVENT_DATA with "fise", and ADGOR_STEP pads its
  // number in "adgor01" while ACTION_TYPE in "act0" does not. "achive5" must stay as it is as
  // well: corrected on one side only, the other would look for a key that is not there. Some
  // groups count from 0 and others from 1, so the first number of a group is no guide either.
  const Known<std::string_view> keys[] = {
      IS(CHAR_ACHIEVEMENT_MULTIPLE_IDS, "achive5"), IS(ACTION_TYPE, "act0"), IS(ACTION_UPDATE, "act4"),
      IS(ACTION_CANCEL, "act6"), IS(ACTION_CONFIRM, "act7"), IS(ADGOR_STEP, "adgor01"),
      IS(AUGMENT_ID, "aug2"), IS(AUGMENT_LIST, "aug4"), IS(BATTLE_TYPE, "bat1"), IS(BATTLE_ENTITY_ID, "bat5"),
      IS(BATTLE_ABILITY_ID, "bat22"), IS(BATTLE_RESULTS_BATTLES, "batr1"),
      IS(BATTLE_RESULTS_DIFFICULTY, "batr7"), IS(BOOSTER_ID, "booster01"), IS(ACTIVE_BOOSTERS, "booster02"),
      IS(BOOSTER_END_DATE, "booster03"), IS(BOOSTER_START_DATE, "booster04"),
      IS(PASSIVE_BOOSTERS, "booster05"), IS(BRAWL_INDEX, "bra1"), IS(BRAWL_ID, "bra2"),
      IS(BRAWL_TIER_ID, "bra3"), IS(BRAWL_TIER_DIFFICULTY_ID, "bra4"), IS(BRAWL_LEADER, "bra5"),
      IS(BRAWL_PLAYERS, "bra6"), IS(BRAWL_READY, "bra7"), IS(BRAWL_RULES_PUBLIC, "bra9"),
      IS(BRAWL_RULES_MIN_STATS, "bra10"), IS(BRAWL_RULES_MAX_STATS, "bra11"), IS(BRAWL_ROOMS, "bra12"),
      IS(CEID_KEY, "ceid1"), IS(CEID_DATA, "ceid2"), IS(CHARACTER_EMAIL, "cha3"),
      IS(CHARACTER_ZONES, "cha23"), IS(CHARACTER_CHAT_MUTE_TIME, "cha38"),
      IS(CHARACTER_CHAT_MUTE_REASON, "cha39"), IS(CHARACTER_LOGIN_MILLISECONDS, "cha44"),
      IS(CHARACTER_COSMETICS, "cha64"), IS(CHARACTER_ARMORY, "cha102"),
      IS(CHARACTER_ARMORY_EQUIPMENT, "cha103"), IS(CHARACTER_ARMORY_COSMETICS, "cha104"),
      IS(TOTAL_CHARACTERS_NAMES, "cha113"), IS(CHARACTERS_DATA, "cha114"), IS(CHARACTER_EXTRAINFO, "cha121"),
      IS(CHARACTER_GOLD_BEFORE, "cha128"), IS(CHARACTER_AD_FREE, "cha130"), IS(CHAT_MESSAGE, "chat0"),
      IS(CHAT_SENDER, "chat4"), IS(CHAT_RECEIVER, "chat5"), IS(CHAT_LOG, "chat6"), IS(CLIENT_VERSION, "cli1"),
      IS(CURRENCY_ID, "curr0"), IS(CURRENCY_COST, "curr2"), IS(CURRENCY_BONUS_ID, "curr3"),
      IS(DAILY_QUESTS, "dail0"), IS(DAILY_QUEST_ID, "dail1"), IS(DAILY_QUEST_PROGRESS, "dail2"),
      IS(DAILY_QUEST_COMPLETED, "dail3"), IS(DALC_ID, "dal0"), IS(DUNGEON_NODES, "dun0"),
      IS(DUNGEON_NODE_ROW, "dun1"), IS(DUNGEON_NODE_COLUMN, "dun2"), IS(DUNGEON_PLAYER_CHARID, "dun8"),
      IS(DUNGEON_ROWS, "dun11"), IS(DUNGEON_COLUMNS, "dun12"), IS(DUNGEON_OBJECT_ID, "dun13"),
      IS(DUNGEON_ID, "dun15"), IS(DUNGEON_TYPE, "dun16"), IS(DUNGEON_ENTITIES, "dun17"),
      IS(DUNGEON_ENTITY_INDEX, "dun18"), IS(DUNGEON_ENTITY_HEALTH_CURRENT, "dun24"),
      IS(DUNGEON_ENTITY_HEALTH_TOTAL, "dun25"), IS(DUNGEON_DISPLAY, "dun27"),
      IS(DUNGEON_OBJECT_USED, "dun32"), IS(ENCHANT_UID, "ench1"), IS(ENCHANT_SLOT, "ench9"),
      IS(ARMORY_ENCHANT_SLOTS, "ench12"), IS(ERROR_CODE, "err0"), IS(EVENT_ID, "eve0"),
      IS(EVENT_RANK, "eve1"), IS(EVENT_POINTS, "eve2"), IS(EVENT_TYPE, "eve9"), IS(EVENT_HIGHEST, "eve10"),
      IS(EVENT_DIFFICULTY, "eve11"), IS(EVENT_GUILD_RANK, "eve12"), IS(FAMILIARS, "fam0"),
      IS(FAMILIAR_ID, "fam1"), IS(FAMILIAR_QTY, "fam2"), IS(FAMILIAR_ZONES, "fam3"),
      IS(FISHING_ROD_ID, "fis0"), IS(FISHING_BOBBER_ID, "fis1"), IS(FISHING_BAIT_ID, "fis2"),
      IS(FISHING_CHANCE_ID, "fis6"), IS(FISHING_EVENT_DATA, "fise2"), IS(GUILD_RANK, "gui1"),
      IS(GUILD_NAME, "gui2"), IS(GUILD_PERMISSIONS, "gui4"), IS(GUILD_MEMBERS, "gui5"),
      IS(GUILD_RANK_PERMISSIONS, "gui11"), IS(GUILD_HALL_COSMETICS, "gui12"), IS(GUILD_HALL_THRONE, "gui13"),
      IS(GUILD_POINTS, "gui14"), IS(GUILD_PERK_ID, "gui16"), IS(GUILD_HALL_LEFT_ROOM, "gui17"),
      IS(GUILD_OPEN, "gui20"), IS(INSTANCE_ID, "ins0"), IS(INSTANCE_PLAYERS, "ins1"),
      IS(INSTANCE_TILE_ID, "ins2"), IS(INSTANCE_SPEED_MULT, "ins3"), IS(INSTANCE_TRANSITION, "ins4"),
      IS(INSTANCE_FLIPPED, "ins5"), IS(INVASION_EVENT_COMMUNITY_POINTS, "inv2"), IS(ITEM_LIST, "ite3"),
      IS(ITEM_ADDED, "ite4"), IS(ITEM_REMOVED, "ite5"), IS(ITEM_MILLISECONDS, "ite7"),
      IS(LEADERBOARD_TYPE, "lea1"), IS(LEADERBOARD_VALUE, "lea3"), IS(LEADERBOARD_LIST, "lea4"),
      IS(LEADERBOARD_DATA_NAME, "lea7"), IS(LINKAGE_SELECTED_CHARACTER_ID, "lnk2"),
      IS(LINKAGE_IGNORED_CHARACTER_ID, "lnk4"), IS(LINKAGE_PLAYER_CONFLICT, "lnk5"), IS(MOUNT_UID, "moun1"),
      IS(MOUNT_ID, "moun2"), IS(MOUNT_MODIFIERS, "moun10"), IS(NFT_CHARACTER_RAW_DATA, "nft1"),
      IS(NFT_CHARACTER_STATE, "nft3"), IS(NPCS, "npc0"), IS(PLAYER_PASSWORD, "pla1"),
      IS(PLAYER_IP_ADDRESS, "pla6"), IS(PLAYER_PEMB_TOKEN, "pla9"), IS(PLAYER_ANON_ID, "pla12"),
      IS(PLAYER_SHOW_HERO_SELECT, "pla13"), IS(PLAYER_CHARACTERS, "pla14"), IS(PVP_EVENT_DATA, "pvp2"),
      IS(RAID_ID, "rai0"), IS(ROOM_ID, "roo1"), IS(ROOM_ZONE_NAME, "roo2"), IS(ROOM_ZONE_ID, "roo3"),
      IS(RUNE_SLOT_ID, "run2"), IS(SERVER_ID, "serv1"), IS(TEAMMATES, "tmts0"), IS(TEAMMATE_ID, "tmts1"),
      IS(TEAMMATE_TYPE, "tmts2"), IS(TEAMMATE_ARMORY_ID, "tmts3"), IS(USER_PASSWORD, "use1"),
      IS(USER_ONLINE, "use5"), IS(USER_READY, "use15"), IS(PV_VOTING_ID, "vot0"), IS(PV_POSITION_ID, "vot1"),
      IS(PV_CANDIDATE_ID, "vot2"), IS(ZONE_ID, "zon0"), IS(ZONE_NODE_ID, "zon1"), IS(ZONE_DIFFICULTY, "zon2"),
      IS(ZONE_NODE_COMPLETES, "zon3"),
  };
  // Compares whole keys and minds upper and lower case. That matters because some keys are the
  // beginning of others: BRAWL_INDEX is "bra1" and BRAWL_RULES_MIN_STATS is "bra10", so a lost
  // digit gives another valid key and not an obvious error.
  for (auto& [name, value, server] : keys) EXPECT_EQ(value, server) << name;
}

// clang-format on

}  // namespace
