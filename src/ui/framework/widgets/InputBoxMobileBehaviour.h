#pragma once
#include "engine/text/InputField.h"

namespace stelmaran {

class WindowsMain;

// On a text field of a window: raises the window while the keyboard of a phone would hide the field, and
// takes neither emoji nor loose accents.
class InputBoxMobileBehaviour : public engine::Component {
 public:
  static constexpr float KEYBOARD_UPDATE_TIME = 0.5f, ROUTINE_UPDATE_RATE = 0.1f;  // seconds
  bool staysOpen = false;  // in chats: empty and ready for the next message after each one

 protected:
  void OnFirstFrame() override;
  void OnFrame() override;

 private:
  void OnSubmitted();
  engine::Routine FollowKeyboard();
  void RaiseWindow();
  void AllowKeyboardUpdate() { allowKeyboardUpdate = true; }

  engine::Ref<engine::InputField> inputField;
  engine::Ref<WindowsMain> window;
  engine::Vector2 originalAnchoredPosition;
  bool allowKeyboardUpdate = true, previousFocusStatus = false;
  float updateTime = 0;

  COMPONENT(InputBoxMobileBehaviour, Component, staysOpen, AllowKeyboardUpdate)
};

}  // namespace stelmaran
