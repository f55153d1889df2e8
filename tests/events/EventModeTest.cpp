/*
 * Goes through all event modes and checks that the feature, purse and battle tables hold the rows
 * a mode looks up, so that a new mode lacking one fails here by name.
 */
#include "events/model/EventMode.h"

#include <gtest/gtest.h>

#include "battle/model/BattleRecord.h"
#include "character/model/Purse.h"
#include "session/Feature.h"

namespace stelmaran {
namespace {

TEST(EventModeTest, AModeHasAllTheRowsThatItNeeds) {
  for (const EventMode& mode : EventMode::All()) {
    auto* feature = Feature::Find(&Feature::event, mode.eventType);
    ASSERT_TRUE(feature) << "nobody leads to " << mode.name;
    // Without a currency only the feature row is required.
    if (mode.currency == 0) continue;
    EXPECT_TRUE(Purse::Find(&Purse::currency, mode.currency)) << "the hero can't pay for " << mode.name;
    EXPECT_EQ(BattleKind::Of(mode.battleType).type, mode.battleType) << "no kind of battle for " << mode.name;
    // Exactly one of the two is expected to be set, with -1 for the other; a dungeon type takes
    // precedence over the battle type.
    auto [battle, dungeon] =
        mode.dungeonType ? std::pair(-1, mode.dungeonType) : std::pair(mode.battleType, -1);
    EXPECT_EQ(std::pair(feature->battle, feature->dungeon), std::pair(battle, dungeon))
        << mode.name << " doesn't show again after a fight";
  }
}

}  // namespace
}  // namespace stelmaran
