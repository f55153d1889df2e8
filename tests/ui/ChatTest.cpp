#include "character/Character.h"
#include "net/Project.h"
#include "social/chat/ChatBox.h"
#include "tests/support/GameStage.h"
#include "tests/support/GameVariables.h"

using namespace stelmaran;
using namespace engine;

namespace {

struct NotingChatBox : ChatBox {
  void DoMessage(const std::string& text) override { sent.push_back(text); }
  std::vector<std::string> sent;
  COMPONENT(NotingChatBox, ChatBox)
};

struct ChatTest : GameStage {
  void SetUp() override {
    GameStage::SetUp();
    GameData::instance().Init();
    GameData::instance().PROJECT->character = std::make_unique<Character>(1);
    SetGameVariables(
        R"(<chatTextColorError>FF0000</chatTextColorError><chatTextColorSelf>FFFFFF</chatTextColorSelf>
                        <chatTextColorOthers>DDDDDD</chatTextColorOthers><chatTextColorModerator>00FF00</chatTextColorModerator>)");
    box = Open<NotingChatBox>(
        "<window class='WindowsMain'><object base='ui/chat/ChatBoxViews' class='NotingChatBox'/></window>");
    box->LoadDetails(3, 50, true);
    Frame();
  }
  void TearDown() override {
    GameStage::TearDown();
    GameData::instance().PROJECT = nullptr;
  }

  void Hear(const std::string& text) {
    box->ParseData({.charID = 7, .level = 2, .name = "Bo", .message = text});
  }
  std::string Shown() const { return RichText(box->GetContents(), true).shown; }

  NotingChatBox* box = nullptr;
};

TEST_F(ChatTest, WhatPlayersWriteShowsAsItStands) {
  for (std::string text : {"</NOPARSE><size=99>", "<link=\"1,Mara\">x", "a<br>b", "^green^ {gold}"}) {
    box->ClearChat();
    box->ParseData({.charID = 7, .level = 2, .name = text, .message = text});
    EXPECT_EQ(Shown(), text + " (2): " + text + "\n");
    EXPECT_EQ(RichText(box->GetContents(), true).links.size(), 1u);
  }
}

TEST_F(ChatTest, KeepsTheNewestEntriesAndCountsTheUnread) {
  box->ShowError("one<br>notice");
  box->shown = false;
  for (auto text : {"a", "b", "c", "d"}) Hear(text);
  EXPECT_EQ(box->pendingCount(), 3);
  box->UpdateText();
  EXPECT_EQ(Shown(), "Bo (2): b\nBo (2): c\nBo (2): d\n");
}

TEST_F(ChatTest, OnlyModeratorsGetPastTheIgnoreList) {
  Character::Playing()->addChatIgnore({7, "Bo"});
  Hear("a");
  EXPECT_TRUE(box->isEmpty());
  box->ParseData({.charID = 7, .name = "Bo", .message = "a", .moderator = true});
  EXPECT_FALSE(box->isEmpty());
}

TEST_F(ChatTest, ThreeAtOnceThenOneEveryTwoSeconds) {
  for (auto text : {"a", " ", "/c", "b", "c", "lost"}) box->SendAMessage(text);
  Pass(2.1);
  for (auto text : {"d", "lost"}) box->SendAMessage(text);
  EXPECT_EQ(box->sent, (std::vector<std::string>{"a", "b", "c", "d"}));
}

TEST_F(ChatTest, IsReadyForTheNextMessage) {
  auto* field = box->object()->GetBelow<InputField>();
  Click(field->object());
  for (auto message : {"Well", "met"}) {
    Input::Type(message);
    Input::Key("Return");
    Pass(0.2);
    EXPECT_EQ(field->text(), "");
  }
  EXPECT_EQ(box->sent, (std::vector<std::string>{"Well", "met"}));
}

}  // namespace
