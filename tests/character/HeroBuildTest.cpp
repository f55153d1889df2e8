/*
 * Checks how a hero's stats, modifiers and abilities are put together from his parts. The suite
 * fills small books once, and the tests hand chosen parts to a HeroBuild, which points at them
 * without owning them, and compare the results as plain lists in which order counts. Later tests
 * reach the same sums through Character, for himself, for other gear and for an armory loadout.
 * The last one covers the helpers that give a remainder to one stat.
 */
#include "character/model/HeroBuild.h"

#include <gmock/gmock.h>

#include "battle/model/AbilityBook.h"
#include "battle/model/AbilityRef.h"
#include "character/model/Character.h"
#include "character/model/others/CharacterData.h"
#include "character/model/slots/Enchants.h"
#include "character/model/slots/Runes.h"
#include "companions/model/Mounts.h"
#include "data/records/EnchantBookData.h"
#include "items/model/armory/Armory.h"
#include "items/model/equipment/EquipmentBook.h"
#include "items/model/goods/ConsumableBook.h"
#include "items/model/goods/ConsumableModifierData.h"
#include "tests/support/ConvertBook.h"
#include "tests/support/GameVariables.h"

using namespace stelmaran;
using testing::ElementsAre;

namespace {

// What each part grants carries its own value, so a list of modifiers tells where they came from.
struct HeroBuildTest : testing::Test {
  // Runs before a fixture object is made, which the Lookup calls in the member initialisers need.
  // Abilities are loaded first, since the later books name them by link.
  static void SetUpTestSuite() {
    Convert<&Books::abilityBook>(AbilityBook::Init, R"(<data>
      <ability link="punch"/><ability link="slash"/><ability link="light"/><ability link="ram"/>
      <abilities link="default" links="punch"/><abilities link="sword" links="slash"/>
      <abilities link="rune" links="light"/><abilities link="yak" links="ram"/></data>)");
    // Values tell the sources apart: 1 is the general base, 2 the character's, 3 the weapon, 4 and
    // 5 the runes, 6 the mount, 7 the enchant and 8 the consumable. 68, 69 and 70 are the doubling
    // runes themselves.
    SetGameVariables(R"(<abilitiesDefault>default</abilitiesDefault>
      <characterBase power="6" stamina="6" agility="6"><modifiers><modifier type="none" value="2"/></modifiers></characterBase>
      <modifiersBase><modifiers><modifier type="none" value="1"/></modifiers></modifiersBase>)");
    // Weapon 3 has no abilities of its own. Ring 4 grants some while the weapon is fiery, and it
    // is also a whole set, whose bonus starts at one piece.
    Convert<&Books::equipmentBookData>(EquipmentBook::Init, R"(<data>
      <equipment id="1" type="mainhand" power="3" abilities="sword"><modifiers><modifier type="none" value="3"/></modifiers></equipment>
      <equipment id="2" type="body" power="10" stamina="1"/>
      <equipment id="3" type="mainhand" elemental="fire"/><equipment id="4" type="ring"><modifier type="none" value="0">
        <condition type="mainhandelementaltype" value="fire" abilities="sword"/></modifier></equipment>
      <equipmentset id="1"><equipment id="4"/><bonus count="1" abilities="default"/></equipmentset></data>)");
    Convert<&Books::mountBook>(MountBook::Init, R"(<data><rarities><rarity link="common">
      <rank id="0"><tier id="1" stats="10"/><tier id="2" stats="20"/></rank></rarity></rarities>
      <mounts><mount id="1" rarity="common" abilities="yak"><modifier type="none" value="6"/></mount></mounts></data>)");
    Convert<&Books::runeBookData>(RuneBook::Init, R"(<data>
      <rune id="1" type="major" abilities="rune"><modifier type="none" value="4"/></rune>
      <rune id="2" type="minor"><modifier type="none" value="5"/></rune>
      <rune id="3" type="major"><modifier type="doublerune" value="68"/></rune>
      <rune id="4" type="major"><modifier type="doublemount" value="70"/></rune>
      <rune id="5" type="major"><modifier type="doubleenchant" value="69"/></rune></data>)");
    Convert<&Books::enchantBookData>(EnchantBook::Init, R"(<data><enchants><enchant id="1"/></enchants>
      <modifiers><modifier id="1"><modifier type="none" value="7"/></modifier></modifiers></data>)");
    Convert<&Books::consumableBook>(ConsumableBook::Init, R"(<data>
      <consumable id="1" type="modifiers"><modifier type="none" value="8"/></consumable></data>)");
  }
  static std::vector<int> Values(const GameModifiers& modifiers) {
    std::vector<int> values;
    for (auto& modifier : modifiers) values.push_back(int(modifier->value));
    return values;
  }
  static std::vector<std::string> Links(const AbilityBook::Abilities& abilities) {
    std::vector<std::string> links;
    for (auto* ability : abilities) links.push_back(ability->link);
    return links;
  }
  // Majors fill slots 0 to 3 in the order given, and rune 2, the minor one, goes to slot 4. No
  // more than four majors may be passed.
  static std::shared_ptr<Runes> Slotted(std::vector<int> ids) {
    auto runes = std::make_shared<Runes>();
    const int majors[] = {0, 1, 2, 3};
    int major = 0;
    for (int id : ids) runes->setRuneSlot(RuneBook::Lookup(id), id == 2 ? 4 : majors[major++]);
    return runes;
  }

