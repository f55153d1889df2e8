#pragma once
#include "social/chat/ChatPanels.h"

namespace stelmaran {

class CharacterGuildData;

// A tab of the chat, with the number of its unread lines.
class ChatTab : public engine::Component {
 public:
  void Show(bool open, int unread, std::string_view color);

 private:
  Ref<Object> countBG;
  Ref<Text> countTxt;
  COMPONENT(ChatTab, Component, countBG, countTxt)
};

// The chat of the world and the guild. It is made once and waits above the screen; closed, it only leaves the
// stack, and goes on listening.
class ChatWindow : public WindowsMain {
 public:
  enum : int { TAB_GLOBAL, TAB_GUILD };
  static ChatWindow* New(WindowGenerator& windows);  // on no stack before ShowChat
  static std::string_view GetTabColor(int tab);  // of its count
  static CharacterGuildData* guild();            // the hero's, if any

  ChatBox* GetPanel(int tab) const;  // none beyond the tabs
  int GetPendingCount(int tab) const;
  engine::Event<> CHANGE;  // of what is unread

  void LoadDetails();
  void SetTab(int tab);
  void DoUpdate();
  void DoStartWindow() override;
  void DoDestroy() override;

  Ref<Object> bg;

 private:
  void Park();
  void OnScrollInStart(WindowsMain*);
  void OnGlobalMessage(const DALCEvent& event);
  void OnGuildMessage(const DALCEvent& event);
  void UpdatePending();
  void OnTabButtonClicked(int tab);
  void OnModeratorBtn();

  Ref<ChatTab> worldTab, guildTab;
  Ref<ChatGlobalPanel> worldPanel;
  Ref<ChatGuildPanel> guildPanel;
  Ref<Object> moderatorBtn;
  int currentTab = TAB_GLOBAL;

  COMPONENT(ChatWindow, WindowsMain, bg, worldTab, guildTab, worldPanel, guildPanel, moderatorBtn,
            OnTabButtonClicked, OnModeratorBtn)
};

}  // namespace stelmaran
