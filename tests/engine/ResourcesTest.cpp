/*
 * Checks how Resources finds files by type and path, and how asset bundles cover the files on
 * disk. Each test writes real files into a temporary folder, gives Resources one or more roots in
 * it and compares what comes back. The bundles are made with AssetBundle::Pack and opened again
 * from disk, so packing and reading are tested against each other.
 */
#include "engine/system/Resources.h"

#include <gtest/gtest.h>

#include <fstream>

#include "engine/system/AssetBundle.h"
#include "tests/support/TempFolder.h"

using engine::Resources;
using engine::ResourceType;

namespace {

TEST(ResourcesTest, FindsByTypeAndPathWithoutEndingInAnyCase) {
  TempFolder folder;
  folder.Write("game/ui/MountWindow.xml", "layout");
  folder.Write("game/lang/English.json", "mine");
  folder.Write("game/empty.txt", "");
  folder.Write("art/lang/english.json", "hidden");
  folder.Write("art/hero.png", "picture");
  // Lies beside the two roots, not in them, so the paths with ".." further down would reach it if
  // they were followed.
  folder.Write("secret.txt", "outside");
  Resources resources({folder.path / "game", folder.path / "art"});

  // An empty optional means not found, which differs from the empty string of a file that exists
  // but has no content. English.json is in both roots in different case, and the root listed first
  // wins.
  struct {
    ResourceType type;
    const char* path;
    std::optional<std::string> found;
  } cases[] = {
      {ResourceType::Layout, "ui/MountWindow", "layout"},
      {ResourceType::Layout, "UI/mountwindow", "layout"},
      {ResourceType::Layout, "ui/MountWindow.xml", {}},
      {ResourceType::Picture, "ui/MountWindow", {}},
      {ResourceType::Text, "lang/english", "mine"},
      {ResourceType::Text, "empty", ""},
      {ResourceType::Picture, "hero", "picture"},
      {ResourceType::Picture, "", {}},
      {ResourceType::Text, "../secret", {}},
      {ResourceType::Text, "ui/../../secret", {}},
      {ResourceType::Text, "/etc/passwd", {}},
  };
  for (auto& c : cases) EXPECT_EQ(resources.Read(c.type, c.path), c.found) << c.path;
}

TEST(ResourcesTest, KnowsTheSpritesOfThePackedArt) {
  TempFolder folder;
  folder.Write(
      "sprites.tsv",
      "assets/npc/Wolf\t0\t1\t2\t30\t20\t1\t12\t32\t32\nassets/npc/imp\t1\t5\t6\t7\t8\t0\t0\t32\t48\n");
  Resources resources({folder.path});
  // An ASSERT, since the next line follows the pointer. Names match in any case in both
  // directions: the table has Wolf and is asked for wolf, and has imp and is asked for Imp.
  ASSERT_TRUE(resources.FindSprite("assets/npc/wolf"));
  EXPECT_EQ(resources.FindSprite("assets/npc/wolf")->top, 12);
  EXPECT_EQ(resources.FindSprite("Assets/npc/Imp")->cellHeight, 48);
  EXPECT_FALSE(resources.FindSprite("assets/npc/bear"));
}

// The results carry the spelling on disk, not that of the question, and come sorted, without
// endings and with subfolders included. "uis" must not match "UI": a folder is compared as a
// whole, not as the beginning of a string.
TEST(ResourcesTest, ListsAFolderAsItIsSpelled) {
  TempFolder folder;
  for (auto name : {"ui/shop/Sale.xml", "ui/Menu.xml", "ui/icon.png", "uis/Other.xml"})
    folder.Write(name, "x");
  Resources resources({folder.path});
  EXPECT_EQ(resources.List(ResourceType::Layout, "UI"),
            (std::vector<std::string>{"ui/Menu", "ui/shop/Sale"}));
  EXPECT_EQ(resources.List(ResourceType::Layout, "").size(), 3u);
}

// The contents of a bundle appear below assets/, so npc/Wolf.xml in it answers to assets/npc/wolf.
// The first bundle beats the second and both beat the folder; what no bundle has, like the bear,
// still comes from the folder. Taking the bundles away brings the old wolf back.
TEST(ResourcesTest, BundlesLieOverThePackedAssets) {
  TempFolder folder;
  folder.Write("game/assets/npc/wolf.xml", "old wolf");
  folder.Write("game/assets/npc/bear.xml", "bear");
  folder.Write("one/npc/Wolf.xml", "new wolf\n");
  folder.Write("one/empty.txt", "");
  folder.Write("two/npc/wolf.xml", "second wolf");
  folder.Write("two/npc/a long name.json", "{}");
  auto bundle = [&](const char* name) {
    return engine::AssetBundle::Open(
        folder.Write(std::string(name) + ".bundle", engine::AssetBundle::Pack(folder.path / name)));
  };
  Resources resources({folder.path / "game"});
  resources.SetBundles({bundle("one"), bundle("two")});
  EXPECT_EQ(resources.Read(ResourceType::Layout, "assets/npc/wolf"), "new wolf\n");
  EXPECT_EQ(resources.Read(ResourceType::Layout, "assets/npc/bear"), "bear");
  EXPECT_EQ(resources.Read(ResourceType::Text, "assets/empty"), "");
  EXPECT_EQ(resources.Read(ResourceType::Text, "assets/npc/a long name"), "{}");
  resources.SetBundles({});
  EXPECT_EQ(resources.Read(ResourceType::Layout, "assets/npc/wolf"), "old wolf");
}

TEST(ResourcesTest, RefusesDamagedBundles) {
  TempFolder folder;
  folder.Write("files/text.txt", "some text");
  std::string whole = engine::AssetBundle::Pack(folder.path / "files");
  // A bundle must fit its bytes exactly: one too few or one too many is refused. The last two
  // inputs aim at overflow: the first number is larger than 64 bits can hold, and the second fits,
  // but adding 1 to it wraps round to 0.
  for (std::string bytes : {std::string(), whole.substr(0, 5), whole.substr(0, whole.size() - 1), whole + "x",
                            std::string("noise noise"), std::string("99999999999999999999 a\n\n"),
                            std::string("18446744073709551615 a\n1 b\n\n")})
    EXPECT_FALSE(engine::AssetBundle::Open(folder.Write("bundle", bytes))) << bytes;
  EXPECT_FALSE(engine::AssetBundle::Open(folder.path / "none"));
  EXPECT_TRUE(engine::AssetBundle::Open(folder.Write("bundle", whole)));
}

}  // namespace