  // Slot 3 is present but null, so sums and lists have to step over an empty slot.
  Equipment worn{{{0, EquipmentBook::Lookup(1)}, {3, nullptr}}};
  MountData yak{5, MountBook::Lookup(1), {0.5f, 0.25f, 0.25f}};
  Enchants enchants{{0, 7},
                    {std::make_shared<EnchantData>(7, EnchantBook::Lookup(1), CharacterStats{1, 2, 3},
                                                   EnchantBook::lookupModifiers({1}))}};
};

TEST_F(HeroBuildTest, AddsUpWhatEachPartGives) {
  HeroBuild build{{10, 0, 1}, 1};
  EXPECT_EQ(build.getTotalStat(0), 16);
  build.equipment = &worn, build.enchants = &enchants, build.mount = &yak;
  EXPECT_EQ(build.getTotalStat(0), 16 + 3 + 1 + 6) << "the mount's 10 make 5, 2 and 2, and the rest is power";
  EXPECT_EQ(build.getTotalStat(1), 6 + 2 + 2);
  // The stats are 0 to 2; an index beyond them gives 0.
  EXPECT_EQ(build.getTotalStat(3), 0);
  // Tier 2 gives 20, which splits into 10, 5 and 5 without a rest.
  build.tier = 2;
  EXPECT_EQ(build.getTotalStat(0), 16 + 3 + 1 + 10);
}

TEST_F(HeroBuildTest, GathersModifiersAndDoublesWhatIsDoubled) {
  // Doubled parts are listed again at the end. Rune 3 repeats the majors 4 and 68, itself
  // included, but not the minor 5. With runes 5 and 4 the mount's 6 comes back before the
  // enchant's 7, although the enchant rune is slotted first.
  for (auto& [runes, values] : std::vector<std::pair<std::vector<int>, std::vector<int>>>{
           {{1, 2}, {1, 2, 3, 4, 5, 6, 7}},
           {{1, 2, 3}, {1, 2, 3, 4, 68, 5, 6, 7, 4, 68}},
           {{4}, {1, 2, 3, 70, 6, 7, 6}},
           {{5, 4}, {1, 2, 3, 69, 70, 6, 7, 6, 7}}}) {
    auto slotted = Slotted(runes);
    EXPECT_EQ(Values(HeroBuild{{}, 1, &worn, slotted.get(), &enchants, &yak}.getModifiers()), values);
  }
  EXPECT_THAT(Values(HeroBuild().getModifiers()), ElementsAre(1, 2));
}

TEST_F(HeroBuildTest, PunchesWithoutAWeapon) {
  auto runes = Slotted({1, 2});
  // The weapon's abilities take the place of the default ones, and those of rune and mount follow.
  EXPECT_THAT(Links(HeroBuild{{}, 1, &worn, runes.get(), nullptr, &yak}.getAbilities()),
              ElementsAre("slash", "light", "ram"));
  EXPECT_THAT(Links(HeroBuild{{}, 1, nullptr, runes.get()}.getAbilities()), ElementsAre("punch", "light"));
}

TEST_F(HeroBuildTest, ListsAbilitiesOfSetsAndConditionsLast) {
  auto runes = Slotted({1});
  Equipment burning{{{0, EquipmentBook::Lookup(3)}, {5, EquipmentBook::Lookup(4)}}};
  HeroBuild build{{}, 1, &burning, runes.get(), nullptr, &yak};
  // The first punch is the default, as the weapon brings nothing, and the second is the set's
  // bonus: duplicates are kept. The ring's condition adds slash after the mount.
  EXPECT_THAT(Links(build.getAbilities()), ElementsAre("punch", "light", "punch", "ram", "slash"));
  // The build points at burning, so the next call sees the change: without a fiery weapon the
  // condition fails and slash is gone.
  burning.setEquipmentSlot(nullptr, 0);
  EXPECT_THAT(Links(build.getAbilities()), ElementsAre("punch", "light", "punch", "ram"));
}

TEST_F(HeroBuildTest, CountsBoostsWhileTheyRun) {
  Character hero;
  auto boost = [](int milliseconds) {
    return std::make_shared<const ConsumableModifierData>(ConsumableBook::Lookup(1), milliseconds);
  };
  // The first boost has no time left, so a single 8 is expected. The snapshot leaves out even the
  // running one.
  hero.consumableModifiers = {boost(0), boost(60'000)};
  EXPECT_THAT(Values(hero.getModifiers()), ElementsAre(1, 2, 8));
  EXPECT_THAT(Values(hero.toCharacterData()->getModifiers()), ElementsAre(1, 2));
}

TEST_F(HeroBuildTest, ComparesOtherGear) {
  Character hero;
  hero.equipment = std::make_shared<Equipment>(worn.equipmentSlots());
  hero.mounts = std::make_shared<Mounts>(0, nullptr, Mounts::List{std::make_shared<MountData>(yak)});
  hero.enchants = std::make_shared<Enchants>(enchants);
  // The equipped uid is 0, so the yak he owns adds nothing.
  EXPECT_EQ(hero.getTotalPower(), 6 + 3 + 1);
  // The given gear replaces the weapon, while his enchant still counts.
  EXPECT_EQ(hero.getTotalPowerForEquipment(Equipment({{3, EquipmentBook::Lookup(2)}})), 6 + 10 + 1);
  ArmoryEquipment loadout;
  loadout.armorySlots = {{3, EquipmentBook::Lookup(2)}};
  // A loadout counts its own enchants, here none, so the 1 is missing.
  EXPECT_EQ(hero.getArmoryTotalPower(loadout), 6 + 10);
  loadout.mount = 5;
  EXPECT_EQ(hero.getArmoryTotalPower(loadout), 6 + 10 + 6);
}

TEST(CharacterStatsTest, GiveTheirRestToTheHighest) {
  // With a tie for the highest the first stat takes the change, even in 3, 5, 5, where it is the
  // lowest. A single highest stat takes it otherwise, also when it is negative: 4 - 3 = 1.
  for (auto [stats, change, then] : {std::tuple{CharacterStats{5, 5, 3}, 2, CharacterStats{7, 5, 3}},
                                     {{3, 5, 5}, 2, {5, 5, 5}},
                                     {{2, 9, 4}, 2, {2, 11, 4}},
                                     {{1, 2, 4}, -3, {1, 2, 1}}}) {
    auto changed = stats;
    changed.adjustHighestStat(change);
    EXPECT_EQ(changed, then);
  }
  CharacterStats stats{5, 10, 3};
  // The sum is 18, so the 2 missing to 20 go to the highest stat.
  stats.balance(20);
  EXPECT_EQ(stats, (CharacterStats{5, 12, 3}));
}

}  // namespace
