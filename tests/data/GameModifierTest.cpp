#include "data/GameModifier.h"

#include <gtest/gtest.h>

#include "battle/model/BattleConditionRef.h"
#include "battle/model/BattleTriggerRef.h"
#include "data/language/Language.h"
#include "data/records/GameModifierData.h"
#include "tests/data/ReadRecord.h"

using namespace stelmaran;

namespace {

struct Carrier {
  const GameModifiersData* modifiers;
  RawList<GameModifierData> lstModifier;
  MEMBERS(Carrier, modifiers, lstModifier)
};

// What a record that carries modifiers gives: its single ones, then its block.
GameModifiers Read(const std::string& xml) {
  auto carrier = ReadRecord<Carrier>("<data>" + xml + "</data>");
  return GameModifier::GetGameModifierFromData(carrier->modifiers, carrier->lstModifier);
}

TEST(GameModifierTest, WritesValues) {
  struct Case {
    int type;
    float value;
    bool colored, identifier;
    const char* text;
  };
  for (auto& c :
       {Case{GameModifier::TYPE_GOLD_MULT, 0.05f, false, true, "+5"},
        Case{GameModifier::TYPE_BLOCK_CHANCE, 5, true, true, "+^5^"},
        Case{GameModifier::TYPE_DAMAGE_RECEIVE_BONUS, -0.1f, false, true, "+10"},
        Case{GameModifier::TYPE_DAMAGE_RECEIVE_BONUS, 0.1f, false, true, "-10"},
        Case{GameModifier::TYPE_HEAL_RECEIVE_BONUS, 0.1f, false, true, "-10"},
        Case{GameModifier::TYPE_ENERGY_MAX, -2, false, true, "-2"},
        Case{GameModifier::TYPE_ENERGY_MAX, 1234.5678f, false, false, "1,234.57"},
        Case{GameModifier::TYPE_NONE, 0.125f, false, false, "0.13"}, Case{4711, 2, false, false, "2"}})
    EXPECT_EQ(GameModifier::getTypeValueString(c.type, c.value, c.colored, c.identifier), c.text) << c.type;
}

TEST(GameModifierTest, DescribesItself) {
  Language::Init(
      R"(<data><s l="modifier_8_short_desc">#value1#% gold</s><s l="modifier_22_short_desc" t="#value1# rolls"/>
    <s l="modifier_22_long_desc">#value1# more rolls</s><s l="modifier_24_long_desc">#value1# targets</s>
    <s l="own">Shines</s></data>)");
  EXPECT_EQ(GameModifier::getTypeDescriptionShort(8, 0.1f, false), "+10% gold");
  EXPECT_EQ(GameModifier::getTypeDescriptionShort(22, 2, false), "2 rolls");
  EXPECT_EQ(GameModifier::getTypeDescriptionLong(22, 2, false), "2 more rolls");
  EXPECT_EQ(GameModifier::getTypeDescriptionLong(24, 2, false), "+2 targets");
  auto list = Read(R"(<modifier type="goldmult" value="0.1"/><modifier type="goldmult" desc="own"/>)");
  EXPECT_EQ(list[0]->GetTileDesc(), "+<COLOR=green>10</COLOR>% gold");
  EXPECT_EQ(list[1]->GetTileDesc(), "Shines");
}

TEST(GameModifierTest, OutlivesItsRecord) {
  auto list = Read(R"(
    <modifiers><modifier id="3" type="GoldMult" value="0.5" values="a,b,,c" tooltip="false"/></modifiers>
    <modifier id="1" type="GOLDMULT" value="0.25" values=""/>
    <modifier id="2" type="polish" value="9">
      <trigger perc="15"/>
      <condition type="mainhandelementaltype" value="fire"><modifier type="firedamage" value="0.3"/></condition>
      <condition><perc>40</perc></condition>
    </modifier>)");
  ASSERT_EQ(list.size(), 3u);
  EXPECT_EQ(list[2]->id, 3);
  EXPECT_EQ(list[2]->values, (std::vector<std::string>{"a", "b", "", "c"}));
  EXPECT_FALSE(list[2]->tooltip);
  EXPECT_TRUE(list[2]->tooltipFull);
  EXPECT_TRUE(list[0]->values.empty());
  EXPECT_EQ(GameModifier::getTypeTotal(list, GameModifier::TYPE_GOLD_MULT), 0.75f);
  EXPECT_EQ(GameModifier::getTypeTotal(list, GameModifier::TYPE_NONE), 9);
  EXPECT_FALSE(GameModifier::listHasType(list, GameModifier::TYPE_FIRE_DAMAGE));
  EXPECT_EQ(GameModifier::getFirstTriggers(list)->front().perc, 15);
  const auto& conditions = *GameModifier::getFirstConditions(list);
  EXPECT_EQ(conditions[0].perc, 100);
  EXPECT_EQ(conditions[0].type, BattleConditionRef::TYPE_MAINHANDELEMENTAL_TYPE);
  EXPECT_EQ(conditions[1].perc, 40);
  EXPECT_EQ(GameModifier::getFirstConditionModifierValues(list), std::vector<std::string>{"30"});
}

}  // namespace
