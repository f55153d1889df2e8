/*
 * Tests the snapshot of a hero that CharacterData builds from a server record: what the record
 * must hold, how looks and names come out of it, what a copy shares, and how strength and login
 * time are worked out. Hero gives a usable record, which the tests vary with Put. Strength also
 * depends on the global project, so the test that sets one clears it at its end.
 */
#include "character/model/others/CharacterData.h"

#include <gmock/gmock.h>

#include "character/model/Character.h"
#include "character/model/slots/Augments.h"
#include "companions/model/Mounts.h"
#include "core/Lookups.h"
#include "engine/scene/Loop.h"
#include "items/model/equipment/Equipment.h"
#include "net/ServerConstants.h"
#include "session/Project.h"
#include "startup/GameData.h"
#include "tests/support/GameVariables.h"

using namespace stelmaran;
using namespace stelmaran::ServerConstants;

namespace {

ServerObject Hero() {
  return {{CHARACTER_ID, 7},
          {CHARACTER_LEVEL, 4},
          {CHARACTER_NAME, "Mara"},
          {CHARACTER_HEROTAG, "0042"},
          {CHARACTER_GENDER, "f"},
          {CHARACTER_HAIR, 3},
          {CHARACTER_POWER, 10},
          {CHARACTER_ZONE_COMPLETED, 2},
          {CHARACTER_EQUIPMENT, std::vector<int>(8)},
          {MOUNTS, ServerObject{{MOUNT_LIST, std::vector<ServerObject>()}}}};
}
constexpr auto nft = R"({"name": "Onyx", "rarity": "epic", "card": {"gen": 2}})";

TEST(CharacterDataTest, NeedsAHero) {
  // An id alone makes no hero, and NFT data without its token doesn't help. Data and token
  // together are enough, even without an id.
  EXPECT_FALSE(CharacterData::fromServerObject({}));
  EXPECT_FALSE(CharacterData::fromServerObject({{CHARACTER_ID, 1}}));
  EXPECT_FALSE(CharacterData::fromServerObject({{CHARACTER_ID, 1}, {NFT_CHARACTER_RAW_DATA, nft}}));
  EXPECT_TRUE(CharacterData::fromServerObject({{NFT_CHARACTER_RAW_DATA, nft}, {NFT_CHARACTER_TOKEN, "t"}}));
}

TEST(CharacterDataTest, KnowsItsLooks) {
  auto hero = CharacterData::fromServerObject(Hero());
  EXPECT_EQ(hero->gender(), Gender::FEMALE);
  EXPECT_EQ(hero->hairID(), 3);
  // The record has 2 as its completed zone, and the tier is one above it.
  EXPECT_EQ(hero->tier(), 3);
  EXPECT_TRUE(hero->equipment() && hero->mounts() && !hero->isIMXG0());
  EXPECT_EQ(CharacterData::fromServerObject(Hero().Put(CHARACTER_GENDER, nullptr))->gender(), Gender::MALE);

  auto shining = CharacterData::fromServerObject(
      Hero().Put(NFT_CHARACTER_RAW_DATA, nft).Put(NFT_CHARACTER_TOKEN, "t").Put(NFT_CHARACTER_STATE, 2));
  EXPECT_EQ(shining->heroType(), "hero #Onyx");
  EXPECT_EQ(shining->nftGeneration(), 2);
  // The NFT's looks go before those of the record, whose hair is 3.
  EXPECT_EQ(shining->hairID(), 17);
  EXPECT_EQ(shining->nftState, NFTState::dravolumHero);
  EXPECT_FALSE(CharacterData::fromServerObject(Hero().Put(NFT_CHARACTER_RAW_DATA, ""))->isIMXG0());
}

TEST(CharacterDataTest, SignsItsNameplate) {
  auto guild = Hero().Put(GUILD_ID, 1).Put(GUILD_INITIALS, "ABC");
  // The guild's initials stand before the name. Without a guild the space between them stays, so
  // the text starts with a blank; parsedName has none.
  EXPECT_EQ(CharacterData::fromServerObject(Hero())->nameplateWithGuild(), " Mara");
  EXPECT_EQ(CharacterData::fromServerObject(Hero().Put(CHARACTER_HAS_VIPGOR, true))->nameplateWithGuild(),
            " <color=#f7b614>Mara</color>");
  EXPECT_THAT(CharacterData::fromServerObject(guild)->nameplateWithGuild(), testing::HasSubstr("[ABC]"));
  EXPECT_EQ(CharacterData::fromServerObject(Hero())->parsedName(), "Mara");
  EXPECT_EQ(CharacterData::fromServerObject(Hero())->nameAndHeroTag(), "Mara#0042");
}

TEST(CharacterDataTest, CopiesShareTheirGearButNotHowItIsWorn) {
  auto hero = CharacterData::fromServerObject(Hero());
  // The copy gets its own puppet info, equipment and mounts, so changing what it wears leaves the
  // first one alone. The enchants are the same object in both, and augments aren't carried over,
  // so users of a copy must expect null there.
  auto copy = hero->Duplicate();
  EXPECT_TRUE(copy->Equals(hero.get()) && !copy->Equals(nullptr));
  EXPECT_NE(copy->puppetInfo, hero->puppetInfo);
  EXPECT_NE(copy->equipment(), hero->equipment());
  EXPECT_NE(copy->mounts(), hero->mounts());
  EXPECT_EQ(copy->enchants, hero->enchants);
  EXPECT_TRUE(hero->augments && !copy->augments);
}

TEST(CharacterDataTest, IsAsStrongAsTheLivingHero) {
  SetGameVariables("<characterBase power='5' stamina='5' agility='5'/>");
  auto snapshot = CharacterData::fromServerObject(Hero().Put(MOUNTS, nullptr));
  // The record's power of 10 and the base of 5 make 15.
  EXPECT_EQ(snapshot->getTotalPower(), 15);
  EXPECT_EQ(snapshot->getHighestStat(), CharacterStats::STAT_POWER);
  auto& project = *(GameData::instance().PROJECT = std::make_unique<Project>());
  project.character = std::make_unique<Character>(7);
  project.character->stamina = 30;
  // The project's hero has the same id 7, so its stats now count: no power of its own and the base
  // of 5 make 5, and its stamina of 30 becomes the highest stat. Passing true goes back to the
  // snapshot's own 10 + 5.
  EXPECT_EQ(snapshot->getTotalPower(), 5);
  EXPECT_EQ(snapshot->getTotalPower(true), 15);
  EXPECT_EQ(snapshot->getHighestStat(), CharacterStats::STAT_STAMINA);
  GameData::instance().PROJECT = nullptr;
}

TEST(CharacterDataTest, CountsTheTimeSinceItsLogin) {
  auto hero = CharacterData::fromServerObject(Hero().Put(CHARACTER_LOGIN_MILLISECONDS, int64_t{90'000}));
  // 300 frames of 0.1 seconds are 30 seconds, which turn the 90,000 milliseconds of the record
  // into about 120,000.
  for (int i = 0; i < 300; ++i) engine::Loop::Frame(0.1);
  EXPECT_NEAR(hero->loginMilliseconds(), 120'000, 1000);
  EXPECT_EQ(hero->getLoginText(true), "ui_online_now");
}

}  // namespace
