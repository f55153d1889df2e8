/*
 * Plays a short dialog of two frames and checks how it advances, how it ends and where its texts
 * lie. SetUp reads the record into raw, and talk refers to its first dialog. Play opens the popup,
 * counts its CLEAR events in ended and lets one frame pass, so the texts can be looked up on the
 * canvas at once. A test then acts on the popup, passes a frame where needed and looks again.
 */
#include <gmock/gmock.h>

#include "tests/data/ReadRecord.h"
#include "tests/support/GameStage.h"
#include "ui/framework/WindowGenerator.h"
#include "ui/framework/story/DialogPopup.h"
#include "world/town/InstanceInterface.h"

using namespace stelmaran;
using namespace engine;

namespace {

struct DialogTest : GameStage, Mortal {
  void SetUp() override {
    GameStage::SetUp();
    raw = ReadRecord<DialogBookData>(R"(<data><dialog link="talk">
      <frame position="Left" name="Mara" textOffset="100"><content link="one"/><content link="two"/></frame>
      <frame position="right" textOffset="100" textBG="true"><content link="three"/></frame></dialog>
      <dialog link="silence"/></data>)");
    talk = std::make_unique<DialogRef>(raw->lstDialog[0]);
  }
  DialogPopup* Play() {
    auto* popup = windows->NewDialogPopup(*talk, StoryTelling{.showPembButton = true, .setSeen = false});
    popup->CLEAR.Add(this, [this](auto*) { ++ended; });
    Frame();
    return popup;
  }
  // Gives "" for a missing object as well as for an inactive one, so an expected "" means that
  // nothing is seen, not that the object is gone.
  std::string Shown(std::string_view text) const {
    auto* object = canvas->FindBelow(text);
    return object && object->active() ? object->Get<Text>()->text : "";
  }
  void Tap() { Click(canvas->FindBelow("contentTxt")); }

  // Declared before talk and therefore destroyed after it, as talk is built from one of its
  // elements.
  std::shared_ptr<const DialogBookData> raw;
  std::unique_ptr<DialogRef> talk;
  int ended = 0;
};

TEST_F(DialogTest, TapsAndTheBackKeyGoOnToTheEnd) {
  auto* popup = Play();
  EXPECT_THAT(Shown("nameTxt"), testing::HasSubstr("Mara"));
  EXPECT_EQ(Shown("contentTxt"), "one\n");
  Tap();
  EXPECT_EQ(Shown("contentTxt"), "two\n");
  EXPECT_TRUE(popup->DoBack());
  Frame();
  EXPECT_EQ(Shown("contentTxt"), "three\n");
  EXPECT_EQ(Shown("nameTxt"), "") << "nobody's words";
  EXPECT_EQ(std::exchange(ended, 0), 0);
  Tap();
  EXPECT_EQ(ended, 1);
  EXPECT_EQ(windows->dialogCount(), 0);
}

// Whoever waits for the end hears of one that the player has chosen.
TEST_F(DialogTest, EndsOnceHoweverItGoesAndGivesTheTileBack) {
  Object* hud = Layout::Open(InstanceInterface::LAYOUT, canvas);
  Ref tile = hud->FindBelow("pembroltTile");
  // The flag says whether the player chose this end; as a number it is the expected count of CLEAR
  // events, 1 or 0.
  std::pair<bool, std::function<void(DialogPopup*)>> ways[] = {
      {true, [](auto* popup) { popup->DoSkip(); }},
      {true, [](auto* popup) { Click(popup->closeBtn->object()); }},
      {false, [](auto* popup) { popup->CloseWithoutConfirmation(); }},
      {false, [](auto* popup) { popup->object()->Destroy(); }},
  };
  for (auto& [chosen, leave] : ways) {
    auto* popup = Play();
    EXPECT_EQ(tile->parent(), popup->object());
    leave(popup);
    Frame();
    // An assertion, since the next line dereferences the tile: had it been destroyed along with
    // the popup, the Ref would be empty.
    ASSERT_TRUE(tile && tile->active());
    EXPECT_EQ(tile->parent(), hud->child("placeholderButtonsRightTop")->child(0));
    EXPECT_EQ(std::exchange(ended, 0), int(chosen));
    EXPECT_EQ(windows->dialogCount(), 0);
  }
}

TEST_F(DialogTest, NobodyWaitsForADialogWithoutFrames) {
  EXPECT_EQ(windows->NewDialogPopup(DialogRef(raw->lstDialog[1]), StoryTelling{.setSeen = false}), nullptr);
  EXPECT_EQ(windows->dialogCount(), 0);
}

TEST_F(DialogTest, TheTextLeavesRoomToTheSpeaker) {
  auto* popup = Play();
  Object* first = canvas->FindBelow("contentTxt");
  float x = first->localPosition().x, width = first->size().x;
  // Two steps lead from "one" over "two" to "three", the first text of the frame on the right.
  popup->DoNext();
  popup->DoNext();
  Frame();
  Object* second = canvas->FindBelow("contentTxt");
  EXPECT_EQ(x, 16);
  EXPECT_EQ(second->localPosition().x, -16);
  EXPECT_EQ(second->size().x, width);
  EXPECT_GT(canvas->FindBelow("nameTxt")->localPosition().x, 0) << "as in a mirror";
}

}  // namespace
