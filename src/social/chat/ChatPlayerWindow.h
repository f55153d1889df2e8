#pragma once
#include "ui/framework/WindowsMain.h"

namespace stelmaran {

struct ChatSpeaker {
  int charID = 0;
  std::string name;
  std::string log = {};  // the chat that he has spoken in
};

// What a moderator can do about a player. A mute takes the chat along as it stood when this window opened.
class ChatPlayerWindow : public WindowsMain {
 public:
  static ChatPlayerWindow* New(WindowGenerator& windows, const ChatSpeaker& speaker, WindowPlace place = {});
  static std::vector<int> AllowedSeconds();  // the longest mutes are an administrator's
  void LoadDetails(const ChatSpeaker& speaker);

 private:
  void DoPlayerInfo();
  void ShowState(int mutes, bool muted);
  void ShowChoices();
  void AwaitVerdict(Request request, const std::string& success);
  void OnMuteBtn();
  void OnUnmuteBtn();
  void OnMessageBtn();
  void OnViewBtn();
  void OnMutesBtn();
  void OnTimeDropdown();
  void OnReasonDropdown();

  int charID = 0, selectedSeconds = 0, selectedReason = 0;
  std::string name, log;
  Ref<Text> topperTxt;
  Ref<Button> muteBtn, unmuteBtn, mutesBtn;
  Ref<Object> timeDropdown, reasonDropdown;
  COMPONENT(ChatPlayerWindow, WindowsMain, topperTxt, muteBtn, unmuteBtn, mutesBtn, timeDropdown,
            reasonDropdown, OnMuteBtn, OnUnmuteBtn, OnMessageBtn, OnViewBtn, OnMutesBtn, OnTimeDropdown,
            OnReasonDropdown)
};

}  // namespace stelmaran
