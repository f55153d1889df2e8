#include "data/records/DungeonBookData.h"

#include <gtest/gtest.h>

#include "tests/data/ReadRecord.h"

using namespace stelmaran;

TEST(DungeonBookDataTest, ReadsDungeonsAndTheirObjects) {
  auto document = ReadRecord<DungeonBookData>(R"(<data>
    <treasure id="1" asset="chest" locked="true"/>
    <treasurePool><treasure id="9"/></treasurePool>
    <ad asset="screen"/>
    <treasure link="urn" tile="12"><action type="3" values="4,5"/></treasure>
    <shrine shrineType="2"/>
    <dungeon link="crypt" statMult="1.5" battleBG="crypt_bg">
      <boss encounter="lich"/>
      <enemies><enemy encounter="bats" perc="x"/><enemy encounter="rats"/></enemies>
      <overlays><overlay asset="fog" scroll="2,0"/></overlays>
    </dungeon>
    <dungeon link="cave"/>
  </data>)");
  const DungeonBookData& book = *document;
  ASSERT_EQ(book.lstTreasure.size(), 2u);
  EXPECT_EQ(book.lstTreasure[0].locked, "true");
  EXPECT_EQ(book.lstTreasure[0].tile(), -1);
  EXPECT_EQ(book.lstTreasure[1].tile(), 12);
  EXPECT_EQ(book.lstTreasure[1].lstAction[0].values, "4,5");
  EXPECT_EQ(book.lstShrine[0].shrineType, 2);
  EXPECT_EQ(book.lstAd[0].asset, "screen");
  ASSERT_EQ(book.lstDungeon.size(), 2u);
  const auto& crypt = book.lstDungeon[0];
  EXPECT_EQ(crypt.boss->encounter, "lich");
  EXPECT_EQ(crypt.statMult, 1.5f);
  EXPECT_EQ(crypt.lstEnemy[1].encounter, "rats");
  EXPECT_EQ(crypt.lstOverlay[0].scrollString, "2,0");
  EXPECT_FALSE(book.lstDungeon[1].boss);
}
