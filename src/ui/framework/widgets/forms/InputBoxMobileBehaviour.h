#pragma once
#include "engine/text/InputField.h"

namespace stelmaran {

class WindowsMain;

// On a text field of a window: raises the window while the keyboard of a phone would hide the field, and
// takes neither emoji nor loose accents. In a ChatBox the field is ready for the next message after each one.
// Every <input> of the theme has it; its filter replaces those that the field had before its first frame.
class InputBoxMobileBehaviour : public engine::Component {
 public:
  static constexpr float KEYBOARD_UPDATE_TIME = 0.5f, ROUTINE_UPDATE_RATE = 0.1f;  // seconds

  bool IsFocused() const { return inputField && inputField->hasFocus(); }
  static bool IsKeyboardVisible();
  static bool IsKeyboardAvailable() { return IsKeyboardVisible() && GetKeyboardSize() > 0; }
  static float GetKeyboardSize();      // its height in pixels
  static float GetKeyboardSizePerc();  // as a part of the screen's
  static char32_t OnValidateInput(const std::string& text, size_t position, char32_t typed);  // 0: refused

 protected:
  void OnFirstFrame() override;
  void OnFrame() override;
  void OnDisabled() override;

 private:
  void OnSubmitted();
  engine::Routine StayOpen();
  engine::Routine FollowKeyboard();
  void RaiseWindow();
  void LowerWindow();

  engine::Ref<engine::InputField> inputField;
  engine::Ref<WindowsMain> window;
  engine::Vector2 originalAnchoredPosition;
  bool allowKeyboardUpdate = true, previousFocusStatus = false, keyboardWasVisible = false, raised = false;
  float updateTime = 0;

  COMPONENT(InputBoxMobileBehaviour, Component)
};

}  // namespace stelmaran
