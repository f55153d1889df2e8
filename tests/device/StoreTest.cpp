#include <gmock/gmock.h>
#include <gtest/gtest.h>
#include <signal.h>
#include <sys/stat.h>
#include <sys/wait.h>
#include <unistd.h>

#include "core/util/Codec.h"
#include "data/AppInfo.h"
#include "device/PersistentPlayerData.h"
#include "device/PrefsHelper.h"
#include "engine/system/LocalNotifications.h"
#include "items/model/RarityRef.h"
#include "session/Project.h"
#include "startup/Current.h"
#include "startup/GameData.h"
#include "tests/core/LogRecord.h"
#include "tests/support/TempFolder.h"

using namespace stelmaran;

namespace {

class StoreTest : public testing::Test {
 protected:
  void SetUp() override {
    DeviceStore::Open(file);
    GameData::instance().Init();
    Current::project().character = std::make_unique<Character>(42);
  }
  void TearDown() override { DeviceStore::Open(""); }
  static mode_t Rights(const std::filesystem::path& path) {
    struct stat status;
    stat(path.c_str(), &status);
    return status.st_mode & 0777;
  }
  static std::string Text(const std::filesystem::path& path) {
    std::ostringstream all;
    all << std::ifstream(path, std::ios::binary).rdbuf();
    return all.str();
  }
  TempFolder folder;
  std::filesystem::path file = folder.path / "inner/settings.db";
  PersistentPlayerData state;
};

// ---- the store itself

TEST_F(StoreTest, KeepsEachKindApart) {
  auto& store = DeviceStore::instance();
  store.SetInt("a", -7);
  store.SetFloat("b", 1);
  store.SetString("c", std::string("zero \0 inside, ไทย", 20));
  store.SetString("d", "5");
  store.Save();
  DeviceStore::Open(file);
  auto& again = DeviceStore::instance();
  EXPECT_EQ(again.GetInt("a", 0), -7);
  EXPECT_EQ(again.GetFloat("b", 0), 1);
  EXPECT_EQ(again.GetString("c", ""), std::string("zero \0 inside, ไทย", 20));
  EXPECT_EQ(again.GetInt("d", 3), 3) << "another kind reads as missing";
  EXPECT_EQ(again.GetString("A", "x"), "x") << "letter cases differ";
  again.DeleteKey("a");
  EXPECT_EQ(again.GetInt("a", 0), 0);
}

TEST_F(StoreTest, OnlyItsOwnerMayRead) {
  state.email = "mara@example.org";
  for (const char* part : {"", "-wal", "-shm"}) EXPECT_EQ(Rights(file.string() + part), 0600) << part;
  chmod(file.c_str(), 0644);
  DeviceStore::Open(file);
  EXPECT_EQ(Rights(file), 0600);
}

TEST_F(StoreTest, ADamagedFileGivesWayToANewOne) {
  DeviceStore::Open("");
  folder.Write("inner/settings.db", std::string(5000, 'x'));
  DeviceStore::Open(file);
  state.language = "th";
  DeviceStore::Open(file);
  EXPECT_EQ(state.language.get(), "th");
  DeviceStore::Open("");
  folder.Write("inner/settings.db", "");
  DeviceStore::Open(file);
  EXPECT_EQ(state.language.get(), "th") << "nor is an emptied one a new device";
}

// Whichever sector of the disk goes bad, also the first, which tells where all others are: the next start
// finds it, and the one after has nothing to complain of.
TEST_F(StoreTest, ADamagedSectorCostsOnlyWhatWasWrittenSinceTheLastStart) {
  constexpr int settings = 400;
  auto name = [](int i) { return fmt::format("SETTING_{}", i); };
  auto kept = [&] {
    int count = 0;
    for (int i = 0; i < settings; ++i) count += DeviceStore::instance().GetInt(name(i), -1) == i;
    return count;
  };
  {
    DeviceStore::Burst together;
    for (int i = 0; i < settings; ++i) DeviceStore::instance().SetInt(name(i), i);
  }
  DeviceStore::Open(file);
  DeviceStore::instance().SetInt(name(settings), settings);
  DeviceStore::Open("");
  const std::string whole = Text(file), copy = Text(file.string() + ".copy");
  constexpr size_t sector = 512;
  int newest = 0, sectors = 0;
  for (size_t at = 0; at < whole.size(); at += sector) {
    std::string damaged = whole;
    damaged.replace(at, sector, sector, '\0');
    if (damaged == whole) continue;
    folder.Write("inner/settings.db", damaged);
    folder.Write("inner/settings.db.copy", copy);
    DeviceStore::Open(file);
    const int left = kept();
    EXPECT_GE(left, settings - 1) << at << ": one value may be half zeros";
    newest += DeviceStore::instance().GetInt(name(settings), -1) == settings;
    ++sectors;
    state.email = "mara@example.org";
    LogRecord log;
    DeviceStore::Open(file);
    EXPECT_EQ(state.email.get(), "mara@example.org") << at;
    EXPECT_EQ(kept(), left) << at;
    EXPECT_TRUE(log.entries.empty()) << log.entries.front().text;
    DeviceStore::Open("");
  }
  EXPECT_GT(newest, sectors / 3) << "what can be read is newer";
}

TEST_F(StoreTest, AForgottenLoginIsGoneFromTheCopyToo) {
  state.email = "mara@example.org";
  DeviceStore::Open(file);
  auto kept = [&] { return Text(file.string() + ".copy"); };
  EXPECT_THAT(kept(), testing::HasSubstr("mara@"));
  state.email = "";
  EXPECT_THAT(kept(), testing::Not(testing::HasSubstr("mara@")));
  EXPECT_FALSE(kept().empty());
}

// Wherever it was kept: in the file itself, its copy, or what was once damaged.
TEST_F(StoreTest, AfterALogoutNoFileHasThePasswordsDigest) {
  const std::string digest = Util::MD5("lantern");
  auto filesWithIt = [&] {
    std::vector<std::string> names;
    for (auto& entry : std::filesystem::directory_iterator(file.parent_path()))
      if (Text(entry.path()).find(digest) != std::string::npos) names.push_back(entry.path().filename());
    return names;
  };
  state.password = digest;
  DeviceStore::Open(file);  // which makes the copy
  DeviceStore::Open("");
  std::string damaged = Text(file);
  damaged.replace(0, 16, 16, 'x');
  folder.Write("inner/settings.db", damaged);
  DeviceStore::Open(file);
  ASSERT_EQ(state.password.get(), digest) << "what can be read is kept";
  state.password = "";
  EXPECT_THAT(filesWithIt(), testing::IsEmpty());
}

TEST_F(StoreTest, WorksInMemoryWhereNothingCanBeWritten) {
  DeviceStore::Open("/proc/nowhere/settings.db");
  state.serverID = 3;
  EXPECT_EQ(state.serverID, 3);
}

// As somebody who may only read: root may always write.
TEST_F(StoreTest, WhatCanBeReadCountsWhereNothingCanBeWritten) {
  const auto inner = file.parent_path();
  for (auto [ofFolder, ofFile] : {std::pair{0555, 0444}, {0555, 0666}, {0777, 0444}}) {
    DeviceStore::Open(file);
    state.language = "th";
    DeviceStore::Open("");
    chmod(inner.c_str(), mode_t(ofFolder));
    chmod(file.c_str(), mode_t(ofFile));
    const bool isRoot = geteuid() == 0 && seteuid(65534) == 0;
    DeviceStore::Open(file);
    EXPECT_EQ(state.language.get(), "th") << std::oct << ofFolder << " " << ofFile;
    state.language = "fr";
    EXPECT_EQ(state.language.get(), "fr") << "for this run";
    DeviceStore::Open("");
    if (isRoot) ASSERT_EQ(seteuid(0), 0);
    chmod(inner.c_str(), 0777);
    chmod(file.c_str(), 0666);
  }
}

// Killed at any moment: what was saved is there, and a burst is there whole or not at all.
TEST_F(StoreTest, AKilledClientLosesNothingThatItSaved) {
  DeviceStore::Open("");
  int last = 0;
  for (int round = 0; round < 8; ++round) {
    int pipes[2];
    ASSERT_EQ(pipe(pipes), 0);
    pid_t child = fork();
    if (child == 0) {
      DeviceStore store(file);
      for (int n = last + 1;; ++n) {
        {
          DeviceStore::Burst together(store);
          store.SetInt("first", n);
          store.SetString("filler", std::string(size_t(n % 7) * 3000, 'f'));
          store.SetInt("second", n);
        }
        if (write(pipes[1], &n, sizeof n) != sizeof n) _exit(1);
      }
    }
    close(pipes[1]);
    int saved = last;
    for (int i = 0; i <= round * 5; ++i) ASSERT_EQ(read(pipes[0], &saved, sizeof saved), sizeof saved);
    kill(child, SIGKILL);
    waitpid(child, nullptr, 0);
    while (read(pipes[0], &saved, sizeof saved) == sizeof saved) {
    }
    close(pipes[0]);

    DeviceStore store(file);
    int first = store.GetInt("first", -1);
    EXPECT_GE(first, saved);
    EXPECT_LE(first, saved + 1);
    EXPECT_EQ(store.GetInt("second", -2), first);
    EXPECT_EQ(store.GetString("filler", "").size(), size_t(first % 7) * 3000);
    last = first;
  }
}

// ---- settings

TEST_F(StoreTest, AFreshDeviceReadsDefaults) {
  EXPECT_EQ(state.language.get(), "en");
  EXPECT_EQ(state.email.get(), "");
  EXPECT_EQ(state.musicVolume, 0.5f);
  EXPECT_EQ(state.characterID, 0);
  EXPECT_EQ(state.characterGuildID, -1);
  EXPECT_EQ(state.getPlayerID(), 0);
  EXPECT_TRUE(state.animations);
  EXPECT_FALSE(state.fullscreen);
  EXPECT_EQ(state.GetRiftEventDifficulty(), 0);
  EXPECT_EQ(state.GetBattleSpeed(), -1);
}

TEST_F(StoreTest, AFlagIsOnOnlyWhenOne) {
  PrefsHelper::SetInt("ANIMATIONS", 2, true);
  EXPECT_FALSE(state.animations);
  state.animations = true;
  EXPECT_EQ(PrefsHelper::GetInt("ANIMATIONS"), 1);
}

TEST_F(StoreTest, KeysOfHeroesAndBrawls) {
  state.SetBrawlTierSelected(7, 12, 3);
  state.SetFriendRequestSort(2);
  state.SetMountSelectSort(1);
  state.SetBrawlPublicSelected(7, true);
  EXPECT_EQ(PrefsHelper::GetInt("BRAWL_TIER_SELECTED_12_7"), 3);
  EXPECT_EQ(state.GetBrawlTierSelected(8, 12), -1);
  EXPECT_EQ(PrefsHelper::GetInt("FREIND_REQUEST_SORT_42"), 2);
  EXPECT_EQ(state.GetMountSelectSort(42), 1);
  EXPECT_TRUE(state.GetBrawlPublicSelected(7));
  EXPECT_FALSE(state.GetBrawlPublicSelected());
}

TEST_F(StoreTest, MakesTheDevicesIdsOnce) {
  std::string uid = state.uid(), adid = state.adid();
  EXPECT_THAT(uid, testing::MatchesRegex("-?[0-9]+-[0-9A-Za-z]{20}"));
  EXPECT_THAT(adid, testing::MatchesRegex("ad_-?[0-9]+_[0-9a-f]{8}(-[0-9a-f]{4}){3}-[0-9a-f]{12}"));
  DeviceStore::Open(file);
  EXPECT_EQ(state.uid(), uid);
  EXPECT_EQ(state.adid(), adid);
}

TEST_F(StoreTest, APlainPasswordOfOldBecomesItsDigest) {
  PrefsHelper::SetString("PASSWORD", "open sesame", true);
  std::string digest = Util::MD5("open sesame" + AppInfo::SECRET_HEX());
  EXPECT_EQ(state.password.get(), digest);
  EXPECT_EQ(PrefsHelper::GetString("PASSWORD"), digest);
  state.password = digest;
  EXPECT_EQ(state.password.get(), digest);
  state.password = "";
  EXPECT_EQ(state.password.get(), "");
}

struct Notifications : engine::LocalNotifications {
  static inline int cancelled = 0;
  void CancelAll() override { ++cancelled; }
};
TEST_F(StoreTest, AllowingNotificationsCancelsThoseStillDue) {
  engine::LocalNotifications::Use(std::make_unique<Notifications>());
  state.SetAppNotificationsDisabled(false);
  state.SetAppNotificationsDisabled(true);
  EXPECT_EQ(Notifications::cancelled, 1);
  EXPECT_TRUE(state.appNotificationsDisabled());
  engine::LocalNotifications::Use(std::make_unique<engine::LocalNotifications>());
}

// ---- the hero's record

TEST_F(StoreTest, TheRecordHasItsOldForm) {
  EXPECT_FALSE(state.GetDialogSeen(7, "intro"));
  std::string empty = state.Decode(PrefsHelper::GetString("ARRAY_DATA_7"));
  EXPECT_TRUE(empty.starts_with(R"({"dialogsSeen":[],"boosterBadge":[],"_animationTypes":[],)")) << empty;
  EXPECT_TRUE(empty.ends_with(R"("_dungeonLoot":[],"familiarAssets":[]})")) << empty;

  std::string old =
      R"({"dialogsSeen":["a"],"_analytics":[{"id":4,"value":-9}],"_seenFamiliars":[{"id":2,"value":false}],)"
      R"("_dungeonLoot":[{"id":1,"subId":250,"value":3}],"of later versions":5})";
  PrefsHelper::SetString("ARRAY_DATA_7", state.Encode(old), true);
  EXPECT_TRUE(state.GetDialogSeen(7, "a"));
  EXPECT_EQ(state.GetAnalytics(7), (std::map{std::pair{4, -9}}));
  EXPECT_EQ(state.GetSeenFamiliars(7), (Switches{{2, false}}));
  EXPECT_TRUE(state.GetSeenRecipes(7).empty());
  EXPECT_EQ(ArrayData::Parse(old).dungeonLoot, (std::vector<ItemStack>{{.id = 250, .type = 1, .qty = 3}}));
  state.SetDialogSeen(7, "b");
  std::string now = state.Decode(PrefsHelper::GetString("ARRAY_DATA_7"));
  EXPECT_NE(now.find(R"("dialogsSeen":["a","b"])"), now.npos) << now;
  EXPECT_NE(now.find(R"("_dungeonLoot":[{"id":1,"subId":250,"value":3}])"), now.npos) << now;

  for (std::string broken : {"%%%", "bm90IGpzb24=", "eyJhIjo=", "WzFd", "eyJkaWFsb2dzU2VlbiI6WzVdfQ=="}) {
    PrefsHelper::SetString("ARRAY_DATA_7", broken, true);
    EXPECT_TRUE(state.GetBoosterBadge(7).empty()) << broken;
  }
}

TEST_F(StoreTest, SwitchesNeverTouched) {
  RarityRef rare(3, {}), broken(-1, {});
  Switches none, off{{3, false}, {-1, false}};
  EXPECT_TRUE(state.GetDeclineFamiliarRarity(&rare, none));
  EXPECT_FALSE(state.GetDeclineFamiliarRarity(&rare, off));
  EXPECT_TRUE(state.GetDeclineMerchantsRarity(&broken, off));
  EXPECT_TRUE(state.GetAutopersuadeGoldFamiliarRarity(nullptr, off));
  EXPECT_FALSE(state.GetAutopersuadeGemsFamiliarRarity(&rare, none));
}

TEST_F(StoreTest, OffersToEquipByTheModeOfTheBattle) {
  EXPECT_TRUE(state.GetEquipOnResultsTypes(7, 4));
  state.SetEquipOnResultsTypes(
      7, {{state.EQUIP_ON_RESULTS_RAID, false}, {state.EQUIP_ON_RESULTS_DUNGEONS, false}});
  for (auto [battle, offers] :
       {std::pair{1, false}, {2, false}, {3, false}, {4, false}, {5, true}, {11, true}, {99, true}})
    EXPECT_EQ(state.GetEquipOnResultsTypes(7, battle), offers) << battle;
  state.equipOnResults = false;
  EXPECT_FALSE(state.GetEquipOnResultsTypes(7, 5));
}

TEST_F(StoreTest, LootBelongsToOneDungeon) {
  std::vector<ItemStack> loot{{250, 1, 3}, {7, 4, 1}};
  state.SetDungeonLoot(loot, 2, 30);
  EXPECT_EQ(state.GetDungeonLoot(2, 30), loot);
  EXPECT_TRUE(state.GetDungeonLoot(2, 31).empty());
  state.SetDungeonLoot({}, -1, -1);
  EXPECT_TRUE(state.GetDungeonLoot(2, 30).empty());
}

// ---- item lists

TEST_F(StoreTest, AdvancedFiltersKeepTheSwitchesOfTheirList) {
  AdvancedFilterSettings all{true, {{1, false}}, {{2, false}}, {{3, false}}, {{4, false}}};
  state.SetUpgradeAdvancedFilter(7, all);
  auto upgrade = state.GetUpgradeAdvancedFilter(7);
  EXPECT_TRUE(upgrade.enabled);
  EXPECT_EQ(upgrade.rarityFilters, all.rarityFilters);
  EXPECT_EQ(upgrade.equipmentFilters, all.equipmentFilters);
  EXPECT_TRUE(upgrade.augmentFilters.empty() && upgrade.typeFilters.empty());
  EXPECT_FALSE(state.GetReforgeAdvancedFilter(7).enabled);
}

TEST_F(StoreTest, FiltersLeaveOut) {
  using F = ItemListFilters;
  const FilterEntry sword{1, 5, 1}, rod{1, 5, 1, true}, mount{8, 5}, bait{13, 5}, rune{9, 5}, currency{3, 5};
  const F::Codes bag{0, 1, 2, 4, 12}, craft{0, 1, 15, 9, 11}, recipes{0, 1, 15, 9, 2, 4, 3},
      kinds{0, 1, 2, 3}, slots{1, 2, 3, 4, 5, 6, 7, 8};
  const AdvancedFilterSettings off, on{true}, noGear{true, {}, {}, {}, {{1, false}}},
      noFish{true, {}, {}, {}, {{12, false}}}, noSlot{true, {}, {{1, false}}}, noRarity{true, {{5, false}}};
  struct {
    bool (*isFiltered)(FilterEntry, int, const AdvancedFilterSettings&, const F::Codes&);
    FilterEntry entry;
    int code;
    const AdvancedFilterSettings& advanced;
    const F::Codes& codes;
    bool filtered;
  } cases[] = {
      {F::GetIsInventoryFiltered, mount, 1, off, bag, false},
      {F::GetIsInventoryFiltered, rod, 1, off, bag, true},
      {F::GetIsInventoryFiltered, rod, 12, off, bag, false},
      {F::GetIsInventoryFiltered, sword, 12, off, bag, true},
      {F::GetIsInventoryFiltered, bait, 0, off, bag, false},
      {F::GetIsInventoryFiltered, rune, 0, off, bag, true},
      {F::GetIsInventoryFiltered, rune, 9, off, bag, true},
      {F::GetIsInventoryFiltered, sword, 0, off, {}, true},
      {F::GetIsInventoryFiltered, rune, 1, on, bag, false},
      {F::GetIsInventoryFiltered, rod, 0, noGear, bag, false},
      {F::GetIsInventoryFiltered, rod, 0, noFish, bag, true},
      {F::GetIsInventoryFiltered, bait, 0, noFish, bag, false},
      {F::GetIsInventoryFiltered, rod, 0, noSlot, bag, false},
      {F::GetIsInventoryFiltered, sword, 0, noSlot, bag, true},
      {F::GetIsInventoryFiltered, rod, 0, noRarity, bag, true},
      {F::GetIsExchangeFiltered, currency, 3, off, craft, true},
      {F::GetIsExchangeFiltered, rune, 9, off, craft, false},
      {F::GetIsExchangeFiltered, sword, 0, noSlot, craft, true},
      {F::GetIsExchangeFiltered, mount, 0, off, craft, false},
      {F::GetIsTradeFiltered, currency, 3, off, recipes, false},
      {F::GetIsTradeFiltered, sword, 0, noSlot, recipes, false},
      {F::GetIsTradeFiltered, sword, 0, noGear, recipes, true},
      {F::GetIsAugmentFiltered, {15, 5, 3}, 0, off, kinds, false},
      {F::GetIsAugmentFiltered, {15, 5, 4}, 0, off, kinds, true},
      {F::GetIsAugmentFiltered, {15, 5, 3}, 4, off, kinds, false},
      {F::GetIsAugmentFiltered, {15, 5, 3}, 3, off, kinds, true},
      {F::GetIsUpgradeFiltered, sword, 0, off, slots, false},
      {F::GetIsUpgradeFiltered, {1, 5, 0}, 0, off, slots, false},
      {F::GetIsUpgradeFiltered, {1, 5, 9}, 0, off, slots, true},
      {F::GetIsReforgeFiltered, sword, 2, off, slots, true},
      {F::GetIsReforgeFiltered, sword, 2, noSlot, slots, true},
  };
  for (auto& c : cases)
    EXPECT_EQ(c.isFiltered(c.entry, c.code, c.advanced, c.codes), c.filtered) << &c - cases;
}

}  // namespace
