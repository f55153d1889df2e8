#pragma once
#include "engine/input/PointerHandler.h"
#include "social/chat/ChatBox.h"

namespace stelmaran {

// A line shows only when the server has sent it back.
class ConversationChatBox : public ChatBox {
 public:
  void Create(const Conversation& conversation);

 private:
  void DoMessage(const std::string& text) override;
  int charID = 0;
  COMPONENT(ConversationChatBox, ChatBox)
};

// The frame by which a conversation is carried about; it lights up under the pointer.
class ConversationWindowBg : public engine::Component, public engine::PointerHandler {
 public:
  int Takes() const override { return Hover | Drag; }
  void OnPointerEnter(const engine::PointerEvent&) override { SetBrightness(1.3f); }
  void OnPointerExit(const engine::PointerEvent&) override { SetBrightness(1); }
  void OnDrag(const engine::PointerEvent& event) override;

 private:
  void SetBrightness(float brightness);
  COMPONENT(ConversationWindowBg, Component)
};

// What the hero and one other player say to each other.
class ConversationWindow : public WindowsMain {
 public:
  static ConversationWindow* New(WindowGenerator& windows, Conversation& conversation,
                                 WindowPlace place = {});
  static void WriteTo(int charID, const std::string& name);  // the player asks for it, and sees it
  ObjectEvent<ConversationWindow*> OnWindowClose;

  void LoadDetails(Conversation& with);
  void OnClose() override;
  Conversation& conversation() const { return *shown; }

 private:
  void FindPlace(int othersOpen, const ConversationWindow* written);
  bool isOnTop() const;  // of the conversations
  void OnWriting();
  void ComeToFront();
  void AwaitText();
  void OnFirstFrame() override { AwaitText(); }
  void OnLateFrame() override;
  void OnConversationChange();

  Conversation* shown = nullptr;  // the hero's
  Ref<Text> nameTxt;
  Ref<ConversationChatBox> chatBox;

  COMPONENT(ConversationWindow, WindowsMain, nameTxt, chatBox)
};

}  // namespace stelmaran
