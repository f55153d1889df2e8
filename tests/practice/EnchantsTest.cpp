/*
 * Checks where enchants and runes may sit, on the hero herself and in a saved set of her gear.
 * Requests go straight to Answers::To, and Refusal also makes sure that one answered with an error
 * leaves the hero's record as it was. Within a test the steps build on each other, so their order
 * matters.
 */
#include <gmock/gmock.h>

#include "net/areas/CharacterDALC.h"
#include "practice/GearSets.h"
#include "practice/Hero.h"
#include "practice/Ledger.h"

using namespace practice;
using namespace stelmaran::ServerConstants;
using stelmaran::CharacterDALC;
using testing::ElementsAre;

namespace {

struct Enchanter : Session {
  explicit Enchanter(World& world) : Session(world) {
    hero = NewHero(world, 1, {}).Put(CHARACTER_LEVEL, 30);
    setID = GearSets::Unlock(hero, 1, {"Spare"}).GetInt(AE_ID);
    Ledger(*this).Give(
        {{5, ItemRef::ITEM_TYPE_ENCHANT}, {1, ItemRef::ITEM_TYPE_RUNE, 2}, {2, ItemRef::ITEM_TYPE_RUNE}});
  }

  ServerObject Ask(int action, ServerObject keys) {
    return *Answers::To(*this, stelmaran::ServerExtension::CHARACTER_DALC, action, keys);
  }
  int Refusal(int action, const ServerObject& keys) {
    ServerObject before = hero;
    int error = Ask(action, keys).GetInt(ERROR_CODE);
    EXPECT_TRUE(error == 0 || hero == before) << "a refusal changes nothing";
    return error;
  }
  ServerObject set() const { return GearSets::Of(hero).front(); }

  int setID = 0;
};

TEST(PracticeEnchantsTest, AnEnchantSitsInOneOpenSlotAndLeavesTheSetsWhenItIsMelted) {
  World world("", "practice/world", 1);
  Enchanter player(world);
  int64_t uid = player.Ask(CharacterDALC::ENCHANT_USE, {{ENCHANT_ID, 5}}).GetLong(ENCHANT_UID);
  auto into = [&](int slot) {
    return ServerObject{{ENCHANT_UID, uid}, {ENCHANT_SLOT, slot}, {CHARACTER_ARMORY, player.setID}};
  };
  EXPECT_EQ(player.Refusal(CharacterDALC::ENCHANT_USE, {{ENCHANT_ID, 5}}), 1);
  EXPECT_EQ(player.Refusal(CharacterDALC::ENCHANT_REROLL, into(0)), 1) << "it is sealed";
  // -1 and 6 lie outside the six slots; 5 is one of them, but refused to this hero.
  for (int slot : {-1, 5, 6}) EXPECT_EQ(player.Refusal(CharacterDALC::ENCHANT_EQUIP, into(slot)), 1) << slot;
  player.Ask(CharacterDALC::ENCHANT_EQUIP, into(0));
  // The enchant moves and isn't doubled, so slot 0 is empty again.
  EXPECT_THAT(player.Ask(CharacterDALC::ENCHANT_EQUIP, into(2)).GetLongs(ENCHANT_SLOTS),
              ElementsAre(0, 0, uid, 0, 0, 0));

  // set() gives a copy, so this keeps the state before the enchant went in; melting the enchant
  // must bring it back.
  ServerObject bare = player.set();
  EXPECT_THAT(player.Ask(CharacterDALC::ARMORY_ENCHANT_EQUIP, into(1)).GetLongs(ARMORY_ENCHANT_SLOTS),
              ElementsAre(0, uid, 0, 0, 0, 0));
  EXPECT_NE(player.set(), bare);
  player.Ask(CharacterDALC::ENCHANT_DESTROY, into(0));
  EXPECT_EQ(player.set(), bare);
}

TEST(PracticeEnchantsTest, ASlotRemembersItsRunesForTheSetsToo) {
  World world("", "practice/world", 1);
  Enchanter player(world);
  auto rune = [&](int id, int slot) {
    return ServerObject{{ITEM_ID, id}, {RUNE_SLOT_ID, slot}, {CHARACTER_ARMORY_EQUIPMENT, player.setID}};
  };
  // The steps share one player: once rune 1 sits in slot 0 a second use gives 97, and the set can
  // take it for slot 0 but not for slot 1, where it never was.
  struct {
    int action, rune, slot, error;
  } steps[] = {{CharacterDALC::RUNE_USE, 1, 4, 1},  // a major one into a minor slot
               {CharacterDALC::RUNE_USE, 1, 9, 1},
               {CharacterDALC::RUNE_USE, 1, 0, 0},
               {CharacterDALC::RUNE_USE, 1, 0, 97},
               {CharacterDALC::RUNE_CHANGE, 2, 0, 1},
               {CharacterDALC::RUNE_EXCHANGE, 1, 0, 1},  // it is in the slot
               {CharacterDALC::ARMORY_RUNE_EXCHANGE, 1, 1, 1},
               {CharacterDALC::ARMORY_RUNE_EXCHANGE, 1, 0, 0},
               {CharacterDALC::RUNE_USE, 2, 0, 0}};
  for (const auto& step : steps)
    EXPECT_EQ(player.Refusal(step.action, rune(step.rune, step.slot)), step.error) << &step - steps;
  // The hero has rune 2 by now while the set keeps its own 1; when she goes back to 1, the set's
  // entry falls to 0.
  EXPECT_EQ(player.set().GetObject(AE_RUNES).GetInts(RUNE_SLOTS).front(), 1);
  player.Ask(CharacterDALC::RUNE_EXCHANGE, rune(1, 0));
  EXPECT_EQ(player.set().GetObject(AE_RUNES).GetInts(RUNE_SLOTS).front(), 0);
}

}  // namespace
