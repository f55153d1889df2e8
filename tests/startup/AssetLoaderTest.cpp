/*
 * Checks how a type number and a name become a path, and which layout, sprite or placeholder that
 * path yields. The fixture replaces the engine's layout reader with a lookup in a map, so each
 * test decides which layouts exist, while the pictures are the packed ones. Other tests cover the
 * key tables that lead from short names to paths, through references if need be, and the managers
 * built on them.
 */
#include "assets/AssetLoader.h"

#include <gtest/gtest.h>

#include "assets/PrefabManager.h"
#include "assets/SpriteManager.h"
#include "core/Lookups.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/scene/Layout.h"
#include "items/model/ItemRef.h"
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
  // The reader captured `this`, so it has to be taken out before the fixture is gone. Layouts
  // already read are forgotten too, or they could answer in the next test.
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
  // Fixes the number itself, so a type inserted before this one shows up here.
  EXPECT_EQ(AssetURL::NPC, 32);
}

// The flag picks between an item's icon and its full drawing. A type without either, like a
// missing item, gives -1, for which GetPath returns an empty path.
TEST(AssetURLTest, KnowsTheIconAndTheDrawingOfAnItem) {
  EXPECT_EQ(AssetURL::GetAssetTypeByItemType(ItemRef::ITEM_TYPE_FAMILIAR, true), AssetURL::FAMILIAR_ICON);
  EXPECT_EQ(AssetURL::GetAssetTypeByItemType(ItemRef::ITEM_TYPE_FAMILIAR, false), AssetURL::NPC);
  EXPECT_EQ(AssetURL::GetAssetTypeByItemType(ItemRef::ITEM_TYPE_GUILD, true), -1);
  EXPECT_EQ(AssetURL::GetAssetType(nullptr, true), -1);
}

TEST_F(AssetLoaderTest, FindsLayoutsByTypeAndName) {
  layouts = {{"assets/npc/troll", "<node><node name='club'/></node>"}, {"assets/npc/broken", "<node"}};
  Object* troll = AssetLoader::GetGameObjectAsset(AssetURL::NPC, "troll.swf");
  ASSERT_TRUE(troll);
  EXPECT_TRUE(troll->child("club"));
  // Both calls return the same pointer: the ending does not matter, and the loader hands out a
  // shared object, not a copy.
  EXPECT_EQ(AssetLoader::GetPrefabAsset(AssetURL::NPC, "troll.prefab"),
            AssetLoader::GetGameObjectPrefabAsset(AssetURL::NPC, "troll"));
  EXPECT_FALSE(AssetLoader::GetPrefab("npc/broken.prefab"));
}

TEST_F(AssetLoaderTest, TriesItsSourcesInOrder) {
  for (auto* path : {"_testing-dlc/npc/ogre", "intro/ogre", "assets/npc/ogre", "assets/npc/imp", "npc/imp"})
    layouts[path] = "<node/>";
  auto at = engine::Layout::Find;
  // For npc/ogre.prefab the testing folder comes first, then intro with the bare file name. A live
  // build passes over the testing folder, which is why the same request then finds intro/ogre.
  EXPECT_EQ(AssetLoader::GetPrefab("npc/ogre.prefab"), at("_testing-dlc/npc/ogre"));
  auto config = std::exchange(Lookups::Get().configText, [](auto) { return "true"; });  // a live build
  EXPECT_EQ(AssetLoader::GetPrefab("npc/ogre.prefab"), at("intro/ogre"));
  // Lookups is shared by the whole process, so the real function has to be put back.
  Lookups::Get().configText = config;
  EXPECT_EQ(AssetLoader::GetPrefab("npc/imp"), at("npc/imp"));
  EXPECT_EQ(AssetLoader::GetPrefab("npc/imp.prefab"), at("assets/npc/imp")) << "packed paths have no ending";
}

TEST_F(AssetLoaderTest, AMissingPictureGetsThePlaceholder) {
  auto placeholder = SpriteManager::missingSprite();
  ASSERT_TRUE(placeholder);
  EXPECT_EQ(AssetLoader::GetSpriteAsset(AssetURL::NPC, "wolf.png")->name, "assets/npc/wolf");
  Object* shown = AssetLoader::GetTransformAsset(AssetURL::NPC, "phantasm.png");
  ASSERT_TRUE(shown);
  EXPECT_EQ(shown->Get<engine::SpriteRenderer>()->sprite, placeholder);
  EXPECT_FALSE(AssetLoader::GetGameObjectAsset(AssetURL::NPC, "phantasm")) << "it may be a layout";
  EXPECT_FALSE(AssetLoader::HasAsset(AssetURL::NPC, "phantasm.png"));
  EXPECT_FALSE(AssetLoader::GetSpriteAsset(AssetURL::NPC, " "));

  // Each call has to write the flag: it starts as true and must become false for a .png, then goes
  // back to true for a .swf.
  bool isPrefab = true;
  EXPECT_EQ(AssetLoader::GetSpriteAsset(AssetURL::NPC, "phantasm.png", isPrefab), placeholder);
  EXPECT_FALSE(isPrefab);
  EXPECT_FALSE(AssetLoader::GetSpriteAsset(AssetURL::NPC, "wolf.swf", isPrefab));
  EXPECT_TRUE(isPrefab);
}

