/*
 * Loads the books of projectiles and NPCs from short documents and checks defaults, exact links,
 * and ids against places in the document.
 */
#include <gmock/gmock.h>

#include "battle/model/BattleBook.h"
#include "battle/model/BattleProjectileRef.h"
#include "net/ServerObject.h"
#include "tests/support/ConvertBook.h"
#include "world/model/NPCBook.h"

using namespace stelmaran;
using namespace ServerConstants;
using testing::ElementsAre;

namespace {

TEST(BattleBookTest, ProjectilesHaveTheirDefaultsAndFindTheirTrails) {
  Convert<&XMLBook::battleBook>(BattleBook::Init, R"(<data>
      <projectiles><projectile link="Dart" trailEffect="smoke" offset="5" rotate="FALSE" weapon="yes"/></projectiles>
      <effects><effect link="smoke"/></effects></data>)");
  EXPECT_FALSE(BattleBook::LookupProjectile("dart"));
  auto& dart = *BattleBook::LookupProjectile("Dart");
  // None of these three is in the record, so they are the defaults.
  EXPECT_EQ(std::tuple(dart.speed, dart.trailDelay, dart.scale), std::tuple(200, 100, 1));
  // "yes" doesn't count as true, so weapon stays false.
  EXPECT_EQ(std::tuple(dart.rotate, dart.weapon, dart.center), std::tuple(false, false, true));
  // A single number is taken as x, with y at 0.
  EXPECT_EQ(dart.offset, engine::Vector2(5, 0));
  ASSERT_TRUE(dart.trailEffectRef);
  // The effect comes after the projectile in the document and is found all the same.
  EXPECT_EQ(dart.trailEffectRef, BattleBook::LookupEffect("smoke"));
}

TEST(NPCBookTest, IdsArePlacesInTheDocument) {
  Convert<&XMLBook::NPCBook>(NPCBook::Init, R"(<data><npc link="Wolf" asset="wolf"/><npc link="Wolf"/>
      <npc link="king" boss="TRUE" familiar="4" offset="3,-2"/></data>)");
  auto *wolf = NPCBook::LookupLink("Wolf"), *king = NPCBook::Lookup(2);
  EXPECT_FALSE(NPCBook::LookupLink("wolf") || NPCBook::Lookup(3) || NPCBook::Lookup(-1));
  EXPECT_EQ(king->id, 2) << "a link that comes twice shifts nobody";
  EXPECT_EQ(std::tuple(king->familiar, king->offset, king->scale), std::tuple(4, engine::Vector2(3, -2), 1));
  // Only the first Wolf has an asset, so this also shows that the link leads to the first.
  EXPECT_TRUE(wolf->displayRef() && !king->displayRef());

  // The order of the request is kept and the unknown 99 is dropped. Without the key the result is
  // null, not an empty list.
  auto named = NPCRef::listFromServerObject({{NPCS, std::vector{2, 99, 0}}});
  EXPECT_THAT(*named, ElementsAre(king, wolf));
  EXPECT_THAT(NPCRef::getBossesFromList(*named), ElementsAre(king));
  EXPECT_FALSE(NPCRef::listFromServerObject({}));
}

}  // namespace
