/*
 * Runs the client's asset chain against a server inside the test process and checks what it asks
 * for, keeps on disk and serves to readers. Tests publish files into the server's folder, pin a
 * version, then run the chain with a new AssetBundleManager or log in again with the same one.
 * Requests reach a handler that records them, lets the practice HTTP side answer and may spoil the
 * answer. Publishing and pinning have to come before the run that should see them.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <fstream>
#include <mutex>
#include <thread>

#include "assets/AssetBundleDownloads.h"
#include "assets/AssetBundleManager.h"
#include "assets/AssetLoader.h"
#include "assets/GameManager.h"
#include "assets/PrefabManager.h"
#include "assets/SpriteManager.h"
#include "data/AppInfo.h"
#include "data/XMLDLCConfig.h"
#include "data/config/EnvironmentManager.h"
#include "data/language/Language.h"
#include "device/PrefsHelper.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/scene/Loop.h"
#include "engine/system/Resources.h"
#include "practice/HttpSide.h"
#include "practice/PracticeServer.h"
#include "tests/core/LogRecord.h"
#include "tests/support/GameLayouts.h"
#include "tests/support/HttpPeer.h"
#include "tests/support/TempFolder.h"

using namespace stelmaran;
using engine::Resources;
using engine::ResourceType;

namespace {

// A server with two versions of a set of two bundles, and a client that keeps them in a folder of its own.
struct AssetBundlesTest : testing::Test {
  static constexpr const char *first = "one_20240105T101500Z", *second = "two_20250105T101500Z";

  AssetBundlesTest() {
    // The wolf is the same in both versions, so the art bundle does not change and an update needs
    // to fetch only data.
    for (auto version : {first, second}) Publish(version, "art/npc/wolf.txt", "an old wolf");
    Publish(first, "data/news.txt", "old news");
    // The padding lifts the answer above 100'000 bytes, the limit by which later tests tell this
    // bundle from small answers.
    Publish(second, "data/news.txt", "new news" + std::string(200'000, '.'));
    Pin(first);
    UseServer(peer.Url(""), peer.Url(""));
    AppInfo::Init();
  }
  // The scene goes first: a GameManager left in it by a test holds a pointer to `bundles` and
  // callbacks that write to this fixture.
  ~AssetBundlesTest() override {
    engine::Scene::Reset();
    bundles->Reset();
    bundles->ResetCacheFields();
    AssetManager::instance().UpdateAssets(*bundles);
  }

  static void UseServer(const std::string& pins, const std::string& downloads) {
    EnvironmentManager::instance().Read(fmt::format(
        R"({{"EnableAssetBundles": true, "dlcPinningURL": "{}/", "downloadUrls": {{"None": "{}"}}}})", pins,
        downloads));
  }
  void Publish(const std::string& version, const std::string& file, const std::string& content) {
    server.Write(fmt::format("{}/None/{}", version, file), content);
  }
  void Pin(const std::string& version) {
    server.Write("None.json", fmt::format(R"({{"dlcver": {{"DLC_None_1_0_0": "{}"}}}})", version));
  }
  // Eleven characters hold the short texts whole and cut the padded one to "new news...". What
  // cannot be found reads as empty.
  static std::string Read(const char* name) {
    return Resources::Instance()
        .Read(ResourceType::Text, fmt::format("assets/{}", name))
        .value_or("")
        .substr(0, 11);
  }

  // A run of the client, from its start to the end of the asset chain.
  void Run() {
    // The new manager knows only what the folder and the preferences kept, as after a restart. It
    // replaces the former object, so AssetManager is given it before the chain starts.
    bundles.emplace(client.path);
    AssetManager::instance().UpdateAssets(*bundles);
    LogIn();
  }
  // Keeps the manager, unlike Run. The loop has no limit, so it relies on the chain to signal its
  // end even when downloads fail.
  void LogIn() {
    auto* game = Begin();
    while (!done) Frame();
    game->object()->Destroy();
  }
  // Listeners are added before Init because the chain can end inside that call. The lock guards
  // `asked`, which the peer's handler also writes.
  GameManager* Begin() {
    std::lock_guard lock(mutex);
    asked.clear();
    done = false;
    auto* game = engine::Object::New()->Add<GameManager>();
    game->bundles = &*bundles;
    game->onDownloadComplete.Add(game, [&] { done = true; });
    game->onProgressUpdated.Add(game, [&](float part) { progress = part; });
    game->Init();
    return game;
  }
  static void Frame() {
    engine::Loop::Frame(0.05);
    std::this_thread::sleep_for(std::chrono::milliseconds(1));
  }

  GameLayouts layouts;
  TempFolder server, client;
  practice::HttpSide side{server.path, 0, 0, 0};
  std::function<std::string(std::string)> trouble = [](std::string answer) { return answer; };
  std::vector<std::string> asked;  // paths, the last piece only
  std::mutex mutex;
  // Declared after the members its handler uses, so it is destroyed before them.
  HttpPeer peer{[this](const std::string& request) {
    std::string path = request.substr(4, request.find(' ', 4) - 4);
    std::lock_guard lock(mutex);
    // A request for /one_20240105T101500Z/None/data is noted as data. Without a question mark
    // `find` gives npos, and `substr` cuts the oversized length at the end of the path.
    asked.push_back(path.substr(path.rfind('/') + 1, path.find('?') - path.rfind('/') - 1) +
                    (request.find("Range: bytes=") != request.npos ? " from its middle" : ""));
    std::string answer = side.Respond(request);
    // Only data and the manifest can be spoiled; pins and the art bundle arrive as served.
    return asked.back().starts_with("data") || asked.back().starts_with("None.b") ? trouble(answer) : answer;
  }};
  std::optional<AssetBundleManager> bundles{client.path};
  float progress = 0;
  bool done = false;
};

TEST_F(AssetBundlesTest, AreFetchedOnceAndKept) {
  using Paths = std::vector<std::string>;
  Run();
  EXPECT_EQ(Read("news"), "old news");
  EXPECT_EQ(Read("npc/wolf"), "an old wolf");
  EXPECT_EQ(progress, 1);
  EXPECT_THAT(asked, testing::UnorderedElementsAre("None.json", "None.brelvix", "art", "data"));
  // The version's time in seconds: 2024 began at 1704067200, four days add 345600 and 10:15 adds
  // 36900.
  EXPECT_EQ(PrefsHelper::GetInt("ManifestVersion"), 1704449700);
  EXPECT_EQ(PrefsHelper::GetString("CachedRootUrl"), peer.Url(fmt::format("/{}/None", first)));

  Run();
  EXPECT_EQ(Read("news"), "old news");
  EXPECT_EQ(asked, Paths{"None.json"});

  Pin(second);
  LogIn();
  EXPECT_EQ(Read("news"), "new news...");
  EXPECT_EQ(asked, (Paths{"None.json", "None.brelvix", "data"}));
  EXPECT_EQ(std::distance(std::filesystem::directory_iterator(client.path), {}), 3)
      << "the old ones are gone";
}

TEST_F(AssetBundlesTest, ThoseOfThePracticeServerHoldWhatALoginNeeds) {
  practice::PracticeServer practice({});
  std::string url = fmt::format("http://localhost:{}/bundles", practice.HttpPort());
  UseServer(url, url);
  Run();
  EXPECT_TRUE(bundles->IsBundleLoaded("art") && bundles->IsBundleLoaded("data"));
  EXPECT_TRUE(XMLDLCConfig::Load("SoundBook.xml", true) && Language::LoadLangFromDLC(true));
  for (int login = 0; login < 2; ++login) {
    auto enemy = PrefabManager::instance().GetPrefabName("season_enemy");
    EXPECT_EQ(enemy, "npc/snow_wolf");
    EXPECT_TRUE(AssetLoader::GetGameObjectAsset(enemy.value_or("")));
    auto icon = SpriteManager::instance().LoadPrefixedSprite("winter_", "enemy_icon");
    EXPECT_TRUE(icon && icon->name == "assets/familiar_icon/wolf");
    LogIn();
  }
}

// The sprite's size tells which picture is in use. Files are published as Wolf.png and asked for
// as wolf.png, so the lookup has to disregard case.
TEST_F(AssetBundlesTest, ReplaceWhatIsPackedAndWhatWasShownBefore) {
  auto picture = [](const char* path) { return *Resources::Instance().Read(ResourceType::Picture, path); };
  auto shown = [] {
    auto* wolf = AssetLoader::GetPrefabAsset(AssetURL::FAMILIAR_ICON, "wolf.png");
    return wolf->Get<engine::SpriteRenderer>()->sprite->size;
  };
  Publish(first, "art/familiar_icon/Wolf.png", picture("ui/art/slot"));
  Publish(second, "art/familiar_icon/Wolf.png", picture("ui/art/divider"));
  Publish(second, "data/familiar_icon/wolf.png", picture("ui/art/white"));  // the earlier bundle has it too
  EXPECT_EQ(shown(), engine::Vector2(32, 32));
  Run();
  EXPECT_EQ(shown(), engine::FindSprite("ui/art/slot")->size);
  Pin(second);
  LogIn();
  EXPECT_EQ(shown(), engine::FindSprite("ui/art/divider")->size);
  EXPECT_EQ(bundles->LoadAsset("data", "Familiar_Icon/Wolf.png"), picture("ui/art/white"));
  // A file is sought only in the named bundle: news.txt lies in data, and no bundle is called
  // music.
  EXPECT_FALSE(bundles->LoadAsset("art", "news.txt") || bundles->LoadAsset("music", "news.txt"));
}

TEST_F(AssetBundlesTest, ABuildMayPreferItsOwnDocuments) {
  Publish(first, "data/SoundBook.xml", "<data/>");
  Run();
  EXPECT_EQ(XMLDLCConfig::Load("SoundBook.xml", true), "<data/>");
  // The new environment counts from the next Load on, without another run of the chain.
  EnvironmentManager::instance().Read(R"({"EnableAssetBundles": true, "LoadDLCFromBundledResources": true})");
  EXPECT_THAT(XMLDLCConfig::Load("SoundBook.xml", true).value_or(""), testing::HasSubstr("buttonclick"));
}

TEST_F(AssetBundlesTest, AfterAResetTheKeptSetServesAgain) {
  Run();
  bundles->Reset();
  EXPECT_FALSE(bundles->IsManifestLoaded() || bundles->IsBundleLoaded("art"));
  LogIn();
  EXPECT_TRUE(bundles->IsManifestLoaded() && bundles->IsBundleLoaded("art"));
  EXPECT_THAT(asked, testing::ElementsAre("None.json"));
}

TEST_F(AssetBundlesTest, WhatIsNoLongerWholeOrMadeForThisClientIsNotUsed) {
  // After each mishap comes a run without a usable pin, where the kept set is the only source. It
  // is refused as a whole, so even the wolf from the intact art bundle is missing. The run after
  // that fetches what is damaged and reuses art.
  std::function<void()> mishaps[] = {
      [&] { client.Write(bundles->GetLoadedBundleEntry("data")->hash, "damaged"); },
      [&] {  // as long as before
        // An fstream opens for reading and writing without emptying the file, so the last three
        // bytes change and the length stays. Comparing sizes alone would miss this.
        std::fstream file(client.path / bundles->GetLoadedBundleEntry("data")->hash);
        file.seekp(-3, std::ios::end) << "???";
      },
      [] { PrefsHelper::SetString("LastCachedClientVersion", "0.9", true); }};
  Run();
  for (auto& mishap : mishaps) {
    mishap();
    Pin("");
    Run();
    EXPECT_EQ(Read("npc/wolf"), "");
    Pin(first);
    Run();
    EXPECT_EQ(Read("news"), "old news");
    EXPECT_THAT(asked, testing::Not(testing::Contains("art"))) << "that one is still there";
  }
}

TEST_F(AssetBundlesTest, TheEndOfASessionEndsTheChain) {
  Run();
  Pin(second);
  auto* game = Begin();
  // The first run left this at 1, which would end the wait below before the new download had
  // begun.
  progress = 0;
  while (progress == 0) Frame();
  game->Restore();
  for (int i = 0; i < 100; ++i) Frame();
  EXPECT_FALSE(done);
  EXPECT_EQ(Read("news"), "old news");
  LogIn();
  EXPECT_EQ(Read("news"), "new news...");
}

TEST_F(AssetBundlesTest, GoOnWhereADownloadBroke) {
  Pin(second);
  // `exchange` returns the former value. Small answers end before the cut and pass whole, the
  // first one above 100'000 bytes is cut and sets `broke`, and later ones pass untouched.
  trouble = [broke = false](std::string answer) mutable {
    return std::exchange(broke, broke || answer.size() > 100'000) ? answer : answer.substr(0, 100'000);
  };
  Run();
  EXPECT_EQ(Read("news"), "");
  Run();
  EXPECT_EQ(Read("news"), "new news...");
  EXPECT_EQ(asked.back(), "data from its middle");
}

TEST_F(AssetBundlesTest, TheOldSetGoesOnWhenTheNewOneFails) {
  Run();
  Pin(second);
  // In turn: an error status, a bundle of the right length whose last five bytes are changed, a
  // manifest naming a path outside the folder, and a well-formed manifest of about 7.8 million
  // bytes.
  std::function<std::string(std::string)> troubles[] = {
      [](std::string) { return "HTTP/1.1 500 Oops\r\nContent-Length: 0\r\n\r\n"; },
      [](std::string answer) {
        return answer.size() > 100'000 ? answer.replace(answer.size() - 5, 5, "wrong") : answer;
      },
      [](std::string) { return HttpPeer::Ok(std::string(64, 'a') + "  ../../somewhere\n"); },
      [](std::string) {
        std::string endless;
        for (int i = 0; i < 100'000; ++i) endless += fmt::format("{:064x}  bundle{}\n", i, i);
        return HttpPeer::Ok(endless);
      }};
  for (auto& each : troubles) {
    trouble = each;
    Run();
    EXPECT_EQ(Read("news"), "old news");
    EXPECT_EQ(PrefsHelper::GetString("DLCVersion"), first);
    EXPECT_LE(std::ranges::count(asked, "data"), 1);
  }
  trouble = [](std::string answer) { return answer; };
  Run();
  EXPECT_EQ(Read("news"), "new news...");
}

TEST_F(AssetBundlesTest, ComeFromSafeAddressesOnly) {
  const std::pair<std::string, const char*> cases[] = {{"http://example.invalid", first},
                                                       {"http://127.0.0.1.example.invalid", first},
                                                       {"http://localhost:80@example.invalid", first},
                                                       {"ftp://127.0.0.1", first},
                                                       {"", first},
                                                       {peer.Url(""), "../x_20240105T101500Z"},
                                                       {peer.Url(""), "undated"}};
  for (auto& [url, version] : cases) {
    LogRecord log;
    UseServer(peer.Url(""), url);
    Pin(version);
    Run();
    EXPECT_EQ(std::ranges::count_if(log.entries,
                                    [](auto& entry) { return entry.text.starts_with("No assets can come"); }),
              1)
        << url << " " << version;
  }
}

// No frame is run, so the signal has to come from within Init, and just once.
TEST_F(AssetBundlesTest, WithoutThemTheChainEndsAtOnce) {
  EnvironmentManager::instance().Read("{}");
  int ends = 0;
  auto* game = engine::Object::New()->Add<GameManager>();
  game->onDownloadComplete.Add(game, [&] { ++ends; });
  game->Init();
  EXPECT_EQ(ends, 1);
}

TEST_F(AssetBundlesTest, ComeAFewAtATimeAndEachContentOnce) {
  std::string text;
  // The length so far makes the names differ: bundle0, bundle74, bundle149 and so on. The last two
  // share one hash.
  for (char c : std::string_view("abcdd"))
    text += fmt::format("{}  bundle{}\n", std::string(64, c), text.size());
  auto manifest = *AssetBundleManifest::Read(text);
  const auto& names = manifest.GetManifestBundleNames();
  AssetBundleDownloads downloads(manifest, peer.Url(""), client.path);
  for (int i : {0, 1, 2, 3}) EXPECT_TRUE(downloads.TryDownloadBundle(names[i]));
  // Refused are a bundle already queued, one whose content is already coming under another name,
  // and one the manifest does not list.
  for (auto& name : {names[0], names[4], std::string("unlisted")})
    EXPECT_FALSE(downloads.TryDownloadBundle(name)) << name;
  downloads.Step();
  EXPECT_TRUE(downloads.IsRequestSent(names[2]));
  EXPECT_TRUE(downloads.IsRequestQueued(names[3]));
  EXPECT_FALSE(downloads.TryDownloadBundle(names[0]));
}

TEST(AssetBundleManifestTest, RefusesNamesThatLeadElsewhere) {
  using namespace std::literals;
  auto read = [](std::string_view name) {
    // `+` binds tighter than `+=`, so the name is appended to the temporary. The string_view
    // carries its length, which keeps the null character of one case below.
    return AssetBundleManifest::Read(std::string(64, 'a') + "  " += name);
  };
  EXPECT_TRUE(read("art/winter-2.b"));
  for (auto name : {"../art"sv, "/art"sv, "art\\winter"sv, "art?x"sv, "art\0"sv, ""sv})
    EXPECT_FALSE(read(name)) << name;
  EXPECT_FALSE(AssetBundleManifest::Read(""));
}

}  // namespace
