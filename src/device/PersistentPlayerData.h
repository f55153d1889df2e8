/*
 * Gives the client one place for what it keeps on the device. A plain value is a Setting member,
 * which ties a key to the value that is read while nothing is stored; a value of each hero is
 * reached by building a Setting on the spot, with the hero's id in its key. Collections of
 * switches come from the base classes, which work on the hero's record. Stored values are found by
 * key, so a member may be renamed but its key must stay.
 */
#pragma once
#include <filesystem>
#include <optional>
#include <string>

#include "device/HeroRecords.h"
#include "device/ItemListFilters.h"
#include "device/Setting.h"

namespace stelmaran {

// The digest of a password. One that an older client kept as it was typed is replaced at its first read.
class PasswordSetting : public Setting<std::string> {
 public:
  using Setting::Setting;
  using Setting::operator=;
  // Reading can store: text that isn't a digest yet is hashed and written back, so the caller gets
  // a digest or an empty string.
  std::string get() const;
  // Reading by conversion goes the same way, so neither form hands out the typed password.
  operator std::string() const { return get(); }
};

// Everything that the client remembers on the device from one run to the next. It holds no state of its own:
// what one window writes is what the next one reads, and every write lasts as soon as it returns.
class PersistentPlayerData : public HeroRecords, public ItemListFilters {
 public:
  static PersistentPlayerData& instance() {
    static PersistentPlayerData device;
    return device;
  }

  // ---- of the device

  Setting<std::string> email{"EMAIL", ""};
  PasswordSetting password{"PASSWORD", ""}, adminPassword{"ADMIN_PASSWORD", ""};
  std::string uid();  // the device's own ids, made when first asked for
  std::string adid();
  Setting<std::string> platformSpecificUserID{"PLATFORM_SPECIFIC_USER_ID", ""};  // empty without one
  Setting<std::string> language{"LANGUAGE", "en"};
  Setting<std::string> newsVersion{"NEWS_VERSION", ""};
  Setting<int> serverID{"SERVER_ID", -1};
  Setting<int> boosterBadgeNotification{"BOOSTER_BADGE_NEWS_NOTIFICATION", -1};
  Setting<int> resolutionX{"RESOLUTION_X", -1}, resolutionY{"RESOLUTION_Y", -1};
  Setting<float> musicVolume{"MUSIC_VOLUME", 0.5f}, soundVolume{"SOUND_VOLUME", 0.5f};
  // Whose armory was visited last.
  int getPlayerID() const { return playerID; }
  void setPlayerID(int id) { playerID = id; }

  // The last hero, as analytics tell it.
  Setting<std::string> characterName{"CHARACTER_NAME", ""};
  Setting<std::string> herotag{"CHARACTER_HEROTAG", ""};
  Setting<std::string> heroType{"CHARACTER_HEROTYPE", ""};
  // Reads as 0 while no hero is stored, unlike the counters below, which read as -1 and so keep a
  // real 0 apart from nothing stored.
  Setting<int> characterID{"CHARACTER_ID", 0};
  // A counter added here also needs a row in the table that storedHero and storeHero walk, or
  // analytics miss it.
  Setting<int> characterGuildID{"CHARACTER_GUILD_ID", -1};
  Setting<int> characterGold{"CHARACTER_GOLD", -1};
  Setting<int> characterCredits{"CHARACTER_CREDITS", -1};
  Setting<int> characterLevel{"CHARACTER_LEVEL", -1};
  Setting<int> characterEnergy{"CHARACTER_ENERGY", -1};
  Setting<int> characterEnergyMax{"CHARACTER_ENERGY_MAX", -1};
  Setting<int> characterTickets{"CHARACTER_TICKETS", -1};
  Setting<int> characterTicketsMax{"CHARACTER_TICKETS_MAX", -1};
  Setting<int> characterTotalStats{"CHARACTER_TOTAL_STATS", -1};
  Setting<int> characterTotalPower{"CHARACTER_TOTAL_POWER", -1};
  Setting<int> characterTotalStamina{"CHARACTER_TOTAL_STAMINA", -1};
  Setting<int> characterTotalAgility{"CHARACTER_TOTAL_AGILITY", -1};

