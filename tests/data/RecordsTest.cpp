#include <gtest/gtest.h>

#include "data/records/AbilityBookData.h"
#include "data/records/BattleBookData.h"
#include "data/records/CraftBookData.h"
#include "data/records/EquipmentBookData.h"
#include "data/records/FishingBookData.h"
#include "data/records/GuildBookData.h"
#include "data/records/InstanceBookData.h"
#include "data/records/MountBookData.h"
#include "data/records/NPCBookData.h"
#include "data/records/NewsBookData.h"
#include "data/records/RecordValues.h"
#include "data/records/RewardBookData.h"
#include "data/records/SoundBookData.h"
#include "tests/data/ReadRecord.h"

using namespace stelmaran;

// Where a document doesn't say it the way that the others do.
namespace {

TEST(RecordsTest, EncountersNameTheirDialogsInElements) {
  auto book = ReadRecord<EncounterBookData>(R"(<data><encounter dialogStart="hello" dialogVictory="lost">
    <npc link="rat"/><asset>cellar</asset><dialogDefeat>ouch</dialogDefeat><npc link="cat"/></encounter></data>)");
  const auto& encounter = book->lstEncounter[0];
  EXPECT_EQ(encounter.dialogStart, "hello");
  EXPECT_FALSE(encounter.dialogVictory);
  EXPECT_EQ(encounter.dialogDefeat, "ouch");
  EXPECT_EQ(encounter.asset, "cellar");
  EXPECT_EQ(encounter.lstNPC[1].link, "cat");
}

TEST(RecordsTest, ASlipOfThePenCostsOnlyItsValue) {
  using engine::Vector2;
  EXPECT_EQ(RecordValues::WholeOffset("3"), (Vector2{3, 0}));
  EXPECT_EQ(RecordValues::Offset("1.5,-2"), (Vector2{1.5f, -2}));
  EXPECT_EQ(RecordValues::Range("2"), (Vector2{2, 2}));
  for (auto read : {RecordValues::WholeOffset, RecordValues::Offset, RecordValues::Range})
    for (auto slip : {"a,b", "", "1,x"}) EXPECT_EQ(read(slip).y, 0) << slip;
}

TEST(RecordsTest, MountsRepeatTheirModifiersElement) {
  auto book = ReadRecord<MountBookData>(
      R"(<data><modifiers><modifier id="3"><modifier value="1"/></modifier></modifiers>
    <mounts><mount power="1.5"><modifiers value="2"/><modifier value="7"/><modifiers value="3"/></mount></mounts>
    <rarities><rarity><modifiers><modifier value="9"/></modifiers><rank><tier stats="4"/></rank></rarity></rarities></data>)");
  EXPECT_EQ(book->lstModifier[0].modifier->value, 1);
  EXPECT_EQ(book->lstMount[0].modifier->value, 7);
  EXPECT_EQ(book->lstMount[0].modifiers[1].value, 3);
  EXPECT_EQ(book->lstRarity[0].modifiers->lstModifier[0].value, 9);
  EXPECT_EQ(book->lstRarity[0].lstRank[0].lstTier[0].stats, 4);
}

TEST(RecordsTest, OtherIrregularNames) {
  auto craft = ReadRecord<CraftBookData>(R"(<data><reforges><reforge rank="1"><rank>2</rank><requirements>
    <item id="5" type="material" qty="9"/></requirements></reforge></reforges>
    <trades><trade version="OLD"><result><item id="6"/></result><reveal id="7"/></trade></trades></data>)");
  EXPECT_EQ(craft->lstReforge[0].rank, "2");
  EXPECT_EQ(craft->lstReforge[0].requirements[0].qty, "9");
  EXPECT_EQ(craft->lstTrade[0].result->id, 6);
  EXPECT_EQ(craft->lstTrade[0].lstReveal[0].id, 7);

  auto fishing = ReadRecord<FishingBookData>(R"(<data><item id="1"/><items><item id="2"/></items></data>)");
  ASSERT_EQ(fishing->lstItems.size(), 1u);
  EXPECT_EQ(fishing->lstItems[0].id, 2);

  auto news = ReadRecord<NewsBookData>(R"(<data version="3"><notes>patch_3</notes><promos><promo value="x">
    <promoServiceTab>4</promoServiceTab><text content="buy"/><object position="1,2"/></promo></promos></data>)");
  EXPECT_EQ(news->notes, "patch_3");
  EXPECT_EQ(news->promos[0].promoServiceTab, "4");
  EXPECT_EQ(news->promos[0].lstObject[0].position, "1,2");

  auto equipment = ReadRecord<EquipmentBookData>(R"(<data><equipmentset><equipment id="4"/><bonus count="2"/>
    </equipmentset><equipment id="4"><asset url="hat"/><upgrade id="5" link="better"/></equipment></data>)");
  EXPECT_EQ(equipment->lstEquipmentSet[0].lstEquipment[0].id, 4);
  EXPECT_EQ(equipment->lstEquipmentSet[0].lstBonus[0].count, 2);
  EXPECT_EQ(equipment->lstEquipment[0].lstUpgrade[0].link, "better");

  auto shop =
      ReadRecord<ShopBookData>(R"(<data><progressionoffer><item mult="0.5"/></progressionoffer></data>)");
  EXPECT_EQ(shop->progressions[0].mult, "0.5");

  auto rewards = ReadRecord<RewardBookData>(R"(<data><rewards><reward link="gold"><ranks><rank min="1">
    <zonecomplete min="1" max="9"><pool link="coins" qty="3"/></zonecomplete></rank></ranks></reward></rewards></data>)");
  EXPECT_EQ(rewards->lstReward[0].lstRank[0].lstZoneCompleted[0].lstPool[0].qty, 3);

  auto event = [](std::string qty) {
    return ReadRecord<BaseEventBookData>(
        R"(<data><events><event><rewards><ranks><reward min="1"><item id="4" qty=")" + qty +
        R"("/></reward></ranks></rewards></event></events></data>)");
  };
  EXPECT_EQ(event("12")->events[0].rewards->ranks[0].lstItem[0].qty, 12);
  EXPECT_THROW(event("many"), DataError);

  auto sounds =
      ReadRecord<SoundBookData>(R"(<data><sound loadImmediately="True"/><sound loadImmediately=" true"/>
    <pool id="2" sounds="a,b"/><sound/></data>)");
  EXPECT_TRUE(sounds->lstSound[0].loadImmediately());
  EXPECT_FALSE(sounds->lstSound[1].loadImmediately());
  EXPECT_FALSE(sounds->lstSound[2].loadImmediately());
  EXPECT_EQ(sounds->pool[0].sounds, "a,b");
}

}  // namespace
