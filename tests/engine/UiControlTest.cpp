/*
 * Checks buttons, toggles, sliders and scroll views by moving a pretended pointer or finger over a
 * small stage. A test builds its controls on the canvas, runs a frame, acts, runs another frame
 * and then looks at what handlers heard and where things stand. Positions of controls count from
 * the middle of the canvas and those of the pointer in screen pixels, where 400,240 is that
 * middle, so expected values follow from plain sums.
 */
#include "Stage.h"
#include "engine/input/Pointers.h"
#include "engine/scene/Loop.h"
#include "engine/ui/Button.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Toggle.h"

using namespace engine;

namespace {

struct Owner : Component {
  std::string heard;
  void OnBuy(Object* by) { heard += by ? by->name : "?"; }
  void OnScroll(int direction) { heard += std::to_string(direction); }
  // OnBuy and OnScroll are listed here so that HandlerOf can find them by name. One takes an
  // object and the other a number, to test both ways a button fills the argument.
  COMPONENT(Owner, Component, OnBuy, OnScroll)
};

class UiControlTest : public Stage {
 protected:
  Handler HandlerOf(Owner* owner, std::string_view operation) {
    return {owner, owner->type().FindOperation(operation)};
  }
};

TEST_F(UiControlTest, AClickNeedsBothSwitches) {
  auto* object = MakeImage(canvas, {0, 0}, {60, 20}, "buyBtn");
  auto* button = object->Add<Button>();
  int clicks = 0;
  button->clicked.Add(canvas, [&] { ++clicks; });
  Frame();
  for (auto [enabled, interactable, expected] :
       {std::tuple{true, true, 1}, {true, false, 0}, {false, true, 0}, {false, false, 0}}) {
    clicks = 0;
    button->SetEnabled(enabled);
    button->SetInteractable(interactable);
    Click(object);
    EXPECT_EQ(clicks, expected) << enabled << interactable;
  }
  // The button is disabled and not interactable at this point, left so by the last round. Both
  // switches hold back the pointer, not a call from code.
  button->Click();
  EXPECT_EQ(clicks, 1) << "code may always click";
  button->SetEnabled(true);
  button->SetInteractable(true);
  // A group above the button switches it off as well, though the button's own switches are on.
  canvas->Add<GroupAlpha>()->interactable = false;
  Click(object);
  EXPECT_EQ(clicks, 1);
  canvas->Get<GroupAlpha>()->interactable = true;
  Click(object, PointerButton::Right);
  EXPECT_EQ(clicks, 1);
}

TEST_F(UiControlTest, APostponedPressMeetsWhatAReplyHasOpened) {
  auto* button = MakeImage(canvas, {0, 0}, {60, 20});
  int clicks = 0;
  button->Add<Button>()->clicked.Add(canvas, [&] { ++clicks; });
  auto* cover = MakeImage(canvas, {0, 0}, {200, 200});
  Frame();
  Object* window = nullptr;
  Loop::Network().Add(canvas, [&] {
    // Acts just once: the reply takes the cover away and opens a window in its place, in the very
    // frame in which the press is waiting.
    if (window) return;
    cover->SetActive(false);
    Pointers::PostponePresses();
    window = MakeImage(canvas, {0, 0}, {200, 200});
    window->Add<Button>()->clicked.Add(canvas, [&] { clicks += 10; });
  });
  Input::MoveTo(PixelOf(button));
  Input::Press();
  Input::Release();
  // The postponed press needs a second frame. It has to reach the window, for 10; had it been
  // handled before the window was there, the button below could have added 1.
  Frame(2);
  EXPECT_EQ(clicks, 10);
}

TEST_F(UiControlTest, KeysNeverClickTheSelectedButton) {
  auto* object = MakeImage(canvas, {0, 0}, {60, 20});
  int clicks = 0;
  object->Add<Button>()->clicked.Add(canvas, [&] { ++clicks; });
  Frame();
  Click(object);
  // The click has selected the button, without which the keys would prove nothing.
  ASSERT_EQ(Pointers::Selected(), object);
  for (auto key : {"Return", "Space", "Keypad Enter"}) {
    Input::Key(key);
    Frame();
  }
  EXPECT_EQ(clicks, 1);
}

TEST_F(UiControlTest, HandlersGetWhatTheLayoutSays) {
  auto* owner = canvas->Add<Owner>();
  auto* button = MakeImage(canvas, {0, 0}, {60, 20}, "up")->Add<Button>();
  button->click = HandlerOf(owner, "OnBuy");
  // With no argument set, the button hands over its own object, whose name is heard.
  button->Click();
  EXPECT_EQ(owner->heard, "up") << "else the button's own object";
  button->click = HandlerOf(owner, "OnScroll");
  // Kept as text and turned into the number that OnScroll takes.
  button->with = "-1";
  button->Click();
  EXPECT_EQ(owner->heard, "up-1");
}

TEST_F(UiControlTest, TheLookFollowsTheState) {
  auto* object = MakeImage(canvas, {0, 0}, {60, 20});
  auto* image = object->Get<Image>();
  auto* button = object->Add<Button>();
  auto named = [](std::string name) { return std::make_shared<Sprite>(Sprite{.name = std::move(name)}); };
  button->hoverSprite = named("hover");
  button->pressedSprite = named("pressed");
  button->disabledTint = {1, 1, 1, 0.5f};
  auto look = [&] { return image->overrideSprite ? image->overrideSprite->name : ""; };
  Frame();
  EXPECT_EQ(look(), "");
  Input::MoveTo(PixelOf(object));
  Frame();
  EXPECT_EQ(look(), "hover");
  Input::Press();
  Frame();
  EXPECT_EQ(look(), "pressed");
  // The pointer leaves with the button still held, so neither hover nor pressed applies any more.
  Input::MoveTo({1, 1});
  Frame();
  EXPECT_EQ(look(), "") << "nothing happens if it is released here";
  button->SetInteractable(false);
  // No frame in between: the tint changes with the call.
  EXPECT_EQ(image->tint.a, 0.5f);
}

TEST_F(UiControlTest, OfAGroupOneToggleIsOn) {
  auto* group = canvas->Add<ToggleGroup>();
  std::vector<Toggle*> tabs;
  std::string heard;
  for (int i = 0; i < 3; ++i) {
    // Built outside the canvas, so that the toggle has its group before it comes in. From
    // release() until Adopt takes it, nothing owns the object.
    auto* object = Object::NewTemplate(std::to_string(i)).release();
    object->SetBox({.anchoredPosition = {i * 50.f, 0}, .sizeDelta = {40, 20}});
    object->Add<Image>();
    tabs.push_back(object->Add<Toggle>());
    tabs.back()->group = group;
    canvas->Adopt(std::unique_ptr<Object>(object));
    tabs.back()->changed.Add(canvas, [&heard, i](bool on) { heard += (on ? "+" : "-") + std::to_string(i); });
  }
  tabs[0]->SetSilently(true);
  EXPECT_EQ(heard, "");
  Frame();
  Click(tabs[2]->object());
  // The old toggle goes off, and is heard, before the new one tells that it is on.
  EXPECT_EQ(heard, "-0+2") << "who hears of the new one finds it alone";
  // A second click doesn't switch off the one that is on, unless the group may be without any.
  Click(tabs[2]->object());
  EXPECT_TRUE(tabs[2]->isOn());
  group->mayBeNone = true;
  Click(tabs[2]->object());
  EXPECT_FALSE(tabs[2]->isOn());
  EXPECT_EQ(heard, "-0+2-2");
  tabs[0]->SetSilently(true);
  canvas->SetActive(false);
  // The canvas is inactive here, yet switching on one toggle still has to switch off the other.
  tabs[1]->SetSilently(true);
  canvas->SetActive(true);
  EXPECT_FALSE(tabs[0]->isOn()) << "also while nobody sees them";
}

TEST_F(UiControlTest, ASliderTellsChangesAndItsRelease) {
  auto* object = MakeImage(canvas, {0, 0}, {200, 20});
  auto* slider = object->Add<Slider>();
  slider->max = 100;
  slider->whole = true;
  std::vector<float> values;
  int released = 0;
  slider->changed.Add(canvas, [&](float value) { values.push_back(value); });
  slider->released.Add(canvas, [&] { ++released; });
  slider->SetSilently(250);
  EXPECT_EQ(slider->value(), 100) << "held in its range";
  EXPECT_TRUE(values.empty());
  Frame();
  DragTo({400 - 50, 240}, {400 + 50, 240}, 2);
  EXPECT_EQ(released, 0);
  Input::Release();
  Frame();
  // The slider is 200 wide around x 400, from 300 to 500. The press at 350 gives 25, the two steps
  // of the drag 50 and 75; the release changes nothing more.
  EXPECT_EQ(values, (std::vector<float>{25, 50, 75}));
  EXPECT_EQ(released, 1);
}

// On a phone a slider lies in a list that scrolls.
TEST_F(UiControlTest, AFingerPassesOverASliderWithoutChangingIt) {
  auto* list = MakeImage(canvas, {0, 0}, {300, 200});
  auto* content = Make(list, {0, 0}, {300, 600});
  auto* scroll = list->Add<ScrollView>();
  scroll->content = content;
  auto* slider = MakeImage(content, {0, 0}, {200, 20})->Add<Slider>();
  int released = 0;
  slider->released.Add(canvas, [&] { ++released; });
  // Movement, then value, releases and whether the list scrolls. Mostly up: the list takes the
  // finger, and the slider keeps its 0. Mostly sideways: the slider takes it, and 450 is three
  // quarters of its width. A tap sets it to the middle.
  for (auto [by, value, releases, scrolls] : {std::tuple{Vector2(10, 60), 0.f, 0, true},
                                              {Vector2(50, 10), 0.75f, 1, false},
                                              {Vector2(0, 0), 0.5f, 1, false}}) {
    slider->SetSilently(0);
    released = 0;
    Frame();
    Vector2 before = scroll->offset();
    Input::Touch(1, Finger::Began, {400, 240});
    Frame();
    for (float part : {0.5f, 1.f}) {
      Input::Touch(1, Finger::Moved, Vector2(400, 240) + by * part);
      Frame();
    }
    EXPECT_EQ(scroll->offset() != before, scrolls);
    Input::Touch(1, Finger::Ended, Vector2(400, 240) + by);
    Frame();
    EXPECT_FLOAT_EQ(slider->value(), value);
    EXPECT_EQ(released, releases);
    // Puts the content back in the middle, half of 600 - 200, and stops what is left of the flick.
    // Otherwise the slider would not lie under the next round's finger.
    scroll->SetOffset({0, 200});
    scroll->velocity = {};
  }
}

class UiScrollTest : public Stage {
 protected:
  ScrollView* scroll = nullptr;
  Object* content = nullptr;
  void SetUp() override {
    Stage::SetUp();
    auto* object = MakeImage(canvas, {0, 0}, {200, 100});
    content = Object::New("content", object);
    // Fastened to the top edge and as wide as its parent, so the offset is 0 at the top. 300 high
    // in a window of 100, it can move by 200.
    content->SetBox({.anchorMin = {0, 1}, .anchorMax = {1, 1}, .pivot = {0.5f, 1}, .sizeDelta = {0, 300}});
    scroll = object->Add<ScrollView>();
    scroll->content = content;
    Frame();
  }
};

TEST_F(UiScrollTest, PositionsCountFromTheTopAndAsBarsDo) {
  EXPECT_EQ(scroll->range(), Vector2(0, 200));
  EXPECT_EQ(scroll->normalizedPosition().y, 1);
  scroll->SetNormalizedPosition({0, 0.25f});
  // 1 is the top and 0 the bottom, as on a bar: 0.75 of 200 is 150.
  EXPECT_EQ(scroll->offset(), Vector2(0, 150));
  content->SetSize({200, 80});
  EXPECT_EQ(scroll->normalizedPosition().y, 1) << "all fits";
}

TEST_F(UiScrollTest, TheContentFollowsTheHandGivesWayAndComesBack) {
  DragTo({400, 220}, {400, 250}, 3);
  // The hand has moved 30, but the first step of 10 is spent on finding out that this is a drag.
  EXPECT_NEAR(scroll->offset().y, 20, 1) << "from where the drag is one";
  Input::MoveTo({400, 120});
  Frame();
  EXPECT_LT(scroll->offset().y, -10);
  // The hand alone would take it 130 down, from 20 to -110; beyond its range the content gives way
  // less and less far than that.
  EXPECT_GT(scroll->offset().y, -70) << "less than the hand";
  Input::Release();
  Frame(60);
  EXPECT_EQ(scroll->offset().y, 0);
  scroll->elastic = false;
  DragTo({400, 220}, {400, 120}, 3);
  EXPECT_EQ(scroll->offset().y, 0);
}

TEST_F(UiScrollTest, AFlickGoesOnAndAPressOnlyStopsIt) {
  int clicks = 0;
  auto* row = MakeImage(content, {0, 0}, {200, 300})->Add<Button>();
  row->clicked.Add(canvas, [&] { ++clicks; });
  DragTo({400, 200}, {400, 240}, 4);
  Input::Release();
  Frame();
  float released = scroll->offset().y;
  EXPECT_GT(scroll->velocity.y, 100);
  Frame(3);
  EXPECT_GT(scroll->offset().y, released + 5);
  Input::Press();
  Frame();
  float stopped = scroll->offset().y;
  Frame(5);
  EXPECT_EQ(scroll->offset().y, stopped);
  Input::Release();
  Frame();
  // Neither the drag nor the press that stopped the flick counts as a click on the row; the fresh
  // one below does.
  EXPECT_EQ(clicks, 0);
  Click(row->object());
  EXPECT_EQ(clicks, 1);
}

TEST_F(UiScrollTest, WheelAndBarMoveIt) {
  Input::MoveTo({400, 240});
  Input::Wheel({0, -1});
  Frame();
  // One notch is 40 units. Ten notches back ask for 400, but the content stops at the top.
  EXPECT_EQ(scroll->offset().y, 40);
  Input::Wheel({0, 10});
  Frame();
  EXPECT_EQ(scroll->offset().y, 0);

  auto* bar = MakeImage(canvas, {150, 0}, {10, 100});
  auto* knob = Make(bar, {0, 0}, {10, 0});
  // Switched off while it gets its bar, so that enabling finds both bar and knob in place.
  scroll->SetEnabled(false);
  scroll->bar = bar->Add<Scrollbar>();
  scroll->bar->knob = knob;
  scroll->SetEnabled(true);
  Frame();
  // The knob covers the share of the content that is seen: 100 of 300, a third of the bar. That
  // leaves 66.7 to move in, and 33.3 down is half of it.
  EXPECT_NEAR(knob->size().y, 33.3f, 0.1f);
  DragTo(PixelOf(knob), PixelOf(knob) - Vector2(0, 33.3f), 3);
  EXPECT_NEAR(scroll->normalizedPosition().y, 0.5f, 0.02f);
  content->SetSize({200, 50});
  Frame();
  EXPECT_FALSE(bar->activeSelf()) << "nothing to scroll";
}

}  // namespace
