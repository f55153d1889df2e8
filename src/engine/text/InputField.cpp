/*
 * Connects keys, pointer and input method to a text editor and shows its state in a label. Input
 * goes to the editor first; then Changed or Moved scrolls the caret into view and raises the
 * events. Whatever is measured goes through Layout, which first hands the editor's shown text to
 * the label, and places are translated between the written and the shown text on the way. Late in
 * the frame Refresh gives the label its selection and caret, and sets placeholder and bar.
 */
#include "engine/text/InputField.h"

#include <SDL_events.h>

#include "engine/draw/Camera.h"
#include "engine/input/Pointers.h"
#include "engine/motion/Clock.h"
#include "engine/system/Clipboard.h"
#include "engine/system/Screen.h"
#include "engine/system/ScreenKeyboard.h"
#include "engine/text/GlyphAtlas.h"
#include "engine/text/Unicode.h"

namespace engine {

namespace {

constexpr double BLINK = 1.06, DOUBLE_CLICK = 0.3;  // seconds
constexpr float CARET_WIDTH = 1;

Ref<InputField> latest;

}  // namespace

void InputText::Draw(DrawList& list) {
  auto fill = [&](const Rect& box, Color color) {
    auto& atlas = GlyphAtlas::Instance();
    list.AddQuad(object()->toWorld(), box, {atlas.texture(), atlas.white(), color});
  };
  for (auto& box : selection) fill(box, selectionColor);
  Text::Draw(list);
  if (caret) fill(*caret, caretColor);
}

void InputField::OnCreated() {
  if (bar) bar->changed.Add(this, &InputField::OnBar);
}

void InputField::SetText(std::string text) {
  if (editor.SetText(std::move(text))) Changed();
}

// Builds the text anew and remembers where in it the last gap lies: keeping the digits of "1a2b3"
// gives "123" with the caret at 2. Without a gap nothing is set and no event raised.
void InputField::KeepOnly(const std::function<bool(char32_t)>& allowed) {
  std::string kept;
  std::optional<size_t> gap;
  for (size_t at = 0; at < text().size();) {
    char32_t character = ReadCharacter(text(), at);
    if (allowed(character)) {
      Append(kept, character);
    } else {
      gap = kept.size();
    }
  }
  if (!gap) return;
  SetText(std::move(kept));
  SetCaret(*gap);
}

void InputField::SetCaret(size_t place) { Select(place, place); }
void InputField::Select(size_t from, size_t to) {
  editor.Select(from, to);
  Moved();
}

void InputField::Changed() {
  isSubmitted = false;
  Moved();
  // A handler may destroy this field, so it is asked for again before its members are touched.
  Ref<InputField> self = this;
  changed.Raise();
  if (self) change(text());
}

void InputField::Moved() {
  // Restarts the blinking, so that the caret is visible right after each key or press.
  lastMove = Clock::RealNow();
  FollowCaret();
  std::pair now{editor.from(), editor.to()};
  // The new range is stored before the event goes out, so a handler that moves the selection
  // itself is compared with the current one.
  if (now != std::exchange(lastSelection, now)) selectionChanged.Raise();
}

// ---- focus and keys

InputField* InputField::Selected() {
  Object* selected = Pointers::Selected();
  return selected ? selected->Get<InputField>() : nullptr;
}
InputField* InputField::Latest() { return latest.get(); }
bool InputField::hasFocus() const { return usable() && Pointers::Selected() == object(); }
void InputField::Activate() { Pointers::Select(object()); }
void InputField::Resume() {
  // Read before the focus comes, because OnSelect may select everything and so move the caret.
  size_t place = caret();
  Activate();
  if (!isSubmitted) SetCaret(place);
}

void InputField::OnSelect() {
  Selectable::OnSelect();
  isSelected = true;
  latest = this;
  focusFrame = Clock::Frame();
  // Together with focusFrame this lets OnFrame skip the strokes that came before the focus: with
  // two of three typed by now, only the third is handled.
  typedBefore = Input::Strokes().size();
  if (selectAllOnFocus) Select(0, text().size());
  selected.Raise();
  select(text());
  if (readOnly) return;
  Rect field = object()->worldBox();
  if (auto* camera = Camera::Main()) field = camera->toPixels().Bounds(field);
  ScreenKeyboard::Show({field.x, Screen::Size().y - field.Top(), field.width, field.height});
  Input::Others().Add(this, &InputField::OnSystemEvent);
}

void InputField::OnDeselect() {
  Selectable::OnDeselect();
  isSelected = false;
  Input::Others().RemoveAll(this);
  ScreenKeyboard::Hide();
  // Drops letters the input method hasn't finished; then the selection shrinks to the caret.
  editor.Compose("");
  SetCaret(caret());
  deselected.Raise();
  deselect(text());
}

void InputField::OnDisabled() {
  Selectable::OnDisabled();
  if (!isSelected) return;
  // Ends the selection here, which clears isSelected. A handler may have selected another object
  // meanwhile, and that one keeps the focus.
  OnDeselect();
  if (Pointers::Selected() == object()) Pointers::Select(nullptr);
}

// Letters on their way through an input method, as for Chinese.
void InputField::OnSystemEvent(const SDL_Event& event) {
  if (event.type == SDL_TEXTEDITING && editor.Compose(event.edit.text)) FollowCaret();
}

void InputField::OnFrame() {
  auto strokes = Input::Strokes();
  // The Return that brought it the focus belongs to the field before.
  if (focusFrame == Clock::Frame()) strokes = strokes.subspan(std::min(typedBefore, strokes.size()));
  // The focus is checked for each stroke, since one of them may submit the text and pass it on.
  for (auto& stroke : strokes)
    if (hasFocus()) Handle(stroke);
}

void InputField::Handle(const Stroke& stroke) {
  bool isReturn = stroke.key == "Return" || stroke.key == "Keypad Enter";
  if (isReturn && lines != InputLines::Many) {
    if (stroke.repeated) return;
    Ref<InputField> self = this;
    // Set before the event, so that a handler which calls Resume already finds it.
    isSubmitted = true;
    submitted.Raise();
    if (!self || !submit) return;
    submit(text());
    Pointers::Used().Raise();  // who has listened says so itself
    return;
  }
  if (stroke.control && HandleShortcut(stroke.key)) return;
  bool edited = isReturn               ? editor.Insert("\n")
                : !stroke.text.empty() ? editor.Insert(stroke.text)
                                       : editor.Key(stroke.key, stroke.shift, stroke.control, Layout());
  edited ? Changed() : Moved();
}

bool InputField::HandleShortcut(std::string_view key) {
  bool edited = false;
  if (key == "A") {
    Select(0, text().size());
  } else if (key == "V") {
    edited = editor.Insert(Clipboard::Text());
  } else if (key == "C" || key == "X") {
    // A secret text never reaches the clipboard, but the key counts as used and isn't passed on to
    // the editor.
    if (secret || !editor.hasSelection()) return true;
    Clipboard::SetText(editor.selected());
    edited = key == "X" && editor.Delete(editor.from(), editor.to());
  } else {
    return false;
  }
  if (edited) Changed();
  return true;
}

// ---- pointer

// Switched off while it was selected, it must still hear the end of that.
int InputField::Takes() const {
  return Selectable::Takes() | Drag | (isHigh ? Wheel : 0) | (isSelected ? Selection : 0);
}

size_t InputField::PlaceAt(const PointerEvent& event) {
  return editor.FromShown(Layout().PlaceAt(label->object()->ToLocal(event.world)));
}

void InputField::OnPointerDown(const PointerEvent& event) {
  Selectable::OnPointerDown(event);
  if (!usable() || event.button != PointerButton::Left) return;
  // The time is stored before the return below, so the press that brings the focus counts as the
  // first of two.
  bool twice = Clock::RealNow() - std::exchange(lastPress, Clock::RealNow()) < DOUBLE_CLICK;
  // The press that brought the focus must not undo the selection of the whole text.
  if (selectAllOnFocus && focusFrame == Clock::Frame()) return;
  if (twice) {
    editor.SelectWord(PlaceAt(event));
  } else {
    editor.MoveTo(PlaceAt(event), Input::IsKeyHeld("Left Shift") || Input::IsKeyHeld("Right Shift"));
  }
  Moved();
}

void InputField::OnDrag(const PointerEvent& event) {
  if (!hasFocus() || event.button != PointerButton::Left) return;
  editor.MoveTo(PlaceAt(event), true);
  Moved();
}

// ---- the label and its scrolling

const TextLayout& InputField::Layout() {
  label->text = editor.Shown();
  label->wrap = lines != InputLines::Single;
  return label->layout();
}

Rect InputField::CaretBox() {
  Rect caret = Layout().CaretAt(editor.ToShown(editor.caret()));
  caret.width = CARET_WIDTH;
  // Blanks at the end of a wrapped line reach beyond the box.
  if (lines != InputLines::Single)
    caret.x = std::min(caret.x, label->object()->localBox().Right() - CARET_WIDTH);
  return caret;
}

// What the text takes up, with the caret also behind blanks.
Rect InputField::Written() {
  Rect all = CaretBox();
  for (auto& line : Layout().lines())
    all = all.Union(Rect::Between({line.x, line.Bottom()}, {line.x + line.width, line.Top()}));
  return all;
}

// A text that fits stays in its place; a larger one leaves no gap.
void InputField::Scroll(Vector2 to) {
  stale = true;
  Rect box = label->object()->localBox(), text = Written();
  bool isWide = lines == InputLines::Single && text.width > box.width;
  isHigh = text.height > box.height;
  // With a box from 0 to 100 and a text from 0 to 150, x may run from -50 to 0. Upwards it works
  // alike, from the first line at the top to the last at the bottom.
  to.x = isWide ? std::clamp(to.x, box.Right() - text.Right(), box.x - text.x) : 0;
  to.y = isHigh ? std::clamp(to.y, box.Top() - text.Top(), box.y - text.y) : 0;
  label->object()->SetAnchoredPosition(to);
}

void InputField::FollowCaret() {
  Vector2 to = label->object()->box().anchoredPosition;
  if (hasFocus() && !readOnly) {
    Rect caret = CaretBox(), box = label->object()->localBox();
    // Moves no further than needed: in a box from 0 to 100, a caret from 130 to 131 pulls the
    // label to -31 and so stands at the right edge. Scroll then applies its own limits.
    to.x = std::max(box.x - caret.x, std::min(to.x, box.Right() - caret.Right()));
    to.y = std::max(box.y - caret.y, std::min(to.y, box.Top() - caret.Top()));
  }
  Scroll(to);
}

bool InputField::overflows() { return Written().height > label->object()->size().y; }

float InputField::scrollPosition() {
  Rect box = label->object()->localBox(), text = Written();
  float range = text.height - box.height;
  // With 60 pixels to scroll and the label moved up by 30 this is 0.5. SetScrollPosition is the
  // way back.
  return range > 0 ? (label->object()->box().anchoredPosition.y - box.Top() + text.Top()) / range : 0;
}

void InputField::SetScrollPosition(float position) {
  Rect box = label->object()->localBox(), text = Written();
  Scroll({0, Lerp(box.Top() - text.Top(), box.y - text.y, position)});
}

void InputField::ScrollLines(float down) {
  auto& line = Layout().lines().front();
  Scroll(label->object()->box().anchoredPosition + Vector2{0, down * (line.Top() - line.Bottom())});
}

void InputField::OnLateFrame() {
  // An idle field does no work here. A caret still on the label asks for one more round after the
  // focus has gone, to remove it.
  if (stale || hasFocus() || label->caret) Refresh();
}

void InputField::Refresh() {
  // Comes first, as it also sets the label's text that the placeholder depends on.
  auto& layout = Layout();
  stale = false;
  bool blinks = std::fmod(Clock::RealNow() - lastMove, BLINK) > BLINK / 2;
  label->selection = layout.Selection(editor.ToShown(editor.from()), editor.ToShown(editor.to()));
  label->caret.reset();
  if (hasFocus() && !readOnly && !blinks) label->caret = CaretBox();
  if (placeholder) placeholder->SetActive(label->text.empty());
  if (!bar) return;
  bar->Show(overflows());
  // The bar runs the other way, with 1 at the first line; OnBar turns it round again. The second
  // value is the part of the text that is visible.
  bar->Set(1 - scrollPosition(), label->object()->size().y / Written().height);
}

}  // namespace engine
