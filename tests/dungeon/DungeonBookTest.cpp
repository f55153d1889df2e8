/*
 * Feeds small XML texts to the encounter and dungeon books and checks the parsed records as looked
 * up by position or by link. The encounter book is filled first, and the dungeon enemies name its
 * entries by link.
 */
#include "dungeon/model/DungeonBook.h"

#include "dungeon/model/EncounterBook.h"
#include "tests/support/ConvertBook.h"

using namespace stelmaran;

TEST(DungeonBookTest, NumbersEverythingByItsPlace) {
  Convert<&XMLBook::Books::encounterBook>(EncounterBook::Init, R"(<data>
    <encounter link="bats"><npc link="nobody"/></encounter></data>)");
  Convert<&XMLBook::Books::dungeonBook>(DungeonBook::Init, R"(<data>
    <treasure id="7" locked=" TRUE " collision="0" instant="1" clickable="False"/>
    <treasure locked="yes"/>
    <shrine shrineType="1"/>
    <dungeon id="9" link="cave" playRandom="no"><boss/></dungeon>
    <dungeon link="Crypt">
      <enemies><enemy encounter="rats"/><enemy encounter="bats"/></enemies>
      <overlays><overlay/><overlay asset="fog" scroll="5"/></overlays>
    </dungeon>
  </data>)");
  // Ids in the text play no part. Flags ignore case and outer spaces, and "yes" reads as false; an
  // absent flag keeps its default.
  auto *locked = DungeonBook::LookupTreasure(0), *plain = DungeonBook::LookupTreasure(1);
  EXPECT_TRUE(locked->locked && !locked->collision && locked->instant && !locked->clickable);
  EXPECT_TRUE(!plain->locked && plain->collision && !plain->instant && plain->clickable);
  EXPECT_EQ(DungeonBook::LookupShrine(0)->shrineType, DungeonShrineRef::TYPE_SP);
  EXPECT_FALSE(DungeonBook::LookupShrine(1) || DungeonBook::Lookup(-1) || DungeonBook::Lookup(9));

  const DungeonRef &cave = *DungeonBook::Lookup(0), &crypt = *DungeonBook::Lookup(1);
  EXPECT_EQ(DungeonBook::LookupLink("Crypt"), &crypt);
  EXPECT_FALSE(DungeonBook::LookupLink("crypt"));
  EXPECT_TRUE(cave.boss && !cave.boss->encounter) << "a boss without an encounter is one still";
  EXPECT_TRUE(!cave.playRandom && crypt.playRandom && !crypt.boss);
  // "rats" is in no book, yet that enemy keeps its place at 0 with a null encounter, so "bats"
  // stays at 1.
  EXPECT_FALSE(cave.getEnemy(0) || crypt.getEnemy(2) || crypt.getEnemy(0)->encounter);
  EXPECT_EQ(crypt.getEnemy(1)->encounter->npcs, std::vector<const NPCRef*>{nullptr});
  // The overlay without an asset is dropped.
  ASSERT_EQ(crypt.overlays.size(), 1u);
  EXPECT_EQ(crypt.overlays[0].scroll, engine::Vector2(5, 0));
}
