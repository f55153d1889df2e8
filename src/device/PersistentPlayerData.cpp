/*
 * Makes the device's ids on demand, turns passwords kept as typed into digests, takes over the
 * former client's settings, and answers what the app and analytics ask of the device. An id or
 * digest made once is stored and read back from then on. The app and analytics are reached through
 * lambdas that are set at static initialization and look up the one PersistentPlayerData only when
 * called.
 */
#include "device/PersistentPlayerData.h"

#include <ctime>
#include <random>

#include "core/analytics/AnalyticsSources.h"
#include "core/settings/SettingsImport.h"
#include "core/util/Random.h"
#include "data/AppInfo.h"
#include "engine/system/WallClock.h"
#include "net/ServerExtension.h"

namespace stelmaran {

namespace {

bool IsDigest(const std::string& text) {
  return text.size() == 32 && text.find_first_not_of("0123456789abcdef") == text.npos;
}

int32_t SecondsNow() { return int32_t(std::chrono::system_clock::to_time_t(engine::WallClock::Now())); }

std::string NewGuid() {
  std::random_device random;
  auto digits = fmt::format("{:08x}{:08x}{:08x}{:08x}", random(), random(), random(), random());
  // Both digits are set while there are no hyphens yet; afterwards the same positions would hold
  // other digits.
  digits[12] = '4';  // the kind that is random
  digits[16] = "89ab"[random() % 4];
  // The positions ascend and count the hyphens already put in: 12 + 1, 16 + 2, 20 + 3. The 32
  // digits become 36 characters.
  for (size_t hyphen : {8, 13, 18, 23}) digits.insert(hyphen, 1, '-');
  return digits;
}

class ImportedSettings : public SettingsStore {
 public:
  explicit ImportedSettings(PersistentPlayerData& data) : data(data) {}
  int GetInt(const std::string& key, int defaultValue) override { return store.GetInt(key, defaultValue); }
  void SetInt(const std::string& key, int value) override { store.SetInt(key, value); }
  void SetFloat(const std::string& key, float value) override { store.SetFloat(key, value); }
  void SetString(const std::string& key, const std::string& value) override { store.SetString(key, value); }
  void SetFlag(const std::string& key, bool value) override {
    // Goes through the setter, since allowing notifications also cancels those still due.
    if (key == "APP_NOTIFICATIONS_DISABLED") return data.SetAppNotificationsDisabled(value);
    store.SetInt(key, value);
  }
  std::string Digest(const std::string& password) override { return ServerExtension::GenerateHash(password); }

