/*
 * Checks three things: when a tutorial flag counts as changed, that text written by a player is
 * shown as typed, and how a tutorial step is presented and ended. The presenter tests share a
 * fixture that builds a row of two buttons and starts a step on the first. Button handlers and
 * step callbacks append words to one string, so a test can compare both what ran and in which
 * order. Lifting the control and placing the box take frames, so each test advances them before it
 * clicks or measures.
 */
#include "core/util/Literal.h"
#include "core/util/Markup.h"
#include "data/AppInfo.h"
#include "data/language/Language.h"
#include "engine/text/RichText.h"
#include "engine/ui/PointerTrigger.h"
#include "tests/support/GameStage.h"
#include "ui/menu/tutorial/TutorialManager.h"

using namespace engine;
using namespace stelmaran;

namespace {

TEST(TutorialFlagsTest, AChangeWaitsUntilItIsSent) {
  Tutorial tutorial;
  tutorial.SetState(Tutorial::SHOP_BUTTON);
  tutorial.SetState(Tutorial::SHOP_BUTTON);
  // Reads the mark and resets it in one go, as sending would. Setting a flag that is already set
  // must not raise the mark again, or the same state would be sent over and over.
  EXPECT_TRUE(std::exchange(tutorial.changed, false));
  tutorial.SetState(Tutorial::SHOP_BUTTON);
  EXPECT_FALSE(tutorial.changed);
}

TEST(LiteralTest, NothingThatAPlayerWritesIsMarkup) {
  for (std::string text : {"^green^", "{a} ~b~ ¬c¬ ´d´", "<color=red>x</color>", "</noparse><b>", "a!break!b",
                           "*epic*", "#value2#", "<char=60>", "Ünïcode ¡ é"}) {
    // The text goes through value replacement, the game's markup and then rich text, and each
    // stage has marks of its own to misread. The second value is there for the sample "#value2#",
    // which would turn into "other" if it were replaced.
    std::string told =
        Util::ParseString(Util::ParseStringValues("#value1#", {Util::Literal(text), "other"}, true));
    EXPECT_EQ(RichText(told, true).shown, text);
  }
}

TEST(LiteralTest, MarksDontCoverTheLinesAround) {
  auto repeat = [](std::string_view text, int times) {
    std::string all;
    while (times-- > 0) all += text;
    return all;
  };
  const std::string tone = "\u0E49", three = repeat(tone, 3);
  // At most three marks stay on a letter, and the count starts afresh with the next: 28 on each of
  // two letters leave 3 and 3.
  EXPECT_EQ(Util::Literal("ก" + repeat(tone, 28) + "ข" + repeat(tone, 28)), "ก" + three + "ข" + three);
  EXPECT_EQ(Util::Literal("ก" + repeat(tone, 60) + "ข"), "ก" + three + "ข")
      << "what is left out doesn't count";
  // Characters without a visible shape stand between the marks here. If they restarted the count,
  // all 28 marks would get through.
  for (std::string unseen : {"\u200C", "\u200D", "\u2060", "\u00AD", "\u034F", "\uFE0F", "\u0001"}) {
    std::string left = Util::Literal("ก" + repeat(tone + unseen, 28), Util::WHOLE_TEXT);
    // Strings hold bytes, so marks are counted by the last byte of their encoding, which neither
    // the letter nor the unseen characters contain. Those may be kept or dropped, hence no exact
    // text.
    EXPECT_LE(std::ranges::count(left, tone.back()), 3) << left;
  }
}

// Vietnamese in single marks, Thai, Hindi, pointed Hebrew and a family.
TEST(LiteralTest, EveryLanguageKeepsItsMarks) {
  // The limits above must not harm real writing: some letters carry several marks, and the family
  // is held together by joiners, which are among the unseen characters of the previous test.
  for (std::string text :
       {"Vie\u0323\u0302t Nam", "ผู้ใหญ่น้ำ", "ज़िन्दगी", "שָׁלוֹם בְּרֵאשִׁ֖ית", "👩‍👩‍👧‍👦 ❤️"})
    EXPECT_EQ(Util::Literal(text), text);
}

// A row of two buttons in a window of its own, and what happens to the first.
class TutorialPresenterTest : public GameStage {
 protected:
  void SetUp() override {
    GameStage::SetUp();
    presenter = canvas->Add<TutorialManager>();
    // The first button has a sorting order of its own, so a test can see whether it is restored
    // after the step.
    row = canvas->Adopt(Layout::Parse(R"(<object size="300 40"><component class="HorizontalGroup"/>
      <button name="first"><component class="Canvas" overrideSorting="true" sortingOrder="5"/></button>
      <button name="second"/></object>)"));
    first = row->child("first");
    first->Get<Button>()->clicked.Add(canvas, [this] { happened += "own "; });
    row->child("second")->Get<Button>()->clicked.Add(canvas, [this] { happened += "second "; });
    Frame();
  }
  // Replaces the step's text and its always-called function but keeps everything else the caller
  // set. The control is lifted only in the frames that follow, so they have to pass before a
  // click.
  void Show(TutorialStep step = {}) {
    step.popup.text = "Here, and a few more words to make the box wide.";
    step.alwaysCalledFunc = [this] { happened += "always"; };
    presenter->ShowTutorialForButton(first.get(), std::move(step));
    Frame(2);
  }
  static Object* Box() { return Scene::FindObject("border"); }

  // These turn false once their object is destroyed, which the test about closing the window
  // relies on.
  Ref<TutorialManager> presenter;
  Ref<Object> row, first;
  std::string happened;
};

TEST_F(TutorialPresenterTest, OnlyTheLiftedControlAnswersAndThenGoesBack) {
  Rect firstBox = first->worldBox(), secondBox = row->child("second")->worldBox();
  Show();
  EXPECT_EQ(first->worldBox(), firstBox);
  EXPECT_EQ(row->child("second")->worldBox(), secondBox) << "the row doesn't close up";
  // A click on the other button neither ends the step nor reaches its handler; "second" is missing
  // from the expected string below.
  Click(row->child("second"));
  EXPECT_TRUE(presenter->hasPopup());
  Click(first.get());
  EXPECT_EQ(happened, "own always");
  EXPECT_FALSE(presenter->hasPopup());
  // The first button must return to its old place in the row, not to the end, where a plain
  // re-adding would put it.
  EXPECT_EQ(row->childList(), (std::vector{first.get(), row->child("second")}));
  EXPECT_EQ(first->Get<Canvas>()->sortingOrder, 5);
  EXPECT_EQ(first->worldBox(), firstBox);
}

TEST_F(TutorialPresenterTest, WhatRunsDependsOnWhatEndsTheStep) {
  struct Case {
    bool same, hasFunc, onTarget;
    const char* expected;
  };
  // A click on the control always runs its own handler, and func follows only if it is not the
  // same thing. A touch elsewhere runs func if there is one; without it, the control's own handler
  // runs if the two are declared the same. "always" comes last in each case.
  for (auto [same, hasFunc, onTarget, expected] : {Case{true, true, true, "own always"},
                                                   {true, true, false, "func always"},
                                                   {true, false, false, "own always"},
                                                   {false, true, true, "own func always"},
                                                   {false, false, false, "always"}}) {
    happened.clear();
    std::function<void()> func = [this] { happened += "func "; };
    Show({.stageTrigger = true, .funcSameAsTargetFunc = same, .func = hasFunc ? func : nullptr});
    Click(onTarget ? first.get() : row->child("second"));
    EXPECT_EQ(happened, expected) << same << hasFunc << onTarget;
  }
}

TEST_F(TutorialPresenterTest, AControlThatIsNoButtonEndsItByItsEvent) {
  // Without a button there is no click to wait for, so the step listens for the pointer event it
  // names.
  first->Get<Button>()->Destroy();
  Show({.targetEventType = TutorialEvent::PointerDown});
  Click(first.get());
  EXPECT_EQ(happened, "always");
}

TEST_F(TutorialPresenterTest, AStepWithoutAControlEndsByATouch) {
  presenter->ShowTutorialForButton(nullptr, {.popup = {.button = true}});  // which goes with the text
  Frame(2);
  Click(first.get());
  EXPECT_FALSE(presenter->hasPopup());
}

TEST_F(TutorialPresenterTest, WhateverElseThePlayerTriesChangesNothing) {
  Show({.popup = {.button = true}});
  Settle();
  Click(row->child("second"));
  Frame(3);
  // Still at full size a few frames after the vain click, so the popup has neither begun to close
  // nor started over.
  EXPECT_EQ(Scene::FindObject("TutorialPopup")->localScale().x, 1);
  EXPECT_TRUE(presenter->hasPopup());
  EXPECT_EQ(happened, "");
}

TEST_F(TutorialPresenterTest, AStepThatTheControlBeginsOutlivesItsClick) {
  // The new step begins inside the click that ends the old one. Clearing up the old step must put
  // the first button back and leave the new popup alone.
  first->Get<Button>()->clicked.Add(canvas,
                                    [this] { presenter->ShowTutorialForButton(row->child("second"), {}); });
  Show();
  Click(first.get());
  EXPECT_TRUE(presenter->hasPopup());
  EXPECT_EQ(first->parent(), row.get());
}

TEST_F(TutorialPresenterTest, AStepEndsSilentlyWhenClearedOrWithItsWindow) {
  presenter->ShowTutorialForButton(first.get(), {});
  EXPECT_TRUE(presenter->hasPopup());
  // Cleared before any frame has passed, so a lift that was still due must not happen afterwards.
  presenter->ClearTutorial();
  Frame(2);
  EXPECT_EQ(first->parent(), row.get()) << "it was never lifted";

  Show();
  // The first button is lifted out of the row at this moment, yet it must be destroyed along with
  // it. Neither this nor clearing calls the step's functions.
  row->Destroy();
  Frame();
  EXPECT_FALSE(presenter->hasPopup());
  EXPECT_FALSE(first);
  EXPECT_EQ(happened, "");
}

TEST_F(TutorialPresenterTest, ATouchAnywhereIsAlsoOneOnAControlThatDoesNotReact) {
  // The control's own handler can't run now, but the step accepts a touch anywhere, and the
  // control's area is part of that.
  first->Get<Button>()->SetInteractable(false);
  Show({.stageTrigger = true});
  Click(first.get());
  EXPECT_FALSE(presenter->hasPopup());
  EXPECT_EQ(happened, "always");
}

// Or only killing the game would help.
TEST_F(TutorialPresenterTest, AStepGoesWhenNothingCanEndItAnyMore) {
  // A way to make the control unusable and the way back, so that one row can serve all the cases;
  // the name only labels a failure.
  struct Loss {
    const char* how;
    std::function<void()> lose, restore;
  };
  auto* button = first->Get<Button>();
  // The last case leaves a strip of one unit: with a canvas 600 high and a button 40 high, y is
  // 300 + 20 - 1 = 319, and the lower edge at 299 is just inside. That is too little to count as
  // reachable.
  const Loss losses[] = {
      {"hidden", [&] { first->SetActive(false); }, [&] { first->SetActive(true); }},
      {"dead", [&] { button->SetInteractable(false); }, [&] { button->SetInteractable(true); }},
      {"switched off", [&] { button->SetEnabled(false); }, [&] { button->SetEnabled(true); }},
      {"hidden with its window", [&] { row->SetActive(false); }, [&] { row->SetActive(true); }},
      {"off the screen", [&] { row->SetAnchoredPosition({0, 900}); }, [&] { row->SetAnchoredPosition({}); }},
      {"hardly in sight",
       [&] { row->SetAnchoredPosition({0, canvas->size().y / 2 + first->size().y / 2 - 1}); },
       [&] { row->SetAnchoredPosition({}); }}};
  // Each loss is tried with three steps. Only the plain one depends on the control alone and has
  // to go; the others can still be ended by a touch anywhere or by the popup's own button.
  for (auto& [how, lose, restore] : losses)
    for (auto& [step, ends] : {std::pair(TutorialStep{}, true),
                               {TutorialStep{.stageTrigger = true}, false},
                               {TutorialStep{.popup = {.button = true}}, false}}) {
      Show(step);
      lose();
      Frame(2);
      EXPECT_EQ(presenter->hasPopup(), !ends) << how << step.stageTrigger << step.popup.button;
      // Also ends the steps that survived, so the control is back in its row before the loss is
      // undone and the next round starts clean.
      presenter->ClearTutorial();
      restore();
      Frame();
      EXPECT_EQ(first->parent(), row.get());
      EXPECT_EQ(happened, "");
    }
}

TEST_F(TutorialPresenterTest, TheBoxStaysOnTheScreenAndOffItsTarget) {
  Rect screen = canvas->worldBox();
  for (Vector2 corner : {Vector2(-1, -1), {-1, 1}, {1, -1}, {1, 1}, {0, 0}})
    for (int arrow = TutorialPopup::ARROW_POSITION_LEFT; arrow <= TutorialPopup::ARROW_POSITION_DOWN;
         ++arrow) {
      // The offset is for the row's middle, while the target is its first button, further left;
      // the 95 shifts it back. On a canvas of 800 by 600 the corner (-1, -1) gives (-340 + 95,
      // -275) = (-245, -275).
      row->SetAnchoredPosition(corner * (canvas->size() / 2 - Vector2(60, 25)) + Vector2(95, 0));
      Show({.popup = {.arrowPosition = arrow}});
      Settle();
      Rect box = Box()->worldBox();
      EXPECT_FALSE(box.Overlaps(first->worldBox())) << corner.x << corner.y << arrow;
      // Two opposite corners inside the screen mean that the whole box is.
      EXPECT_TRUE(screen.Contains(box.Min()) && screen.Contains({box.Right(), box.Top()}))
          << corner.x << corner.y << arrow;
    }
}

TEST_F(TutorialPresenterTest, TheTextsOfStepsHaveTheirWords) {
  // These entries are little more than placeholders, so the results show just the words that the
  // code fills in.
  Language::Init(
      R"(<data><s l="ui_click">Click</s><s l="ui_tap">Tap</s><s l="ui_view">View</s><s l="ui_buy">Buy</s>
    <s l="ui_question_mark">?</s><s l="stat_power">Power</s><s l="tutorial_15_desc">#value1#</s>
    <s l="tutorial_23_desc">#value1#</s><s l="tutorial_28_desc">#value1#</s>
    <s l="tutorial_29_desc">#value1# to #value2#</s></data>)");
  // The platform is shared by the whole program, so it is kept here and put back at the end; a
  // failed EXPECT doesn't leave the test early.
  int platform = std::exchange(AppInfo::platform, AppInfo::PLATFORM_DESKTOP);
  for (auto [step, text] : {std::pair{28, "Click"},
                            {23, "click"},
                            {29, "Click to buy"},
                            {15, "<COLOR=green>Power</COLOR>"},
                            {0, "?"},
                            {36, "?"},
                            {133, "?"}})
    EXPECT_EQ(Tutorial::GetText(step), text);
  // Step 29 changes both of its words with the platform, from "Click to buy" to "Tap to view".
  AppInfo::platform = AppInfo::PLATFORM_ANDROID;
  EXPECT_EQ(Tutorial::GetText(29), "Tap to view");
  AppInfo::platform = platform;
}

}  // namespace
