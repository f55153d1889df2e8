#pragma once
#include "social/chat/ChatBox.h"

namespace stelmaran {

struct DALCEvent;

// The chat of the world, in the channel that the hero has chosen.
class ChatGlobalPanel : public ChatBox {
 public:
  void Create();

 private:
  void DoMessage(const std::string& text) override;
  bool isSwitchedOff() const override;
  bool showsLevels() const override;
  void ShowChannel();
  void OnChannelDropdown();
  void OnChannelDropdownChange(const MyDropdownItemModel& channel);

  Ref<Object> channelDropdown;
  Ref<Text> dropTxt;
  COMPONENT(ChatGlobalPanel, ChatBox, channelDropdown, dropTxt, OnChannelDropdown)
};

// The chat of the guild. What was said before is loaded once for each membership.
class ChatGuildPanel : public ChatBox {
 public:
  void Create();
  void DoUpdate();

 private:
  void DoMessage(const std::string& text) override;
  void DoChatLoad();
  void OnChatLoad(const ServerObject& reply);

  Ref<Text> initialsTxt;
  Ref<Object> loadingIcon;  // shows exactly while the server is asked
  COMPONENT(ChatGuildPanel, ChatBox, initialsTxt, loadingIcon)
};

}  // namespace stelmaran
