#pragma once
#include <string_view>

// The keys of the server's messages. Where many are used: `using namespace ServerConstants;`
namespace stelmaran::ServerConstants {

// Achievements.
inline constexpr std::string_view CHAR_ACHIEVEMENT = "achive0";
inline constexpr std::string_view CHAR_ACHIEVEMENT_ID = "achive1";
inline constexpr std::string_view CHAR_ACHIEVEMENT_PROGRESS = "achive2";
inline constexpr std::string_view CHAR_ACHIEVEMENT_COMPLETED = "achive3";
inline constexpr std::string_view CHAR_ACHIEVEMENT_LOOTED = "achive4";
inline constexpr std::string_view CHAR_ACHIEVEMENT_MULTIPLE_IDS = "achive5";

// Every message.
inline constexpr std::string_view ACTION_TYPE = "act0";
inline constexpr std::string_view ACTION_OBJECT = "act1";
inline constexpr std::string_view ACTION_OBJECTS = "act2";
inline constexpr std::string_view ACTION_REQUEST = "act3";
inline constexpr std::string_view ACTION_UPDATE = "act4";
inline constexpr std::string_view ACTION_NOTIFY = "act5";
inline constexpr std::string_view ACTION_CANCEL = "act6";
inline constexpr std::string_view ACTION_CONFIRM = "act7";

// Ad booster.
inline constexpr std::string_view ADGOR_STEP = "adgor01";
inline constexpr std::string_view ADGOR_COOLDOWN = "adgor02";

// Familiar augments.
inline constexpr std::string_view AUGMENTS = "aug0";
inline constexpr std::string_view AUGMENT_UID = "aug1";
inline constexpr std::string_view AUGMENT_ID = "aug2";
inline constexpr std::string_view AUGMENT_MODIFIERS = "aug3";
inline constexpr std::string_view AUGMENT_LIST = "aug4";
inline constexpr std::string_view AUGMENT_SLOTS = "aug5";
inline constexpr std::string_view AUGMENT_SLOT = "aug6";
inline constexpr std::string_view AUGMENT_REROLLS = "aug7";
inline constexpr std::string_view AUGMENT_FAMILIAR_ID = "aug8";

// Saved sets of gear.
inline constexpr std::string_view AE_ID = "id";
inline constexpr std::string_view AE_POSITION = "position";
inline constexpr std::string_view AE_NAME = "name";
inline constexpr std::string_view AE_UNLOCKED = "unlocked";
inline constexpr std::string_view AE_MOUNT = "mount";
inline constexpr std::string_view AE_MOUNT_COSMETIC = "mountCosmetic";
inline constexpr std::string_view AE_PRIVATE = "armoryPrivate";
inline constexpr std::string_view AE_BATTLE_TYPE = "armoryBattleType";
inline constexpr std::string_view AE_VALUE = "armoryEquipmentValue";
inline constexpr std::string_view AE_REQUIRED_LEVEL = "armoryEquipmentRequiredLevel";
inline constexpr std::string_view AE_CURRENCY = "ae_currency";
inline constexpr std::string_view AE_RUNES = "armoryRunes";
inline constexpr std::string_view AE_ENCHANTS = "armoryEnchants";

// Battle.
inline constexpr std::string_view BATTLE_ID = "bat0";
inline constexpr std::string_view BATTLE_TYPE = "bat1";
inline constexpr std::string_view BATTLE_ENTITIES = "bat2";
inline constexpr std::string_view BATTLE_QUEUE = "bat3";
inline constexpr std::string_view BATTLE_DELAY = "bat4";
inline constexpr std::string_view BATTLE_ENTITY_ID = "bat5";
inline constexpr std::string_view BATTLE_ENTITY_TYPE = "bat6";
inline constexpr std::string_view BATTLE_ENTITY_INDEX = "bat7";
inline constexpr std::string_view BATTLE_ENTITY_POWER = "bat8";
inline constexpr std::string_view BATTLE_ENTITY_STAMINA = "bat9";
inline constexpr std::string_view BATTLE_ENTITY_AGILITY = "bat10";
inline constexpr std::string_view BATTLE_ENTITY_HEALTH_CURRENT = "bat11";
inline constexpr std::string_view BATTLE_ENTITY_HEALTH_TOTAL = "bat12";
inline constexpr std::string_view BATTLE_ENTITY_HEALTH_CHANGE = "bat13";
inline constexpr std::string_view BATTLE_ENTITY_ATTACKER = "bat14";
inline constexpr std::string_view BATTLE_ENTITY_COOLDOWN = "bat15";
inline constexpr std::string_view BATTLE_ENTITY_VALUE = "bat16";
inline constexpr std::string_view BATTLE_BLOCK = "bat17";
inline constexpr std::string_view BATTLE_EVADE = "bat18";
inline constexpr std::string_view BATTLE_CRIT = "bat19";
inline constexpr std::string_view BATTLE_REPLAY = "bat20";
inline constexpr std::string_view BATTLE_ENTITY_TARGET_INDEX = "bat21";
inline constexpr std::string_view BATTLE_ABILITY_ID = "bat22";
inline constexpr std::string_view BATTLE_ACTION_ID = "bat23";
inline constexpr std::string_view BATTLE_TRIGGER_ID = "bat24";
inline constexpr std::string_view BATTLE_ENTITY_DEATH = "bat25";
inline constexpr std::string_view BATTLE_DISABLED = "bat26";
inline constexpr std::string_view BATTLE_ABILITY_IDS = "bat27";
inline constexpr std::string_view BATTLE_ENTITY_CONTROLLER = "bat28";
inline constexpr std::string_view BATTLE_ACTIVE = "bat29";
inline constexpr std::string_view BATTLE_ENTITY_METER = "bat30";
inline constexpr std::string_view BATTLE_ABILITY_PROC = "bat31";
inline constexpr std::string_view BATTLE_ENTITY_CONSUMABLES = "bat32";
inline constexpr std::string_view BATTLE_ENTITY_CAPTURE_ENABLED = "bat33";
inline constexpr std::string_view BATTLE_ENTITY_CAPTURE_SUCCESS = "bat34";
inline constexpr std::string_view BATTLE_ENTITY_CAPTURE_FAMILIAR_ID = "bat35";
inline constexpr std::string_view BATTLE_ENTITY_CAPTURE_CURRENCY_ID = "bat36";
inline constexpr std::string_view BATTLE_BOSS = "bat37";
inline constexpr std::string_view BATTLE_ENTITY_TIME_ELAPSED = "bat38";
inline constexpr std::string_view BATTLE_ALLOW_SWITCH = "bat39";
inline constexpr std::string_view BATTLE_DEFLECT = "bat40";
inline constexpr std::string_view BATTLE_ENTITY_ORIGIN_INDEX = "bat41";
inline constexpr std::string_view BATTLE_TEAM_ATTACKER_DATA = "bat42";
inline constexpr std::string_view BATTLE_TEAM_DEFENDER_DATA = "bat43";
inline constexpr std::string_view BATTLE_TEAM_ATTACKER = "bat44";
inline constexpr std::string_view BATTLE_TEAM_POOL_CURRENT = "bat45";
inline constexpr std::string_view BATTLE_TEAM_POOL_TOTAL = "bat46";
inline constexpr std::string_view BATTLE_VICTORY = "bat47";
inline constexpr std::string_view BATTLE_BONUS = "bat48";
inline constexpr std::string_view BATTLE_REDUCE = "bat49";
inline constexpr std::string_view BATTLE_REDIRECT = "bat50";
inline constexpr std::string_view BATTLE_ENTITY_SHIELD_CURRENT = "bat51";
inline constexpr std::string_view BATTLE_ENTITY_SHIELD_TOTAL = "bat52";
inline constexpr std::string_view BATTLE_ENTITY_SHIELD_CHANGE = "bat53";
inline constexpr std::string_view BATTLE_ABSORB = "bat54";
inline constexpr std::string_view BATTLE_DOUBLE_HIT = "bat55";
inline constexpr std::string_view BATTLE_ENTITY_DAMAGE_GAINED = "bat56";
inline constexpr std::string_view BATTLE_USE_DAMAGE_GAIN = "bat57";
inline constexpr std::string_view BATTLE_ABILITY_DATA = "bat58";
inline constexpr std::string_view BATTLE_ABILITY_DATA_LIST = "bat59";
inline constexpr std::string_view BATTLE_ABILITY_USES = "bat60";
inline constexpr std::string_view BATTLE_CHANGE_PERC = "bat61";
inline constexpr std::string_view BATTLE_TURN_COMPLETED = "bat62";
inline constexpr std::string_view BATTLE_ENTITY_DAMAGE_GAINED_CHANGE = "bat63";
inline constexpr std::string_view BATTLE_ENTITY_FIRE_HEALTH_CHANGE = "bat64";
inline constexpr std::string_view BATTLE_ENTITY_WATER_HEALTH_CHANGE = "bat65";
inline constexpr std::string_view BATTLE_ENTITY_ELECTRIC_HEALTH_CHANGE = "bat66";
inline constexpr std::string_view BATTLE_ENTITY_EARTH_HEALTH_CHANGE = "bat67";
inline constexpr std::string_view BATTLE_ENTITY_AIR_HEALTH_CHANGE = "bat68";
inline constexpr std::string_view BATTLE_ENTITY_BUFF_GAINED = "bat69";
inline constexpr std::string_view BATTLE_ENTITY_STACK_TYPE = "bat70";
inline constexpr std::string_view BATTLE_ENTITY_STACK_COUNT = "bat71";
inline constexpr std::string_view BATTLE_ENTITY_SKIP_TURN = "bat72";
inline constexpr std::string_view BATTLE_ENTITY_SPECIAL_BAHAVIOUR = "bat73";
inline constexpr std::string_view BATTLE_ENTITY_STACK_STATUS = "bat74";
inline constexpr std::string_view BATTLE_ENTITY_BLOCK_SKILLS_STATUS = "bat75";
inline constexpr std::string_view BATTLE_ENTITY_BLEED_DAMAGE = "bat76";
inline constexpr std::string_view BATTLE_ENTITY_BUFF_DAMAGE = "bat77";
inline constexpr std::string_view BATTLE_ABILITY_NAME_INDEX = "bat78";
inline constexpr std::string_view BATTLE_ABILITY_COLOR_INDEX = "bat79";
inline constexpr std::string_view BATTLE_ABILITY_DAMAGE_INDEX = "bat80";
inline constexpr std::string_view BATTLE_TEXT_MESSAGE = "bat81";
inline constexpr std::string_view BATTLE_TEXT_COLOR = "bat82";
inline constexpr std::string_view BATTLE_TEXT_VALUE = "bat83";
inline constexpr std::string_view BATTLE_ENTITY_METER_TOTAL = "bat84";

// Battle results.
inline constexpr std::string_view BATTLE_RESULTS_BATTLES = "batr1";
inline constexpr std::string_view BATTLE_RESULTS_DAMAGE_DEALT_BEFORE = "batr2";
inline constexpr std::string_view BATTLE_RESULTS_DAMAGE_DEALT_AFTER = "batr3";
inline constexpr std::string_view BATTLE_RESULTS_DAMAGE_RECEIVED_BEFORE = "batr4";
inline constexpr std::string_view BATTLE_RESULTS_DAMAGE_RECEIVED_AFTER = "batr5";
inline constexpr std::string_view BATTLE_RESULTS_DATA = "batr6";
inline constexpr std::string_view BATTLE_RESULTS_DIFFICULTY = "batr7";
inline constexpr std::string_view BATTLE_RESULTS_SUCCESS = "batr8";

// Boosters.
inline constexpr std::string_view BOOSTER_ID = "booster01";
inline constexpr std::string_view ACTIVE_BOOSTERS = "booster02";
inline constexpr std::string_view BOOSTER_END_DATE = "booster03";
inline constexpr std::string_view BOOSTER_START_DATE = "booster04";
inline constexpr std::string_view PASSIVE_BOOSTERS = "booster05";

// Brawls.
inline constexpr std::string_view BRAWLS = "bra0";
inline constexpr std::string_view BRAWL_INDEX = "bra1";
inline constexpr std::string_view BRAWL_ID = "bra2";
inline constexpr std::string_view BRAWL_TIER_ID = "bra3";
inline constexpr std::string_view BRAWL_TIER_DIFFICULTY_ID = "bra4";
inline constexpr std::string_view BRAWL_LEADER = "bra5";
inline constexpr std::string_view BRAWL_PLAYERS = "bra6";
inline constexpr std::string_view BRAWL_READY = "bra7";
inline constexpr std::string_view BRAWL_MILLISECONDS = "bra8";
inline constexpr std::string_view BRAWL_RULES_PUBLIC = "bra9";
inline constexpr std::string_view BRAWL_RULES_MIN_STATS = "bra10";
inline constexpr std::string_view BRAWL_RULES_MAX_STATS = "bra11";
inline constexpr std::string_view BRAWL_ROOMS = "bra12";
inline constexpr std::string_view BRAWL_INVITED = "bra13";

// Dated data by key.
inline constexpr std::string_view CEID_KEY = "ceid1";
inline constexpr std::string_view CEID_DATA = "ceid2";
inline constexpr std::string_view CEID_DATADATE = "ceid3";

// Hero.
inline constexpr std::string_view CHARACTER_USERNAME = "cha0";
inline constexpr std::string_view CHARACTER_ID = "cha1";
inline constexpr std::string_view CHARACTER_NAME = "cha2";
inline constexpr std::string_view CHARACTER_EMAIL = "cha3";
inline constexpr std::string_view CHARACTER_LEVEL = "cha4";
inline constexpr std::string_view CHARACTER_EXP = "cha5";
inline constexpr std::string_view CHARACTER_POWER = "cha6";
inline constexpr std::string_view CHARACTER_STAMINA = "cha7";
inline constexpr std::string_view CHARACTER_AGILITY = "cha8";
inline constexpr std::string_view CHARACTER_GOLD = "cha9";
inline constexpr std::string_view CHARACTER_CREDITS = "cha10";
inline constexpr std::string_view CHARACTER_TUTORIAL = "cha11";
inline constexpr std::string_view CHARACTER_GENDER = "cha12";
inline constexpr std::string_view CHARACTER_FRIENDS = "cha13";
inline constexpr std::string_view CHARACTER_REQUESTS = "cha14";
inline constexpr std::string_view CHARACTER_ADMIN = "cha15";
inline constexpr std::string_view CHARACTER_INVENTORY = "cha16";
inline constexpr std::string_view CHARACTER_EQUIPMENT = "cha17";
inline constexpr std::string_view CHARACTER_POINTS = "cha19";
inline constexpr std::string_view CHARACTER_HAIR = "cha20";
inline constexpr std::string_view CHARACTER_HAIR_COLOR = "cha21";
inline constexpr std::string_view CHARACTER_SKIN_COLOR = "cha22";
inline constexpr std::string_view CHARACTER_ZONES = "cha23";
inline constexpr std::string_view CHARACTER_ZONE_ID = "cha24";
inline constexpr std::string_view CHARACTER_DAILY_ID = "cha25";
inline constexpr std::string_view CHARACTER_DAILY_DATE = "cha26";
inline constexpr std::string_view CHARACTER_ENERGY = "cha27";
inline constexpr std::string_view CHARACTER_ENERGY_MILLISECONDS = "cha28";
inline constexpr std::string_view CHARACTER_TICKETS = "cha29";
inline constexpr std::string_view CHARACTER_TICKETS_MILLISECONDS = "cha30";
inline constexpr std::string_view CHARACTER_PLATFORM = "cha31";
inline constexpr std::string_view CHARACTER_AUTO_PILOT = "cha32";
inline constexpr std::string_view CHARACTER_CONSUMABLE_MODIFIERS = "cha33";
inline constexpr std::string_view CHARACTER_MODERATOR = "cha34";
inline constexpr std::string_view CHARACTER_CHAT_ENABLED = "cha35";
inline constexpr std::string_view CHARACTER_CHAT_CHANNEL = "cha36";
inline constexpr std::string_view CHARACTER_CHAT_IGNORES = "cha37";
inline constexpr std::string_view CHARACTER_CHAT_MUTE_TIME = "cha38";
inline constexpr std::string_view CHARACTER_CHAT_MUTE_REASON = "cha39";
inline constexpr std::string_view CHARACTER_FRIEND_REQUESTS_ENABLED = "cha40";
inline constexpr std::string_view CHARACTER_SHOP_ROTATION_ID = "cha41";
inline constexpr std::string_view CHARACTER_SHOP_ROTATION_MILLISECONDS = "cha42";
inline constexpr std::string_view CHARACTER_LOGIN_MILLISECONDS = "cha44";
inline constexpr std::string_view CHARACTER_IDS = "cha45";
inline constexpr std::string_view CHARACTER_FRIEND_ID = "cha46";
inline constexpr std::string_view CHARACTER_SOURCE_ID = "cha47";
inline constexpr std::string_view CHARACTER_SHOW_HELM = "cha48";
inline constexpr std::string_view CHARACTER_CHAT_MUTES = "cha49";
inline constexpr std::string_view CHARACTER_PVE_WINS = "cha50";
inline constexpr std::string_view CHARACTER_PVE_LOSSES = "cha51";
inline constexpr std::string_view CHARACTER_PVP_WINS = "cha52";
inline constexpr std::string_view CHARACTER_PVP_LOSSES = "cha53";
inline constexpr std::string_view CHARACTER_DUNGEONS_COMPLETED = "cha54";
inline constexpr std::string_view CHARACTER_RAIDS_COMPLETED = "cha55";
inline constexpr std::string_view CHARACTER_DAMAGE_GIVEN = "cha56";
inline constexpr std::string_view CHARACTER_DAMAGE_RECEIVED = "cha57";
inline constexpr std::string_view CHARACTER_HEALING_GIVEN = "cha58";
inline constexpr std::string_view CHARACTER_HEALING_RECEIVED = "cha59";
inline constexpr std::string_view CHARACTER_CONSUMABLES_USED = "cha60";
inline constexpr std::string_view CHARACTER_ENEMIES_KILLED = "cha61";
inline constexpr std::string_view CHARACTER_TEAMS = "cha62";
inline constexpr std::string_view CHARACTER_LOGIN_SECONDS = "cha63";
inline constexpr std::string_view CHARACTER_COSMETICS = "cha64";
inline constexpr std::string_view CHARACTER_AD_MILLISECONDS = "cha65";
inline constexpr std::string_view CHARACTER_AD_ITEM = "cha66";
inline constexpr std::string_view CHARACTER_SHARDS = "cha67";
inline constexpr std::string_view CHARACTER_SHARDS_MILLISECONDS = "cha68";
inline constexpr std::string_view CHARACTER_DUEL_WINS = "cha69";
inline constexpr std::string_view CHARACTER_DUEL_LOSSES = "cha70";
inline constexpr std::string_view CHARACTER_TOKENS = "cha71";
inline constexpr std::string_view CHARACTER_TOKENS_MILLISECONDS = "cha72";
inline constexpr std::string_view CHARACTER_CHAT_MUTED = "cha73";
inline constexpr std::string_view CHARACTER_PLATFORMS = "cha74";
inline constexpr std::string_view CHARACTER_NBP_DATE = "cha75";
inline constexpr std::string_view CHARACTER_CREATE_DATE = "cha76";
inline constexpr std::string_view CHARACTER_LOGIN_DATE = "cha77";
inline constexpr std::string_view CHARACTER_CREDITS_PURCHASED = "cha78";
inline constexpr std::string_view CHARACTER_CREDITS_SPENT = "cha79";
inline constexpr std::string_view CHARACTER_DOLLARS_SPENT = "cha80";
inline constexpr std::string_view CHARACTER_TARGET_ID = "cha81";
inline constexpr std::string_view CHARACTER_DUEL_REQUESTS_ENABLED = "cha82";
inline constexpr std::string_view CHARACTER_BADGES = "cha83";
inline constexpr std::string_view CHARACTER_BADGES_MILLISECONDS = "cha84";
inline constexpr std::string_view CHARACTER_GVG_WINS = "cha85";
inline constexpr std::string_view CHARACTER_GVG_LOSSES = "cha86";
inline constexpr std::string_view CHARACTER_GAUNTLETS_COMPLETED = "cha87";
inline constexpr std::string_view CHARACTER_RIFTS_COMPLETED = "cha88";
inline constexpr std::string_view CHARACTER_STATS = "cha89";
inline constexpr std::string_view CHARACTER_INVASIONS_COMPLETED = "cha90";
inline constexpr std::string_view CHARACTER_UPDATE_MILLISECONDS = "cha91";
inline constexpr std::string_view CHARACTER_BANNED = "cha92";
inline constexpr std::string_view CHARACTER_SHOW_MOUNT = "cha93";
inline constexpr std::string_view CHARACTER_ZONE_COMPLETED = "cha94";
inline constexpr std::string_view CHARACTER_LOCKED_ITEMS = "cha95";
inline constexpr std::string_view CHARACTER_DAILY_FISHING_DATE = "cha96";
inline constexpr std::string_view CHARACTER_ENERGY_COOLDOWN = "cha97";
inline constexpr std::string_view CHARACTER_TICKETS_COOLDOWN = "cha98";
inline constexpr std::string_view CHARACTER_TOKENS_COOLDOWN = "cha99";
inline constexpr std::string_view CHARACTER_BADGES_COOLDOWN = "cha100";
inline constexpr std::string_view CHARACTER_SHARDS_COOLDOWN = "cha101";
inline constexpr std::string_view CHARACTER_ARMORY = "cha102";
inline constexpr std::string_view CHARACTER_ARMORY_EQUIPMENT = "cha103";
inline constexpr std::string_view CHARACTER_ARMORY_COSMETICS = "cha104";
inline constexpr std::string_view CHARACTER_ARMORY_RUNE = "cha105";
inline constexpr std::string_view ARMORY_BATTLE_TYPE = "cha106";
inline constexpr std::string_view EVENTS_WON = "cha108";
inline constexpr std::string_view CHARACTER_HEROTAG = "cha109";
inline constexpr std::string_view CHARACTERS_NAMES = "cha110";
inline constexpr std::string_view CHARACTER_CHANGENAME = "cha111";
inline constexpr std::string_view CHARACTER_CHANGENAME_COOLDOWN = "cha112";
inline constexpr std::string_view TOTAL_CHARACTERS_NAMES = "cha113";
inline constexpr std::string_view CHARACTERS_DATA = "cha114";
inline constexpr std::string_view CHARACTER_NAMEHASCHANGED = "cha115";
inline constexpr std::string_view CHARACTER_ADGOR_MILLISECONDS_REMAINING = "cha116";
inline constexpr std::string_view CHARACTER_ADGOR_MILLISECONDS_TOTAL = "cha117";
inline constexpr std::string_view CHARACTER_ADGOR_STEP = "cha118";
inline constexpr std::string_view CHARACTER_EXTRAINFO = "cha121";
inline constexpr std::string_view CHARACTER_SEALS = "cha122";
inline constexpr std::string_view CHARACTER_SEALS_MILLISECONDS = "cha123";
inline constexpr std::string_view CHARACTER_SEALS_COOLDOWN = "cha124";
inline constexpr std::string_view CHARACTER_GOLD_BEFORE = "cha128";
inline constexpr std::string_view CHARACTER_CREDITS_BEFORE = "cha129";
inline constexpr std::string_view CHARACTER_AD_FREE = "cha130";
inline constexpr std::string_view CHARACTER_SHOW_MAINHAND = "cha131";
inline constexpr std::string_view CHARACTER_SHOW_OFFHAND = "cha132";
inline constexpr std::string_view CHARACTER_SHOW_BODY = "cha133";
inline constexpr std::string_view CHARACTER_SHOW_ACCESSORY = "cha134";
inline constexpr std::string_view CHARACTER_SHOW_PET = "cha135";
inline constexpr std::string_view CHARACTER_SHOW_OUTFIT = "cha136";
inline constexpr std::string_view CHARACTER_SHOW_HAT = "cha137";
inline constexpr std::string_view CHARACTER_SHOW_MASK = "cha138";
inline constexpr std::string_view CHARACTER_SHOW_HALO = "cha139";
inline constexpr std::string_view CHARACTER_SHOW_HORN = "cha140";

// Hero, further keys.
inline constexpr std::string_view CONSUMABLE_TYPE_CUSTOMCONSUM = "char107";
inline constexpr std::string_view CHANGE_NAMEPLATE = "char125";
inline constexpr std::string_view CHARACTER_FORCE_USER_CREATION = "char126";
inline constexpr std::string_view CHARACTER_CURRENT_ENERGY = "char127";

// Chat.
inline constexpr std::string_view CHAT_MESSAGE = "chat0";
inline constexpr std::string_view CHAT_PLAYER_NAME = "chat1";
inline constexpr std::string_view CHAT_PLAYER_CHAR_ID = "chat2";
inline constexpr std::string_view CHAT_LIST = "chat3";
inline constexpr std::string_view CHAT_SENDER = "chat4";
inline constexpr std::string_view CHAT_RECEIVER = "chat5";
inline constexpr std::string_view CHAT_LOG = "chat6";
inline constexpr std::string_view CHAT_MUTES = "chat7";
inline constexpr std::string_view CHAT_MUTE_ID = "chat8";
inline constexpr std::string_view CHAT_MUTE_DATE = "chat9";
inline constexpr std::string_view CHAT_MUTE_CHARACTER_ID = "chat10";
inline constexpr std::string_view CHAT_MUTE_CHARACTER_NAME = "chat11";
inline constexpr std::string_view CHAT_MUTE_MODERATOR_ID = "chat12";
inline constexpr std::string_view CHAT_MUTE_MODERATOR_NAME = "chat13";
inline constexpr std::string_view CHAT_MUTE_DURATION = "chat14";
inline constexpr std::string_view CHAT_MUTE_REASON = "chat15";
inline constexpr std::string_view CHAT_MUTE_LIMIT = "chat16";

// Client.
inline constexpr std::string_view CLIENT_PLATFORM = "cli0";
inline constexpr std::string_view CLIENT_VERSION = "cli1";

// Crafting.
inline constexpr std::string_view CRAFT_ID = "cra0";

// Currencies.
inline constexpr std::string_view CURRENCY_ID = "curr0";
inline constexpr std::string_view CURRENCY_TYPE = "curr1";
inline constexpr std::string_view CURRENCY_COST = "curr2";
inline constexpr std::string_view CURRENCY_BONUS_ID = "curr3";

// Daily quests.
inline constexpr std::string_view DAILY_QUESTS = "dail0";
inline constexpr std::string_view DAILY_QUEST_ID = "dail1";
inline constexpr std::string_view DAILY_QUEST_PROGRESS = "dail2";
inline constexpr std::string_view DAILY_QUEST_COMPLETED = "dail3";
inline constexpr std::string_view DAILY_QUEST_LOOTED = "dail4";

// Request area.
inline constexpr std::string_view DALC_ID = "dal0";

// Dungeon.
inline constexpr std::string_view DUNGEON_NODES = "dun0";
inline constexpr std::string_view DUNGEON_NODE_ROW = "dun1";
inline constexpr std::string_view DUNGEON_NODE_COLUMN = "dun2";
inline constexpr std::string_view DUNGEON_NODE_UP = "dun3";
inline constexpr std::string_view DUNGEON_NODE_DOWN = "dun4";
inline constexpr std::string_view DUNGEON_NODE_LEFT = "dun5";
inline constexpr std::string_view DUNGEON_NODE_RIGHT = "dun6";
inline constexpr std::string_view DUNGEON_PLAYERS = "dun7";
inline constexpr std::string_view DUNGEON_PLAYER_CHARID = "dun8";
inline constexpr std::string_view DUNGEON_PLAYER_ROW = "dun9";
inline constexpr std::string_view DUNGEON_PLAYER_COLUMN = "dun10";
inline constexpr std::string_view DUNGEON_ROWS = "dun11";
inline constexpr std::string_view DUNGEON_COLUMNS = "dun12";
inline constexpr std::string_view DUNGEON_OBJECT_ID = "dun13";
inline constexpr std::string_view DUNGEON_OBJECT_TYPE = "dun14";
inline constexpr std::string_view DUNGEON_ID = "dun15";
inline constexpr std::string_view DUNGEON_TYPE = "dun16";
inline constexpr std::string_view DUNGEON_ENTITIES = "dun17";
inline constexpr std::string_view DUNGEON_ENTITY_INDEX = "dun18";
inline constexpr std::string_view DUNGEON_ENTITY_ID = "dun19";
inline constexpr std::string_view DUNGEON_ENTITY_TYPE = "dun20";
inline constexpr std::string_view DUNGEON_ENTITY_POWER = "dun21";
inline constexpr std::string_view DUNGEON_ENTITY_STAMINA = "dun22";
inline constexpr std::string_view DUNGEON_ENTITY_AGILITY = "dun23";
inline constexpr std::string_view DUNGEON_ENTITY_HEALTH_CURRENT = "dun24";
inline constexpr std::string_view DUNGEON_ENTITY_HEALTH_TOTAL = "dun25";
inline constexpr std::string_view DUNGEON_ENTITY_CONSUMABLES = "dun26";
inline constexpr std::string_view DUNGEON_DISPLAY = "dun27";
inline constexpr std::string_view DUNGEON_NODE_EMPTY = "dun28";
inline constexpr std::string_view DUNGEON_DISABLED = "dun29";
inline constexpr std::string_view DUNGEON_ENTITY_METER = "dun30";
inline constexpr std::string_view DUNGEON_NODE_SEEN = "dun31";
inline constexpr std::string_view DUNGEON_OBJECT_USED = "dun32";
inline constexpr std::string_view DUNGEON_ENTITY_SHIELD_CURRENT = "dun33";
inline constexpr std::string_view DUNGEON_ENTITY_SHIELD_TOTAL = "dun34";

// Enchants.
inline constexpr std::string_view ENCHANTS = "ench0";
inline constexpr std::string_view ENCHANT_UID = "ench1";
inline constexpr std::string_view ENCHANT_ID = "ench2";
inline constexpr std::string_view ENCHANT_POWER = "ench3";
inline constexpr std::string_view ENCHANT_STAMINA = "ench4";
inline constexpr std::string_view ENCHANT_AGILITY = "ench5";
inline constexpr std::string_view ENCHANT_MODIFIERS = "ench6";
inline constexpr std::string_view ENCHANT_LIST = "ench7";
inline constexpr std::string_view ENCHANT_SLOTS = "ench8";
inline constexpr std::string_view ENCHANT_SLOT = "ench9";
inline constexpr std::string_view ENCHANT_REROLLS = "ench10";
inline constexpr std::string_view ARMORY_ENCHANTS = "ench11";
inline constexpr std::string_view ARMORY_ENCHANT_SLOTS = "ench12";
inline constexpr std::string_view ARMORY_ENCHANT_SLOT = "ench13";

// Enchant slots of the equipment save.
inline constexpr std::string_view ENCHANT_SLOT_A = "ench_slot_0";
inline constexpr std::string_view ENCHANT_SLOT_B = "ench_slot_1";
inline constexpr std::string_view ENCHANT_SLOT_C = "ench_slot_2";
inline constexpr std::string_view ENCHANT_SLOT_D = "ench_slot_3";
inline constexpr std::string_view ENCHANT_SLOT_E = "ench_slot_4";
inline constexpr std::string_view ENCHANT_SLOT_F = "ench_slot_5";

// Errors.
inline constexpr std::string_view ERROR_CODE = "err0";

// Timed events.
inline constexpr std::string_view EVENT_ID = "eve0";
inline constexpr std::string_view EVENT_RANK = "eve1";
inline constexpr std::string_view EVENT_POINTS = "eve2";
inline constexpr std::string_view EVENT_HISTORY = "eve3";
inline constexpr std::string_view EVENT_HISTORY_ID = "eve4";
inline constexpr std::string_view EVENT_POINTS_WIN = "eve5";
inline constexpr std::string_view EVENT_POINTS_LOSE = "eve6";
inline constexpr std::string_view EVENT_TARGETS = "eve7";
inline constexpr std::string_view EVENT_DATE = "eve8";
inline constexpr std::string_view EVENT_TYPE = "eve9";
inline constexpr std::string_view EVENT_HIGHEST = "eve10";
inline constexpr std::string_view EVENT_DIFFICULTY = "eve11";
inline constexpr std::string_view EVENT_GUILD_RANK = "eve12";
inline constexpr std::string_view EVENT_GUILD_POINTS = "eve13";
inline constexpr std::string_view EVENT_ALTERNATE = "eve14";
inline constexpr std::string_view EVENT_START_ZONE = "eve15";

// Familiars.
inline constexpr std::string_view FAMILIARS = "fam0";
inline constexpr std::string_view FAMILIAR_ID = "fam1";
inline constexpr std::string_view FAMILIAR_QTY = "fam2";
inline constexpr std::string_view FAMILIAR_ZONES = "fam3";

// Fishing.
inline constexpr std::string_view FISHING_ROD_ID = "fis0";
inline constexpr std::string_view FISHING_BOBBER_ID = "fis1";
inline constexpr std::string_view FISHING_BAIT_ID = "fis2";
inline constexpr std::string_view FISHING_DISTANCE = "fis3";
inline constexpr std::string_view FISHING_STATE = "fis4";
inline constexpr std::string_view FISHING_ITEM_ID = "fis5";
inline constexpr std::string_view FISHING_CHANCE_ID = "fis6";
inline constexpr std::string_view FISHING_SUCCESS = "fis7";
inline constexpr std::string_view FISHING_WEIGHT = "fis8";

// Fishing event.
inline constexpr std::string_view FISHING_EVENT_ID = "fise0";
inline constexpr std::string_view FISHING_EVENT_LOOT_ID = "fise1";
inline constexpr std::string_view FISHING_EVENT_DATA = "fise2";

// Gauntlet.
inline constexpr std::string_view GAUNTLET_EVENT_ID = "gau0";
inline constexpr std::string_view GAUNTLET_EVENT_LOOT_ID = "gau1";

// Guild.
inline constexpr std::string_view GUILD_ID = "gui0";
inline constexpr std::string_view GUILD_RANK = "gui1";
inline constexpr std::string_view GUILD_NAME = "gui2";
inline constexpr std::string_view GUILD_INITIALS = "gui3";
inline constexpr std::string_view GUILD_PERMISSIONS = "gui4";
inline constexpr std::string_view GUILD_MEMBERS = "gui5";
inline constexpr std::string_view GUILD_CHAT = "gui6";
inline constexpr std::string_view GUILD_LEVEL = "gui7";
inline constexpr std::string_view GUILD_EXP = "gui8";
inline constexpr std::string_view GUILD_LIST = "gui9";
inline constexpr std::string_view GUILD_HONOR = "gui10";
inline constexpr std::string_view GUILD_RANK_PERMISSIONS = "gui11";
inline constexpr std::string_view GUILD_HALL_COSMETICS = "gui12";
inline constexpr std::string_view GUILD_HALL_THRONE = "gui13";
inline constexpr std::string_view GUILD_POINTS = "gui14";
inline constexpr std::string_view GUILD_PERKS = "gui15";
inline constexpr std::string_view GUILD_PERK_ID = "gui16";
inline constexpr std::string_view GUILD_HALL_LEFT_ROOM = "gui17";
inline constexpr std::string_view GUILD_HALL_RIGHT_ROOM = "gui18";
inline constexpr std::string_view GUILD_MESSAGE = "gui19";
inline constexpr std::string_view GUILD_OPEN = "gui20";
inline constexpr std::string_view GUILD_RANK_UPDATED = "gui21";

// GvE.
inline constexpr std::string_view GVE_EVENT_ID = "gve0";
inline constexpr std::string_view GVE_EVENT_LOOT_ID = "gve1";
inline constexpr std::string_view GVE_EVENT_NODE_POINTS = "gve2";

// GvG.
inline constexpr std::string_view GVG_EVENT_ID = "gvg0";
inline constexpr std::string_view GVG_EVENT_LOOT_ID = "gvg1";

// Town-type scenes.
inline constexpr std::string_view INSTANCE_ID = "ins0";
inline constexpr std::string_view INSTANCE_PLAYERS = "ins1";
inline constexpr std::string_view INSTANCE_TILE_ID = "ins2";
inline constexpr std::string_view INSTANCE_SPEED_MULT = "ins3";
inline constexpr std::string_view INSTANCE_TRANSITION = "ins4";
inline constexpr std::string_view INSTANCE_FLIPPED = "ins5";

// Invasion.
inline constexpr std::string_view INVASION_EVENT_ID = "inv0";
inline constexpr std::string_view INVASION_EVENT_LOOT_ID = "inv1";
inline constexpr std::string_view INVASION_EVENT_COMMUNITY_POINTS = "inv2";

// Items.
inline constexpr std::string_view ITEM_ID = "ite0";
inline constexpr std::string_view ITEM_TYPE = "ite1";
inline constexpr std::string_view ITEM_QTY = "ite2";
inline constexpr std::string_view ITEM_LIST = "ite3";
inline constexpr std::string_view ITEM_ADDED = "ite4";
inline constexpr std::string_view ITEM_REMOVED = "ite5";
inline constexpr std::string_view ITEM_DATA = "ite6";
inline constexpr std::string_view ITEM_MILLISECONDS = "ite7";
inline constexpr std::string_view ITEM_RESULT_ID = "ite8";
inline constexpr std::string_view ITEM_RESULT_TYPE = "ite9";
inline constexpr std::string_view ITEM_REWARD_ID = "ite10";
inline constexpr std::string_view ITEM_REF_LIST = "ite11";

// Leaderboards.
inline constexpr std::string_view LEADERBOARD_ID = "lea0";
inline constexpr std::string_view LEADERBOARD_TYPE = "lea1";
inline constexpr std::string_view LEADERBOARD_RANK = "lea2";
inline constexpr std::string_view LEADERBOARD_VALUE = "lea3";
inline constexpr std::string_view LEADERBOARD_LIST = "lea4";
inline constexpr std::string_view LEADERBOARD_DATA_ID = "lea5";
inline constexpr std::string_view LEADERBOARD_DATA_TYPE = "lea6";
inline constexpr std::string_view LEADERBOARD_DATA_NAME = "lea7";

// Account linking.
inline constexpr std::string_view LINKAGE_SELECTED_PLAYER_ID = "lnk1";
inline constexpr std::string_view LINKAGE_SELECTED_CHARACTER_ID = "lnk2";
inline constexpr std::string_view LINKAGE_IGNORED_PLAYER_ID = "lnk3";
inline constexpr std::string_view LINKAGE_IGNORED_CHARACTER_ID = "lnk4";
inline constexpr std::string_view LINKAGE_PLAYER_CONFLICT = "lnk5";

// Mounts.
inline constexpr std::string_view MOUNTS = "moun0";
inline constexpr std::string_view MOUNT_UID = "moun1";
inline constexpr std::string_view MOUNT_ID = "moun2";
inline constexpr std::string_view MOUNT_LIST = "moun3";
inline constexpr std::string_view MOUNT_RANK = "moun4";
inline constexpr std::string_view MOUNT_REROLLS = "moun5";
inline constexpr std::string_view MOUNT_EQUIPPED = "moun6";
inline constexpr std::string_view MOUNT_POWER_MULT = "moun7";
inline constexpr std::string_view MOUNT_STAMINA_MULT = "moun8";
inline constexpr std::string_view MOUNT_AGILITY_MULT = "moun9";
inline constexpr std::string_view MOUNT_MODIFIERS = "moun10";
inline constexpr std::string_view MOUNT_COSMETIC = "moun11";

// NFT heroes.
inline constexpr std::string_view NFT_CHARACTER_RAW_DATA = "nft1";
inline constexpr std::string_view NFT_CHARACTER_TOKEN = "nft2";
inline constexpr std::string_view NFT_CHARACTER_STATE = "nft3";

// Notifications.
inline constexpr std::string_view NOTIFICATION_TYPE = "not0";
inline constexpr std::string_view NOTIFICATION_DATA = "not1";
inline constexpr std::string_view NOTIFICATION_INSTANCE = "not2";

// NPCs.
inline constexpr std::string_view NPCS = "npc0";
inline constexpr std::string_view NPC_ID = "npc1";

// Offerwall.
inline constexpr std::string_view OFFERWALL_ID = "off0";
inline constexpr std::string_view OFFERWALL_CREATE_DATE = "off1";
inline constexpr std::string_view OFFERWALL_CREDITS = "off2";
inline constexpr std::string_view OFFERWALL_EVENT_ID = "off3";
inline constexpr std::string_view OFFERWALLS = "off4";
inline constexpr std::string_view OFFERWALL_LOOTED = "off5";
inline constexpr std::string_view OFFERWALL_NETWORK = "off6";
inline constexpr std::string_view OFFERWALL_NETWORK_COUNT = "off7";

// Payments.
inline constexpr std::string_view PAYMENT_ID = "pay0";
inline constexpr std::string_view PAYMENT_CREATE_DATE = "pay1";
inline constexpr std::string_view PAYMENT_USER_ID = "pay2";
inline constexpr std::string_view PAYMENT_PLATFORM = "pay3";
inline constexpr std::string_view PAYMENT_CREDITS = "pay4";
inline constexpr std::string_view PAYMENT_DOLLARS = "pay5";
inline constexpr std::string_view PAYMENT_PAYMENT_ID = "pay6";
inline constexpr std::string_view PAYMENT_ORDER_ID = "pay7";
inline constexpr std::string_view PAYMENTS = "pay8";
inline constexpr std::string_view PAYMENT_LIMIT = "pay9";
inline constexpr std::string_view PAYMENT_DESC = "pay10";

// Player account.
inline constexpr std::string_view PLAYER_NAME = "pla0";
inline constexpr std::string_view PLAYER_PASSWORD = "pla1";
inline constexpr std::string_view PLAYER_PLATFORM = "pla2";
inline constexpr std::string_view PLAYER_ID = "pla3";
inline constexpr std::string_view PLAYER_SYSTEM = "pla4";
inline constexpr std::string_view PLAYER_LANGUAGE = "pla5";
inline constexpr std::string_view PLAYER_IP_ADDRESS = "pla6";
inline constexpr std::string_view PLAYER_LOGIN_NETWORK = "pla7";
inline constexpr std::string_view PLAYER_PEMB_ID = "pla8";
inline constexpr std::string_view PLAYER_PEMB_TOKEN = "pla9";
inline constexpr std::string_view PLAYER_DEVICE_ID = "pla10";
inline constexpr std::string_view PLAYER_DEVICE_TOKEN = "pla11";
inline constexpr std::string_view PLAYER_ANON_ID = "pla12";
inline constexpr std::string_view PLAYER_SHOW_HERO_SELECT = "pla13";
inline constexpr std::string_view PLAYER_CHARACTERS = "pla14";

// Login platforms.
inline constexpr std::string_view PLATFORM_ID = "plat0";
inline constexpr std::string_view PLATFORM_PLATFORM = "plat1";
inline constexpr std::string_view PLATFORM_USER_ID = "plat2";
inline constexpr std::string_view PLATFORM_ACTIVE = "plat3";
inline constexpr std::string_view PLATFORMS = "plat4";

// Purchases.
inline constexpr std::string_view PURCHASE_ID = "pur0";
inline constexpr std::string_view PURCHASE_CREATE_DATE = "pur1";
inline constexpr std::string_view PURCHASE_ITEM_DATA = "pur2";
inline constexpr std::string_view PURCHASE_PLATFORM = "pur3";
inline constexpr std::string_view PURCHASE_GOLD_SPENT = "pur4";
inline constexpr std::string_view PURCHASE_CREDITS_SPENT = "pur5";
inline constexpr std::string_view PURCHASE_HONOR_SPENT = "pur6";
inline constexpr std::string_view PURCHASE_ITEMS_ADDED = "pur7";
inline constexpr std::string_view PURCHASES = "pur8";
inline constexpr std::string_view PURCHASE_LIMIT = "pur9";
inline constexpr std::string_view PURCHASE_REMAINING_QTY = "pur10";
inline constexpr std::string_view PURCHASES_COUNT_LIST = "pur11";

// PvP.
inline constexpr std::string_view PVP_EVENT_ID = "pvp0";
inline constexpr std::string_view PVP_EVENT_LOOT_ID = "pvp1";
inline constexpr std::string_view PVP_EVENT_DATA = "pvp2";

// Raids.
inline constexpr std::string_view RAID_ID = "rai0";

// Rift.
inline constexpr std::string_view RIFT_EVENT_ID = "rif0";
inline constexpr std::string_view RIFT_EVENT_LOOT_ID = "rif1";

// Rooms.
inline constexpr std::string_view ROOM_NAME = "roo0";
inline constexpr std::string_view ROOM_ID = "roo1";
inline constexpr std::string_view ROOM_ZONE_NAME = "roo2";
inline constexpr std::string_view ROOM_ZONE_ID = "roo3";

// Runes.
inline constexpr std::string_view RUNE_SLOTS = "run0";
inline constexpr std::string_view RUNE_SLOTS_MEMORY = "run1";
inline constexpr std::string_view RUNE_SLOT_ID = "run2";
inline constexpr std::string_view RUNE_SLOT_MEMORY_IDS = "run3";

// Rune slots of the equipment save.
inline constexpr std::string_view RUNE_SLOT_TYPE_MAJOR_A = "run_slot_0";
inline constexpr std::string_view RUNE_SLOT_TYPE_MAJOR_B = "run_slot_1";
inline constexpr std::string_view RUNE_SLOT_TYPE_MAJOR_C = "run_slot_2";
inline constexpr std::string_view RUNE_SLOT_TYPE_MAJOR_D = "run_slot_3";
inline constexpr std::string_view RUNE_SLOT_TYPE_MINOR_A = "run_slot_4";
inline constexpr std::string_view RUNE_SLOT_TYPE_MINOR_B = "run_slot_5";
inline constexpr std::string_view RUNE_SLOT_TYPE_META = "run_slot_6";
inline constexpr std::string_view RUNE_SLOT_TYPE_RELIC = "run_slot_7";
inline constexpr std::string_view RUNE_SLOT_TYPE_ARTIFACT = "run_slot_8";

// Server.
inline constexpr std::string_view SERVER_TIME = "serv0";
inline constexpr std::string_view SERVER_ID = "serv1";
inline constexpr std::string_view SERVER_THREAD_POOL = "serv2";
inline constexpr std::string_view SERVER_BATTLES = "serv3";
inline constexpr std::string_view SERVER_DUNGEONS = "serv4";
inline constexpr std::string_view SERVER_USERS = "serv5";
inline constexpr std::string_view SERVER_CHARACTERS = "serv6";
inline constexpr std::string_view SERVER_RECONNECT_ID = "serv7";
inline constexpr std::string_view SERVER_PROPERTIES = "serv8";
inline constexpr std::string_view SERVER_TESTING = "serv9";
inline constexpr std::string_view SERVER_SHUTDOWN = "serv10";
inline constexpr std::string_view SERVER_XML_DLC_CONFIG = "serv11";

// Statistics.
inline constexpr std::string_view STATISTICS_DISABLED = "sta0";

// Teams.
inline constexpr std::string_view TEAM_TYPE = "team0";
inline constexpr std::string_view TEAM_SLOTS = "team1";
inline constexpr std::string_view TEAM_ALLOW_FAMILIARS = "team2";
inline constexpr std::string_view TEAM_ALLOW_FRIENDS = "team3";
inline constexpr std::string_view TEAM_ALLOW_GUILDMATES = "team4";
inline constexpr std::string_view TEAM_STAT_BALANCE = "team5";
inline constexpr std::string_view TEAM_SIZE = "team6";
inline constexpr std::string_view TEAM_ID = "team7";
inline constexpr std::string_view TEAM_ALLOW_PLAYER_MULTIHERO = "team8";

// Teammates.
inline constexpr std::string_view TEAMMATES = "tmts0";
inline constexpr std::string_view TEAMMATE_ID = "tmts1";
inline constexpr std::string_view TEAMMATE_TYPE = "tmts2";
inline constexpr std::string_view TEAMMATE_ARMORY_ID = "tmts3";

// User.
inline constexpr std::string_view USER_NAME = "use0";
inline constexpr std::string_view USER_PASSWORD = "use1";
inline constexpr std::string_view USER_PLATFORM = "use2";
inline constexpr std::string_view USER_ID = "use3";
inline constexpr std::string_view USER_TOKEN = "use4";
inline constexpr std::string_view USER_ONLINE = "use5";
inline constexpr std::string_view USERS = "use6";
inline constexpr std::string_view USER_SYSTEM = "use7";
inline constexpr std::string_view USER_LANGUAGE = "use8";
inline constexpr std::string_view USER_IP_ADDRESS = "use9";
inline constexpr std::string_view USER_ACTIVE = "use10";
inline constexpr std::string_view USER_CURRENCY = "use11";
inline constexpr std::string_view USER_LOGIN_NETWORK = "use12";
inline constexpr std::string_view USER_SYSTEM_LANG = "use13";
inline constexpr std::string_view USER_ADID = "use14";
inline constexpr std::string_view USER_READY = "use15";

// Player voting.
inline constexpr std::string_view PV_VOTING_ID = "vot0";
inline constexpr std::string_view PV_POSITION_ID = "vot1";
inline constexpr std::string_view PV_CANDIDATE_ID = "vot2";
inline constexpr std::string_view PV_GETCHARVOTES_ID = "vot3";

// Game data documents.
inline constexpr std::string_view XMLS = "xml0";
inline constexpr std::string_view XML_NAME = "xml1";
inline constexpr std::string_view XML_DATA = "xml2";
inline constexpr std::string_view XML_LANG = "xml3";
inline constexpr std::string_view XMLS_HASH = "xml4";

// Zones.
inline constexpr std::string_view ZONE_ID = "zon0";
inline constexpr std::string_view ZONE_NODE_ID = "zon1";
inline constexpr std::string_view RAID_DIFFICULTY = "zon1";
inline constexpr std::string_view ZONE_DIFFICULTY = "zon2";
inline constexpr std::string_view ZONE_NODE_COMPLETES = "zon3";

// Plain words.
inline constexpr std::string_view CHARACTER_ARMORY_ID = "charArmoryID";
inline constexpr std::string_view CHARACTER_HAS_VIPGOR = "hasVipgor";
inline constexpr std::string_view SHOW_NAMEPLATE = "showNameplate";

}  // namespace stelmaran::ServerConstants
