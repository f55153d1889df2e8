/*
 * Tests the chat box, its scrolling stream of lines and the conversation windows. Messages enter
 * as parsed data or server objects and are checked as the text that a reader would see; typed
 * messages go through the input field and end in a list instead of at the server. Most tests share
 * the box that SetUp opens, with its small limits, and drive it with simulated keys, touches and
 * frames.
 */
#include <SDL.h>

#include "character/model/Character.h"
#include "engine/input/Pointers.h"
#include "engine/system/Clipboard.h"
#include "events/model/LeaderboardData.h"
#include "net/ServerConstants.h"
#include "session/Project.h"
#include "social/chat/ChatBox.h"
#include "social/chat/ConversationWindow.h"
#include "startup/Current.h"
#include "tests/support/Clicks.h"
#include "tests/support/GameStage.h"
#include "tests/support/GameVariables.h"

using namespace stelmaran;
using namespace ServerConstants;
using namespace engine;

namespace {

// Overrides the last step of sending, so that sent holds just what the box's own checks and its
// rate limit have let through. COMPONENT makes the class known by name to the layout in SetUp.
struct NotingChatBox : ChatBox {
  void DoMessage(const std::string& text) override { sent.push_back(text); }
  std::vector<std::string> sent;
  COMPONENT(NotingChatBox, ChatBox)
};

struct ChatTest : GameStage {
  void SetUp() override {
    GameStage::SetUp();
    GameData::instance().Init();
    Current::project().character = std::make_unique<Character>(1);
    SetGameVariables(
        R"(<chatTextColorError>FF0000</chatTextColorError><chatTextColorSelf>FFFFFF</chatTextColorSelf>
                        <chatTextColorOthers>DDDDDD</chatTextColorOthers><chatTextColorModerator>00FF00</chatTextColorModerator>)");
    box = Open<NotingChatBox>(
        "<window class='WindowsMain'><object base='ui/chat/ChatBoxViews' class='NotingChatBox'/></window>");
    // The tests below count on these limits: the box keeps 3 entries and its field takes 50
    // characters.
    box->LoadDetails(3, 50, true);
    Frame();
  }
  void TearDown() override {
    GameStage::TearDown();
    GameData::instance().PROJECT = nullptr;
  }

  // Shows as "Bo (2): " and the text, from the name and level given here.
  void Hear(const std::string& text) {
    box->ParseData({.charID = 7, .level = 2, .name = "Bo", .message = text});
  }
  std::string Shown() const { return RichText(box->GetContents(), true).shown; }

  InputField& Field() const { return *box->object()->GetBelow<InputField>(); }
  ChatStream& Stream() const { return *box->object()->GetBelow<ChatStream>(); }
  // Control stays down for two frames after the key, so that whatever handles the key in a frame
  // still finds it held.
  static void WithControl(std::string_view key) {
    Input::KeyDown("Left Ctrl");
    Input::Key(key);
    Frame(2);
    Input::KeyUp("Left Ctrl");
    Frame();
  }

