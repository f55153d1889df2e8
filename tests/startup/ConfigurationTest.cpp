/*
 * Checks what the client learns from its configuration: the environment, the asset versions, the
 * addresses and the platform. The managers involved live in the scene or in static fields, so
 * tests put back what they change there.
 */
#include <gtest/gtest.h>

#include "core/Lookups.h"
#include "data/AppInfo.h"
#include "data/config/AppConfigManager.h"
#include "data/config/BuildManifest.h"
#include "data/config/ConfigManager.h"
#include "data/config/EnvironmentManager.h"
#include "data/platform/PlatformBindings.h"
#include "data/platform/PlatformUtil.h"
#include "engine/scene/Loop.h"
#include "tests/support/HttpPeer.h"

using namespace stelmaran;

namespace {

struct ConfigurationTest : testing::Test {
  ~ConfigurationTest() override { engine::Scene::Reset(); }
};

TEST_F(ConfigurationTest, TheEnvironmentOutlivesItsSceneAndIsAlone) {
  auto& environment = EnvironmentManager::instance();
  EXPECT_TRUE(environment.GetConfigValue("live").is_null()) << "not read yet";
  environment.Initialize();
  EXPECT_EQ(environment.environmentName(), "practice");
  EXPECT_FALSE(environment.GetFlag("nothing"));
  EXPECT_EQ(Lookups::Get().configText("useSSL"), "false");

  // A second manager removes itself and the first survives the change of scene, so one is left
  // after the frame.
  auto* copy = engine::Object::New("copy");
  copy->Add<EnvironmentManager>();
  engine::Scene::Load("Main");
  engine::Loop::Frame(0.01);
  EXPECT_EQ(engine::Scene::FindComponents<EnvironmentManager>(), std::vector{&environment});
}

TEST_F(ConfigurationTest, TellsTheBuild) {
  EnvironmentManager::instance().Initialize();
  BuildManifest build;
  EXPECT_EQ(build.InfoText(), "1.0.0b0 practice");
  // Without a build number the letter b before it is left out as well.
  build.buildNumber = "";
  EXPECT_EQ(build.InfoText(), "1.0.0 practice");
}

TEST_F(ConfigurationTest, ABadAssetVersionLeavesTheFormerOne) {
  std::string answer;
  HttpPeer web([&](const std::string&) { return answer; });
  // The address has to be in place before forceInit, which reads the environment again.
  setenv("STELMARAN_SERVER", web.Url("").c_str(), true);
  EnvironmentManager::instance().forceInit();
  auto& versions = AppConfigManager::instance();
  // Sets the reply before the routine can ask for it. The loop gives up after 5000 waits of 1 ms,
  // so a routine that hangs cannot hang the test.
  auto fetch = [&](const std::string& reply) {
    answer = reply;
    auto routine = EnvironmentManager::instance().StartRoutine(versions.Initialize());
    for (int i = 0; i < 5000 && routine.IsRunning(); ++i) {
      std::this_thread::sleep_for(std::chrono::milliseconds(1));
      engine::Loop::Frame(0.001);
    }
    return versions.GetDLCVersion("DLC_Android_2_3_1").value_or("none");
  };
  EXPECT_EQ(fetch("HTTP/1.1 500 No\r\nContent-Length: 0\r\n\r\n"), "none");
  EXPECT_EQ(fetch(HttpPeer::Ok(R"({"dlcver": {"DLC_Android_2_3_1": "7_20240307T140509Z"}})")),
            "7_20240307T140509Z");
  // A reply that is no JSON leaves the former version in force, while a valid one without the key,
  // as in the next check, removes it.
  EXPECT_EQ(fetch(HttpPeer::Ok("<html>")), "7_20240307T140509Z");
  EXPECT_EQ(fetch(HttpPeer::Ok(R"({"dlcver": {}})")), "none");
}

TEST_F(ConfigurationTest, AddressesOfThePlatformComeBeforeTheCommonOnes) {
  AppInfo::platform = AppInfo::PLATFORM_IOS;
  // The types are a list split at commas. The iOS entry gives versionUrl, the entry without types
  // fills in serversUrl, and contentUrl, found in neither, stays empty.
  auto data = AppData::fromXml(R"(<data>
    <platform types="android"><versionUrl>a</versionUrl></platform>
    <platform types="steam,iOS"><versionUrl>i</versionUrl></platform>
    <platform><versionUrl>c</versionUrl><serversUrl>s</serversUrl></platform></data>)");
  EXPECT_EQ(data.versionUrl, "i");
  EXPECT_EQ(data.serversUrl, "s");
  EXPECT_EQ(data.contentUrl, "");
  AppInfo::platform = -1;
}

struct NamedRecord {
  std::string name;
  MEMBERS(NamedRecord, name)
};

TEST_F(ConfigurationTest, ReadsADocumentAsARecord) {
  auto& documents = ConfigManager::instance();
  auto read = documents.GetConfig<NamedRecord>("config", "environment");
  ASSERT_TRUE(read);
  EXPECT_EQ(read->name, "practice");
  EXPECT_FALSE(documents.GetConfig<NamedRecord>("config", "", true));
}

TEST_F(ConfigurationTest, AFullDeviceHasNoRoom) {
  struct Phone : engine::NativeActivity {
    int64_t CallForNumber(std::string_view method) override {
      return method == "GetTotalBytesAvailable" ? 100 : 0;
    }
  };
  engine::NativeActivity::Use(std::make_unique<Phone>());
  // Some space has to be left over: with 100 bytes free, 99 fit and 100 do not.
  EXPECT_TRUE(PlatformBindings::HasStorageAvailableForBytes(99));
  EXPECT_FALSE(PlatformBindings::HasStorageAvailableForBytes(100));
  // The activity is shared by the process, so a plain one replaces the phone for later tests.
  engine::NativeActivity::Use(std::make_unique<engine::NativeActivity>());
}

TEST_F(ConfigurationTest, KnowsItsBuildPlatform) {
  EXPECT_EQ(NameOf(PlatformUtil::GetBuildPlatform("Android")), "Android");
  EXPECT_EQ(NameOf(PlatformUtil::GetBuildPlatform("iOS")), "IOS");
  EXPECT_EQ(PlatformUtil::GetBuildPlatform("Toaster"), BuildPlatform::None);
}

}  // namespace
