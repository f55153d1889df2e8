/*
 * Opens a window on one conversation and keeps a list of the open ones. Closing raises
 * OnWindowClose ahead of DoDestroy, so the generator can take the window off its list while the
 * pointer is still good.
 */
#include "social/ConversationWindow.h"

#include "ui/framework/WindowGenerator.h"

namespace stelmaran {

ConversationWindow* WindowGenerator::NewConversationWindow(Conversation& conversation, int layer) {
  return OpenWith<ConversationWindow>(CHAT, {nullptr, {}, layer}, [&](ConversationWindow& window) {
    window.OnWindowClose.Add(this, &WindowGenerator::OnConversationWindowClosed);
    window.LoadDetails(conversation);
    conversationsWindow.push_back(&window);
  });
}

// With it go those that were cleared away.
void WindowGenerator::OnConversationWindowClosed(ConversationWindow* window) {
  std::erase_if(conversationsWindow, [&](auto& open) { return !open || open == window; });
}

void ConversationWindow::LoadDetails(Conversation& with) {
  // Only a pointer is kept, so the conversation has to outlive the window.
  shown = &with;
  ListenForBack();
  CreateWindow({.scroll = false});
  Enable();
}

void ConversationWindow::OnClose() {
  OnWindowClose.Raise(this);
  WindowsMain::OnClose();
  DoDestroy();
}

}  // namespace stelmaran
