/*
 * Reads one document with a sample of dungeon elements and checks where each lands: repeated
 * elements in lists, single ones such as boss behind pointers, attributes in typed fields or as
 * plain text.
 */
#include "data/records/DungeonBookData.h"

#include <gtest/gtest.h>

#include "tests/data/ReadRecord.h"

using namespace stelmaran;

TEST(DungeonBookDataTest, ReadsDungeonsAndTheirObjects) {
  auto document = ReadRecord<DungeonBookData>(R"(<data>
    <treasure id="1" asset="chest" locked="true"/>
    <treasurePool link="crypts"><treasure link="urn" perc="0.5"/></treasurePool>
    <ad asset="screen"/>
    <path link="maze"><directions><direction count="2" perc="40"/></directions></path>
    <shrinePool><shrine link="font"/></shrinePool>
    <lootablePool/>
    <count><enemy count="3"/><merchant count="1"/></count>
    <treasure link="urn" tile="12"><action type="3" values="4,5"/></treasure>
    <shrine shrineType="2"/>
    <dungeon link="crypt" statMult="1.5" battleBG="crypt_bg">
      <boss encounter="lich"/>
      <enemies><enemy encounter="bats" perc="0.2"/><enemy encounter="rats"/></enemies>
      <overlays><overlay asset="fog" scroll="2,0"/></overlays>
    </dungeon>
    <dungeon link="cave"/>
  </data>)");
  // book and crypt refer into document, which has to stay alive.
  const DungeonBookData& book = *document;
  // Top-level treasures gather in one list wherever they stand; the urn inside treasurePool isn't
  // among them.
  ASSERT_EQ(book.lstTreasure.size(), 2u);
  // Kept as text, not as a flag.
  EXPECT_EQ(book.lstTreasure[0].locked, "true");
  // -1 stands for a missing tile.
  EXPECT_EQ(book.lstTreasure[0].tile(), -1);
  EXPECT_EQ(book.lstTreasure[1].tile(), 12);
  EXPECT_EQ(book.lstTreasure[1].lstAction[0].values, "4,5");
  EXPECT_EQ(book.lstShrine[0].shrineType, 2);
  EXPECT_EQ(book.lstAd[0].asset, "screen");
  EXPECT_EQ(book.lstTreasurePool[0].lstTreasure[0].link, "urn");
  EXPECT_EQ(book.lstPath[0].lstDirection[0].count, 2);
  EXPECT_EQ(book.shrinePool->lstShrine[0].link, "font");
  // An empty element still counts.
  EXPECT_EQ(book.lootablePool.size(), 1u);
  EXPECT_EQ(book.lstCount[0].lstMerchant[0].count, 1);
  ASSERT_EQ(book.lstDungeon.size(), 2u);
  const auto& crypt = book.lstDungeon[0];
  EXPECT_EQ(crypt.boss->encounter, "lich");
  EXPECT_EQ(crypt.statMult, 1.5f);
  EXPECT_EQ(crypt.lstEnemy[1].encounter, "rats");
  EXPECT_EQ(crypt.lstOverlay[0].scrollString, "2,0");
  // cave has no boss, so the pointer is null and has to be checked before use.
  EXPECT_FALSE(book.lstDungeon[1].boss);
}
