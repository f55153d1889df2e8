#pragma once
#include "ui/framework/WindowsMain.h"

namespace stelmaran {

// A question whose answers can change sides.
class ResponseWindow : public WindowsMain {
 public:
  void LoadDetails(const std::string& name, const std::string& desc, const std::string& yesText = "",
                   const std::string& noText = "", bool flipped = false,
                   std::function<void()> onConfirmCallback = {}, std::function<void()> onCancelCallback = {});

 private:
  void OnYesBtn() { Answer(onYes); }
  void OnNoBtn() { Answer(onNo); }
  void Answer(const std::function<void()>& callback);

  Ref<Text> topperTxt, descTxt;
  Ref<Button> yesBtn, noBtn;
  std::function<void()> onYes, onNo;  // of the buttons, whatever they say

  COMPONENT(ResponseWindow, WindowsMain, topperTxt, descTxt, yesBtn, noBtn, OnYesBtn, OnNoBtn)
};

}  // namespace stelmaran
