/*
 * Loads small XML documents into the ability book and checks how records are numbered, linked,
 * defaulted and turned into costs, ranges and texts. Load fills the book from a string, and Action
 * does so for a single action and returns it. The book is shared state, so a test loads its own
 * records before looking anything up.
 */
#include "battle/model/AbilityBook.h"

#include <gmock/gmock.h>

#include "battle/model/AbilityPositionRef.h"
#include "battle/model/AbilityRef.h"
#include "battle/model/AbilityTarget.h"
#include "data/language/Language.h"
#include "tests/support/ConvertBook.h"
#include "tests/support/GameVariables.h"

using namespace stelmaran;
using testing::ElementsAre;

namespace {

void Load(const std::string& records) {
  Convert<&Books::abilityBook>(AbilityBook::Init, ("<data>" + records + "</data>").c_str());
}

// Returns a copy, so the result doesn't hang on the book, which the next call fills anew.
AbilityActionRef Action(const std::string& attributes) {
  Load("<ability link='it'><action " + attributes + "/></ability>");
  return AbilityBook::LookupLink("it")->actions[0];
}

TEST(AbilityBookTest, CountsAsTheServerDoes) {
  Load(R"(
    <position id="1" link="melee" type="targetFront" offset="-60,0.5" startAnimation="walk"/>
    <ability link="Slash" position="melee"><action type="healthchange"/><action type="meterchange"/></ability>
    <ability link="Slash"><action type="skipturn"/></ability>
    <ability link="heal" position="Melee"><action type="shieldset"/></ability>
    <abilities link="sword" links="Slash,heal, heal,slash"/><abilities link="sword" links=""/>)");
  auto *slash = AbilityBook::LookupLink("Slash"), *heal = AbilityBook::LookupLink("heal");
  ASSERT_TRUE(slash && heal);
  EXPECT_FALSE(AbilityBook::LookupLink("slash")) << "links are exact";
  // Ids are places in the document, so the second Slash takes id 1 and heal gets 2. Id 1 still
  // leads to the first Slash, while 3 and -1 are left out.
  EXPECT_THAT(AbilityBook::LookupIDs({0, 1, 2, 3, -1}), ElementsAre(slash, slash, heal));
  EXPECT_EQ(heal->id, 2);
  EXPECT_EQ(AbilityBook::LookupAction(1)->type, AbilityActionRef::TYPE_METER_CHANGE);
  // Actions are numbered through the whole book: Slash has 0 and 1, heal has 2. The skipturn of
  // the repeated Slash takes no number.
  EXPECT_EQ(AbilityBook::LookupAction(2), &heal->actions[0]) << "the second slash has no actions of its own";
  EXPECT_FALSE(AbilityBook::LookupAction(3) || AbilityBook::LookupAction(-1));
  // " heal" and "slash" add nothing to the list, and the second, empty entry for sword doesn't
  // replace the first.
  EXPECT_THAT(AbilityBook::LookupAbilities("sword"), ElementsAre(slash, heal));
  EXPECT_THAT(AbilityBook::LookupAbilities("bow"), testing::IsEmpty());

  ASSERT_TRUE(slash->position);
  // "Melee" is not "melee", so heal is left without a position.
  EXPECT_FALSE(heal->position);
  EXPECT_EQ(slash->position->type, AbilityPositionRef::POSITION_TARGET_FRONT);
  EXPECT_EQ(slash->position->offset, engine::Vector2(-60, 0.5f));
}

TEST(AbilityBookTest, ReadsWhatIsLeftOut) {
  Load(
      "<ability link='plain'><action/></ability>"
      "<ability link='full' select='SelectTeam' selectDead='TRUE' selectAlive='1' uses='2'/>");
  auto *plain = AbilityBook::LookupLink("plain"), *full = AbilityBook::LookupLink("full");
  // Left out, selectAlive is true and selectDead false. Written out, "TRUE" is true but "1" is
  // not, which turns selectAlive off in the second ability.
  EXPECT_TRUE(plain->selectAlive && !plain->selectDead && plain->select == AbilityTarget::TYPE_NONE);
  EXPECT_TRUE(!full->selectAlive && full->selectDead && full->select == AbilityTarget::TYPE_SELECT_TEAM);
  const auto& action = plain->actions[0];
  EXPECT_EQ(action.spread, 0.1f);
  EXPECT_EQ(action.duration, 0.05f);
  EXPECT_EQ(Action("spread='0' duration='1.5' projectileSource='pet' projectileOffset='4'").projectileSource,
            8);
}

// Unknown words fall back to 0 and unreadable offsets to the zero vector. The records themselves
// stay, and so does the link between them.
TEST(AbilityBookTest, OutlivesSlipsOfThePen) {
  Load(R"(<position link="there" type="moon" offset="a,b"/>
    <ability link="odd" position="there" select="cats"><action type="tickle" projectileOffset="1.5"/></ability>)");
  auto* odd = AbilityBook::LookupLink("odd");
  ASSERT_TRUE(odd && odd->position);
  EXPECT_TRUE(odd->select == 0 && odd->position->type == 0 && odd->actions[0].type == 0);
  EXPECT_EQ(odd->position->offset, engine::Vector2());
  EXPECT_EQ(odd->actions[0].projectileOffset, engine::Vector2());
}

TEST(AbilityRefTest, CostsPartOfTheMeter) {
  SetGameVariables("<battleMeterMax>100</battleMeterMax>");
  // The cost is the share of battleMeterMax, held between 0 and twice the maximum: 3 costs 200,
  // like 2. Halves go to the even number, so 12.5 becomes 12 and 37.5 becomes 38.
  for (auto [meter, cost] :
       {std::pair{"0", 0}, {"0.25", 25}, {"0.125", 12}, {"0.375", 38}, {"2", 200}, {"3", 200}, {"-1", 0}}) {
    Load(fmt::format("<ability link='it' meter='{}'/>", meter));
    EXPECT_EQ(AbilityBook::Lookup(0)->meterCost(), cost) << meter;
  }
}

// The value is a percentage of the power: 100 of 50 is 50, and the default spread of 0.1 takes 5
// off and adds 5. With true the sign is dropped, with false min is the lower number, -55.
TEST(AbilityActionRefTest, TellsItsRangeWithoutSign) {
  struct {
    const char* action;
    float min, max;
  } cases[] = {{"value='100'", 45, 55},
               {"value='100' spread='0'", 50, 50},
               {"value='-100'", 45, 55},
               {"value='0'", 0, 0}};
  for (auto& c : cases) {
    auto [min, max] = Action(c.action).getTotalValueRange(50, true);
    EXPECT_EQ(min, c.min) << c.action;
    EXPECT_EQ(max, c.max) << c.action;
  }
  auto exact = Action("value='-100'").getTotalValueRange(50, false);
  EXPECT_TRUE(exact.min == -55 && exact.max == -45);
  // 0.5 percent of 1 is raised to 1, whereas a value of 0 gives -1.
  EXPECT_EQ(Action("value='0.5'").getValueTotal(1), 1);
  EXPECT_EQ(Action("value='0'").getValueTotal(1), -1);
}

TEST(AbilityActionRefTest, NamesStacks) {
  using A = AbilityActionRef;
  EXPECT_EQ(A::getStackLabel(A::STACK_TYPE_SHOCK, A::STACK_STATUS_ADDED), "stack_ability_shock_stack_added");
  EXPECT_EQ(A::getStackLabel(A::STACK_TYPE_BLINDED, A::STACK_STATUS_CONSUMED),
            "stack_ability_blinded_stack_consumed");
  // A type without a name gives an empty label, not a partly built one.
  EXPECT_EQ(A::getStackLabel(8, A::STACK_STATUS_ADDED), "");
}

TEST(AbilityRefTest, DescribesItself) {
  Language::Init(
      "<data><s l='d'>Hits for #value1#.</s><s l='n'>Slash</s><s l='ability_meter_short_name'>SP</s></data>");
  Load(
      "<ability link='it' name='n' desc='d' meter='0.5'><action value='100'/></ability><ability link='b' "
      "desc='d'/>");
  // 45-55 is value 100 at power 50 with the default spread. The colon follows the name, or the
  // cost in SP when that is asked for.
  EXPECT_EQ(AbilityBook::Lookup(0)->getTooltipText(50),
            "<color=#FFFF00>Slash:</color><br>Hits for <COLOR=green>45-55</COLOR>.");
  EXPECT_EQ(AbilityBook::Lookup(0)->getTooltipText(50, true),
            "<color=#FFFF00>Slash</color> (<COLOR=green>2</COLOR> SP):<br>Hits for "
            "<COLOR=green>45-55</COLOR>.");
  // Without a name there is no heading, and without an action to fill it the placeholder stays in
  // the text.
  EXPECT_EQ(AbilityBook::Lookup(1)->getTooltipText(50), "Hits for #value1#.");
}

}  // namespace
