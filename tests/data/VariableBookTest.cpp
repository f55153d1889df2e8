#include "data/VariableBook.h"

#include <gtest/gtest.h>

#include "battle/model/AbilityBook.h"
#include "character/model/CharacterBase.h"
#include "core/Lookups.h"
#include "data/HeroFacts.h"
#include "data/language/Language.h"
#include "data/records/RecordReader.h"
#include "engine/scene/Loop.h"
#include "items/model/ItemRewardRef.h"
#include "social/model/ChatChannel.h"
#include "store/model/AdgorRef.h"
#include "ui/model/TutorialRef.h"

using namespace stelmaran;

namespace {

const VariableBook& ConvertVariables(const std::string& variables) {
  XMLBook::instance().variableBook =
      RecordReader::Read<VariableBookData>("<data><variables>" + variables + "</variables></data>");
  engine::Routines::Start(&XMLBook::instance(), VariableBook::Init({}));
  engine::Loop::Frame(1 / 60.);
  XMLBook::Clear();
  return VariableBook::Get();
}

TEST(VariableBookTest, ABattleAlwaysMovesOn) {
  for (auto slip : {"", "<battleSpeedMultiplier/>", "<battleSpeedMultiplier>0</battleSpeedMultiplier>",
                    "<battleSpeedMultiplier>-2</battleSpeedMultiplier>"})
    EXPECT_EQ(ConvertVariables(slip).battleSpeedMultiplier, 1) << slip;
}

TEST(VariableBookTest, OutlivesItsDocument) {
  Language::Init("<data><s l='spam'>Spam</s></data>");
  const auto& book = ConvertVariables(R"(
    <friendsMax> 50 </friendsMax><nbpMilliseconds>5000000000</nbpMilliseconds><revUEnabled>1</revUEnabled>
    <tutorialDialogRaid>raid_intro</tutorialDialogRaid><shopQuantities>1,5,10</shopQuantities>
    <battleSpeedMultiplier>1.5</battleSpeedMultiplier><brawlVisible>TRUE</brawlVisible>
    <shopRotationVisible>0</shopRotationVisible><unknown/>
    <chatMuteSeconds>60,abc,3600</chatMuteSeconds><chatMuteReasons>spam,Rude</chatMuteReasons>
    <worldChatChannels><channel id="2" name="Two"/></worldChatChannels>
    <gameResolutions><resolution width="800" height="480"/></gameResolutions>
    <characterBase power="7"><modifiers><modifier type="goldmult" value="0.5"/></modifiers></characterBase>
    <modifiersBase><modifiers><modifier type="expmult" value="1"/></modifiers></modifiersBase>
    <boosters><payment id="starter"/></boosters><tutorialBootyId>12</tutorialBootyId>
    <adgor><item id="1" type="adgor"/><item id="2" type="vipgor"/><item id="3" type="other"/></adgor>
    <tutorials><tutorial type="Rune_Craft" minZone="2"/></tutorials>)");
  EXPECT_EQ(book.friendsMax, 50);
  EXPECT_EQ(book.nbpMilliseconds, 5'000'000'000);
  EXPECT_TRUE(book.revUEnabled);
  EXPECT_EQ(book.tutorialDialogRaid, "raid_intro");
  EXPECT_FALSE(book.tutorialDialogBrawl);
  EXPECT_EQ(book.shopQuantities, (std::vector<std::string>{"1", "5", "10"}));
  EXPECT_EQ(book.battleSpeedMultiplier, 1.5f);
  EXPECT_TRUE(book.brawlVisible);
  EXPECT_FALSE(book.raidVisible);
  EXPECT_FALSE(book.shopRotationVisible);
  EXPECT_EQ(book.chatMuteSeconds, (std::vector{60, 0, 3600}));
  EXPECT_EQ(VariableBook::GetChatMuteSecondsIndex(3600), 2);
  EXPECT_EQ(VariableBook::GetChatMuteSecondsIndex(7), 0);
  EXPECT_EQ(VariableBook::GetChatMuteReason(0), "Spam");
  EXPECT_EQ(VariableBook::GetChatMuteReason(-1) + VariableBook::GetChatMuteReason(2), "");
  EXPECT_EQ(book.worldChatChannels.at(0).name, "Two");
  EXPECT_EQ(book.gameResolutions.at(0), (engine::Vector2{800, 480}));
  EXPECT_EQ(book.characterBase->power, 7);
  EXPECT_EQ(book.characterBase->agility, 1);
  EXPECT_EQ(GameModifier::getTypeTotal(book.characterBase->modifiers, GameModifier::TYPE_GOLD_MULT), 0.5f);
  EXPECT_TRUE(GameModifier::listHasType(book.modifiersBase, GameModifier::TYPE_EXP_MULT));
  EXPECT_EQ(book.paymentsIDNBPZone, std::vector<std::string>{"starter"});
  EXPECT_EQ(book.tutorialBootyId, 12);
  EXPECT_EQ(book.tutorialRunesId, -1);
  EXPECT_EQ(book.adgorRef->vipgorIDs, std::vector{2});
  EXPECT_FALSE(book.adgorRef->IsAdgorConsumable(3));
  EXPECT_EQ(VariableBook::LookUpTutorial("RUNE_craft")->minZone, 2);
  EXPECT_EQ(VariableBook::LookUpTutorial("RUNE_craft")->maxZone, -1);
  EXPECT_EQ(Lookups::Get().gameVariable("friendsMax"), 50);
  EXPECT_EQ(Lookups::Get().gameVariable("nothing"), 0);

  EXPECT_THROW(RecordReader::Read<VariableBookData>("<data><variables><friendsMax/></variables></data>"),
               DataError);
  EXPECT_EQ(ConvertVariables("").friendsMax, 0);
  EXPECT_TRUE(VariableBook::Get().shopRotationVisible);
}

TEST(VariableBookTest, FindsRewards) {
  ConvertVariables(R"(<rewards><item id="9" type="service" link="Spring" rewardType="login" qty="2"/>
    <item id="9" type="service" link="summer" rewardType="LOGIN"/><item id="9" type="service"/></rewards>)");
  auto* spring = VariableBook::GetItemReward("SPRING");
  ASSERT_TRUE(spring);
  EXPECT_EQ(spring->id, 0);
  EXPECT_EQ(spring->itemData.qty(), 2);
  EXPECT_FALSE(spring->isActive());
  EXPECT_EQ(VariableBook::GetItemReward("summer")->id, 1);
  EXPECT_FALSE(VariableBook::GetItemReward(""));
  EXPECT_TRUE(VariableBook::GetItemRewards("SPRING, summer").empty());
  EXPECT_EQ(VariableBook::GetItemRewards("summer,spring").size(), 2u);
  EXPECT_EQ(VariableBook::GetItemRewardsByType(ItemRewardRef::REWARD_TYPE_LOGIN), std::vector{spring});
}

class GameRequirementTest : public testing::Test {
 protected:
  ~GameRequirementTest() override { HeroFacts::Get() = facts; }
  HeroFacts facts = HeroFacts::Get();
};

TEST_F(GameRequirementTest, NamesTheFirstThingThatIsMissing) {
  Language::Init(R"(<data>
    <s l="error_requirement_login">Log in</s><s l="error_requirement_level">Reach level #value1#</s>
    <s l="error_requirement_item_type">Own #value1# #value2#</s><s l="item_type_6_plural_name">familiars</s>
    <s l="error_requirement_complete">Complete #value1#</s><s l="error_requirement_unlock">Unlock #value1#</s>
  </data>)");
  struct Case {
    const char *requirement, *missing;
  };
  auto check = [](const Case& c) {
    VariableBook::Get();
    ConvertVariables(
        fmt::format("<requirements><requirement type='RAID' {}/></requirements>", c.requirement));
    auto text = VariableBook::GetGameRequirement(GameRequirement::TYPE_RAID)->GetRequirementsText();
    EXPECT_EQ(text.value_or("met"), c.missing) << c.requirement;
    EXPECT_EQ(VariableBook::GameRequirementMet(GameRequirement::TYPE_RAID), !text);
  };
  check({"", "Log in"});
  check({"message='Soon'", "Soon"});

  // A hero of level 9 with two familiars. Zone 1 is complete but for node 3; zone 2 is open with its node 5;
  // the rest is locked.
  auto& hero = HeroFacts::Get();
  hero.exists = [] { return true; };
  hero.level = [] { return 9; };
  hero.itemQty = [](int type) { return type == 6 ? 2 : 0; };
  hero.zone = [](int id) -> std::optional<HeroFacts::Place> {
    if (id < 1 || id > 3) return {};
    return HeroFacts::Place{fmt::format("zone {}", id), id < 3, id == 1};
  };
  hero.node = [](int zone, int id) -> std::optional<HeroFacts::Place> {
    if (id < 1 || id > 6) return {};
    return HeroFacts::Place{fmt::format("node {}-{}", zone, id), zone == 2 && id == 5, zone == 1 && id != 3};
  };
  for (const Case& c : {
           Case{"", "met"}, Case{"levelReq='9'", "met"},
           Case{"levelReq='10' zoneCompleteReq='2'", "Reach level <COLOR=green>10</COLOR>"},
           Case{"levelReq='10' message='Later'", "Later"},
           Case{"itemReqType='familiar' itemReqQty='2'", "met"},
           Case{"itemReqType='familiar' itemReqQty='3'",
                "Own <COLOR=green>3</COLOR> <COLOR=green>familiars</COLOR>"},
           Case{"itemReqType='shoe' itemReqQty='3'", "met"}, Case{"zoneCompleteReq='1'", "met"},
           Case{"zoneCompleteReq='2'", "Complete zone 2"},
           Case{"zoneCompleteReq='1' zoneCompleteNodeReq='3'", "Complete node 1-3"},
           Case{"zoneCompleteNodeReq='3'", "Complete node 1-3"},  // of the first zone
           Case{"zoneCompleteReq='99' zoneUnlockReq='3'", "Unlock zone 3"}, Case{"zoneUnlockReq='2'", "met"},
           Case{"zoneUnlockReq='99'", "met"}, Case{"zoneUnlockReq='2' zoneUnlockNodeReq='5'", "met"},
           Case{"zoneUnlockReq='2' zoneUnlockNodeReq='6'", "Unlock node 2-6"},
           Case{"zoneUnlockReq='1' zoneUnlockNodeReq='2'", "met"},  // completed
       })
    check(c);
  EXPECT_FALSE(VariableBook::GameRequirementMet(GameRequirement::TYPE_CHAT, false));
  EXPECT_EQ(GameRequirement::GetTypeName(GameRequirement::TYPE_PEMBROLT), "pembrolt");
  EXPECT_EQ(GameRequirement::GetTypeName(40), "");
}

}  // namespace
