#pragma once
#include "ui/framework/DialogWindow.h"

namespace stelmaran {

// A question whose answers can change sides.
class ResponseWindow : public WindowsMain {
 public:
  void LoadDetails(Message question, bool flipped);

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