  // Options that are on until the player switches them off.
  Setting<bool> notificationsFriend{"NOTIFICATIONS_FRIEND", true};
  Setting<bool> notificationsGuild{"NOTIFICATIONS_GUILD", true};
  Setting<bool> notificationsOther{"NOTIFICATIONS_OTHER", true};
  Setting<bool> notificationsFamiliars{"NOTIFICATIONS_FAMILIARS", true};
  Setting<bool> notificationsFusions{"NOTIFICATIONS_FUSIONS", true};
  Setting<bool> notificationsCraft{"NOTIFICATIONS_CRAFT", true};
  Setting<bool> brawlRequests{"BRAWL_REQUESTS", true};
  Setting<bool> brawlRequestsGuild{"BRAWL_REQUESTS_GUILD", true};
  Setting<bool> brawlRequestsFriend{"BRAWL_REQUESTS_FRIEND", true};
  Setting<bool> brawlRequestsOther{"BRAWL_REQUESTS_OTHER", true};
  Setting<bool> autoEnrage{"AUTO_ENRAGE", true};
  Setting<bool> battleText{"BATTLE_TEXT", true};
  // For the whole device; the switches for each kind of animation are in the hero's record.
  Setting<bool> animations{"ANIMATIONS", true};
  Setting<bool> defeatAdvices{"DEFEAT_ADVICES", true};
  Setting<bool> hideLevelChat{"HIDE_LEVEL_CHAT", true};

  // And those that are off.
  Setting<bool> notificationsDisabled{"NOTIFICATIONS_DISABLED", false};
  Setting<bool> adsDisabled{"ADS_DISABLED", false};
  Setting<bool> reducedEffects{"REDUCED_EFFECTS", false};
  Setting<bool> battleBarOverlay{"BATTLE_BAR_OVERLAY", false};
  Setting<bool> declineFamiliarDupes{"DECLINE_FAMILIAR_DUPES", false};
  Setting<bool> declineMerchants{"DECLINE_MERCHANTS", false};
  Setting<bool> declineTreasures{"DECLINE_TREASURES", false};
  Setting<bool> ignoreShrines{"IGNORE_SHRINES", false};
  Setting<bool> ignoreBoss{"IGNORE_BOSS", false};
  Setting<bool> autoPilotDeathDisable{"AUTO_PILOT_DEATH_DISABLE", false};
  // The key is shorter than the member's name, here and for gems; the key is what finds the stored
  // value.
  Setting<bool> autopersuadeFamiliarsGold{"AUTOPERSUADE_GOLD", false};
  Setting<bool> autopersuadeFamiliarsGems{"AUTOPERSUADE_GEMS", false};
  Setting<bool> fullscreen{"FULLSCREEN", false};
  Setting<bool> filterDisabled{"FILTER_DISABLED", false};
  Setting<bool> chatTosVerified{"CHAT_TOS_VERIFIED", false};
  Setting<bool> eulaVerified{"EULA_VERIFIED", false};
  Setting<bool> logosDisabled{"LOGOS_DISABLED", false};
  Setting<bool> ratingsSeen{"RATINGS_SEEN", false};
  Setting<bool> zonesBtnAnimation{"ZONESBTN_ANIMATION", false};
  Setting<bool> viewVipgorPurchaseSuccess{"VIEW_VIPGOR_PURCHASE_SUCCESS", false};
  Setting<bool> sharedObjectsObtained{"SHARED_OBJECTS_LOADED", false};
  Setting<bool> isComingFromDungeon{"SOURCE_FROM_DUNGEON", false};
  // The setting is private, so that outside code can't change it without the cancelling that the
  // setter does.
  bool appNotificationsDisabled() const { return noAppNotifications; }
  void SetAppNotificationsDisabled(bool disabled);  // allowing them again first cancels those still due

  // ---- of each hero

// GetBattleSpeed(charID), SetBattleSpeed(charID, speed); without an id, of the hero who plays.
#define OF_HERO(Type, Name, key, otherwise)                                                                  \
  Type Get##Name(int charID) const { return Setting<Type>(key + std::to_string(charID), otherwise); }        \
  Type Get##Name() const { return Get##Name(heroID()); }                                                     \
  void Set##Name(int charID, Type value) { Setting<Type>(key + std::to_string(charID), otherwise) = value; } \
  void Set##Name(Type value) { Set##Name(heroID(), value); }

