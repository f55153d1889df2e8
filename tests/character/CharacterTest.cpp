/*
 * Checks how a hero is built from a server record, which events his setters raise and what
 * snapshot of him others get. Record supplies a new hero from the practice world, and tests put
 * further keys into it before Character::fromServerObject reads it. Listener collects event names
 * for comparison. The last test follows a loadout through toCharacterData, which must leave the
 * hero himself as he was.
 */
#include "character/model/Character.h"

#include <gmock/gmock.h>

#include "character/model/others/CharacterData.h"
#include "companions/model/Mounts.h"
#include "items/model/armory/Armory.h"
#include "net/ServerConstants.h"
#include "net/ServerExtension.h"
#include "practice/Hero.h"
#include "tests/support/GameVariables.h"

using namespace stelmaran;
using namespace stelmaran::ServerConstants;
using testing::ElementsAre;

namespace {

// Notes every event of a hero, in their order.
struct Listener : engine::Mortal {
  explicit Listener(Character& hero) {
    // Just these ten names are heard; a change announced under another one leaves no trace.
    for (auto name : {"NAME_CHANGE", "APPEARANCE_CHANGE", "LEVEL_CHANGE", "EXP_CHANGE", "CURRENCY_CHANGE",
                      "AUTO_PILOT_CHANGE", "CHAT_CHANGE", "GUILD_CHANGE", "FRIEND_CHANGE", "REQUEST_CHANGE"})
      hero.AddListener(name, this, [this, name] { heard.push_back(name); });
  }
  std::vector<std::string> heard;
};

// The world is made once and shared, while the record is returned by value, so a test can extend
// it without touching the next one's.
ServerObject Record() {
  static practice::World world({}, "practice/world", 1);
  return practice::NewHero(world, 9,
                           {{CHARACTER_NAME, "Ann"}, {CHARACTER_GENDER, false}, {CHARACTER_HAIR, 17}});
}

TEST(CharacterTest, IsReadFromItsRecord) {
  // A record with just a name gives no hero, so the result has to be checked before use.
  EXPECT_FALSE(Character::fromServerObject({{CHARACTER_NAME, "Nobody"}}));
  auto hero = Character::fromServerObject(Record()
                                              .Put(CHARACTER_EXP, int64_t{520})
                                              .Put(CHARACTER_HEROTAG, "1234")
                                              .Put(CHARACTER_PLATFORMS, std::vector{1, 7})
                                              .Put(GUILD_ID, 4)
                                              .Put(GUILD_INITIALS, "ABC"));
  ASSERT_TRUE(hero);
  EXPECT_EQ(hero->playerID, 9);
  EXPECT_EQ(hero->nameAndHeroTag(), "Ann#1234");
  EXPECT_EQ(hero->gender, "F");
  EXPECT_EQ(hero->hairID, 17);
  EXPECT_EQ(hero->level, 3) << "as high as its experience reaches";
  EXPECT_EQ(hero->gold, 500);
  EXPECT_EQ(hero->energy, 50);
  EXPECT_EQ(hero->gveEventLootID, -1);
  EXPECT_EQ(hero->shopRotationID, 1);
  EXPECT_THAT(hero->platforms, ElementsAre(1, 7));
  EXPECT_EQ(hero->guildData->initials, "ABC");
  EXPECT_TRUE(hero->showHelm && hero->friendRequestsEnabled && !hero->autoPilot);
  EXPECT_EQ(hero->nbpMilliseconds(), 0);
  EXPECT_EQ(hero->heroType(), "Basic Hero");
}

TEST(CharacterTest, MayBeAnNFT) {
  constexpr auto json =
      R"({"name": "Onyx", "rarity": "epic", "puppet": {"skin": "ash"}, "card": {"gen": 2}})";
  // State and text are read apart from each other: the unknown state 7 becomes basicHero while the
  // type is still Onyx, and broken text leaves the type at Basic Hero while state 1 is still read.
  // Valid JSON that isn't an object, such as [], gives no type either.
  struct {
    const char* text;
    int state;
    const char* type;
    NFTState read;
  } cases[] = {{json, 2, "Onyx", NFTState::dravolumHero},
               {json, 7, "Onyx", NFTState::basicHero},
               {"", 0, "Basic Hero", NFTState::basicHero},
               {"{broken", 1, "Basic Hero", NFTState::dravolumAvatar},
               {"[]", 0, "Basic Hero", NFTState::basicHero}};
  for (auto& c : cases) {
    auto hero = Character::fromServerObject(Record()
                                                .Put(NFT_CHARACTER_RAW_DATA, c.text)
                                                .Put(NFT_CHARACTER_TOKEN, "t")
                                                .Put(NFT_CHARACTER_STATE, c.state));
    EXPECT_EQ(hero->heroType(), c.type) << c.text;
    EXPECT_EQ(hero->nftState, c.read) << c.text;
    EXPECT_EQ(hero->toCharacterData()->isIMXG0(), hero->imxG0Data.has_value());
  }
}

// Writing the same value is announced too: gold is set to 5 twice for two events, and credits add
// the third CURRENCY_CHANGE. The silent setter has already made autoPilot true, yet the assignment
// after it is heard. The herotag raises none of the names listened for.
TEST(CharacterTest, AnnouncesEveryWriting) {
  Character hero;
  Listener listener(hero);
  hero.name = "Ann";
  hero.gold = 5;
  hero.gold = 5;
  hero.credits += 1;
  hero.showHelm = true;
  hero.setAutoPilotWithoutNotify(true);
  hero.autoPilot = true;
  hero.herotag = "1";
  EXPECT_THAT(listener.heard, ElementsAre("NAME_CHANGE", "CURRENCY_CHANGE", "CURRENCY_CHANGE",
                                          "CURRENCY_CHANGE", "APPEARANCE_CHANGE", "AUTO_PILOT_CHANGE"));
}

// The way from level 1 to 3 is heard as two LEVEL_CHANGE, both before EXP_CHANGE. Falling to 10
// points, which alone would be level 1, changes the experience and leaves the level.
TEST(CharacterTest, RisesWithItsExperienceAndNeverFalls) {
  Character hero;
  hero.level = 1;
  Listener listener(hero);
  hero.exp = 520;
  EXPECT_EQ(hero.level, 3);
  hero.exp = 10;
  EXPECT_EQ(hero.level, 3);
  EXPECT_THAT(listener.heard, ElementsAre("LEVEL_CHANGE", "LEVEL_CHANGE", "EXP_CHANGE", "EXP_CHANGE"));
}

TEST(CharacterTest, HasItsFirstOfferForAWhile) {
  SetGameVariables("<nbpMilliseconds>5000</nbpMilliseconds>");
  Character hero;
  // The offer lasts 5000 milliseconds and began 6000 ago, so -1000 is left. The tolerance of 50
  // covers the time between two readings of the clock.
  hero.nbpDate = ServerExtension::instance().GetDate() - std::chrono::seconds(6);
  EXPECT_NEAR(hero.nbpMilliseconds(), -1000, 50);
}

// ---- friends

std::shared_ptr<FriendData> Friend(int charID, int playerID) {
  auto data = std::make_shared<CharacterData>();
  data->charID = charID, data->playerID = playerID;
  return std::make_shared<FriendData>(data, false);
}

TEST(CharacterTest, KnowsEachFriendOnceAndLosesAllHeroesOfAPlayer) {
  Character hero;
  Listener listener(hero);
  // The second 2, 9 is a duplicate, which leaves three. Removing hero 1 also takes hero 3, as both
  // belong to player 8, while the unknown 77 removes nobody.
  for (auto [charID, playerID] : {std::pair{1, 8}, {2, 9}, {3, 8}, {2, 9}})
    hero.addFriendData(Friend(charID, playerID));
  EXPECT_EQ(hero.friends->size(), 3);
  hero.removeFriendData(77);
  hero.removeFriendData(1);
  ASSERT_EQ(hero.friends->size(), 1);
  // This number is a hero's id: 2 is the hero of player 9, the one friend left.
  hero.setPlayerOnline(2, true);
  EXPECT_EQ(hero.getFriendsOnline().size(), 1);
  EXPECT_EQ(listener.heard, std::vector<std::string>(5, "FRIEND_CHANGE"));
}

// ---- as others see it

TEST(CharacterTest, GoesIntoBattleInItsLoadoutWithoutChangingItself) {
  Character hero(1);
  static const MountBookData::Mount raw;
  static const MountRef yak(1, raw), wolf(2, raw);
  auto own = [](int64_t uid, const MountRef& ref) { return std::make_shared<MountData>(uid, &ref); };
  hero.mounts = std::make_shared<Mounts>(5, nullptr, Mounts::List{own(5, yak), own(6, wolf)});
  EXPECT_EQ(hero.toCharacterData()->mounts(), hero.mounts());
  EXPECT_NE(hero.toCharacterData(true)->mounts(), hero.mounts());

  hero.armory = std::make_shared<Armory>();
  hero.armory->battleArmorySelected = true;
  auto loadout = std::make_shared<ArmoryEquipment>();
  hero.armory->armoryEquipmentSlots = {loadout};
  // The mount is named by its uid, 6 for the wolf, but the cosmetic by the id of its ref, 1 for
  // the yak.
  loadout->mount = 6, loadout->mountCosmetic = 1;
  const RuneRef rune(1, {});
  loadout->runes = std::make_shared<ArmoryRunes>(Runes::Slots{{0, &rune}}, Runes::Memory{{0, {&rune}}});
  auto snapshot = hero.toCharacterData();
  EXPECT_TRUE(snapshot->runes->getRuneSlot(0) && !snapshot->runes->hasAnySlotMemory());
  EXPECT_EQ(snapshot->mounts()->getMountEquippedUID(), 6);
  EXPECT_EQ(snapshot->mounts()->cosmetic(), &yak);
  EXPECT_TRUE(snapshot->showMount());
  // The hero still has 5 equipped and no cosmetic, so the loadout must be applied to separate
  // Mounts and not to those he owns.
  EXPECT_EQ(hero.mounts->getMountEquippedUID(), 5);
  EXPECT_FALSE(hero.mounts->cosmetic());
  loadout->mount = 7;
  EXPECT_FALSE(hero.toCharacterData()->showMount()) << "it doesn't own that one";
}

}  // namespace
