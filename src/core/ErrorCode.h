#pragma once
#include <string>

namespace stelmaran {

// The server's reasons to refuse a request. The client refuses some actions itself with the same numbers;
// codes without a name here are valid too.
struct ErrorCode {
  enum : int {
    NONE = 0,
    LOGIN_ERROR = 2,
    UNKNOWN_HERO = 9,
    NO_MAINHAND = 19,
    NOT_ENOUGH_GOLD = 20,
    NOT_ENOUGH_CREDITS = 21,
    NOT_ENOUGH_ENERGY = 22,
    NOT_ENOUGH_TICKETS = 23,
    MOBILE_VERSION = 24,
    SWF_VERSION = 25,
    EVENT_NOT_ACTIVE = 27,
    DUNGEON_CONSUMABLE_LIMIT = 31,
    CHAT_MUTED = 37,
    PLAYER_OFFLINE = 39,
    NOT_ENOUGH_SHARDS = 44,
    NOT_IN_A_GUILD = 53,
    INVALID_GUILD_PERMISSIONS = 58,
    NOT_ENOUGH_HONOR = 64,
    BATTLE_CONSUMABLE_LIMIT = 68,
    BATTLE_CONSUMABLE_DISABLED = 69,
    NO_CONSUMABLE_TARGETS = 78,
    FUSION_FAMILIARS_REQUIRED = 95,
    NOT_ENOUGH_TOKENS = 96,
    HAS_RUNE_SLOT_MEMORY = 97,
    MAX_GUILD_EVENT_PLAYERS = 101,
    DUEL_TARGET_ANOTHER_SERVER = 102,
    NOT_ENOUGH_BADGES = 104,
    ENTER_GUILD_EVENT_CONFIRM = 108,
    ALREADY_IN_DUNGEON = 109,
    ALREADY_IN_BATTLE = 110,
    FAMILIAR_STABLE_MAX = 111,
    MAX_ENCHANTS = 112,
    ALREADY_PURCHASED = 116,
    MAX_MOUNTS = 117,
    NOT_ENOUGH_SEASHELLS = 118,
    MAX_AUGMENTS = 119,
    NOT_ENOUGH_CHANGENAME = 122,
    CHANGENAME_COOLDOWN = 123,
    NOT_ENOUGH_SEALS = 127,
    CHARACTER_DOESNT_EXIST = 128,
    NOT_ENOUGH_EVENT_SALES_CURRENCY = 129,
  };

  static std::string getLink(int code);
  static std::string getErrorMessage(int errorCode);  // as the player reads it
};

}  // namespace stelmaran