  NotingChatBox* box = nullptr;
};

TEST_F(ChatTest, WhatPlayersWriteShowsAsItStands) {
  for (std::string text : {"</NOPARSE><size=99>", "<link=\"1,Mara\">x", "a<br>b", "^green^ {gold}"}) {
    box->ClearChat();
    box->ParseData({.charID = 7, .level = 2, .name = text, .message = text});
    EXPECT_EQ(Shown(), text + " (2): " + text + "\n");
    // The one link is the line's own. A link tag written by a player must not add a second.
    EXPECT_EQ(RichText(box->GetContents(), true).links.size(), 1u);
  }
}

TEST_F(ChatTest, AFingerScrollsTheLines) {
  std::string words;
  while (words.size() < 1500) words += "a line of many ";
  for (int i = 0; i < 3; ++i) Hear(words);
  Frame(2);
  // The view starts at the newest line, so looking back makes this offset smaller.
  const float newest = Stream().offset().y;
  const Vector2 from = Camera::Main()->WorldToScreen(Stream().object()->worldBox().Center());
  Input::Touch(1, Finger::Began, from);
  for (float down : {20.f, 40.f, 60.f}) {
    Input::Touch(1, Finger::Moved, from - Vector2(0, down));
    Frame();
  }
  EXPECT_LT(Stream().offset().y, newest - 30);
  Input::Touch(1, Finger::Ended, from - Vector2(0, 60));
  Frame();
}

TEST_F(ChatTest, KeepsTheNewestEntriesAndCountsTheUnread) {
  box->ShowError("one<br>notice");
  box->shown = false;
  // Four lines come in while the box is hidden, but there is room for three: the notice and "a"
  // drop out, and the unread count stops at 3.
  for (auto text : {"a", "b", "c", "d"}) Hear(text);
  EXPECT_EQ(box->pendingCount(), 3);
  box->UpdateText();
  EXPECT_EQ(Shown(), "Bo (2): b\nBo (2): c\nBo (2): d\n");
}

TEST_F(ChatTest, BlankLinesCountAsEntries) {
  Hear("a");
  // "a" and two blank lines fill the three places, so the next message pushes out "a" and leaves
  // the blanks.
  box->AddBlankLines(2);
  EXPECT_EQ(Shown(), "Bo (2): a\n\n\n");
  Hear("b");
  EXPECT_EQ(Shown(), "\n\nBo (2): b\n");
}

TEST_F(ChatTest, OnlyModeratorsGetPastTheIgnoreList) {
  Character::Playing()->addChatIgnore({7, "Bo"});
  Hear("a");
  EXPECT_TRUE(box->isEmpty());
  // The same sender and text as before; the moderator flag alone makes the difference.
  box->ParseData({.charID = 7, .name = "Bo", .message = "a", .moderator = true});
  EXPECT_FALSE(box->isEmpty());
}

TEST_F(ChatTest, ThreeAtOnceThenOneEveryTwoSeconds) {
  // The blank text and "/c" aren't sent and don't use up the allowance, so "a", "b" and "c" go out
  // and the sixth text is dropped, not queued. After 2.1 seconds there is room for one more, "d".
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

  // Return with Control held sends nothing and leaves the text in the field.
  Input::Type("half a");
  WithControl("Return");
  EXPECT_EQ(field->text(), "half a");
  EXPECT_EQ(box->sent.size(), 2u);
}

TEST_F(ChatTest, NeitherAMessageNorANameIsEndless) {
  std::string endless(100'000, '<');
  box->ParseMessage({{Keys::CHARACTER_ID, 7},
                     {Keys::CHARACTER_LEVEL, 2},
                     {Keys::CHARACTER_NAME, endless},
                     {Keys::CHAT_MESSAGE, "a\nBo: " + endless}});
  // The name is cut to 40 characters and an ellipsis, the message to 2000: "a Bo: " takes 6, which
  // leaves 1994. The line break has become a space, so a message can't pass for a second line by
  // someone else.
  EXPECT_EQ(Shown(), endless.substr(0, 40) + "… (2): a Bo: " + endless.substr(0, 1994) + "\n");
}

TEST_F(ChatTest, OfAFloodOnlyItsBeginningIsKept) {
  constexpr size_t megabyte = 1 << 20;
  const ServerObject flood{{Keys::CHARACTER_ID, 7},
                           {Keys::CHARACTER_NAME, std::string(megabyte, 'n')},
                           {Keys::GUILD_INITIALS, std::string(megabyte, 'i')},
                           {Keys::CHAT_MESSAGE, std::string(20 * megabyte, 'm')}};
  Conversation conversation;
  // Each message brings about 22 megabytes. The limits must hold for what is stored, not just for
  // what is shown, or a few of these would fill the memory.
  for (int i = 0; i < 3; ++i) conversation.addMessage(*ChatData::fromServerObject(flood));
  size_t kept = 0;
  for (auto& line : conversation.messages)
    kept += line.message.size() + line.name.size() + line.guildInitials.size();
  EXPECT_LT(kept, 20'000);
}

TEST_F(ChatTest, ARankedNameKeepsOnlyTheServersColour) {
  // Colour tags that parse vanish from the text and split it into spans, two for one coloured part
  // and four for two. Other markup such as <b> or ^ stays as plain text, and a malformed colour
  // leaves the whole name as it came, in one span.
  for (auto [sent, shown, spans] :
       {std::tuple{"<font color='#f7b614'>Bo</font>", "Bo", 2u},
        {"<font color='#f7b614'><b>^Bo^</font>", "<b>^Bo^", 2u},
        {"<font color='#f7b614'>Bo</font> the <b>old</b> <font color='#00ff00'>Oak</font>",
         "Bo the <b>old</b> Oak", 4u},
        {"<font color='#f'b><b>Bo</font>", "<font color='#f'b><b>Bo</font>", 1u}}) {
    RichText name(LeaderboardData::fromServerObject({{LEADERBOARD_DATA_NAME, sent}}).parsedName(), true);
    EXPECT_EQ(name.shown, shown);
    EXPECT_EQ(name.spans.size(), spans) << sent;
  }
}

TEST_F(ChatTest, WhatIsCopiedIsPastedOnlyHere) {
  setenv("SDL_VIDEODRIVER", "dummy", 1);  // which has a clipboard of its own
  ASSERT_EQ(SDL_VideoInit(nullptr), 0);
  Hear("<b>buns");
  Frame(2);
  Clipboard::SetText("from elsewhere");
  Click(Stream().object(), PointerButton::Right);
  EXPECT_EQ(Clipboard::Text(), "from elsewhere") << "nothing was selected";

  Rect line = box->object()->GetBelow<ChatLine>()->object()->worldBox();
  auto pixel = [&](float x) { return Camera::Main()->WorldToScreen(Vector2(x, line.Center().y)); };
  // Drags from the line's left edge to its middle, which is far enough to take in all of this
  // short text.
  DragTo(pixel(line.x) + Vector2(1, 0), pixel(line.Center().x));
  Input::Release();
  Frame();
  WithControl("C");
  // The system's clipboard ends up empty, yet the paste below finds the text: the copy is kept
  // inside the game.
  EXPECT_EQ(Clipboard::Text(), "");
  Click(Field().object());
  WithControl("V");
  EXPECT_EQ(Field().text(), "Bo (2): <b>buns");
  // The line has 15 characters, so four pastes would make 60; the field stops at its limit of 50.
  for (int i = 0; i < 3; ++i) WithControl("V");
  EXPECT_EQ(Field().text().size(), 50u) << "as much as could be typed";
  SDL_VideoQuit();
}

TEST_F(ChatTest, FollowsTheNewestLineUnlessTheReaderLooksBack) {
  auto hearMore = [this](int lines) {
    for (int i = 0; i < lines; ++i) Stream().Append("more", 40);
    Frame(2);
  };
  auto firstInView = [this] { return box->object()->GetBelow<ChatLine>(); };
  hearMore(40);
  ASSERT_GT(Stream().range().y, 0);
  // An offset equal to the range means that the view is at the very end.
  EXPECT_FLOAT_EQ(Stream().offset().y, Stream().range().y);

  Stream().ScrollLines(5);
  Frame(2);
  Ref<ChatLine> read = firstInView();
  Vector2 place = PixelOf(read->object());
  // New lines make the content longer, but the line being read must stay at the same pixel.
  hearMore(3);
  EXPECT_NEAR(PixelOf(read->object()).y, place.y, 0.01);

  // Goes much further than the five lines back, so the view stops at the end, from where it
  // follows new lines again.
  Stream().ScrollLines(-100);
  hearMore(3);
  EXPECT_FLOAT_EQ(Stream().offset().y, Stream().range().y);
}

TEST_F(ChatTest, ReturnClicksWhenItSendsALine) {
  Field().Activate();
  Field().SetText("Hello");
  // Control and Return send nothing, so there is no click; the plain Return sends the line and
  // clicks once.
  EXPECT_EQ(ClicksIn([] { WithControl("Return"); }), 0);
  EXPECT_EQ(ClicksIn([] { Input::Key("Return"), Frame(); }), 1);
  EXPECT_EQ(box->sent.size(), 1u);
}

TEST_F(ChatTest, AConversationLeavesTheKeyboardToWhoeverWrites) {
  Click(Field().object());
  // In the first round the chat field has the focus and keeps it. Select(nullptr) then clears the
  // focus, so the second conversation finds nobody writing and takes it for its own field.
  for (auto [id, own] : {std::pair{7, true}, {8, false}}) {
    auto* window = windows->OpenConversation(windows->ShowConversation(id, "Bo"));
    Frame(2);
    EXPECT_EQ(Field().hasFocus(), own);
    EXPECT_NE(window->object()->GetBelow<InputField>()->hasFocus(), own);
    Pointers::Select(nullptr);
  }
}

TEST_F(ChatTest, AConversationStaysWithinReach) {
  auto* window = windows->NewConversationWindow(windows->ShowConversation(7, "Bo"), 8);
  Frame(2);
  auto isOnScreen = [](const Object* part) {
    Vector2 pixel = PixelOf(part);
    return Rect{0, 0, Screen::Size().x, Screen::Size().y}.Contains(pixel);
  };
  Object *ribbon = window->object()->FindBelow("ribbon"), *send = window->object()->FindBelow("sendBtn");
  // These points lie just inside the corners of a screen of 800 by 480. Dragging the ribbon there
  // would push parts of the window over the edge if nothing held it back.
  for (Vector2 corner : {Vector2(1, 1), Vector2(799, 1), Vector2(1, 479), Vector2(799, 479)}) {
    Vector2 from = PixelOf(ribbon);
    DragTo(from, corner, 30);
    Input::Release();
    Frame();
    // Shows that the drag took hold; a window that never moved would pass the next check too.
    EXPECT_NE(PixelOf(ribbon), from);
    EXPECT_TRUE(isOnScreen(window->closeBtn->object()) && isOnScreen(send)) << corner.x << ' ' << corner.y;
  }
}

}  // namespace
