/*
 * Checks how the team window lets the hero set out, with or without a chosen set of gear.
 * Accepting sends a request, and the callback given to NewTeamWindow notes the set's id in sets;
 * with a set chosen, that waits for the server's answer. The tests press buttons by name, choose a
 * set through the armory window's event and reply through Answer.
 */
#include "dungeon/team/TeamWindow.h"

#include "character/armory/TeammateArmoryWindow.h"
#include "character/model/Character.h"
#include "dungeon/team/TeamList.h"
#include "items/model/armory/Armory.h"
#include "net/areas/CharacterDALC.h"
#include "tests/samples/HeroScreens.h"
#include "tests/support/GameStage.h"
#include "tests/support/SentRequests.h"

using namespace stelmaran;
using namespace ServerConstants;

namespace {

struct TeamWindowTest : GameStage {
  void SetUp() override {
    GameStage::SetUp();
    AddIdleMain();
    GameData::instance().Init();
    hero = &PlayVeteran();
    // With one slot and a team of one, the hero alone is enough to accept.
    const TeamRules rules{.slots = 1, .size = 1};
    window = windows->NewTeamWindow(TeamPurpose{TeamData::TYPE_PVE, rules}, [this](const TeamData& team) {
      sets.push_back(team.members()[0].armoryID);
    });
    Settle();
  }
  // Gives the action of the request that the click caused, or -1 if it sent none.
  int Press(std::string_view button) {
    return sent.By([&] { window->object()->FindBelow(button)->Get<engine::Button>()->Click(); }).action;
  }
  static void Answer(const ServerObject& reply) {
    CharacterDALC::instance().dispatch(CharacterDALC::DO_CHARACTER_EQUIPMENT_GLOBAL_SAVE, reply);
  }

  SentRequests sent;
  Character* hero = nullptr;
  engine::Ref<TeamWindow> window;
  std::vector<int64_t> sets;  // of the hero, each time that the opener is told to go on
};

TEST_F(TeamWindowTest, TheHeroGoesOnceTheServerHasAnsweredAboutHisGear) {
  EXPECT_EQ(Press("acceptBtn"), CharacterDALC::SAVE_TEAM);
  EXPECT_EQ(Press("acceptBtn"), -1) << "once is enough";
  Pass(1.1);
  // Without a chosen set the id is -1, and the team goes on without any Answer.
  EXPECT_EQ(sets, std::vector<int64_t>{-1});

  const auto& starlight = *hero->armory->armoryEquipmentSlots[1];
  Press("armoryBtn");
  windows->GetDialogByClass<TeammateArmoryWindow>()->ARMORY_TEAMMATE_SELECT.Raise(starlight.id);
  // An error and a success must both let the team go, and neither before the answer is there.
  // After the pause the button can be pressed again.
  for (const ServerObject& reply : {ServerObject{{ERROR_CODE, 1}}, ServerObject()}) {
    sets.clear();
    EXPECT_EQ(Press("acceptBtn"), CharacterDALC::DO_CHARACTER_EQUIPMENT_GLOBAL_SAVE);
    EXPECT_TRUE(sets.empty());
    Answer(reply);
    EXPECT_EQ(sets, std::vector{starlight.id});
    Pass(1.1);
  }
  EXPECT_EQ(hero->rerunArmoryID, starlight.id);
  EXPECT_EQ(hero->equipment->getEquipmentSlot(0)->id, 13);
}

TEST_F(TeamWindowTest, TheHeroIsSeenInAChosenSetOnlyWhileItsTeamIsFormed) {
  // Reads the hero's character data, built afresh at each call, so it shows whether the chosen set
  // is applied at that moment.
  auto weapon = [this] { return hero->toCharacterData()->equipment()->getEquipmentSlot(0)->id; };
  int worn = weapon();
  Press("armoryBtn");
  windows->GetDialogByClass<TeammateArmoryWindow>()->ARMORY_TEAMMATE_SELECT.Raise(
      hero->armory->armoryEquipmentSlots[1]->id);
  EXPECT_NE(weapon(), worn);
  // Nothing was accepted, so the choice has to be undone when the window goes.
  windows->ClearAllWindows({.chat = true});  // as a fight does
  EXPECT_EQ(weapon(), worn);
}

}  // namespace
