/*
 * Carries settings from the file local.sol into a SettingsStore. GetSharedObjects has the file
 * parsed, insists on a user id and then walks the settings table; for an entry found in the file,
 * Write picks the setter by Kind and KeyOf builds the key. KeyOf reads the hero and the brawl back
 * from the store, so the order of the table is part of the logic: earlier entries decide the keys
 * of later ones.
 */
#include "core/settings/SettingsImport.h"

#include <stdexcept>

#include "core/D.h"
#include "core/settings/SharedObject.h"

namespace stelmaran {

namespace {

enum class Kind { Text, Password, Int, Float, Flag };
enum class Of { Device, Hero, Brawl };  // the keys of a hero end in its id, those of a brawl in both ids

struct Setting {
  const char* name;
  Kind kind;
  Of of = Of::Device;
};

// In the order in which they are written: some keys need the hero and the brawl that come first.
constexpr Setting settings[] = {
    {"UID", Kind::Text},
    {"EMAIL", Kind::Text},
    {"PASSWORD", Kind::Password},
    {"LANGUAGE", Kind::Text},
    {"ADMIN_PASSWORD", Kind::Password},
    {"MUSIC_VOLUME", Kind::Float},
    {"SOUND_VOLUME", Kind::Float},
    {"CHARACTER_ID", Kind::Int},
    {"CHARACTER_GUILD_ID", Kind::Int},
    {"CHARACTER_GOLD", Kind::Int},
    {"CHARACTER_CREDITS", Kind::Int},
    {"CHARACTER_LEVEL", Kind::Int},
    {"CHARACTER_ENERGY", Kind::Int},
    {"CHARACTER_ENERGY_MAX", Kind::Int},
    {"CHARACTER_TICKETS", Kind::Int},
    {"CHARACTER_TICKETS_MAX", Kind::Int},
    {"CHARACTER_TOTAL_STATS", Kind::Int},
    {"CHARACTER_TOTAL_POWER", Kind::Int},
    {"CHARACTER_TOTAL_STAMINA", Kind::Int},
    {"CHARACTER_TOTAL_AGILITY", Kind::Int},
    {"CHARACTER_NAME", Kind::Text},
    {"BATTLE_SPEED", Kind::Int, Of::Hero},
    {"BATTLE_TEXT", Kind::Flag},
    {"BATTLE_BAR_OVERLAY", Kind::Flag},
    {"SERVER_ID", Kind::Int},
    {"NEWS_VERSION", Kind::Text},
    {"NOTIFICATIONS_DISABLED", Kind::Flag},
    {"NOTIFICATIONS_FRIEND", Kind::Flag},
    {"NOTIFICATIONS_GUILD", Kind::Flag},
    {"NOTIFICATIONS_OTHER", Kind::Flag},
    {"APP_NOTIFICATIONS_DISABLED", Kind::Flag},
    {"FILTER_DISABLED", Kind::Flag},
    {"CHAT_TOS_VERIFIED", Kind::Flag},
    {"ANIMATIONS", Kind::Flag},
    {"EULA_VERIFIED", Kind::Flag},
    {"IGNORE_SHRINES", Kind::Flag},
    {"IGNORE_BOSS", Kind::Flag},
    {"BRAWL_REQUESTS", Kind::Flag},
    {"BRAWL_REQUESTS_FRIEND", Kind::Flag},
    {"BRAWL_REQUESTS_GUILD", Kind::Flag},
    {"BRAWL_REQUESTS_OTHER", Kind::Flag},
    {"AUTO_PILOT_DEATH_DISABLE", Kind::Flag},
    {"AUTO_ENRAGE", Kind::Flag},
    {"ADS_DISABLED", Kind::Flag},
    {"RIFT_EVENT_DIFFICULTY", Kind::Int, Of::Hero},
    {"GAUNTLET_EVENT_DIFFICULTY", Kind::Int, Of::Hero},
    {"INVASION_EVENT_DIFFICULTY", Kind::Int, Of::Hero},
    {"GVE_EVENT_DIFFICULTY", Kind::Int, Of::Hero},
    {"PVP_EVENT_BONUS", Kind::Int, Of::Hero},
    {"PVP_EVENT_SORT", Kind::Flag, Of::Hero},
    {"RIFT_EVENT_BONUS", Kind::Int, Of::Hero},
    {"GAUNTLET_EVENT_BONUS", Kind::Int, Of::Hero},
    {"INVASION_EVENT_BONUS", Kind::Int, Of::Hero},
    {"GVG_EVENT_BONUS", Kind::Int, Of::Hero},
    {"GVG_EVENT_SORT", Kind::Flag, Of::Hero},
    {"RAID_SELECTED", Kind::Int, Of::Hero},
    {"BRAWL_SELECTED", Kind::Int, Of::Hero},
    {"BRAWL_TIER_SELECTED", Kind::Int, Of::Brawl},
    {"BRAWL_DIFFICULTY_SELECTED", Kind::Int, Of::Brawl},
    {"BRAWL_PUBLIC_SELECTED", Kind::Flag, Of::Hero},
    {"BRAWL_FILTER", Kind::Int, Of::Hero},
    {"BRAWL_TIER_FILTER", Kind::Int, Of::Hero},
    {"BRAWL_DIFFICULTY_FILTER", Kind::Int, Of::Hero},
    {"FREIND_REQUEST_SORT", Kind::Int, Of::Hero},
    {"GUILD_APPLICANT_SORT", Kind::Int, Of::Hero},
    {"ENCHANT_SELECT_SORT", Kind::Int, Of::Hero},
    {"MOUNT_SELECT_SORT", Kind::Int, Of::Hero},
    {"FISHING_ROD", Kind::Int, Of::Hero},
    {"FISHING_BOBBER", Kind::Int, Of::Hero},
    {"FISHING_BAIT", Kind::Int, Of::Hero},
    {"PLAYER_ID", Kind::Int},
};

// For hero 42 with brawl 7 selected, BATTLE_SPEED becomes BATTLE_SPEED_42 and BRAWL_TIER_SELECTED
// becomes BRAWL_TIER_SELECTED_7_42.
std::string KeyOf(const Setting& setting, SettingsStore& store) {
  if (setting.of == Of::Device) return setting.name;
  // Comes from the store, not the file: CHARACTER_ID has been written by now if the file has it;
  // otherwise an id stored earlier counts, or 0.
  int hero = store.GetInt("CHARACTER_ID", 0);
  if (setting.of == Of::Hero) return fmt::format("{}_{}", setting.name, hero);
  // The key read here has to be the one that BRAWL_SELECTED was written under as a Hero setting.
  // With no brawl stored the id is -1, as in BRAWL_TIER_SELECTED_-1_42.
  return fmt::format("{}_{}_{}", setting.name, store.GetInt(fmt::format("BRAWL_SELECTED_{}", hero), -1),
                     hero);
}

void Write(const Setting& setting, const SOValue& value, SettingsStore& store) {
  std::string key = KeyOf(setting, store);
  switch (setting.kind) {
    case Kind::Text:
      return store.SetString(key, value.string_val);
    case Kind::Password:
      // An empty password stays empty instead of becoming the digest of an empty text, so the lack
      // of one remains visible in the store.
      return store.SetString(key, value.string_val.empty() ? "" : store.Digest(value.string_val));
    case Kind::Int:
      return store.SetInt(key, value.int_val);
    case Kind::Float:
      return store.SetFloat(key, float(value.double_val));
    case Kind::Flag:
      return store.SetFlag(key, value.bool_val);
  }
}

}  // namespace

std::filesystem::path Util::SharedObjectsFolder(int platform, const std::string& applicationId,
                                                const std::filesystem::path& persistentDataFolder) {
  constexpr const char* inside = "Local Store/#SharedObjects/#quillmarsh";
  if (platform == 1) return std::filesystem::path("/data/user/0") / applicationId / applicationId / inside;
  // Goes to a sibling of the given folder: /x/Documents leads to /x/Library/Application Support.
  // With a slash at its end, the path would lose only that slash.
  if (platform == 2)
    return persistentDataFolder.parent_path() / "Library/Application Support" / applicationId / inside;
  return {};
}

void Util::GetSharedObjects(const std::filesystem::path& folder, SettingsStore& store) {
  std::error_code error;
  // Without the test for an empty folder, local.sol would be looked up in the working directory.
  // Because of the error code, a path that can't be examined counts as absent instead of throwing.
  if (folder.empty() || !std::filesystem::exists(folder / "local.sol", error)) return;

  SharedObject so;
  try {
    so = SharedObjectParser::Parse(folder / "local.sol");
  } catch (const std::exception& e) {
    D::LogException("Problem parsing the .so file", e);
    // The caller gets this fixed text whichever standard exception the parser threw; the details
    // are only in the log.
    throw std::runtime_error("Problem parsing the .so file");
  }
  // Get returns a blank value for an unknown name, so a missing, a null and an empty UID all end
  // here, before the first write.
  if (so.Get("UID").string_val.empty()) {
    D::LogError("Abort: UID not found in shared object");
    throw std::runtime_error("Abort: UID not found in shared object");
  }
  // Follows the table, not the file: names that the table lacks are ignored, and settings that the
  // file lacks are not written. A stored null isn't TYPE_UNDEFINED, so it is written, as empty
  // text, 0 or false.
  for (auto& setting : settings)
    if (auto value = so.Get(setting.name); value.type != TYPE_UNDEFINED) Write(setting, value, store);
}

}  // namespace stelmaran
