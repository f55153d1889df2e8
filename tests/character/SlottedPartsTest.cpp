// Enchants, runes and augments: their books, and what a hero owns of them.
#include <gmock/gmock.h>

#include "character/model/slots/Augments.h"
#include "character/model/slots/Enchants.h"
#include "character/model/slots/Runes.h"
#include "companions/model/FamiliarBook.h"
#include "companions/model/FamiliarStable.h"
#include "data/RarityBook.h"
#include "data/records/FamiliarBookData.h"
#include "data/records/RarityBookData.h"
#include "tests/support/ConvertBook.h"
#include "tests/support/GameVariables.h"

using namespace stelmaran;
using testing::ElementsAre;

namespace {

// The books are converted once for the whole suite and shared by its tests, so a test may read
// them but must not change them. The rarity book comes first, since augments and familiars name
// its links.
struct SlottedPartsTest : testing::Test, engine::Mortal {
  static void SetUpTestSuite() {
    Convert<&Books::rarityBook>(
        RarityBook::Init, R"(<data><rarity link="common" augmentMax="3"/><rarity link="rare"/></data>)");
    // Modifier 4 stands here twice, the second time empty. The first record is the one that
    // counts, which shows later when an enchant that rolled modifier 4 does get something from it.
    Convert<&Books::enchantBookData>(EnchantBook::Init, R"(<data>
      <modifiers><modifier id="4"><modifier type="none" value="1"/></modifier><modifier id="4"/></modifiers>
      <enchants><enchant id="1" stats="10"/><enchant id="2" allowReroll="TRUE"/><enchant id="3" allowReroll="yes"/></enchants></data>)");
    Convert<&Books::runeBookData>(RuneBook::Init, R"(<data><rune id="11" type="Major" values="a,, b"/>
      <rune id="12" type="minor" values=" "/><rune id="15" type="major"><modifier type="none" value="1"/></rune></data>)");
    // The ids of the ranks, 9 and 0, are out of step with their places on purpose. Ranks are found
    // by place: rank 0 gives the value 1 of the first element and rank 1 the value 2 of the
    // second.
    Convert<&Books::augmentBookData>(AugmentBook::Init, R"(<data><types><type id="0" link="claw">
      <modifier id="3" rarity="common"><rank id="9"><modifier type="none" value="1"/></rank>
        <rank id="0"><modifier type="none" value="2"/></rank></modifier><modifier id="5" rarity="rare"/></type></types>
      <augments><augment id="1" type="claw" rarity="common"/><augment id="2" type="Claw"/></augments></data>)");
    Convert<&Books::familiarBook>(FamiliarBook::Init, R"(<data><familiar id="7" rarity="common"/></data>)");
    SetGameVariables("<familiarStableMaxQty>10</familiarStableMaxQty>");
  }
  static ServerObject Message(std::string_view json) { return ServerObject::FromJson(json).value(); }
  void OnChange() { ++changes; }
  int changes = 0;
};

TEST_F(SlottedPartsTest, BooksReadTheirRecords) {
  // A record with just stats="10" gets a range from 9 to 11. Rerolls are allowed when the
  // attribute is absent or TRUE, while "yes" counts as a no.
  EXPECT_EQ(std::pair(EnchantBook::Lookup(1)->statsMin, EnchantBook::Lookup(1)->statsMax), std::pair(9, 11));
  for (auto [id, allowed] : {std::pair{1, true}, {2, true}, {3, false}})
    EXPECT_EQ(EnchantBook::Lookup(id)->allowReroll, allowed) << id;
  // The values are split at each comma without trimming, so "a,, b" keeps its empty middle part
  // and the space before b. A list of nothing but a space gives no values at all.
  EXPECT_THAT(RuneBook::Lookup(11)->values, ElementsAre("a", "", " b"));
  EXPECT_TRUE(RuneBook::Lookup(12)->values.empty());
  EXPECT_EQ(AugmentBook::Lookup(1)->modifiers.size(), 1) << "only those of its rarity";
  EXPECT_FALSE(AugmentBook::Lookup(2)) << "it names no type";
}

// Rune 22 has 21 as its source, and 21 has rune 15. The modifiers are looked up along that chain
// to its end, so 22 gives those of 15, while a rune without source or modifiers of its own gives
// none.
TEST_F(SlottedPartsTest, ARuneWithASourceGivesWhatTheFirstOfThemGives) {
  RuneBookData::Rune raw;
  RuneRef copy(21, raw), copyOfCopy(22, raw);
  copy.UpdateAssetsSource(RuneBook::Lookup(15));
  copyOfCopy.UpdateAssetsSource(&copy);
  EXPECT_TRUE(RuneRef(23, raw).modifiers().empty());
  EXPECT_EQ(copyOfCopy.modifiers(), RuneBook::Lookup(15)->modifiers());
}

TEST_F(SlottedPartsTest, OnlySlottedEnchantsCountAndARollChangesThemInPlace) {
  auto owned = Enchants::fromServerObject(Message(R"({"ench0": {"ench8": [0, 55, 77], "ench7": [
    {"ench1": 55, "ench2": 1, "ench3": 3, "ench4": 4, "ench6": [4, 99, 4]}, {"ench1": 56, "ench2": 1, "ench3": 100},
    {"ench1": 77, "ench2": 99}, {"ench2": 1}]}})"));
  // Four rows come in and two stay: 77 names enchant 99, which the book lacks, and the last row
  // has no id of its own. Slot 2 still names 77 and therefore counts as empty.
  ASSERT_EQ(owned->enchants.size(), 2);
  auto held = owned->getSlot(1);
  EXPECT_THAT(owned->getEnchantsEquipped(), ElementsAre(held));
  EXPECT_EQ(owned->getEnchantSlot(held.get()), 1);
  // Only 55 sits in a slot, so the sum is its 3, without the 100 of 56. Its modifiers 4, 99 and 4
  // give two, as 99 is unknown and a repeated one counts again.
  EXPECT_EQ(owned->getStatTotal(0), 3);
  EXPECT_EQ(owned->getGameModifiers().size(), 2);

  owned->OnChange.Add(this, [this] { OnChange(); });
  // Adding an id that is already owned and removing one that isn't are both ignored, and neither
  // may call the listeners.
  owned->addEnchant(std::make_shared<EnchantData>(*held));
  owned->removeEnchant(99);
  EXPECT_EQ(changes, 0);
  EnchantData rolled(55, held->enchantRef, {8, 0, 0});
  rolled.rerolls = 1;
  // The new values are copied into the enchant already owned, found by its id 55. That is why
  // held, taken before the roll, shows power 8 and one reroll afterwards.
  owned->updateEnchant(rolled);
  EXPECT_EQ(std::tuple(held->power(), held->rerolls, changes), std::tuple(8, 1, 1));
}

