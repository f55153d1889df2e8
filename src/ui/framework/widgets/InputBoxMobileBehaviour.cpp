/*
 * Keeps a text field clear of the phone's keyboard by moving its whole window. OnFrame sees a
 * change of focus and starts FollowKeyboard, which for about half a second after the last change
 * corrects the window's height, and puts it back at its first position once the keyboard is gone.
 * The two share updateTime: above zero, a routine is already running.
 */
#include "ui/framework/widgets/InputBoxMobileBehaviour.h"

#include <unicode/uchar.h>

#include "core/D.h"
#include "engine/system/Screen.h"
#include "engine/system/ScreenKeyboard.h"
#include "startup/GameData.h"
#include "ui/framework/WindowGenerator.h"

namespace stelmaran {

using namespace engine;

namespace {

// Beyond the basic plane there is little but emoji.
char32_t OnValidateInput(const std::string&, size_t, char32_t typed) {
  // U_OTHER_SYMBOL catches the emoji inside the basic plane, such as U+2600, and signs like © with
  // them. An é typed as one code point passes; a combining accent on its own becomes 0.
  auto kind = u_charType(UChar32(typed));
  return typed > 0xFFFF || kind == U_NON_SPACING_MARK || kind == U_OTHER_SYMBOL ? 0 : typed;
}

}  // namespace

void InputBoxMobileBehaviour::OnFirstFrame() {
  inputField = Get<InputField>();
  window = object()->GetAbove<WindowsMain>();
  if (!window || inputField->readOnly) return Destroy();
  originalAnchoredPosition = window->object()->box().anchoredPosition;
  inputField->filters.push_back(OnValidateInput);
  previousFocusStatus = inputField->hasFocus();
  if (staysOpen) inputField->submitted.Add(this, &InputBoxMobileBehaviour::OnSubmitted);
}

void InputBoxMobileBehaviour::OnFrame() {
  bool focus = inputField->hasFocus();
  // While updates are held back, previousFocusStatus stays as it was, so a change that outlasts
  // the pause is still noticed afterwards.
  if (!allowKeyboardUpdate || focus == previousFocusStatus) return;
  D::Log(fmt::format("Focus Changed from {} to {}", previousFocusStatus, focus));
  previousFocusStatus = focus;
  // Each change starts the countdown afresh, but only one that finds it run out starts a routine,
  // so two never move the window at once.
  if (std::exchange(updateTime, KEYBOARD_UPDATE_TIME) <= 0) StartRoutine(FollowKeyboard());
}

// The keyboard takes a moment to come and to find its height.
Routine InputBoxMobileBehaviour::FollowKeyboard() {
  while (ScreenKeyboard::IsVisible() && ScreenKeyboard::Height() < 1) co_await NextFrame();
  while (updateTime > 0 && ScreenKeyboard::IsVisible()) {
    co_await RealSeconds(ROUTINE_UPDATE_RATE);
    // Asked again because the keyboard may have closed during the wait.
    if (ScreenKeyboard::IsVisible()) RaiseWindow();
    updateTime = std::max(updateTime - ROUTINE_UPDATE_RATE, 0.f);
  }
  updateTime = 0;
  if (!ScreenKeyboard::IsVisible()) window->object()->SetAnchoredPosition(originalAnchoredPosition);
}

void InputBoxMobileBehaviour::RaiseWindow() {
  Object& canvas = *GameData::instance().windowGenerator->canvas;
  Rect field = object()->worldBox();
  float height = canvas.size().y;
  float aboveBottom = canvas.ToLocal({field.x, field.y}).y - canvas.localBox().y;
  // The keyboard's height comes in screen pixels and is turned into canvas units: 900 of 2160
  // pixels on a canvas 1080 high are 450. A field whose lower edge is 300 above the bottom then
  // lacks 150. It is measured anew each time, so a raised window moves only by what is still
  // hidden, and never down.
  float hidden = height * ScreenKeyboard::Height() / Screen::Size().y - aboveBottom;
  Vector2 at = window->object()->box().anchoredPosition;
  window->object()->SetAnchoredPosition(at + Vector2(0, std::max(hidden, 0.f)));
}

// That the field loses its focus for a moment is no reason to move.
void InputBoxMobileBehaviour::OnSubmitted() {
  allowKeyboardUpdate = false;
  CallLater("AllowKeyboardUpdate", 0.1f);
  inputField->SetText("");
  inputField->Activate();
}

}  // namespace stelmaran