TEST_F(AssetLoaderTest, HasButtonsInSixColours) {
  using enum ButtonSquareColor;
  // A set drops duplicates, so a size of 12 proves that six colours in two states give twelve
  // different sprites.
  std::set<engine::SpriteRef> sprites;
  for (auto color : {Green, Red, Orange, Blue, DarkBlue, Purple})
    for (auto state : {ButtonSquareState::Up, ButtonSquareState::Down})
      sprites.insert(AssetLoader::GetButtonSprite(color, state));
  EXPECT_TRUE(sprites.size() == 12 && !sprites.contains(nullptr));
  EXPECT_FALSE(AssetLoader::GetButtonSprite(Default, ButtonSquareState::Up));
}

TEST_F(AssetLoaderTest, TheManagersKnowTheSharedPiecesByTheirBareNames) {
  layouts = {{"Prefabs/Particle/ParticleEffect", "<node at='1 2'/>"}};
  SpriteManager sprites;
  PrefabManager prefabs;
  LogRecord log;
  // No frame is run after these two lines, so the checks need both routines to finish on being
  // started.
  engine::Routines::Start(&sprites, sprites.Initialize());
  engine::Routines::Start(&prefabs, prefabs.Initialize());
  EXPECT_TRUE(log.entries.empty());
  EXPECT_EQ(sprites.LoadSprite("slot"), engine::FindSprite("ui/art/slot"));
  Object* parent = Object::New();
  parent->SetLocalPosition({10, 0, 0});
  // The layout stands at x = 1 and the parent at 10, which gives 11. With the flag set, the
  // parent's place is not added.
  EXPECT_EQ(prefabs.AddChildPrefab(parent, "ParticleEffect")->position().x, 11);
  EXPECT_EQ(prefabs.AddChildPrefab(parent, "ParticleEffect", true)->position().x, 1);
  EXPECT_FALSE(prefabs.AddChildPrefab(parent, "Nothing"));
}

TEST(KeyTableTest, LeadsToNames) {
  SpriteManager table;
  // A reference may stand inside other text: any leads to beast, then to wolf, then to npc/wolf.
  // The first of two equal keys wins. A line with three columns is passed over, and a circle or an
  // unknown name ends without a result, whereas an empty value is a result of its own.
  table.LoadCSV(
      "wolf,npc/wolf\nbeast,[[wolf]]\nany,see [[beast]] there\nwolf,npc/other\na,b,c\r\nround,[[about]]\n"
      "about,[[round]]\nlost,[[nothing]]\nempty,");
  for (auto* key : {"wolf", "beast", "any"}) EXPECT_EQ(table.GetSpriteName(key), "npc/wolf") << key;
  for (auto* key : {"round", "lost", "none", "a"}) EXPECT_FALSE(table.GetSpriteName(key)) << key;
  EXPECT_EQ(table.GetSpriteName("empty"), "");
  EXPECT_FALSE(table.LoadPrefixedSprite("", "empty"));
  // With three columns in its first line the whole text is refused and the former table stays.
  // Further down, as above, that costs only the line itself. An accepted text replaces the table,
  // so wolf is gone after the last load.
  table.LoadCSV("one,two,three\nwolf,new");
  EXPECT_EQ(table.GetSpriteName("wolf"), "npc/wolf");
  table.LoadCSV("hog,npc/hog");
  EXPECT_FALSE(table.GetSpriteName("wolf"));
}

TEST_F(AssetLoaderTest, ShowsASpriteOnAnObjectOfItsOwn) {
  Object* fire = AssetLoader::GetGameObjectAsset(AssetURL::ABILITY_ICON, "fireball");
  Object* ice = AssetLoader::GetGameObjectAsset(AssetURL::ABILITY_ICON, "freeze");
  ASSERT_TRUE(fire && ice);
  // Both objects were fetched before this check, so a shared one would show freeze here.
  EXPECT_EQ(fire->Get<engine::SpriteRenderer>()->sprite->name, "assets/ability_icon/fireball");
  EXPECT_EQ(ice->Get<engine::SpriteRenderer>()->sprite->name, "assets/ability_icon/freeze");
  EXPECT_EQ(fire->name, "fireball");
}

TEST_F(AssetLoaderTest, AFolderMayKeepAFigureForItsSprites) {
  // The sprite goes onto the figure's child named picture. A name with a layout of its own, like
  // hall, is not put into the figure.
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
    EXPECT_EQ(AssetLoader::GetSpriteAsset(AssetURL::NPC, "nobody"), SpriteManager::missingSprite());
    EXPECT_FALSE(AssetLoader::GetGameObjectAsset(AssetURL::NPC, "nobody.prefab"));
    EXPECT_FALSE(AssetLoader::GetAudioClip("audio_sound/silence"));
    EXPECT_FALSE(AssetLoader::GetGameObjectAsset(AssetURL::ABILITY_EFFECT, "fire"));
    // From assets/npc this path would climb to ui/art/slot, which is a packed picture, yet the
    // placeholder comes back.
    EXPECT_EQ(AssetLoader::GetSpriteAsset(AssetURL::NPC, "../../ui/art/slot"),
              SpriteManager::missingSprite());
  }
  EXPECT_EQ(log.entries.size(), 4u);
}

TEST_F(AssetLoaderTest, CutsEndings) {
  // An .swf in the middle ends the path there, so the icon after it is dropped as well.
  for (auto [url, clean] : {std::pair{"assets/ui/icon.png", "assets/ui/icon"},
                            {"old.swf/icon.png", "old"},
                            {"music/town.mp3", "music/town"},
                            {"plain", "plain"}})
    EXPECT_EQ(AssetLoader::GetCleanURL(url), clean);
}

}  // namespace
