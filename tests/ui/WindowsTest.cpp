/*
 * Drives the window stack through opening, sliding in, taking input, hiding and restoring parents,
 * and leaving. The tests open small windows through TestWindows, let time run with Settle, Pass or
 * Frame, and then read the stack's count, the sorting orders and the windows' flags. Where a check
 * stands matters: before Settle it sees a window in motion, after it one that is at rest or gone.
 * Later tests turn to dialogs and their answers, the transition screen with its gates, the
 * dispatcher's frame counts and the bands of the layers.
 */
#include <gmock/gmock.h>

#include "data/language/Language.h"
#include "engine/input/Input.h"
#include "engine/input/Pointers.h"
#include "engine/system/Screen.h"
#include "engine/text/InputField.h"
#include "tests/support/GameStage.h"
#include "ui/framework/GameDispatcher.h"
#include "ui/framework/TransitionScreen.h"
#include "ui/framework/widgets/lists/DropdownWindow.h"

using namespace stelmaran;
using namespace engine;

namespace {

class PlainWindow : public WindowsMain {
 public:
  // Public, so that tests which open a window with OpenBare or OpenWith can choose the moment of
  // its set-up.
  void LoadDetails(const Entrance& how) { CreateWindow(how); }
  void DoStartWindow() override { ++starts; }
  void OnLeaving() override { ++*leaves; }
  int starts = 0;
  // Shared, so that a test can keep its own hold and read the count after the window is destroyed.
  std::shared_ptr<int> leaves = std::make_shared<int>();
  using WindowsMain::Choose, WindowsMain::Prompt;
  COMPONENT(PlainWindow, WindowsMain)
};
// Differs from PlainWindow only in its class name, which selects the layout without a panel and so
// leaves nothing to slide.
class BareWindow : public PlainWindow {
  COMPONENT(BareWindow, PlainWindow)
};

class TestWindows : public WindowGenerator {
 public:
  // The result can be null: a CHANGE listener may destroy the new window before this returns. With
  // layer -1 and no parent the window lands among the usual dialogs, layer 5.
  template <class Window = PlainWindow>
  Window* New(Object* parent = nullptr, int layer = -1, const Tiles& tiles = {}, const Entrance& how = {}) {
    return Open<Window>("test/", WindowPlace(parent, layer).Showing(tiles), how);
  }
  COMPONENT(TestWindows, WindowGenerator)
};

struct WindowsTest : GameStage {
  TestWindows* windows;

