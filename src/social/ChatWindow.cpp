/*
 * Makes the chat window and lets it close without being destroyed: DoDestroy hides the background
 * and leaves the object in place, so its unread counts outlast the closing.
 */
#include "social/ChatWindow.h"

#include "ui/framework/WindowGenerator.h"

namespace stelmaran {

ChatWindow* WindowGenerator::NewChatWindow() {
  auto* window = Make<ChatWindow>(CHAT);
  if (window && !window->loaded) window->LoadDetails();
  return window;
}

std::string_view ChatWindow::GetTabColor(int tab) {
  return tab == TAB_WORLD ? "#00FF00" : tab == TAB_GUILD ? "#F1D96D" : "#ffffff";
}

void ChatWindow::LoadDetails() {
  ListenForBack();
  CreateWindow({.scroll = false, .stayUp = true});
}

void ChatWindow::DoDestroy() {
  bg->SetActive(false);
  InvokeDestroyedWithoutDestroying();
}

}  // namespace stelmaran
