/*
 * Lifts a window so that the screen keyboard doesn't cover the field being typed in, and puts it
 * back afterwards. OnFirstFrame finds both and notes the resting position. OnFrame watches focus
 * and keyboard, and a change starts FollowKeyboard, which raises the window step by step while
 * updateTime lasts. In a chat box a sent message clears the field and activates it again, with
 * allowKeyboardUpdate holding OnFrame off meanwhile.
 */
#include "ui/framework/widgets/forms/InputBoxMobileBehaviour.h"

#include "core/D.h"
#include "core/util/Names.h"
#include "engine/input/Input.h"
#include "engine/system/Screen.h"
#include "engine/system/ScreenKeyboard.h"
#include "engine/text/Unicode.h"
#include "startup/Current.h"
#include "ui/framework/WindowGenerator.h"

namespace stelmaran {

using namespace engine;

namespace {

// Walks up the parents and, for each component, its base types, so a type derived from ChatBox
// counts too.
bool IsInChatBox(const Object* object) {
  for (; object; object = object->parent())
    for (const Component* component : object->components())
      for (auto* type = &component->type(); type; type = type->base)
        if (type->name == "ChatBox") return true;
  return false;
}

}  // namespace

bool InputBoxMobileBehaviour::IsKeyboardVisible() { return ScreenKeyboard::IsVisible(); }
float InputBoxMobileBehaviour::GetKeyboardSize() { return ScreenKeyboard::Height(); }
float InputBoxMobileBehaviour::GetKeyboardSizePerc() {
  // 300 on a screen 1200 high is 0.25; a height below 1 counts as no keyboard.
  return GetKeyboardSize() < 1 ? 0 : GetKeyboardSize() / Screen::Size().y;
}

// No emoji and no loose accents.
char32_t InputBoxMobileBehaviour::OnValidateInput(const std::string&, size_t, char32_t typed) {
  std::string text;
  Append(text, typed);
  return Util::FilterUnicodeCharacters(text).empty() ? 0 : typed;
}

void InputBoxMobileBehaviour::OnFirstFrame() {
  inputField = Get<InputField>();
  window = object()->GetAbove<WindowsMain>();
  if (!window || !inputField || inputField->readOnly) return Destroy();
  originalAnchoredPosition = window->object()->box().anchoredPosition;
  if (!inputField->secret) inputField->filters.push_back(OnValidateInput);  // a password is what was typed
  previousFocusStatus = IsFocused();
  if (IsInChatBox(object())) inputField->submitted.Add(this, &InputBoxMobileBehaviour::OnSubmitted);
}

// The keyboard may also come and go while the field keeps its focus.
void InputBoxMobileBehaviour::OnFrame() {
  if (!allowKeyboardUpdate) return;
  bool focus = IsFocused(), hadFocus = std::exchange(previousFocusStatus, focus);
  // A raised window keeps watching after the focus is lost, so that the keyboard's leaving still
  // brings it down.
  bool keyboard = (focus || raised) && IsKeyboardVisible();
  if (std::exchange(keyboardWasVisible, keyboard) == keyboard && focus == hadFocus) return;
  auto word = [](bool flag) { return flag ? "True" : "False"; };
  if (focus != hadFocus) D::Log(fmt::format("Focus Changed from {} to {}", word(hadFocus), word(focus)));
  // A time above 0 means that a routine is already running: this prolongs it instead of starting a
  // second.
  if (std::exchange(updateTime, KEYBOARD_UPDATE_TIME) <= 0) StartRoutine(FollowKeyboard());
}

// Its routines have ended wherever they were.
void InputBoxMobileBehaviour::OnDisabled() {
  // StayOpen may have been cut off before it set this back, and OnFrame would then stay idle for
  // good.
  allowKeyboardUpdate = true;
  updateTime = 0;
  LowerWindow();
}

// The keyboard takes a moment to come and to find its height.
Routine InputBoxMobileBehaviour::FollowKeyboard() {
  while (IsKeyboardVisible() && !IsKeyboardAvailable()) co_await NextFrame();
  while (updateTime > 0 && IsKeyboardVisible()) {
    co_await RealSeconds(ROUTINE_UPDATE_RATE);
    if (IsKeyboardVisible()) RaiseWindow();
    updateTime = std::max(updateTime - ROUTINE_UPDATE_RATE, 0.f);
  }
  updateTime = 0;
  // When only the time has run out, the keyboard is still there and the window stays up.
  if (!IsKeyboardVisible()) LowerWindow();
}

void InputBoxMobileBehaviour::RaiseWindow() {
  Object& canvas = *Current::windows().canvas;
  float aboveBottom = canvas.ToLocal(object()->worldBox().Min()).y - canvas.localBox().y;
  // On a canvas 1000 high, a keyboard of 0.4 and a field 150 above the bottom give 250. The field
  // moves along with its window, so the next pass finds nothing hidden and adds no more.
  float hidden = canvas.size().y * GetKeyboardSizePerc() - aboveBottom;
  if (hidden <= 0) return;
  raised = true;
  window->object()->SetAnchoredPosition(window->object()->box().anchoredPosition + Vector2(0, hidden));
}

void InputBoxMobileBehaviour::LowerWindow() {
  // Clearing the flag makes a second call harmless to a window that has been moved since.
  if (std::exchange(raised, false) && window) window->object()->SetAnchoredPosition(originalAnchoredPosition);
}

void InputBoxMobileBehaviour::OnSubmitted() {
  if (Input::IsControlHeld()) return inputField->Activate();
  StartRoutine(StayOpen());
}

// That the field loses its focus for a moment is no reason to move.
Routine InputBoxMobileBehaviour::StayOpen() {
  allowKeyboardUpdate = false;
  co_await FrameEnd();  // everybody has read the message
  inputField->SetText("");
  inputField->Activate();
  co_await Seconds(0.1);
  // previousFocusStatus has stood still since the start, so a field that is focused again shows no
  // change.
  allowKeyboardUpdate = true;
}

}  // namespace stelmaran
