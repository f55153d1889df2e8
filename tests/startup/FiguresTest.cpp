/*
 * Reads display records from short attribute strings and checks the figures that getAsset makes of
 * them: their animations, scale and parent, and what an item, a hero or an unknown name leads to.
 * Layouts come from a table in memory, where the fixture has put one imp with four clips. The
 * scene is reset after each test, so that the figures of one don't stay for the next.
 */
#include <gtest/gtest.h>

#include "assets/AssetDisplayRef.h"
#include "assets/AssetURL.h"
#include "assets/SWFAsset.h"
#include "character/drawing/CharacterDisplay.h"
#include "companions/model/FamiliarBook.h"
#include "data/records/FamiliarBookData.h"
#include "engine/scene/Loop.h"
#include "startup/GameData.h"
#include "tests/data/ReadRecord.h"
#include "tests/support/ConvertBook.h"
#include "tests/support/GameLayouts.h"
#include "ui/framework/WindowGenerator.h"

using namespace stelmaran;
using engine::Object;

namespace {

struct FiguresTest : testing::Test {
  GameLayouts layouts;
  FiguresTest() {
    layouts.added["assets/npc/imp"] = R"(<node><node name="rig"><component class="Animator">
                  <clip name="idle" length="1" loop="true"/><clip name="Hit" length="0.5"/>
                  <clip name="attack1" length="1"><event at="0.5" do="OnTriggerAttack"/></clip>
                  <clip name="attackStaff1" length="2"/></component></node></node>)";
  }
  ~FiguresTest() override { engine::Scene::Reset(); }

  static AssetDisplayRef Read(const char* attributes, int assetType = -1) {
    return AssetDisplayRef(*ReadRecord<AssetDisplayData>(fmt::format("<data {}/>", attributes)), assetType);
  }
  void Wait(int tenths) {
    // A little over a tenth, so that rounding can't leave a clip just short of its end: four
    // frames make 0.4004 seconds.
    for (; tenths > 0; --tenths) engine::Loop::Frame(0.1001);
  }
};

TEST_F(FiguresTest, AnimationsLeadToTheNext) {
  auto* asset = Read(R"(asset="imp")", AssetURL::NPC).getAsset()->Add<SWFAsset>();
  std::vector<std::string> ends;
  int blows = 0;
  asset->ANIMATION_END.Add(asset, [&](SWFAsset* ended) { ends.push_back(ended->label()); });
  asset->ANIMATION_TRIGGER.Add(asset, [&](SWFAsset*) { ++blows; });

  EXPECT_FALSE(asset->PlayAnimation("dance"));
  // Twice as fast: the blow at 0.5 falls at 0.25 seconds, within Wait(4), and the clip is over at
  // 0.5, within the next two tenths. When its end is told, the label is already that of the clip
  // that follows.
  EXPECT_TRUE(asset->PlayAnimation("attack1", 2, "hit"));
  Wait(4);
  EXPECT_EQ(blows, 1);
  EXPECT_EQ(asset->label(), "attack1");
  Wait(2);
  EXPECT_EQ(ends, std::vector<std::string>{"Hit"});
  Wait(6);
  EXPECT_TRUE(asset->IsIdle());
  // Idle loops and tells of no end, so the second end is that of Hit.
  Wait(30);
  EXPECT_EQ(ends.size(), 2u);

  // The end of the first comes although another began since.
  asset->PlayAnimation("attack1");
  // The name is found without its 1. The clip lasts two seconds, so the end counted after 1.1
  // seconds is that of attack1.
  asset->PlayAnimation("attackStaff");
  EXPECT_EQ(asset->label(), "attackStaff1");
  Wait(11);
  EXPECT_EQ(ends.size(), 3u);
  asset->PlayAnimation(" IDLE ");
  EXPECT_EQ(asset->label(), "idle");
}

TEST_F(FiguresTest, AreDrawnAsTheirRecordSays) {
  auto imp = Read(R"(asset="imp.swf" scale="2" point="3,4" flipped="1")", AssetURL::NPC);
  Object* parent = Object::New();
  parent->SetLocalPosition({5, 5, 0});
  Object* figure = imp.getAsset(true, 8, parent);
  EXPECT_EQ(figure->localScale().x, 16);
  EXPECT_EQ(figure->parent(), parent);
  // The record's point isn't applied to the figure; it stays in the ref for the caller.
  EXPECT_EQ(figure->localPosition().x, 0);
  EXPECT_TRUE(imp.flipped && imp.point == engine::Vector2(3, 4));

  EXPECT_EQ(Read(R"(asset="imp" itemType="familiar")").assetURL(), "npc/imp");
  EXPECT_EQ(Read(R"(asset="imp")").assetURL(), "");
  EXPECT_FALSE(Read(R"(asset="imp")").getAsset());
  EXPECT_FALSE(Read(R"(asset="nobody" scale="")", AssetURL::NPC).getAsset());
}

TEST_F(FiguresTest, MayBeAnItem) {
  // Familiar 3 names itself as its item, so following items without a stop would never end; it has
  // to come out at its icon.
  Convert<&Books::familiarBook>(FamiliarBook::Init, R"(<data>
    <familiar id="1" asset="imp" scale="2"/><familiar id="2" icon="wolf"/>
    <familiar id="3" icon="wolf" itemType="familiar" itemID="3"/></data>)");
  Object* parent = Object::New();
  Object* imp = Read(R"(itemType="familiar" itemID="1" scale="3")").getAsset(true, 4, parent);
  ASSERT_TRUE(imp && imp->child("rig"));
  // 3 of the ref, 2 of the familiar and 4 asked for multiply to 24; the icons below keep their
  // scale of 1.
  EXPECT_EQ(imp->localScale().x, 24);
  EXPECT_EQ(imp->parent(), parent);
  for (auto* iconOnly : {R"(itemType="familiar" itemID="2")", R"(itemType="familiar" itemID="3")"}) {
    Object* icon = Read(iconOnly).getAsset(true, 4);
    ASSERT_TRUE(icon && icon->name == "wolf");
    EXPECT_EQ(icon->localScale().x, 1);
  }
  EXPECT_FALSE(Read(R"(itemType="familiar" itemID="4")").getAsset());
}

TEST_F(FiguresTest, MayBeAHero) {
  GameData::instance().windowGenerator = Object::New()->Add<WindowGenerator>();
  AssetDisplayRef hero(*ReadRecord<AssetDisplayData>("<data hair='2'><equipment id='-5'/></data>"));
  Object* figure = hero.getAsset(true, 3);
  ASSERT_TRUE(figure && figure->Get<CharacterDisplay>());
  EXPECT_TRUE(figure->Get<SWFAsset>()->PlayAnimation("walk"));
}

TEST_F(FiguresTest, PreloadingLeavesNothingInTheScene) {
  auto imp = Read(R"(asset="imp")", AssetURL::NPC);
  imp.loadAssets();
  // From here on no layout can be read, so the figure must come from what loadAssets has kept.
  engine::Layout::load = nullptr;
  EXPECT_TRUE(!engine::Scene::Active() || engine::Scene::Active()->rootList().empty());
  EXPECT_TRUE(imp.getAsset()) << "it needs no file any more";
}

}  // namespace
