#pragma once
#include "ui/framework/WindowsMain.h"

namespace stelmaran {

struct Conversation;

// What the hero and one other player say to each other.
class ConversationWindow : public WindowsMain {
 public:
  ObjectEvent<ConversationWindow*> OnWindowClose;

  void LoadDetails(Conversation& with);
  void OnClose() override;
  Conversation& conversation() const { return *shown; }

 private:
  Conversation* shown = nullptr;  // the hero's

  COMPONENT(ConversationWindow, WindowsMain)
};

}  // namespace stelmaran
