/*
 * Drives a text field through typed text, keys, clicks and drags, and checks its text, caret,
 * selection, scroll position and events. The fixture puts one field on the stage and notes its
 * events as signs in one string, so that a test compares their kind, number and order at once: c
 * for changed, s for submitted, + for selected, - for deselected. Type and Key run a frame before
 * the test looks at the result.
 */
#include "engine/text/InputField.h"

#include "engine/input/Pointers.h"
#include "tests/engine/Stage.h"

using namespace engine;

namespace {

class TextInput : public Stage {
 protected:
  InputField* field = nullptr;
  std::string heard;

  void SetUp() override {
    Stage::SetUp();
    field = MakeField({0, 0}, {100, 60});
    field->changed.Add(&listener, [this] { heard += "c"; });
    field->submitted.Add(&listener, [this] { heard += "s"; });
    field->selected.Add(&listener, [this] { heard += "+"; });
    field->deselected.Add(&listener, [this] { heard += "-"; });
    Frame();
  }

  InputField* MakeField(Vector2 at, Vector2 size) {
    auto* object = MakeImage(canvas, at, size);
    auto* label = Make(object, {}, size);
    auto* made = object->Add<InputField>();
    made->label = label->Add<InputText>();
    made->label->fontSize = 10;
    made->placeholder = Make(object, {}, size);
    // Off, so that a focus alone selects nothing; one test turns it on to see the difference.
    made->selectAllOnFocus = false;
    return made;
  }
  void Type(std::string_view text) {
    Input::Type(text);
    Frame();
  }
  void Key(std::string_view key) {
    Input::Key(key);
    Frame();
  }
  Mortal listener;
};

TEST_F(TextInput, TakesWhatIsTypedWhileItHasTheFocus) {
  Type("a");
  EXPECT_EQ(field->text(), "");
  Click(field->object());
  Type("Mara");
  Key("Left");
  // Left has put the caret before the last a, so this letter lands between r and a. Text typed in
  // one go counts as one change, hence two c for the two calls of Type that reach the field.
  Type("и");
  Key("Return");
  EXPECT_EQ(field->text(), "Marиa");
  EXPECT_FALSE(field->placeholder->active());
  field->SetInteractable(false);
  Type("x");
  Pointers::Select(nullptr);
  EXPECT_EQ(field->text(), "Marиa");
  EXPECT_EQ(heard, "+ccs-");
}

TEST_F(TextInput, LosesTheFocusWhenItGoes) {
  field->Activate();
  field->object()->SetActive(false);
  EXPECT_EQ(heard, "+-");
  EXPECT_EQ(Pointers::Selected(), nullptr);
  field->object()->SetActive(true);
  field->Activate();
  field->object()->Destroy();
  Frame();
  EXPECT_EQ(heard, "+-+-");
}

TEST_F(TextInput, TheReturnThatMovesTheFocusIsHeardOnce) {
  auto* next = MakeField({0, -100}, {100, 60});
  next->submitted.Add(&listener, [this] { heard += "!"; });
  // Runs after the fixture's own handler, so s is heard before the minus that Activate brings. The
  // same Return must not submit the second field as well; that takes another one.
  field->submitted.Add(&listener, [next] { next->Activate(); });
  field->Activate();
  Key("Return");
  EXPECT_EQ(heard, "+s-");
  Key("Return");
  EXPECT_EQ(heard, "+s-!");
}

TEST_F(TextInput, HandlersMayCleanTheText) {
  field->changed.Add(&listener, [this] { field->KeepOnly([](char32_t c) { return c != ' ' && c != '#'; }); });
  Click(field->object());
  Type("Ma");
  field->SetCaret(1);
  // Makes "M a" with the caret at 2; the handler takes the blank out while the change is being
  // told, and the caret has to step back to 1.
  Type(" ");
  EXPECT_EQ(field->text(), "Ma");
  EXPECT_EQ(field->caret(), 1u);
  field->SetText("a # b");
  EXPECT_EQ(field->text(), "ab");
  EXPECT_EQ(field->caret(), 1u);
}

TEST_F(TextInput, PointerSetsTheCaretAndSelects) {
  field->SetText("one two");
  Vector2 middle = PixelOf(field->object());
  auto at = [&](size_t place) {
    Vector2 point = field->label->layout().CaretAt(place).Center();
    return Camera::Main()->WorldToScreen(field->label->object()->ToWorld(point)) + Vector2{0.2f, 0};
  };
  Input::MoveTo(at(3));
  Input::Press();
  Input::Release();
  Frame();
  EXPECT_EQ(field->caret(), 3u);
  Frame(30);  // not a double click
  DragTo(at(7), at(0) - Vector2{5, 0});
  Input::Release();
  Frame(30);
  EXPECT_EQ(field->selectedText(), "one two");
  // Two clicks a frame apart make a double click; place 5 lies within "two", which spans 4 to 7.
  for (int clicks = 0; clicks < 2; ++clicks) {
    Input::MoveTo(at(5));
    Input::Press();
    Input::Release();
    Frame();
  }
  EXPECT_EQ(field->selectedText(), "two");
  EXPECT_EQ(middle, PixelOf(field->object()));

  field->selectAllOnFocus = true;
  Pointers::Select(nullptr);
  EXPECT_EQ(field->selectedText(), "");
  field->Activate();
  EXPECT_EQ(field->selectedText(), "one two");
}

TEST_F(TextInput, LinesScrollToTheCaretAndByHand) {
  field->lines = InputLines::Many;
  Click(field->object());
  EXPECT_FALSE(field->overflows());
  for (int i = 0; i < 12; ++i) {
    Type("line");
    Key("Return");
  }
  EXPECT_EQ(std::count(field->text().begin(), field->text().end(), '\n'), 12);
  EXPECT_TRUE(field->overflows());
  EXPECT_FLOAT_EQ(field->scrollPosition(), 1);
  field->ScrollLines(-100);
  EXPECT_FLOAT_EQ(field->scrollPosition(), 0);
  field->SetScrollPosition(0.25f);
  EXPECT_FLOAT_EQ(field->scrollPosition(), 0.25f);
  // Moving the caret brings the view back to it, near the end, from the 0.25 set by hand.
  Key("Up");
  EXPECT_GT(field->scrollPosition(), 0.5f);
}

TEST_F(TextInput, AStreamStaysWhereItsReaderIs) {
  field->lines = InputLines::Many;
  field->readOnly = true;
  field->label->richText = true;
  std::string stream;
  for (int i = 0; i < 10; ++i) stream += "<link=\"7,Mara\">Mara</link>: hello<br>";
  field->SetText(stream);
  EXPECT_FLOAT_EQ(field->scrollPosition(), 0);
  field->ScrollLines(100000);
  EXPECT_FLOAT_EQ(field->scrollPosition(), 1);
  field->SetScrollPosition(0);
  field->SetText(stream + "more<br>");
  EXPECT_FLOAT_EQ(field->scrollPosition(), 0);

  Click(field->object());
  Type("x");
  EXPECT_EQ(field->text(), stream + "more<br>");
  // The first "ara" of the stream stands in the quotes of the tag, not in the shown name.
  Rect name = field->label->layout().CaretAt(stream.find("ara"));
  auto* link = field->label->LinkAt(field->label->object()->ToWorld(name.Center()));
  ASSERT_TRUE(link);
  EXPECT_EQ(*link, "7,Mara");
}

}  // namespace