  // Each line makes four methods. GetBattleSpeed(42) reads BATTLE_SPEED_42, or -1 if nothing is
  // stored there, and GetBattleSpeed() does so with heroID(). The id goes first:
  // SetBattleSpeed(42, 2) stores 2 for hero 42, while SetBattleSpeed(2) stores it for the hero who
  // plays; with an int value the compiler won't notice the two swapped. A prefix must belong to
  // one line, as two lines with the same prefix would share their values. A default of -1 tells
  // nothing stored from a stored 0; where the default is 0, the two read alike.
  OF_HERO(int, BattleSpeed, "BATTLE_SPEED_", -1)
  OF_HERO(int, RiftEventDifficulty, "RIFT_EVENT_DIFFICULTY_", 0)
  OF_HERO(int, GauntletEventDifficulty, "GAUNTLET_EVENT_DIFFICULTY_", 0)
  OF_HERO(int, InvasionEventDifficulty, "INVASION_EVENT_DIFFICULTY_", 0)
  OF_HERO(int, GvEEventDifficulty, "GVE_EVENT_DIFFICULTY_", 0)
  OF_HERO(int, PvPEventBonus, "PVP_EVENT_BONUS_", -1)
  OF_HERO(int, RiftEventBonus, "RIFT_EVENT_BONUS_", -1)
  OF_HERO(int, GauntletEventBonus, "GAUNTLET_EVENT_BONUS_", -1)
  OF_HERO(int, InvasionEventBonus, "INVASION_EVENT_BONUS_", -1)
  OF_HERO(int, GvGEventBonus, "GVG_EVENT_BONUS_", -1)
  OF_HERO(int, GvEEventBonus, "GVE_EVENT_BONUS_", -1)
  OF_HERO(bool, PvPEventSort, "PVP_EVENT_SORT_", false)
  OF_HERO(bool, GvGEventSort, "GVG_EVENT_SORT_", false)
  OF_HERO(int, RaidSelected, "RAID_SELECTED_", -1)
  OF_HERO(int, BrawlSelected, "BRAWL_SELECTED_", -1)
  OF_HERO(bool, BrawlPublicSelected, "BRAWL_PUBLIC_SELECTED_", false)
  OF_HERO(int, BrawlFilter, "BRAWL_FILTER_", -1)
  OF_HERO(int, BrawlTierFilter, "BRAWL_TIER_FILTER_", -1)
  OF_HERO(int, BrawlDifficultyFilter, "BRAWL_DIFFICULTY_FILTER_", -1)
  OF_HERO(int, GuildApplicantSort, "GUILD_APPLICANT_SORT_", 0)
  OF_HERO(int, EnchantSelectSort, "ENCHANT_SELECT_SORT_", 0)
  OF_HERO(int, MountSelectSort, "MOUNT_SELECT_SORT_", 0)
  OF_HERO(int, FishingRod, "FISHING_ROD_", -1)
  OF_HERO(int, FishingBobber, "FISHING_BOBBER_", -1)
  OF_HERO(int, FishingBait, "FISHING_BAIT_", -1)

  // The code of each item list's simple filter.
  OF_HERO(int, InventoryFilter, "INVENTORY_FILTER_TYPE_", 0)
  OF_HERO(int, ExchangeFilter, "EXCHANGE_FILTER_TYPE_", 0)
  OF_HERO(int, TradeFilter, "TRADE_FILTER_TYPE_", 0)
  OF_HERO(int, AugmentFilter, "AUGMENT_FILTER_SUBTYPE_", 0)
  OF_HERO(int, UpgradeFilter, "UPGRADE_FILTER_SUBTYPE_", 0)
  OF_HERO(int, ReforgeFilter, "REFORGE_FILTER_SUBTYPE_", 0)
#undef OF_HERO

  int GetFriendRequestSort(std::optional<int> charID = {}) const;
  // The value goes first and the id second, the reverse of the setters above; both can be plain
  // ints, so a swap compiles.
  void SetFriendRequestSort(int sort, std::optional<int> charID = {});
  // Two ids make the key, so the macro can't serve here. It reads as -1 while nothing is stored
  // for this brawl.
  int GetBrawlTierSelected(int charID, int brawlID) const;
  // The hero's id comes before the brawl's in the call, though the key has them the other way
  // round.
  void SetBrawlTierSelected(int charID, int brawlID, int tier);
  int GetBrawlDifficultySelected(int charID, int brawlID) const;
  void SetBrawlDifficultySelected(int charID, int brawlID, int difficulty);

  // Takes over what the former client left on this device, all of it or nothing.
  void ImportSharedObjects(const std::filesystem::path& folder);

 private:
  Setting<int> playerID{"PLAYER_ID", 0};
  // Empty until uid() or adid() first fills them. Being private, they can't be read from outside
  // before that and the empty string taken for an id.
  Setting<std::string> ownID{"UID", ""}, advertisingID{"ADID", ""};
  Setting<bool> noAppNotifications{"APP_NOTIFICATIONS_DISABLED", false};
};

}  // namespace stelmaran
