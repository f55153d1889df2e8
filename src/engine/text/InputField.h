#pragma once
#include "engine/text/Text.h"
#include "engine/text/TextEditor.h"
#include "engine/ui/Scrollbar.h"

union SDL_Event;

namespace engine {

// The text of an input field: its selection lies behind the letters, its caret in front.
class InputText : public Text {
 public:
  InputText() {
    richText = false;
    align = Align::TopLeft;
  }
  Color caretColor, selectionColor{0.3f, 0.5f, 0.9f, 0.5f};
  void Draw(DrawList& list) override;

 private:
  friend class InputField;
  std::vector<Rect> selection;
  std::optional<Rect> caret;
  COMPONENT(InputText, Text, caretColor, selectionColor)
};

// A field to type into, or to read, select and copy from. It has the focus while its object is the selected
// one. The label fills a clipping object, in which it scrolls to keep the caret in view.
class InputField : public Selectable, public TypingRules {
 public:
  Ref<InputText> label;
  Ref<Object> placeholder;  // shown while nothing is written
  Ref<Scrollbar> bar;
  bool selectAllOnFocus = true;

  // Handlers get the text. A change by code is one, too.
  Event<> changed, submitted, selected, deselected, selectionChanged;
  Handler change, submit, select, deselect;

  const std::string& text() const { return editor.text(); }
  void SetText(std::string text);
  // Takes out all other characters, and puts the caret where the last of them was.
  void KeepOnly(const std::function<bool(char32_t)>& allowed);

  static InputField* Selected();  // also while it can't be used, as behind a question
  static InputField* Latest();    // that is or was selected
  bool hasFocus() const;
  void Activate();
  void Resume();  // with the caret where it was, unless what is written was submitted

  size_t caret() const { return editor.caret(); }
  std::string selectedText() const { return editor.selected(); }
  void SetCaret(size_t place);
  void Select(size_t from, size_t to);

  // How far the lines are scrolled, from 0 at the first to 1 at the last.
  float scrollPosition();
  void SetScrollPosition(float position);
  void ScrollLines(float down);
  bool overflows();

  int Takes() const override;
  void OnPointerDown(const PointerEvent& event) override;
  void OnDrag(const PointerEvent& event) override;
  void OnWheel(const PointerEvent& event) override { ScrollLines(-event.wheel.y); }
  void OnSelect() override;
  void OnDeselect() override;

 protected:
  void OnCreated() override;
  void OnFrame() override;
  void OnLateFrame() override;
  void OnDisabled() override;

 private:
  void Handle(const Stroke& stroke);
  bool HandleShortcut(std::string_view key);
  void OnSystemEvent(const SDL_Event& event);
  void OnBar(float value) { SetScrollPosition(1 - value); }
  void Changed();
  void Moved();
  size_t PlaceAt(const PointerEvent& event);

  const TextLayout& Layout();
  Rect CaretBox();
  Rect Written();
  void Scroll(Vector2 to);
  void FollowCaret();
  void Refresh();

  TextEditor editor{*this};
  std::pair<size_t, size_t> lastSelection;
  double lastMove = 0, lastPress = -1;
  int64_t focusFrame = -1;
  size_t typedBefore = 0;  // strokes of that frame that came before the focus
  bool isSelected = false;
  bool isSubmitted = false;  // what is written
  bool stale = true;         // the label doesn't show everything yet
  bool isHigh = false;       // too high for its box

  COMPONENT(InputField, Selectable, label, (placeholder, "placeholder?"), (bar, "bar?"), selectAllOnFocus,
            lines, readOnly, secret, integersOnly, characterLimit, change, submit, select, deselect, SetText)
};

}  // namespace engine
