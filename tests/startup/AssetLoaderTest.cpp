#include "startup/assets/AssetLoader.h"

#include <gtest/gtest.h>

#include "engine/draw/SpriteRenderer.h"
#include "engine/scene/Layout.h"
#include "items/ItemRef.h"
#include "tests/core/LogRecord.h"

using namespace stelmaran;
using engine::Object;

namespace {

struct AssetLoaderTest : testing::Test {
  std::map<std::string, std::string, std::less<>> layouts;
  AssetLoaderTest() {
    engine::Layout::load = [this](std::string_view path) -> std::optional<std::string> {
      auto found = layouts.find(path);
      return found == layouts.end() ? std::nullopt : std::optional(found->second);
    };
  }
  ~AssetLoaderTest() override {
    engine::Scene::Reset();
    engine::Layout::Forget();
    engine::Layout::load = nullptr;
  }
};

TEST(AssetURLTest, LeadsToTheFolderOfAType) {
  struct {
    int type;
    const char *asset, *path;
  } cases[] = {
      {AssetURL::EQUIPMENT_ICON, "sword.swf", "equipment_icon/sword.prefab"},
      {AssetURL::EQUIPMENT_ICON, "sword.png", "equipment_icon/sword.png"},
      {AssetURL::ABILITY_ICON, "fire", "ability_icon/fire"},
      {AssetURL::IMX_FRAME, "gold", "imx_frame/gold"},
      {AssetURL::ABILITY_EFFECT, "fire", ""},
      {-1, "fire", ""},
      {99, "fire", ""},
      {AssetURL::NPC, "", ""},
  };
  for (auto& c : cases) EXPECT_EQ(AssetURL::GetPath(c.type, c.asset), c.path);
  EXPECT_EQ(AssetURL::GetZonePath(12), "zone/Zone12.prefab");
  EXPECT_EQ(AssetURL::NPC, 32);
}

TEST(AssetURLTest, KnowsTheIconAndTheDrawingOfAnItem) {
  EXPECT_EQ(AssetURL::GetAssetTypeByItemType(ItemRef::ITEM_TYPE_FAMILIAR, true), AssetURL::FAMILIAR_ICON);
  EXPECT_EQ(AssetURL::GetAssetTypeByItemType(ItemRef::ITEM_TYPE_FAMILIAR, false), AssetURL::NPC);
  EXPECT_EQ(AssetURL::GetAssetTypeByItemType(ItemRef::ITEM_TYPE_GUILD, true), -1);
  EXPECT_EQ(AssetURL::GetAssetType(nullptr, true), -1);
}

TEST_F(AssetLoaderTest, FindsLayoutsByTypeAndName) {
  layouts = {{"assets/npc/troll", "<node><node name='club'/></node>"},
             {"_testing-dlc/npc/ogre", "<node name='new'/>"},
             {"assets/npc/ogre", "<node name='old'/>"},
             {"assets/npc/broken", "<node"}};
  Object* troll = AssetLoader::GetGameObjectAsset(AssetURL::NPC, "troll.swf");
  ASSERT_TRUE(troll);
  EXPECT_TRUE(troll->child("club"));
  EXPECT_EQ(AssetLoader::GetPrefabAsset(AssetURL::NPC, "troll.prefab"),
            AssetLoader::GetGameObjectPrefabAsset(AssetURL::NPC, "troll"));
  EXPECT_TRUE(AssetLoader::GetPrefab("npc/ogre.prefab"));
  EXPECT_FALSE(AssetLoader::GetPrefab("npc/broken.prefab"));
}

TEST_F(AssetLoaderTest, ShowsASpriteOnAnObjectOfItsOwn) {
  Object* fire = AssetLoader::GetGameObjectAsset(AssetURL::ABILITY_ICON, "fireball");
  Object* ice = AssetLoader::GetGameObjectAsset(AssetURL::ABILITY_ICON, "freeze");
  ASSERT_TRUE(fire && ice);
  EXPECT_EQ(fire->Get<engine::SpriteRenderer>()->sprite->name, "assets/ability_icon/fireball");
  EXPECT_EQ(ice->Get<engine::SpriteRenderer>()->sprite->name, "assets/ability_icon/freeze");
  EXPECT_EQ(fire->name, "fireball");
}

TEST_F(AssetLoaderTest, AFolderMayKeepAFigureForItsSprites) {
  layouts = {{"assets/npc/_figure", "<node><node name='shadow'/><node name='picture' at='0 16'/></node>"},
             {"assets/npc/hall", "<node><node name='door'/></node>"}};
  Object* wolf = AssetLoader::GetGameObjectAsset(AssetURL::NPC, "wolf");
  ASSERT_TRUE(wolf && wolf->child("picture"));
  EXPECT_EQ(wolf->child("picture")->Get<engine::SpriteRenderer>()->sprite->name, "assets/npc/wolf");
  EXPECT_TRUE(AssetLoader::GetGameObjectAsset(AssetURL::NPC, "hall")->child("door"));
}

TEST_F(AssetLoaderTest, ToldOnceOfWhatIsMissing) {
  LogRecord log;
  for (int i = 0; i < 3; ++i) {
    EXPECT_FALSE(AssetLoader::GetSpriteAsset(AssetURL::NPC, "nobody"));
    EXPECT_FALSE(AssetLoader::GetGameObjectAsset(AssetURL::NPC, "nobody.prefab"));
    EXPECT_FALSE(AssetLoader::GetAudioClip("audio_sound/silence"));
    EXPECT_FALSE(AssetLoader::GetGameObjectAsset(AssetURL::ABILITY_EFFECT, "fire"));
    EXPECT_FALSE(AssetLoader::GetSpriteAsset(AssetURL::NPC, "../../../etc/passwd"));
  }
  EXPECT_EQ(log.entries.size(), 4u);
}

TEST_F(AssetLoaderTest, CutsEndings) {
  for (auto [url, clean] : {std::pair{"assets/ui/icon.png", "assets/ui/icon"},
                            {"old.swf/icon.png", "old"},
                            {"music/town.mp3", "music/town"},
                            {"plain", "plain"}})
    EXPECT_EQ(AssetLoader::GetCleanURL(url), clean);
}

}  // namespace
