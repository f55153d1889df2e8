#include "social/ChatWindow.h"

#include "ui/framework/WindowGenerator.h"

namespace stelmaran {

ChatWindow* WindowGenerator::NewChatWindow() {
  auto* window = Make<ChatWindow>(CHAT);
  if (window && !window->loaded) window->LoadDetails();
  return window;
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
