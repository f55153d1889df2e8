/*
 * Plays a user at check boxes, sliders and text fields and checks what the controls show and whom
 * they tell. Check boxes and sliders report to a component on the canvas that writes down each
 * call, and the tests empty that record between steps to tell silent changes from reported ones.
 * The field tests put a pretended phone keyboard under a window and type characters that a field
 * may or may not keep.
 */
#include "engine/input/Pointers.h"
#include "engine/system/ScreenKeyboard.h"
#include "engine/text/InputField.h"
#include "tests/support/GameStage.h"
#include "ui/framework/WindowGenerator.h"
#include "ui/framework/widgets/forms/CheckBoxTile.h"
#include "ui/framework/widgets/forms/SliderTile.h"

using namespace engine;
using namespace stelmaran;

namespace {

// The controls reach these methods by name: the kind of control followed by its callerLink, so
// "Music" on a check box ends in OnToggleChangeMusic. They have to be listed in COMPONENT to be
// found.
struct Receiver : Component {
  std::string heard;
  void OnToggleChangeMusic() { heard += "toggle "; }
  void OnSliderChangeVolume() { heard += "slider "; }
  COMPONENT(Receiver, Component, OnToggleChangeMusic, OnSliderChangeVolume)
};

struct WidgetFormsTest : WidgetStage {
  void SetUp() override {
    WidgetStage::SetUp();
    receiver = canvas->Add<Receiver>();
  }
  // Reading empties the record, so each expectation sees only what came since the one before.
  std::string Heard() { return std::exchange(receiver->heard, {}); }
  Receiver* receiver;
};

TEST_F(WidgetFormsTest, CheckBoxesTellWhatThePlayerChanged) {
  auto* tile = Open<CheckBoxTile>("<object use='ui/widgets/CheckBoxTile'/>");
  tile->Create({"Music", 7}, {.on = true, .width = 120, .callerLink = "Music", .receiver = canvas});
  EXPECT_TRUE(tile->isChecked());
  EXPECT_EQ(tile->object()->size().x, 120);
  int clicked = 0;
  tile->AddOnClickedCallback([&](auto& option) { clicked = option.id; });
  Frame();
  tile->SetChecked(false);
  EXPECT_EQ(Heard(), "");
  // The second argument asks for a report, and it is sent even though the box was already off.
  tile->SetChecked(false, true);
  EXPECT_EQ(Heard(), "toggle ");
  // A click turns the box on again, tells the receiver once and hands the callback the option,
  // whose id is 7.
  Click(tile->object());
  EXPECT_TRUE(tile->isChecked());
  EXPECT_EQ(Heard(), "toggle ");
  EXPECT_EQ(clicked, 7);
}

TEST_F(WidgetFormsTest, SlidersShowWholeNumbers) {
  auto* tile = Open<SliderTile>("<object use='ui/widgets/SliderTile'/>");
  auto* slider = tile->object()->GetBelow<Slider>();
  // The start value is held between 0 and 100, and setting it tells the receiver nothing.
  for (auto [start, value] : {std::pair{150, 100}, {-5, 0}, {30, 30}}) {
    tile->Create({.name = "Volume", .start = float(start), .callerLink = "Volume", .receiver = canvas});
    EXPECT_EQ(tile->currentVal(), value);
  }
  EXPECT_EQ(Heard(), "");
  for (auto [value, text] : {std::pair{49.5f, "50"}, {48.5f, "48"}}) {  // halves to even
    slider->Set(value);
    EXPECT_EQ(tile->object()->FindBelow("valueTxt")->Get<Text>()->text, text);
  }
  EXPECT_EQ(Heard(), "slider slider ");
}

TEST_F(WidgetFormsTest, AFieldStaysAboveThePhonesKeyboard) {
  canvas->name = "Canvas";  // where windows open
  canvas->Add<WindowGenerator>();
  auto* window = Open<WindowsMain>(R"(<window class="WindowsMain">
    <input name="low" at="0 -100"/>
    <input name="high" at="0 200"/></window>)");
  Frame();
  auto height = [&](std::string_view field, float keyboard) {
    // The lambda keeps its own copy of the height, because it stays installed after this call has
    // returned.
    ScreenKeyboard::Height = [=] { return keyboard; };
    Pointers::Select(field.empty() ? nullptr : window->object()->FindBelow(field));
    Pass(1);
    return window->object()->box().anchoredPosition.y;
  };
  // This field's lower edge is 240 + 200 - 14 = 426 above the bottom of the screen, well over a
  // keyboard 200 high, so the window stays.
  EXPECT_EQ(height("high", 200), 0);
  // The canvas reaches 240 below its middle, the field lies 100 below it and is 14 high on each
  // side of its own. Its lower edge is thus 126 above the bottom, and the window rises by 200 -
  // 126 = 74.
  EXPECT_NEAR(height("low", 200), 200 - (240 - 100 - 14), 0.5) << "its lower edge on the keyboard";
  EXPECT_EQ(height("low", 0), 0) << "the keyboard went, the focus stayed";
  EXPECT_GT(height("low", 200), 0);
  EXPECT_EQ(height("", 0), 0);

  auto* field = window->object()->FindBelow("low")->Get<InputField>();
  Click(field->object());
  Input::Type("Zoë e\u0301\U0001F600\u2665!");
  Frame();
  EXPECT_EQ(field->text(), "Zoë e!") << "neither loose accents nor emoji";
  // Thai vowel signs and tone marks are combining characters like the accent above, so the field
  // can't simply drop everything of that class.
  Input::Type(" นักรบผู้");
  Frame();
  EXPECT_EQ(field->text(), "Zoë e! นักรบผู้") << "without its marks it is another word";
}

TEST_F(WidgetFormsTest, APasswordKeepsItsSymbols) {
  auto* field = Open<InputField>("<window class='WindowsMain'><input secret='true'/></window>");
  Frame();
  Click(field->object());
  // The same heart was dropped from the plain field. A secret must arrive exactly as typed, since
  // the player can't see that a character is gone.
  Input::Type("20\u00b0\u2665");
  Frame();
  EXPECT_EQ(field->text(), "20\u00b0\u2665");
}

}  // namespace