 private:
  PersistentPlayerData& data;
  DeviceStore& store = DeviceStore::instance();
};

}  // namespace

// A const read that may write. An empty password is returned before hashing, so none stays none.
// The last line asks the base, as calling this method again would repeat the conversion if the
// hash weren't 32 lowercase hex digits.
std::string PasswordSetting::get() const {
  std::string stored = Setting::get();
  if (stored.empty() || IsDigest(stored)) return stored;
  const_cast<PasswordSetting&>(*this) = ServerExtension::GenerateHash(stored);
  return Setting::get();
}

std::string PersistentPlayerData::uid() {
  if (ownID.get().empty()) ownID = fmt::format("{}-{}", SecondsNow(), Util::RandomString(20));
  return ownID;
}
// Even with a sign and ten digits of seconds the id has 3 + 11 + 1 + 36 = 51 characters, so the
// cut at 64 takes nothing from it.
std::string PersistentPlayerData::adid() {
  if (advertisingID.get().empty())
    advertisingID = fmt::format("ad_{}_{}", SecondsNow(), NewGuid()).substr(0, 64);
  return advertisingID;
}

void PersistentPlayerData::SetAppNotificationsDisabled(bool disabled) {
  if (!disabled) AppInfo::doCancelAllLocalNotification();
  noAppNotifications = disabled;
}

// The key is spelled as it always was: what older runs stored is found only under it.
int PersistentPlayerData::GetFriendRequestSort(std::optional<int> charID) const {
  // Only an absent id stands for the hero who plays; 0 is taken as an id.
  return Setting<int>(fmt::format("FREIND_REQUEST_SORT_{}", charID ? *charID : heroID()), 0);
}
void PersistentPlayerData::SetFriendRequestSort(int sort, std::optional<int> charID) {
  Setting<int>(fmt::format("FREIND_REQUEST_SORT_{}", charID ? *charID : heroID()), 0) = sort;
}

// One choice for each brawl of a hero.
static Setting<int> OfBrawl(const char* prefix, int charID, int brawlID) {
  // The brawl comes first in the key, the hero last: hero 42 in brawl 7 has
  // BRAWL_TIER_SELECTED_7_42. The underscore keeps brawl 1 of hero 23 apart from brawl 12 of hero
  // 3.
  return Setting<int>(fmt::format("{}{}_{}", prefix, brawlID, charID), -1);
}
int PersistentPlayerData::GetBrawlTierSelected(int charID, int brawlID) const {
  return OfBrawl("BRAWL_TIER_SELECTED_", charID, brawlID);
}
void PersistentPlayerData::SetBrawlTierSelected(int charID, int brawlID, int tier) {
  OfBrawl("BRAWL_TIER_SELECTED_", charID, brawlID) = tier;
}
int PersistentPlayerData::GetBrawlDifficultySelected(int charID, int brawlID) const {
  return OfBrawl("BRAWL_DIFFICULTY_SELECTED_", charID, brawlID);
}
void PersistentPlayerData::SetBrawlDifficultySelected(int charID, int brawlID, int difficulty) {
  OfBrawl("BRAWL_DIFFICULTY_SELECTED_", charID, brawlID) = difficulty;
}

void PersistentPlayerData::ImportSharedObjects(const std::filesystem::path& folder) {
  // Opened before the first setting is taken over and held to the end, so the import is one burst.
  DeviceStore::Burst together;
  ImportedSettings settings(*this);
  Util::GetSharedObjects(folder, settings);
}

// ---- what others ask of the device

namespace {

PersistentPlayerData& State() { return PersistentPlayerData::instance(); }

// The counters of the last hero, each under its own key.
using Counter = std::pair<int AnalyticsHero::*, Setting<int> PersistentPlayerData::*>;
// Drives both reading and storing below. A counter without a row would keep its default when read
// and not be stored.
constexpr Counter counters[] = {
    {&AnalyticsHero::id, &PersistentPlayerData::characterID},
    {&AnalyticsHero::guildId, &PersistentPlayerData::characterGuildID},
    {&AnalyticsHero::gold, &PersistentPlayerData::characterGold},
    {&AnalyticsHero::credits, &PersistentPlayerData::characterCredits},
    {&AnalyticsHero::level, &PersistentPlayerData::characterLevel},
    {&AnalyticsHero::energy, &PersistentPlayerData::characterEnergy},
    {&AnalyticsHero::energyMax, &PersistentPlayerData::characterEnergyMax},
    {&AnalyticsHero::tickets, &PersistentPlayerData::characterTickets},
    {&AnalyticsHero::ticketsMax, &PersistentPlayerData::characterTicketsMax},
    {&AnalyticsHero::totalStats, &PersistentPlayerData::characterTotalStats},
    {&AnalyticsHero::power, &PersistentPlayerData::characterTotalPower},
    {&AnalyticsHero::stamina, &PersistentPlayerData::characterTotalStamina},
    {&AnalyticsHero::agility, &PersistentPlayerData::characterTotalAgility},
};

// Nothing reads the value; initializing it is what sets the hooks.
const bool joined = [] {
  // get() is needed: the lambda's return type is deduced and would otherwise be the setting, not
  // its text.
  AppInfo::savedLanguage = [] { return State().language.get(); };
  AppInfo::anonID = [] { return State().uid(); };
  AppInfo::advertisingID = [] { return State().adid(); };
  AppInfo::appNotificationsDisabled = [] { return State().appNotificationsDisabled(); };
  AnalyticsSources::Get().storedHero = [] {
    AnalyticsHero hero;
    hero.name = State().characterName;
    hero.herotag = State().herotag;
    hero.heroType = State().heroType;
    for (auto [of, key] : counters) hero.*of = State().*key;
    return hero;
  };
  AnalyticsSources::Get().storeHero = [](const AnalyticsHero& hero) {
    DeviceStore::Burst together;
    State().characterName = hero.name;
    State().herotag = hero.herotag;
    State().heroType = hero.heroType;
    for (auto [of, key] : counters) State().*key = hero.*of;
  };
  return true;
}();

}  // namespace

}  // namespace stelmaran
