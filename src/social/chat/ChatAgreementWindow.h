#pragma once
#include "engine/ui/Toggle.h"
#include "ui/framework/WindowsMain.h"

namespace stelmaran {

// The rules of the chat, to which a device agrees once.
class ChatAgreementWindow : public WindowsMain {
 public:
  static ChatAgreementWindow* New(WindowGenerator& windows, WindowPlace place = {});
  void LoadDetails();

 private:
  void OnAgreeBtn();

  Ref<Text> contentTxt;
  Ref<engine::Toggle> agreeCheckBox;
  COMPONENT(ChatAgreementWindow, WindowsMain, contentTxt, agreeCheckBox, OnAgreeBtn)
};

}  // namespace stelmaran
