#pragma once
#include "ui/framework/WindowsMain.h"

namespace stelmaran {

// The chat of the world and the guild. It is made once and waits above the screen; closed, it only leaves the
// stack.
class ChatWindow : public WindowsMain {
 public:
  engine::Event<> CHANGE;  // of what is unread

  void LoadDetails();
  void DoUpdate() { CHANGE.Raise(); }
  void DoDestroy() override;

  bool loaded = false;
  Ref<Object> bg;

  COMPONENT(ChatWindow, WindowsMain, loaded, bg)
};

}  // namespace stelmaran
