#include <gtest/gtest.h>

#include <mutex>
#include <thread>

#include "data/AppInfo.h"
#include "engine/scene/Loop.h"
#include "engine/system/Resources.h"
#include "net/store/PrefsHelper.h"
#include "practice/HttpSide.h"
#include "startup/EnvironmentManager.h"
#include "startup/assets/AssetBundleManager.h"
#include "startup/assets/AssetManager.h"
#include "startup/assets/GameManager.h"
#include "tests/core/LogRecord.h"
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
    for (auto version : {first, second}) Publish(version, "art/npc/wolf.txt", "an old wolf");
    Publish(first, "data/news.txt", "old news");
    Publish(second, "data/news.txt", "new news" + std::string(200'000, '.'));
    Pin(first);
    auto& environment = EnvironmentManager::instance();
    environment.Read(fmt::format(
        R"({{"EnableAssetBundles": true, "dlcPinningURL": "{0}/", "downloadUrls": {{"None": "{0}"}}}})",
        peer.Url("")));
    AppInfo::Init();
  }
  ~AssetBundlesTest() override {
    AssetManager::instance().UpdateAssets({});
    DeviceStore::instance().DeleteKey("DLCVersion");
    engine::Scene::Reset();
  }

  void Publish(const std::string& version, const std::string& file, const std::string& content) {
    server.Write(fmt::format("{}/None/{}", version, file), content);
  }
  void Pin(const std::string& version) {
    server.Write("None.json", fmt::format(R"({{"dlcver": {{"DLC_None_1_0_0": "{}"}}}})", version));
  }
  static std::string Read(const char* name) {
    return Resources::Instance()
        .Read(ResourceType::Text, fmt::format("assets/{}", name))
        .value_or("")
        .substr(0, 11);
  }

  // A run of the client, from its start to the end of the asset chain.
  void Run() {
    AssetManager::instance().UpdateAssets({});
    AssetBundleManager bundles(client.path);
    asked.clear();
    bool done = false;
    auto* game = engine::Object::New()->Add<GameManager>();
    game->bundles = &bundles;
    game->onDownloadComplete.Add(game, [&] { done = true; });
    game->onProgressUpdated.Add(game, [&](float part) { progress = part; });
    game->Init();
    while (!done) Frame();
    game->object()->Destroy();
  }
  static void Frame() {
    engine::Loop::Frame(0.05);
    std::this_thread::sleep_for(std::chrono::milliseconds(1));
  }

  TempFolder server, client;
  practice::HttpSide side{server.path, 0, 0};
  std::function<std::string(std::string)> trouble = [](std::string answer) { return answer; };
  std::vector<std::string> asked;  // paths, the last piece only
  std::mutex mutex;
  HttpPeer peer{[this](const std::string& request) {
    std::string path = request.substr(4, request.find(' ', 4) - 4);
    std::lock_guard lock(mutex);
    asked.push_back(path.substr(path.rfind('/') + 1, path.find('?') - path.rfind('/') - 1) +
                    (request.find("Range: bytes=") != request.npos ? " from its middle" : ""));
    std::string answer = side.Respond(request);
    return asked.back().starts_with("data") || asked.back().starts_with("None.b") ? trouble(answer) : answer;
  }};
  float progress = 0;
};

TEST_F(AssetBundlesTest, AreFetchedOnceAndKept) {
  using Paths = std::vector<std::string>;
  Run();
  EXPECT_EQ(Read("news"), "old news");
  EXPECT_EQ(Read("npc/wolf"), "an old wolf");
  EXPECT_EQ(progress, 1);
  EXPECT_EQ(asked, (Paths{"None.json", "None.brelvix", "art", "data"}));
  EXPECT_EQ(PrefsHelper::GetInt("ManifestVersion"), 1704449700);
  EXPECT_EQ(PrefsHelper::GetString("CachedRootUrl"), peer.Url(fmt::format("/{}/None", first)));

  Run();
  EXPECT_EQ(Read("news"), "old news");
  EXPECT_EQ(asked, Paths{"None.json"});

  Pin(second);
  Run();
  EXPECT_EQ(Read("news"), "new news...");
  EXPECT_EQ(asked, (Paths{"None.json", "None.brelvix", "data"}));
  EXPECT_EQ(std::distance(std::filesystem::directory_iterator(client.path), {}), 3)
      << "the old ones are gone";
}

TEST_F(AssetBundlesTest, GoOnWhereADownloadBroke) {
  Pin(second);
  trouble = [broke = false](std::string answer) mutable {
    return std::exchange(broke, broke || answer.size() > 100'000) ? answer : answer.substr(0, 100'000);
  };
  Run();
  EXPECT_EQ(Read("news"), "new news...");
  EXPECT_EQ(asked.back(), "data from its middle");
}

TEST_F(AssetBundlesTest, TheOldSetGoesOnWhenTheNewOneFails) {
  Run();
  Pin(second);
  std::function<std::string(std::string)> troubles[] = {
      [](std::string) { return "HTTP/1.1 500 Oops\r\nContent-Length: 0\r\n\r\n"; },
      [](std::string answer) {
        return answer.size() > 100'000 ? answer.replace(answer.size() - 5, 5, "wrong") : answer;
      },
      [](std::string) { return HttpPeer::Ok(std::string(64, 'a') + "  ../../somewhere\n"); }};
  for (auto& each : troubles) {
    trouble = each;
    Run();
    EXPECT_EQ(Read("news"), "old news");
    EXPECT_EQ(PrefsHelper::GetString("DLCVersion"), first);
    EXPECT_LE(asked.size(), 5u) << "it doesn't try for ever";
  }
  trouble = [](std::string answer) { return answer; };
  Run();
  EXPECT_EQ(Read("news"), "new news...");
}

TEST_F(AssetBundlesTest, ComeFromSafeAddressesOnly) {
  for (auto [url, version] : {std::pair{"http://example.org", first},
                              {"http://127.0.0.1.example.org", first},
                              {"ftp://127.0.0.1", first},
                              {"", first}}) {
    EnvironmentManager::instance().Read(fmt::format(
        R"({{"EnableAssetBundles": true, "dlcPinningURL": "{}", "downloadUrls": {{"None": "{}"}}}})",
        peer.Url("/"), url));
    Pin(version);
    Run();
    EXPECT_EQ(asked.size(), 1u) << url;
  }
}

TEST_F(AssetBundlesTest, WithoutThemTheChainEndsAtOnce) {
  EnvironmentManager::instance().Read("{}");
  int ends = 0;
  auto* game = engine::Object::New()->Add<GameManager>();
  game->onDownloadComplete.Add(game, [&] { ++ends; });
  game->Init();
  EXPECT_EQ(ends, 1);
}

TEST(KeyTableTest, LeadsToNames) {
  KeyTable table;
  table.LoadCSV(
      "wolf,npc/wolf\nbeast,[[wolf]]\nany,see [[beast]] there\nwolf,npc/other\na,b,c\r\nround,[[about]]\n"
      "about,[[round]]\nlost,[[nothing]]\nempty,");
  for (auto [key, name] : {std::pair{"wolf", "npc/wolf"},
                           {"beast", "npc/wolf"},
                           {"any", "npc/wolf"},
                           {"round", ""},
                           {"lost", ""},
                           {"empty", ""},
                           {"none", ""}})
    EXPECT_EQ(table.GetName(key), name) << key;
  table.LoadCSV("one,two,three\nwolf,new");
  EXPECT_EQ(table.GetName("wolf"), "npc/wolf");
  table.LoadCSV("hog,npc/hog");
  EXPECT_EQ(table.GetName("wolf"), "");
}

}  // namespace
