/*
 * Checks when a button of the main screen is there, when it takes a click and when it holds one
 * back, by means of a small subclass that counts the clicks reaching it. The hero's facts are
 * lambdas that read the fixture's level, so a test changes the hero by assigning to a field. The
 * feature opens at level 5 and the hero starts at 4.
 */
#include <gmock/gmock.h>

#include "data/GameRequirement.h"
#include "data/HeroFacts.h"
#include "tests/support/GameStage.h"
#include "ui/framework/MainUIButton.h"
#include "ui/framework/WindowGenerator.h"

using namespace stelmaran;
using namespace engine;

namespace {

class RaidTile : public MainUIButton {
 public:
  void DoClick() override { ++clicks; }
  int clicks = 0;
  COMPONENT(RaidTile, MainUIButton)
};

struct MainUIButtonTest : GameStage {
  void SetUp() override {
    GameStage::SetUp();
    HeroFacts::Get().exists = [] { return true; };
    HeroFacts::Get().level = [this] { return level; };
    raw.type = "raid";
    raw.levelReq = 5;
  }
  void TearDown() override {
    // The facts are global and their lambda holds this fixture, so the copy taken at construction
    // goes back before the fixture is gone.
    HeroFacts::Get() = facts;
    GameStage::TearDown();
  }
  RaidTile* Make(const char* more = "") {
    auto* tile =
        Open<RaidTile>(fmt::format("<button class='RaidTile' type='3' buttonTxt='label' {}/>", more));
    tile->LoadDetails("Raids", requirement());
    Frame();
    return tile;
  }
  const GameRequirement* requirement() {
    if (!kept) kept = std::make_unique<GameRequirement>(raw);
    return kept.get();
  }

  HeroFacts facts = HeroFacts::Get();
  VariableBookData::Requirement raw;
  std::unique_ptr<GameRequirement> kept;
  int level = 4;
};

TEST_F(MainUIButtonTest, IsThereOnceItsFeatureIsOpen) {
  auto* tile = Make();
  EXPECT_FALSE(tile->object()->activeSelf());
  level = 5;
  tile->DoUpdate();
  EXPECT_TRUE(tile->object()->activeSelf());
  level = 4;
  EXPECT_TRUE(Make("hasRequirementException='true'")->object()->activeSelf());
}

TEST_F(MainUIButtonTest, AClickOnALockedFeatureSaysWhatIsMissing) {
  level = 5;
  auto* tile = Make();
  Click(tile->object());
  EXPECT_EQ(tile->clicks, 1);
  level = 4;  // before the next refresh
  // The tile has not been refreshed since the level fell, so the click itself has to look at the
  // requirement again: the count stays 1 and a dialog opens instead.
  Click(tile->object());
  EXPECT_EQ(tile->clicks, 1);
  EXPECT_EQ(windows->dialogCount(), 1);
}

TEST_F(MainUIButtonTest, KeysOfTheWindowInFrontHoldClicksBack) {
  level = 5;
  auto* tile = Make();
  Input::KeyDown("Space");
  Click(tile->object());
  Input::KeyUp("Space");
  EXPECT_EQ(tile->clicks, 0);
  Click(tile->object());
  EXPECT_EQ(tile->clicks, 1);
}

}  // namespace