  void SetUp() override {
    // The keys are the path that New passes, "test/", followed by the name of the window's class.
    layouts.added = {{"test/PlainWindow", "<window/>"}, {"test/BareWindow", "<object/>"}};
    SetUpWith<TestWindows>();
    windows = canvas->Get<TestWindows>();
  }
  // Reaches the button by name at any depth and clicks it directly, without the pointer. The
  // button must exist in the window.
  static void Press(WindowsMain* window, std::string_view button) {
    window->object()->FindBelow(button)->Get<Button>()->Click();
  }
};

// It would count as a window that is never open.
TEST_F(WindowsTest, AMisspelledClassStopsTheCheckedClient) {
  EXPECT_DEATH(windows->HasDialogByClass("DialogWindw"), "no class DialogWindw");
  EXPECT_DEATH(windows->GetDialogCountWithout({"DungeonUi"}), "no class DungeonUi");
  // The window is opened inside the death statement, so it exists only in the child process and
  // the stack here stays empty.
  EXPECT_DEATH(windows->New()->Is("PlainWindw"), "no class PlainWindw");
}

// A sorting order is the base of the layer plus 200 for each window below in the whole stack,
// whatever layer that one is on. The transition screen is third, so 7000 + 2 * 200 = 7400; the
// error window is fifth, so 10000 + 4 * 200 = 10800.
TEST_F(WindowsTest, OrdersByPlaceInTheStackAndLayer) {
  std::vector<WindowsMain*> open = {windows->New(), windows->New()};
  open.push_back(windows->NewTransitionScreen("town", "town"));
  for (int layer : {GameContainer::LAYER_CHAT_WINDOWS, GameContainer::LAYER_ERROR})
    open.push_back(windows->New(nullptr, layer));
  auto orders = [&] {
    std::vector<int> all;
    for (auto* window : open) all.push_back(window->Get<Canvas>()->sortingOrder);
    return all;
  };
  EXPECT_THAT(orders(), testing::ElementsAre(5000, 5200, 7400, 8600, 10800));
  EXPECT_EQ(windows->GetDialogLayerCount(5), 2);
  // Classes are compared, not layers: of five windows only the transition screen drops out, while
  // the PlainWindow on the chat layer still counts.
  EXPECT_EQ(windows->GetDialogCountWithout({"TransitionScreen", "ChatWindow"}), 4);
  EXPECT_EQ(windows->GetDialogByClass<PlainWindow>(), open[0]) << "the lowest";

  // With the second window gone those above move down one place, so each of their orders falls by
  // 200: 7400 becomes 7200.
  open[1]->DoDestroy();
  open.erase(open.begin() + 1);
  EXPECT_THAT(orders(), testing::ElementsAre(5000, 7200, 8400, 10600));
}

// An inner canvas keeps its distance from the window's order, less whole hundreds: 105 counts as
// 5, and -3 stays just below the window. The later rounds start from orders already shifted, such
// as 5005, and must reach 5205 without adding the old base again.
TEST_F(WindowsTest, InnerCanvasesKeepTheirDistance) {
  auto* window = windows->New();
  std::vector<Canvas*> inner;
  for (int order : {5, 105, -3}) {
    inner.push_back(Object::New("inner", window->panel.get())->Add<Canvas>());
    inner.back()->sortingOrder = order;
  }
  for (int order : {5000, 5200, 7400}) {
    window->UpdateSortingLayers(order);
    for (auto [canvas, distance] : {std::pair{inner[0], 5}, {inner[1], 5}, {inner[2], -3}})
      EXPECT_EQ(canvas->sortingOrder, order + distance);
  }
}

// A tile lies one above the window that shows it. Both windows ask for tile 0, so it goes to the
// upper one at 5200 + 1 and falls back to 5001 when that leaves. Index 7 has no tile and is passed
// over; tile 3 is never asked for and stays at 0.
TEST_F(WindowsTest, CurrencyTilesGoToTheTopmostWindowThatAsks) {
  std::array<Object*, 4> tiles;
  for (auto& tile : tiles) tile = Object::New("tile", canvas);
  windows->SetCurrencyTiles(tiles[0], tiles[1], tiles[2], tiles[3]);
  auto orders = [&] {
    std::vector<int> all;
    for (auto* tile : tiles) all.push_back(tile->Get<Canvas>()->sortingOrder);
    return all;
  };
  auto* lower = windows->New(nullptr, -1, {1, 0, 2});
  auto* upper = windows->New(nullptr, -1, {0, 7});
  EXPECT_THAT(orders(), testing::ElementsAre(5201, 5001, 5001, 0));
  upper->DoDestroy();
  EXPECT_THAT(orders(), testing::ElementsAre(5001, 5001, 5001, 0));
  lower->DoDestroy();
  EXPECT_THAT(orders(), testing::ElementsAre(0, 0, 0, 0));
}

TEST_F(WindowsTest, ParentsComeBackWhenTheirChildLeaves) {
  for (bool slides : {true, false}) {
    SCOPED_TRACE(slides);
    auto* parent = windows->New();
    Settle();
    // The child slides or doesn't, but the parent has to make way and return in both cases.
    auto* child = windows->New(parent->object(), -1, {}, {.scroll = slides});
    Settle();
    EXPECT_TRUE(parent->disabled());
    EXPECT_GT(parent->panel->box().anchoredPosition.y, 480);

    child->CloseWithoutConfirmation();
    // Checked before time runs: the parent sets off while the child is still leaving, not after
    // it.
    EXPECT_TRUE(parent->scrollingIn) << "at once";
    Settle();
    EXPECT_FALSE(parent->disabled());
    EXPECT_EQ(parent->panel->box().anchoredPosition, Vector2());
    // DoStartWindow runs once for the parent's first arrival and once more for its return.
    EXPECT_EQ(parent->starts, 2);
    parent->DoDestroy();
  }
}

// A child that closes calls its parent back. In a sweep the parent is leaving too, so it must not
// start to slide in.
TEST_F(WindowsTest, ClearingBringsNoParentBack) {
  auto* parent = windows->New();
  windows->New(parent->object());
  windows->New(nullptr, GameContainer::LAYER_CHAT_WINDOWS);
  Settle();
  windows->ClearAllWindows({.chat = true});
  EXPECT_FALSE(parent->scrollingIn);
  Settle();
  EXPECT_EQ(windows->dialogCount(), 1) << "only the chat stays";
}

TEST_F(WindowsTest, ClosesAsItCame) {
  // OnClose doesn't remove a window that came without a slide; that is left to the window itself.
  // CloseWithoutConfirmation removes it at once, whereas a sliding window takes its slide even
  // when forced.
  enum Goes { Stays, AtOnce, AfterItsSlide };
  struct {
    const char* what;
    bool bare, slides, forced;
    Goes goes;
  } cases[] = {
      {"sliding", false, true, false, AfterItsSlide},
      {"sliding, forced", false, true, true, AfterItsSlide},
      {"without a panel", true, true, false, AtOnce},
      {"not sliding", false, false, false, Stays},
      {"not sliding, forced", false, false, true, AtOnce},
  };
  for (auto& c : cases) {
    SCOPED_TRACE(c.what);
    Entrance how{.scroll = c.slides};
    WindowsMain* window =
        c.bare ? windows->New<BareWindow>(nullptr, -1, {}, how) : windows->New(nullptr, -1, {}, how);
    Settle();
    c.forced ? window->CloseWithoutConfirmation() : window->OnClose();
    // The count is read twice: before time runs only AtOnce has emptied the stack, and after
    // Settle only Stays still holds its window.
    EXPECT_EQ(windows->dialogCount(), c.goes != AtOnce);
    Settle();
    EXPECT_EQ(windows->dialogCount(), c.goes == Stays);
    // Removes the window of the Stays case, which would otherwise be counted in the next round.
    windows->ClearAllWindows();
  }
}

TEST_F(WindowsTest, WhatMustHappenAsAWindowLeavesHappensOnceHoweverItGoes) {
  Ref<Object> asker;
  struct {
    const char* how;
    std::function<void(PlainWindow*)> go;
    // Zero is for destroying the window's object directly, which bypasses OnLeaving.
    int leaves = 1;
  } cases[] = {
      {"by its cross", [](auto* window) { Press(window, "closeBtn"); }},
      {"by the back key", [](auto* window) { window->DoBack(); }},
      {"swept away", [&](auto*) { windows->ClearAllWindows(); }},
      {"swept away below another",
       [&](auto* window) {
         // The child sends the window out of sight first, so the sweep meets it hidden and
         // disabled.
         windows->New(window->object());
         Settle();
         windows->ClearAllWindows();
       }},
      {"closed and then swept away", [&](auto* window) { window->OnClose(), windows->ClearAllWindows(); }},
      {"with who has asked", [&](auto*) { asker->Destroy(); }},
      {"at once", [](auto* window) { window->DoDestroy(); }},
      {"with its scene", [](auto* window) { window->object()->Destroy(); }, 0},
  };
  for (bool slides : {true, false})
    for (auto& c : cases) {
      SCOPED_TRACE(fmt::format("{}, {}", c.how, slides ? "sliding" : "not sliding"));
      // The Ref turns empty once a case has destroyed the asker, so a new one is made for the
      // next.
      if (!asker) asker = Object::New("asker", canvas);
      Ref window = windows->New(nullptr, -1, {}, {.scroll = slides});
      // Ties the window to the asker: destroying the asker makes the window leave as well.
      window->GoWith(asker.get());
      Settle();
      // The back key is refused by a window that isn't enabled, and without a slide the test does
      // the enabling itself.
      if (!slides) window->Enable();
      // Taken before the window goes, since its own member can't be read afterwards.
      auto leaves = window->leaves;
      EXPECT_EQ(*leaves, 0);
      c.go(window.get());
      Settle();
      if (window) window->DoDestroy();  // it doesn't slide, and had yet to do so itself
      // For a window that doesn't slide, OnClose has already counted its leaving; the DoDestroy
      // above must not count it again.
      EXPECT_EQ(*leaves, c.leaves);
      EXPECT_FALSE(window);
    }
}

TEST_F(WindowsTest, TakesInputOnlyAtRest) {
  int backs = 0, shown = 0;
  auto* window = windows->New(nullptr, -1, {}, {.back = false});
  window->ListenForBack([&] { ++backs; });
  window->ListenForBack([&] { backs += 100; });  // the first one stays
  window->SCROLL_IN_COMPLETE.Add(window, [&](auto*) { ++shown; });
  // Still sliding in, so the key is refused and the listener isn't called.
  EXPECT_FALSE(window->DoBack());
  Settle();
  EXPECT_TRUE(window->DoBack());
  // A second listener would have made backs 100 or 101. SCROLL_IN_COMPLETE has come exactly once.
  EXPECT_EQ(std::pair(backs, shown), std::pair(1, 1));

  auto* hasty = windows->New();
  Pass(0.2);
  hasty->OnClose();  // while it comes
  // Twenty frames of 0.02 seconds follow the turn-round closely: at no point in these may the
  // window become enabled, although its way in was cut short.
  for (int i = 0; i < 20; ++i, Pass(0.02)) EXPECT_TRUE(hasty->disabled());
  Settle();
  // What remains is the first window: its back key went to the listener, which only counts and
  // closes nothing.
  EXPECT_EQ(windows->dialogCount(), 1);
}

// A title is hidden through the alpha of the ribbon's group when another window covers it, even
// one from a higher layer. It returns as soon as the upper window starts to leave, and the end of
// that slide must not hide it again.
TEST_F(WindowsTest, OnlyTheTopWindowShowsItsTitle) {
  auto titleOf = [](WindowsMain* window) {
    return window->object()->FindBelow("ribbon")->Get<GroupAlpha>()->alpha;
  };
  for (int layer : {GameContainer::LAYER_DIALOG, GameContainer::LAYER_ERROR}) {
    auto *lower = windows->New(), *upper = windows->New(nullptr, layer);
    Settle();
    EXPECT_EQ(std::pair(titleOf(lower), titleOf(upper)), std::pair(0.f, 1.f)) << layer;
    upper->OnClose();
    EXPECT_EQ(titleOf(lower), 1) << layer;
    Settle();
    EXPECT_EQ(titleOf(lower), 1) << layer << ", and it stays";
    lower->OnClose();
    Settle();
  }

  auto* aside = windows->New();
  Settle();
  // Moved 300 to the left, the lower window no longer lies under the next one, so neither title
  // has to give way.
  aside->panel->SetAnchoredPosition({-300, 0});
  auto* upper = windows->New();
  Settle();
  EXPECT_EQ(std::pair(titleOf(aside), titleOf(upper)), std::pair(1.f, 1.f)) << "those side by side";
}

TEST_F(WindowsTest, ADoubleClickOpensOneWindow) {
  auto* button = Open<Button>("<button/>");
  button->clicked.Add(windows, [&] { windows->New(); });
  // With 0 no frame runs between the clicks, so the second arrives before anything has moved; with
  // 1 and 5 the new window is already on its way in.
  for (int framesBetween : {0, 1, 5}) {
    Settle();
    Input::MoveTo(Screen::Size() / 2);
    for (int click = 0; click < 2; ++click, Frame(framesBetween)) {
      Input::Press();
      Input::Release();
    }
    Settle();
    EXPECT_EQ(windows->dialogCount(), 1) << framesBetween;
    windows->ClearAllWindows();
  }
}

TEST_F(WindowsTest, NothingEnablesAWindowThatLeavesOrIsHidden) {
  auto* parent = windows->New();
  auto* child = windows->New(parent->object());
  // Closing from within the arrival event is the awkward moment: the window has just come to rest
  // and would next be enabled and started.
  child->SCROLL_IN_COMPLETE.Add(child, [child](auto*) { child->OnClose(); });
  Pass(0.3);
  parent->Enable();  // as after a late answer
  EXPECT_TRUE(parent->disabled());
  Pass(0.3);
  // The checks below mean something only while the child is on its way out, so the test stops here
  // if it isn't.
  ASSERT_TRUE(child->scrollingOut);
  EXPECT_TRUE(child->disabled());
  // The window was closed in its arrival event, so DoStartWindow is skipped.
  EXPECT_EQ(child->starts, 0);
}

TEST_F(WindowsTest, AWindowThatWaitsComesDownWhenItIsCalled) {
  // With stayUp the panel waits out of sight above the view for however long time runs, until the
  // call by name lets it down.
  auto* window = windows->New(nullptr, -1, {}, {.scroll = false, .stayUp = true});
  Settle();
  EXPECT_GT(window->panel->box().anchoredPosition.y, 480);
  window->Call("CheckStartAnimation");
  Settle();
  EXPECT_EQ(window->panel->box().anchoredPosition, Vector2());
  EXPECT_FALSE(window->disabled());
}

// The panel overshoots its resting place by 48 before it settles. Both sizes have the same
// proportions, the second three times as large, so a dip reckoned in screen pixels would not come
// out equal.
TEST_F(WindowsTest, TheDipIsTheSameAtEveryResolution) {
  for (Vector2 size : {Vector2(800, 480), Vector2(2400, 1440)}) {
    Screen::SetSize(size);
    auto* window = windows->New();
    float lowest = 0;
    // Steps of 0.005 seconds, 0.6 in all, are fine enough to catch the lowest point within the
    // tolerance of 2.
    for (int i = 0; i < 120; ++i, Loop::Frame(0.005))
      lowest = std::min(lowest, window->panel->box().anchoredPosition.y);
    EXPECT_NEAR(lowest, -48, 2);
  }
}

TEST_F(WindowsTest, WhoHearsOfAChangeMayOpenAndCloseWindows) {
  int changes = 0;
  windows->CHANGE.Add(windows, [&] {
    // The listener's own New and DoDestroy change the stack as well; without this return it would
    // call itself without end.
    if (++changes > 1) return;
    auto* first = windows->GetLastDialog();
    windows->New();
    first->DoDestroy();
  });
  // The outer New is still running when the listener destroys its window, so it must not hand out
  // a dead pointer.
  EXPECT_EQ(windows->New(), nullptr) << "it is gone already";
  ASSERT_EQ(windows->dialogCount(), 1);
  // The second window opened above the first, at 5200, and moved down to 5000 when the first was
  // destroyed.
  EXPECT_EQ(windows->GetLastDialog()->sortingLayer(), 5000);
}

TEST_F(WindowsTest, AWindowThatIsClosedBeforeItsSetUpStillGoes) {
  // OpenBare leaves out LoadDetails, so the sweep meets a window that isn't set up. The window
  // must survive until LoadDetails has run and go only after that.
  Ref window = windows->OpenBare<PlainWindow>("test/", {});
  windows->ClearAllWindows();
  window->LoadDetails({});
  Settle();
  EXPECT_FALSE(window);
}

TEST_F(WindowsTest, AWindowEndsOnce) {
  int ends = 0;
  auto* window = windows->OpenWith<PlainWindow>("test/", {}, [&](PlainWindow& plain) {
    plain.LoadDetails({.scroll = false});
    plain.DESTROYED.Add(windows, [&](auto*) {
      // The sweep reaches the very window whose end is being heard. The limit of 5 lets a repeated
      // end fail the test instead of recursing until the stack overflows.
      if (++ends < 5) windows->ClearAllWindows();
    });
  });
  window->DoDestroy();
  EXPECT_EQ(std::exchange(ends, 0), 1) << "though it is on the stack while its end is heard";

  // The action clears away the screen that is running it; when the screen then carries on, it must
  // not end a second time.
  auto* screen = windows->NewTransitionScreen("town", "town", [&] { windows->ClearAllWindows(); });
  screen->DESTROYED.Add(windows, [&](auto*) { ++ends; });
  Pass(2);
  EXPECT_EQ(ends, 1) << "though its own action has cleared it away";
}

TEST_F(WindowsTest, ACoverThatFollowsAnotherTakesItsPlace) {
  Ref<TransitionScreen> first, next;
  first = windows->NewTransitionScreen("town", "town", [&] {
    // Opened from the first screen's action, so while its gates are shut. Relieve lets the new
    // screen start shut and sends the first away.
    next = windows->NewTransitionScreen("town", "town");
    next->Relieve(*first);
  });
  while (!next) Frame(1);
  Frame(2);
  EXPECT_FALSE(first) << "no two pairs of gates are to be seen";
  Frame(1);
  ASSERT_TRUE(next);
  EXPECT_GE(next->object()->FindBelow("leftGate")->localPosition().x, 0) << "it is still shut";
  Pass(2);
  EXPECT_FALSE(next);
}

// The dialog finds these methods by name, "DialogYesReciever" or "DialogNoReciever" followed by
// the message's callerLink, here "Character". Their spelling must stay as it is, and they have to
// be listed in COMPONENT.
class Asker : public Component {
 public:
  std::string heard;
  void DialogYesRecieverCharacter() { heard += "told yes, "; }
  void DialogNoRecieverCharacter() { heard += "told no, "; }
  COMPONENT(Asker, Component, DialogYesRecieverCharacter, DialogNoRecieverCharacter)
};

// The parent is told first, then the message's own function runs, hence "told yes, yes". The
// forward and back keys answer like the two buttons, while the cross closes without any answer.
TEST_F(WindowsTest, MessagesTellTheirAnswer) {
  auto* asker = Object::New("asker")->Add<Asker>();
  using Answer = std::function<void(WindowsMain*)>;
  std::pair<const char*, Answer> answers[] = {
      {"told yes, yes", [](auto* window) { Press(window, "yesBtn"); }},
      {"told no, no", [](auto* window) { Press(window, "noBtn"); }},
      {"told yes, yes", [](auto* window) { window->DoForward(); }},
      {"told no, no", [](auto* window) { window->DoBack(); }},
      {"", [](auto* window) { Press(window, "closeBtn"); }},
  };
  for (auto& [told, answer] : answers) {
    auto* window = windows->OpenWith<DialogWindow>(WindowGenerator::DIALOG, {}, [&](DialogWindow& dialog) {
      Message message{
          "Leave?", "Really?", "", "", [=] { asker->heard += "yes"; }, [=] { asker->heard += "no"; }};
      message.parent = asker->object();
      message.callerLink = "Character";
      dialog.LoadClosablePromptMessage(message);
    });
    Settle();
    answer(window);
    EXPECT_TRUE(window->scrollingOut);
    // Read before Settle, since the answer comes at once and not after the slide; the exchange
    // empties it for the next case.
    EXPECT_EQ(std::exchange(asker->heard, ""), told);
    Settle();
  }
}

// Both callbacks belong to the window that asked. If it stays they count to 2; once it is
// destroyed, even a yes pressed while the dialog is still leaving must not reach them.
TEST_F(WindowsTest, QuestionsGoWithTheWindowThatAsked) {
  for (bool stays : {true, false}) {
    int answers = 0;
    auto* window = windows->New();
    window->Prompt("title", "question", [&] { ++answers; });
    window->Choose("title", {{.id = 1}}, -1, [&](auto&) { ++answers; });
    Settle();
    if (!stays) window->DoDestroy();
    windows->GetDialogByClass<DialogWindow>()->DoYes();  // in the last moment
    EXPECT_EQ(answers, stays);
    Settle();
    if (stays) windows->GetDialogByClass<DropdownWindow>()->list->Broad({.id = 1});
    Settle();
    EXPECT_EQ(answers, stays ? 2 : 0);
    // One window is left if the asker stays, and none otherwise: the questions themselves are gone
    // in either case.
    EXPECT_EQ(windows->dialogCount(), stays);
    windows->ClearAllWindows();
    Settle();
  }
}

// A field loses the keyboard when a window opens on its own layer or a higher one. A usual window
// opens below the chat, so a field there goes on writing.
TEST_F(WindowsTest, WhatCoversAFieldTakesItsKeyboard) {
  constexpr int usual = -1, chat = GameContainer::LAYER_CHAT_WINDOWS, error = GameContainer::LAYER_ERROR;
  for (auto [writer, opened, writesOn] : {std::tuple{usual, usual, false},
                                          {usual, error, false},
                                          {chat, chat, false},
                                          {chat, error, false},
                                          {chat, usual, true}}) {
    Object* panel = windows->New(nullptr, writer)->panel.get();
    auto* field = panel->Adopt(Layout::Parse("<input/>"))->GetBelow<InputField>(true);
    Settle();
    field->Activate();
    windows->New(nullptr, opened);
    // Checked without letting time run: the focus goes as the window opens, not when it arrives.
    EXPECT_EQ(field->hasFocus(), writesOn) << writer << " below " << opened;
    windows->ClearAllWindows();
    Settle();
  }
}

// The word is shown on closeBtn itself, so it is found and pressed under the same name as the
// cross.
TEST_F(WindowsTest, AWordTakesThePlaceOfTheCross) {
  auto* window = windows->New(nullptr, -1, {}, {.closeWord = true, .buttonWord = "Decline"});
  Settle();
  EXPECT_EQ(window->closeBtn->object()->GetBelow<Text>()->text, "Decline");
  Press(window, "closeBtn");
  EXPECT_TRUE(window->scrollingOut);
}

// Code 0 is no error and opens nothing, so GetLastDialog gives null and the check below must allow
// for it. Of the others, 21 and 96 show a yes button, while 24 and the unknown 9999 leave it
// inactive.
TEST_F(WindowsTest, ErrorsOfferWhatIsMissing) {
  for (auto [code, open, asks] :
       {std::tuple{0, 0, false}, {21, 1, true}, {96, 1, true}, {24, 1, false}, {9999, 1, false}}) {
    SCOPED_TRACE(code);
    windows->ShowErrorCode(code);
    ASSERT_EQ(windows->GetDialogLayerCount(GameContainer::LAYER_ERROR), open);
    auto* window = windows->GetLastDialog();
    EXPECT_EQ(window && window->object()->FindBelow("yesBtn")->activeSelf(), asks);
    windows->ClearAllWindows();
    Settle();
  }
}

TEST_F(WindowsTest, WithoutItsLayoutNoWindowOpens) {
  EXPECT_EQ(windows->Open<PlainWindow>("nowhere/", {}, Entrance{}), nullptr);
  // The failed attempt must not leave a half-made window on the stack.
  EXPECT_EQ(windows->dialogCount(), 0);
}

TEST_F(WindowsTest, ATransitionCleansTheOldSceneBehindItsGates) {
  struct {
    const char *from, *to;
    // The town is filled only once, so the case that empties it has to come last.
    int left;  // of the town's three objects
  } cases[] = {{"town", "town", 3}, {"nowhere", "battle", 3}, {"town", "battle", 0}};
  Scene* town = nullptr;
  Scene::LoadBeside("town", [&](Scene* scene) { town = scene; });
  // The scene arrives through a callback; time must run before town is set and can be filled.
  Pass(0.1);
  for (int i = 0; i < 3; ++i) Scene::MoveTo(Object::New("house"), town);
  for (auto& c : cases) {
    SCOPED_TRACE(c.to);
    std::string road;
    // The last function runs when the gates have shut, the one before it after the cleaning.
    // Nothing is cleaned if both scenes are the same or the old one isn't loaded.
    windows->NewTransitionScreen(
        c.to, c.from, [&] { road += fmt::format("clean {}", town->roots().size()); },
        [&] { road += "shut, "; });
    Pass(0.2);
    EXPECT_EQ(road, "") << "the gates are still open";
    Pass(2);
    EXPECT_EQ(road, fmt::format("shut, clean {}", c.left));
    EXPECT_EQ(windows->dialogCount(), 0);
  }
}

TEST_F(WindowsTest, ATransitionOpensItsGatesWhateverFailsBehindThem) {
  auto fail = [] { throw std::runtime_error("no such place"); };
  // Both actions throw. The screen must still open and leave, or it would cover the game for good.
  windows->NewTransitionScreen("town", "town", fail, fail);
  Pass(3);
  EXPECT_EQ(windows->dialogCount(), 0);
}

TEST_F(WindowsTest, ATransitionCountsWhatItHasCleaned) {
  layouts.added["ui/utility/TransitionScreen"] =
      "<object><text name='loadingTxt'/><text name='percTxt'/></object>";
  Scene::LoadBeside("town");
  Frame();
  for (int i = 0; i < 3; ++i) Scene::MoveTo(Object::New("house"), Scene::Find("town"));
  std::vector<std::string> shown;
  Ref screen = windows->NewTransitionScreen("battle", "town", [&] { shown.push_back("done"); });
  Text* percTxt = screen->object()->FindBelow("percTxt")->Get<Text>();
  // The frame runs before the screen is tested, so the text is never read from a screen that has
  // gone. Ten frames bound the loop.
  for (int frame = 0; frame < 10 && (Frame(), screen); ++frame) shown.push_back(percTxt->text);
  // Of three objects two are 66.7 percent, shown as 67%. Other texts may appear between these.
  EXPECT_THAT(shown, testing::IsSupersetOf({"67%", "100%"}));
  EXPECT_EQ(shown.back(), "done");
  EXPECT_FALSE(screen) << "without an animator it goes on by itself";
}

// The counts turn a frame's length into frames at the measured rate and at a reference of 30 a
// second: 0.05 seconds are 0.05 * 60 = 3 and 0.05 * 30 = 1.5.
TEST_F(WindowsTest, TheDispatcherCountsInFrames) {
  auto* dispatcher = canvas->Add<GameDispatcher>();
  GameDispatcher::Frames last{};
  dispatcher->FRAME_UPDATE.Add(dispatcher, [&](auto& frames) { last = frames; });
  Pass(0.2);
  EXPECT_EQ(std::pair(last.measured, last.reference), std::pair(1.f, 1.f)) << "before a rate is known";
  for (int i = 0; i < 90; ++i) Loop::Frame(1 / 60.);
  Loop::Frame(0.05);
  EXPECT_NEAR(last.measured, 3, 0.11);
  EXPECT_NEAR(last.reference, 1.5, 0.06);
  // A single long frame must not drag the average down, or motion after loading would be reckoned
  // at a false rate.
  for (double loading : {0.3, 2.}) {
    Loop::Frame(loading);
    for (int i = 0; i < 60; ++i) {
      Loop::Frame(1 / 60.);
      ASSERT_NEAR(dispatcher->currentFPS(), 60, 4) << "after " << loading << " seconds of loading";
    }
  }
}

TEST_F(WindowsTest, LayersHoldTheirBand) {
  auto* object = Object::New("banner", canvas);
  // Numbers outside the layers leave the object on the canvas, as its first child.
  for (int unknown : {-1, 15}) {
    windows->CONTAINER->AddToLayer(object, unknown);
    EXPECT_EQ(object->parent(), canvas);
    EXPECT_EQ(object->siblingIndex(), 0) << "below the layers";
  }
  // The notification band runs from 9000 to 9999. Without front the object gets the last order,
  // with it the first, and adding it again moves it within the band.
  windows->CONTAINER->AddToLayer(object, GameContainer::LAYER_NOTIFICATION, {.front = false});
  EXPECT_EQ(object->Get<Canvas>()->sortingOrder, 9999);
  windows->CONTAINER->AddToLayer(object, GameContainer::LAYER_NOTIFICATION);
  EXPECT_EQ(object->Get<Canvas>()->sortingOrder, 9000);
}

}  // namespace
