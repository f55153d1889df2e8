// Which window hears the keys, and who writes when something has come and gone.
#include <gmock/gmock.h>

#include "engine/text/InputField.h"
#include "session/Project.h"
#include "social/chat/ChatWindow.h"
#include "social/chat/ConversationWindow.h"
#include "startup/Current.h"
#include "tests/support/GameStage.h"

using namespace stelmaran;
using engine::InputField;

namespace {

constexpr int CHAT = GameContainer::LAYER_CHAT_WINDOWS;

struct KeysTest : GameStage {
  void SetUp() override {
    GameStage::SetUp();
    AddIdleMain();
    GameData::instance().Init();
    Current::project().character = std::make_unique<Character>(1);
    Character::Playing()->name = "Mara";  // or she would be asked for one
  }
  void TearDown() override {
    GameStage::TearDown();
    GameData::instance().PROJECT = nullptr;
  }

  static Main& main() { return *GameData::instance().main; }
  static InputField& Field(const WindowsMain& window) { return *window.object()->GetBelow<InputField>(); }
  // A window with that title, as a merchant's is on the usual layer and a hero's card on the chat's.
  WindowsMain* New(const std::string& title, WindowPlace place = {}) {
    windows->NewTextWindow(title, "", place);
    // The last dialog is the one opened last, not the topmost: a message may lie above it.
    return windows->GetLastDialog();
  }
  ChatWindow* OpenChat() {
    auto* chat = windows->NewChatWindow();
    windows->ShowChat(*chat, CHAT);
    return chat;
  }
  // Whose field has the keyboard, once it was opened.
  ConversationWindow* Talk(int charID = 7) {
    auto* talk = windows->OpenConversation(Character::Playing()->conversationWith(charID, "Odile"));
    // The field gets the keyboard later than in the call that opens the window.
    Pass(0.1);
    return talk;
  }
  void Clear() {
    windows->ClearAllWindows();
    Settle();
    // Last, because a closing window may hand the keyboard to a field beneath it.
    engine::Pointers::Select(nullptr);
  }
};

TEST_F(KeysTest, GoToWhatThePlayerSees) {
  // Each function opens its windows in order and returns the one that has to hear the keys; where
  // the return has commas, that is the last operand.
  const std::tuple<const char*, std::function<WindowsMain*()>> cases[] = {
      {"the last window", [&] { return New("A"), New("B"); }},
      {"a message above one that came later",
       [&] {
         windows->ShowError("wrong");
         return New("merchant"), windows->GetFirstDialog();
       }},
      {"the newer of two messages",
       [&] { return windows->ShowError("wrong"), windows->ShowError("again"), windows->GetLastDialog(); }},
      {"a message above the chat",
       [&] { return windows->ShowError("wrong"), OpenChat(), windows->GetFirstDialog(); }},
      {"the chat above one that came later",
       [&] {
         auto* chat = OpenChat();
         return New("merchant"), chat;
       }},
      {"a card above the chat",
       [&] {
         OpenChat();
         auto* card = New("card", CHAT);
         return New("merchant"), card;
       }},
      {"the conversation in which he writes",
       [&] {
         auto* talk = Talk();
         New("merchant");
         return talk;
       }},
      {"and no other upon it",
       [&] {
         auto* talk = Talk();
         Talk(8);
         Field(*talk).Activate();
         return New("Players"), talk;
       }},
      {"not one that only lies there",
       [&] {
         Talk();
         // Without the keyboard a conversation ranks with the ordinary windows, so the later
         // merchant hears.
         engine::Pointers::Select(nullptr);
         return New("merchant");
       }},
      {"nor one whose lines he has clicked",
       [&] {
         // Selecting something within the conversation isn't enough; only its field counts.
         engine::Pointers::Select(Talk()->object()->GetBelow<ChatStream>()->object());
         return New("merchant");
       }},
      {"a conversation upon a card",
       [&] {
         New("card", CHAT);
         auto* talk = Talk();
         // Here the keyboard is gone as above, yet the conversation hears: the card below it is on
         // the chat's layer and already goes before the merchant.
         engine::Pointers::Select(nullptr);
         return New("merchant"), talk;
       }},
      {"nor a card that is out of sight while its help is open",
       [&] {
         auto* card = New("card", CHAT);
         Settle();
         auto* help = New("help", card->object());
         Settle();
         return help;
       }},
  };
  for (auto& [what, open] : cases) {
    WindowsMain* hears = open();
    // At once, while the windows may still be moving in, and again after they have had time to
    // come to rest.
    for (double seconds : {0., 0.7}) {
      Pass(seconds);
      EXPECT_EQ(Main::GetScreenFocus(), hears) << what << " after " << seconds;
    }
    Clear();
  }
}

TEST_F(KeysTest, WhoWasInterruptedWritesOn) {
  // What happens, how it begins and how it ends. The field has to get the keyboard back within the
  // ending, before anything settles.
  const std::tuple<const char*, std::function<void()>, std::function<void()>> interruptions[] = {
      {"a wait", [] { main().ShowLoading(); }, [] { main().HideLoading(); }},
      {"a wait that got longer", [] { main().ShowLoading(), main().UpdateLoading("…"); },
       [] { main().HideLoading(); }},
      {"a message", [&] { windows->ShowError("wrong"); }, [&] { windows->GetLastDialog()->DoForward(); }},
      {"a message that is clicked away", [&] { windows->ShowError("wrong"); },
       [&] {
         // A click selects the button first, so the closing message finds its own button selected
         // instead of nothing.
         engine::Pointers::Select(windows->GetLastDialog()->object()->FindBelow("acceptBtn"));
         windows->GetLastDialog()->DoForward();
       }},
      {"a wait and its refusal", [] { main().ShowLoading(); },
       [&] {
         // Nobody calls HideLoading here; closing the message has to be enough.
         windows->ShowError("wrong");
         Settle();
         windows->GetLastDialog()->DoForward();
       }},
  };
  InputField& field = Field(*Talk());
  field.SetText("Good evening");
  // Within the text, so that a caret put to the end or a text selected whole would show.
  field.SetCaret(4);
  for (auto& [what, come, go] : interruptions) {
    come();
    Settle();
    EXPECT_FALSE(InputField::Selected()) << what;
    go();
    EXPECT_TRUE(field.hasFocus()) << what;
    EXPECT_EQ(std::pair(field.caret(), field.selectedText()), std::pair(size_t(4), std::string())) << what;
    Settle();
  }
}

// A name that was refused is written anew; half a name is written to its end.
TEST_F(KeysTest, AFieldOfAFormIsSelectedWholeOnlyAfterItWasSubmitted) {
  auto* form = New("form");
  auto* field = form->panel->Adopt(engine::Layout::Parse("<input/>"))->GetBelow<InputField>(true);
  Settle();
  field->Activate();
  field->SetText("Tob");
  field->SetCaret(3);
  // The caret stands after Tob at first; only Return, which submits the field, makes the whole
  // name come back selected.
  for (auto [key, selected] : {std::pair{"", ""}, {"Return", "Tob"}}) {
    if (*key) engine::Input::Key(key);
    Frame();
    windows->ShowError("wrong");
    Settle();
    windows->GetLastDialog()->DoForward();
    EXPECT_EQ(std::pair(field->hasFocus(), field->selectedText()), std::pair(true, std::string(selected)))
        << key;
    Settle();
  }
  form->OnClose();
  EXPECT_FALSE(InputField::Selected()) << "a phone's keyboard goes at once";
}

// Or what he tells a friend would end in the chat.
TEST_F(KeysTest, WhoHasWrittenElsewhereMeanwhileIsNotLedBack) {
  auto* chat = OpenChat();
  Settle();
  ASSERT_TRUE(Field(*chat).hasFocus());
  auto* card = New("card", CHAT);
  Settle();
  // The keyboard passes from the chat to the conversation while the card is open. When the card
  // closes, it must not go back to the chat, where it was before; the card's button was selected
  // last, so nobody gets it.
  Talk();
  engine::Pointers::Select(card->closeBtn->object());
  card->OnClose();
  EXPECT_FALSE(InputField::Selected());
}

TEST_F(KeysTest, AWindowWithAFieldGivesTheKeyboardBackToo) {
  InputField& field = Field(*Talk());
  auto* upper = New("upper", CHAT);
  auto* own = upper->panel->Adopt(engine::Layout::Parse("<input/>"))->GetBelow<InputField>(true);
  Settle();
  // The window's own field has the keyboard now, but the one to come back to is still the
  // conversation's.
  own->Activate();
  upper->OnClose();
  EXPECT_TRUE(field.hasFocus());
}

TEST_F(KeysTest, WhoIsCoveredTwiceWaitsForBoth) {
  const std::pair<std::function<void()>, std::function<void()>> covers[] = {
      {[&] { windows->ShowError("wrong"), windows->ShowError("again"); },
       [&] { windows->ClearAllWindows({.chat = true}); }},
      {[&] { main().ShowLoading(), New("card", CHAT), main().HideLoading(); },
       [&] { windows->GetLastDialog()->OnClose(); }},
  };
  InputField& field = Field(*Talk());
  // In the second pair the wait has gone again before the check, but the card that came during it
  // still covers the field.
  for (auto& [come, go] : covers) {
    come();
    Settle();
    EXPECT_FALSE(InputField::Selected());
    go();
    EXPECT_TRUE(field.hasFocus());
    Settle();
  }
}

TEST_F(KeysTest, NobodyWritesWhereHeDoesNotSeeIt) {
  // Writes in a form, covers it with a message, lets something happen and closes the message. The
  // pair tells whether any field has the keyboard then and whether it is the form's.
  auto interrupt = [&](auto meanwhile) {
    auto* window = New("form");
    auto* field = window->panel->Adopt(engine::Layout::Parse("<input/>"))->GetBelow<InputField>(true);
    Settle();
    field->Activate();
    windows->ShowError("wrong");
    // Kept, because meanwhile may open a later window and GetLastDialog would give that one.
    auto* message = windows->GetLastDialog();
    Settle();
    meanwhile(*window);
    message->DoForward();
    auto* writes = InputField::Selected();
    // Compared before Clear takes the windows away.
    bool same = writes == field;
    Clear();
    return std::pair(writes != nullptr, same);
  };
  EXPECT_EQ(interrupt([](auto&) {}), std::pair(true, true));
  EXPECT_EQ(interrupt([&](auto&) { New("merchant"); }), std::pair(false, false)) << "a window lies above";
  EXPECT_EQ(interrupt([](auto& window) { window.OnClose(); }), std::pair(false, false)) << "it is leaving";
  EXPECT_EQ(interrupt([&](auto&) { Field(*Talk()).Activate(); }), std::pair(true, false))
      << "he writes elsewhere";
}

TEST_F(KeysTest, TheChatTakesTheKeyboardUnlessAMessageLiesAbove) {
  for (bool message : {false, true}) {
    auto* chat = OpenChat();
    Pass(0.2);
    // Both branches must be void, as ShowError returns nothing. A merchant that comes later lies
    // below the chat and doesn't keep the keyboard from it.
    message ? windows->ShowError("wrong") : (void)New("merchant");
    Settle();
    EXPECT_EQ(Field(*chat).hasFocus(), !message);
    Clear();
  }
}

TEST_F(KeysTest, AFriendsMessageTakesNoKeyboardBehindACover) {
  windows->ShowError("wrong");
  Talk(7);
  EXPECT_FALSE(InputField::Selected());
  // The message must be gone before the second half, or it would hide what the wait does.
  Clear();
  main().ShowLoading();
  Talk(8);
  EXPECT_FALSE(InputField::Selected());
}

TEST_F(KeysTest, WhetherHeIsThereIsAskedAboveAllElseButNotDuringAWait) {
  OpenChat();
  EXPECT_TRUE(ServerExtension::askWhetherThere([] {}));
  EXPECT_EQ(Main::GetScreenFocus(), windows->GetDialogByClass<DialogWindow>());
  Clear();
  // During a wait no question opens and the wait goes on, which the false tells the caller.
  main().ShowLoading();
  EXPECT_FALSE(ServerExtension::askWhetherThere([] {}));
  EXPECT_TRUE(main().isLoading());
}

TEST_F(KeysTest, WhatAnotherFriendSaysLiesBelowTheLineThatHeWrites) {
  New("card", CHAT);
  Settle();
  auto* talk = Talk(7);
  for (int other : {8, 9}) {
    // Each new conversation is put beneath the one being written in, though it came later.
    auto* below = Talk(other);
    EXPECT_GT(talk->sortingLayer(), below->sortingLayer());
    EXPECT_TRUE(Field(*talk).hasFocus());
  }
  engine::Pointers::Select(nullptr);
  EXPECT_EQ(Main::GetScreenFocus(), talk) << "Escape closes this one";
  auto* next = windows->GetDialogByClass<ConversationWindow>();
  Field(*next).Activate();
  EXPECT_GT(next->sortingLayer(), talk->sortingLayer()) << "he answers";
}

TEST_F(KeysTest, NothingHidesTheConversationThatHeAsksFor) {
  for (bool open : {false, true}) {
    for (int layer : {-1, CHAT, int(GameContainer::LAYER_NOTIFICATION)}) {
      if (open) Talk();
      auto* card = New("card", layer);
      Settle();
      // The tools lie upon the card, so closing them may bring the card back up; the conversation
      // must stay above it.
      auto* tools = New("tools", WindowPlace(card->object(), layer));
      Settle();
      // Opens the conversation or, in the second round, has to bring up the one that the card
      // covers.
      ConversationWindow::WriteTo(7, "Odile");
      Pass(0.1);
      auto* talk = windows->GetDialogByClass<ConversationWindow>();
      EXPECT_TRUE(Field(*talk).hasFocus()) << layer;
      tools->OnClose();
      Settle();
      EXPECT_GT(talk->sortingLayer(), card->sortingLayer()) << layer;
      // It lies above the card by its sorting; its layer stays the chat's, which ClearAllWindows
      // spares below.
      EXPECT_EQ(talk->layer, CHAT) << "a fight doesn't sweep it away";
      windows->ClearAllWindows({.chat = true});
      EXPECT_EQ(card->scrollingOut, layer != CHAT) << "but the card, unless it is the chat's";
      Clear();
    }
  }
}

}  // namespace
