#pragma once
#include "core/ErrorCode.h"

namespace practice {

using stelmaran::ErrorCode;

// This server's reasons to refuse, beside those that the client knows by name. The player reads the text
// "error_code_<number>_desc".
struct Refusal {
  enum : int {
    NOT_ALLOWED = 1,  // what a sound client doesn't ask for
    NAME_TAKEN = 3,
    TOO_FEW_INGREDIENTS = 129,
    HERO_FROZEN = 140,

    TOO_FEW_OF_IT = 150,
    NOT_FOR_THIS_HERO_YET = 151,
    HOLDS_NOTHING = 152,
    NONE_LEFT_FOR_HIM = 153,  // so many

    // From 160 to 169: BrawlError.

    HERO_BANNED = 170,
    BATTLES_OFF = 171,
    DUNGEONS_OFF = 172,

    GUILD_FULL = 180,
    HAS_GUILD = 181,
    ALREADY_ASKED = 182,
    NOBODY_ASKED = 183,
    LEADER_STAYS = 184,
    LEADER_IS_AROUND = 185,
    TOO_FEW_GUILD_POINTS = 186,
    GUILD_LEVEL_TOO_LOW = 187,
    GUILD_LACKS_IT = 188,

    FRIENDS_ALREADY = 190,
    FRIENDS_FULL = 191,
    TAKES_NO_FRIENDS = 192,
    NO_MODERATOR = 193,
    MUTE_TOO_LONG = 194,
    TOO_NEW_FOR_GUILDS = 195,  // whose client would hide what was asked,
    HERO_BUSY = 196,           // or turn it down unseen
    TOO_NEW_FOR_DUELS = 197,
    ONESELF = 198,

    NO_SUCH_BOARD = 210,
    RAID_LOCKED = 211,
    TAKES_NO_DUELS = 212,
    CHALLENGE_IS_OVER = 213,
    IN_A_BRAWL_ROOM = 214,

    NOT_ON_OFFER = 230,
    NOT_OPEN_YET = 231,
    NO_LOOT_DUE = 232,
  };
};

}  // namespace practice
