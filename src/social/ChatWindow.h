#pragma once
#include "ui/framework/WindowsMain.h"

namespace stelmaran {

// The chat of the world and the guild. It is made once and waits above the screen; closed, it only leaves the
// stack.
class ChatWindow : public WindowsMain {
 public:
  enum : int { TAB_WORLD, TAB_GUILD };
  static std::string_view GetTabColor(int tab);  // of its count

  int GetPendingCount(int tab) const { return tab == TAB_WORLD || tab == TAB_GUILD ? pending[tab] : 0; }
  engine::Event<> CHANGE;  // of what is unread

  void LoadDetails();
  void DoUpdate() { CHANGE.Raise(); }
  void DoDestroy() override;

  bool loaded = false;
  Ref<Object> bg;
  std::array<int, 2> pending{};  // unread messages, by tab

  COMPONENT(ChatWindow, WindowsMain, loaded, bg)
};

}  // namespace stelmaran