// Twice 2147483647 is 4294967294, which would wrap to -2 in 32 bits, and twice -2147483648 would
// wrap to 0. Checking the signs is enough to catch both.
TEST_F(SlottedPartsTest, ExtremeStatsOfEnchantsDontOverflowTheirSum) {
  auto owned = Enchants::fromServerObject(Message(R"({"ench0": {"ench8": [1, 2], "ench7": [
    {"ench1": 1, "ench2": 1, "ench3": 2147483647, "ench4": -2147483648, "ench5": 2147483647},
    {"ench1": 2, "ench2": 1, "ench3": 2147483647, "ench4": -2147483648, "ench5": 2147483647}]}})"));
  EXPECT_GT(owned->getStatTotal(0), 0);
  EXPECT_LT(owned->getStatTotal(1), 0);
  EXPECT_GT(owned->getStatTotal(2), 0);
}

TEST_F(SlottedPartsTest, RunesKeepToTheirSlotsWhichRememberThem) {
  auto runes = Runes::fromServerObject(
      Message(R"({"run0": [12, 0, 0, 11, 12], "run1": [{"run2": 3, "run3": [11, 99, 15]}]})"));
  // The message puts rune 12, a minor one, into slots 0 and 4. Slot 0 refuses it and reads 0, slot
  // 4 keeps it.
  EXPECT_EQ(runes->getRuneSlotID(0), 0);
  EXPECT_EQ(runes->getRuneSlotID(4), 12);
  // Slot 3 holds rune 11 and remembers 11, 99 and 15. The unknown 99 is dropped from both lists,
  // and the rune now in the slot is left out of the changeable ones but not out of those for the
  // armory.
  ASSERT_EQ(runes->getChangeableRunes(3).size(), 1);
  EXPECT_EQ(runes->getChangeableRunes(3)[0].id(), 15);
  EXPECT_EQ(runes->getChangeableArmoryRunes(3).size(), 2);
  // Slot 3 remembers rune 15 already, so adding it again reports false. Slot 2 can't be changed
  // until it has something to remember.
  EXPECT_FALSE(runes->addSlotMemory(RuneBook::Lookup(15), 3));
  EXPECT_FALSE(runes->canChangeSlot(2));
  EXPECT_TRUE(runes->addSlotMemory(RuneBook::Lookup(15), 2) && runes->canChangeSlot(2));
}

TEST_F(SlottedPartsTest, AnAugmentGrowsWithTheBoardedCopiesOfItsFamiliar) {
  auto owned = Augments::fromServerObject(Message(R"({"aug0": {"aug4": [
    {"aug1": 1, "aug2": 1, "aug3": [3, 99], "aug8": 7, "aug6": 4}, {"aug1": 2, "aug2": 1, "aug8": -1, "aug6": -1}, {"aug2": 1}]}})"));
  ASSERT_EQ(owned->augments.size(), 2);
  auto claw = owned->getAugment(1);
  auto* familiar = FamiliarBook::Lookup(7);
  EXPECT_THAT(owned->getFamiliarAugmentSlots(familiar),
              ElementsAre(nullptr, nullptr, nullptr, nullptr, claw));
  // The rank follows the boarded copies up to the augmentMax of the rarity, so five copies give
  // rank 3. The modifier has just two ranks, and for a missing one it falls back to the first,
  // hence the value 1 again.
  for (auto [copies, rank, value] : {std::tuple{0, 0, 1}, {1, 1, 2}, {5, 3, 1}}) {  // there is no rank 3
    FamiliarStable stable;
    stable.familiars.emplace_back(*familiar, copies);
    EXPECT_EQ(claw->getRank(&stable), rank);
    EXPECT_EQ(claw->getGameModifiers(rank).at(0)->value, value);
  }

  owned->OnChange.Add(this, [this] { OnChange(); });
  // One message takes the first augment off the familiar and puts the second into the same slot.
  // The objects already owned are updated, so claw sees its own change, and the listeners hear of
  // the whole list once.
  owned->updateAugmentList(AugmentData::listFromServerObject(Message(
      R"({"aug4": [{"aug1": 1, "aug2": 1, "aug8": -1, "aug6": -1}, {"aug1": 2, "aug2": 1, "aug8": 7, "aug6": 4}]})")));
  EXPECT_FALSE(claw->equipped());
  EXPECT_EQ(owned->getFamiliarAugmentSlot(familiar, 4), owned->getAugment(2));
  EXPECT_EQ(changes, 1);
}

}  // namespace
